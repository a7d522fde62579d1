/*
 * Links the distance to the player, a decision layer and the events of animation clips into aimed
 * rock throws. The body records whether it is on the screen and starts or pauses the behaviour by
 * range; the behaviour hands its wishes to the animator driver. Clip events come back through the
 * bridge, which first has the aim stored and then the rock thrown at it. The state classes keep
 * the clip on the side that she faces, through her orientation and the "FLIP" parameter that they
 * share with LookAtTarget.
 */
#include "enemies/kinds/stoners/Stoners.h"

#include <glm/geometric.hpp>

#include "core/util/GameplayUtils.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/framework/EnemyStates.h"
#include "enemies/kinds/stoners/StonersRock.h"
#include "engine/content/Copy.h"
#include "engine/math/Random.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/scene/Time.h"
#include "entities/SpawnPoint.h"
#include "entities/senses/CollisionSensor.h"
#include "projectiles/Projectile.h"

// ---- her body

DESCRIBE(Stoners)

void Stoners::OnAwake() {
  Enemy::OnAwake();
  StonerBehaviour = Get<::StonerBehaviour>();
  Attack = Host().GetBelow<StonersAttack>();
  // Has to be found before the spawn point, which is looked up beneath it.
  RockPool = Host().GetBelow<::RockPool>();
  RockSpawnPoint = RockPool->Host().GetBelow<SpawnPoint>();  // her blood has spawn points too
}

void Stoners::OnStart() {
  Enemy::OnStart();
  Status.IsVisibleOnCamera = IsVisible();
  // Stays off while she is buried; the driver's Raise turns it on.
  DamageArea->EnableCollider(false);
}

void Stoners::OnUpdate() {
  Status.IsVisibleOnCamera = IsVisible();
  // Visibility is refreshed before this exit, since the throw reads it whatever the setting. The
  // dead are left out because the range check would start the behaviour that her death has
  // stopped.
  if (!DisableBehaviourWhenInvisible || Status.Dead) return;
  DistanceToTarget <= ActivationRange ? StonerBehaviour->StartBehaviour() : StonerBehaviour->PauseBehaviour();
}

StonerAnimatorInyector& Stoners::Driver() const { return static_cast<StonerAnimatorInyector&>(*AnimatorInyector); }

void Stoners::TakeHit(const Hit& hit) {
  // Comes first, because the wound decides whether Status.Dead picks the death sound or the damage
  // sound.
  TakeWound(hit);
  Sound(Status.Dead ? "PlayDeath" : "PlayDamage");
  Driver().Hurt();
  SleepTimeByHit(hit);
}

// ---- her decisions

DESCRIBE(StonerBehaviour, FIELDS(CurrentAtackWaitTime, IsRaised) CALLS(IsVisible, Raise))

void StonerBehaviour::OnStart() { Entity->OnDeath.Add(this, &StonerBehaviour::StonersOnEntityDie); }

// Her graph reaches "Death" only through a hurt state, and not every death comes from a hit.
void StonerBehaviour::StonersOnEntityDie() {
  StopBehaviour();
  // The rising state may be holding the animator at speed 0. If she died while buried, the graph
  // would never move on to her death.
  Entity->Animator->speed = 1;
  BodyAs<Stoners>().Driver().Hurt();
}

void StonerBehaviour::Raise(glm::vec3 targetPos) { BodyAs<Stoners>().Driver().Raise(targetPos); }

void StonerBehaviour::LookAtTarget(glm::vec3 targetPos) {
  // The side is shown by the choice of clip, so a flipped sprite would show the opposite one.
  Entity->SpriteRenderer->flipX = false;
  const EntityOrientation facing = FacingTowards(Position().x, targetPos.x);
  if (facing == Entity->Status.Orientation) return;
  Entity->SetOrientation(facing, false);
  // Her orientation has changed already, but the picture has not; "FLIP" asks the graph for the
  // turn, and StonerFlipBehaviour takes the request back on entry.
  BodyAs<Stoners>().Driver().AllowOrientation(true);
}

// ---- her throw

DESCRIBE(StonersAttack, FIELDS(CriticalDistance, NearDistanceRange, RndThrowHorOffset, TargetHeightOffset,
                               StraightImpulseForce, VisualSensor))

void StonersAttack::OnStart() {
  EnemyAttack::OnStart();
  VisualSensor->OnEntityEnter.Add(this, [this](Entity& entity) { EntityTarget = &entity; });
}

void StonersAttack::OnUpdate() {
  if (!EntityTarget || !EntityOwner->Status.IsVisibleOnCamera) return;
  CurrentTargetPos = {glm::vec2(EntityTarget->Position()), 0};
  // Done on every update while he is this near, so a wait that the tree sets in between is cut
  // short again.
  if (GetDistanceToTarget(CurrentTargetPos) < CriticalDistance) Stoner().StonerBehaviour->CurrentAtackWaitTime = 0;
}

float StonersAttack::GetDistanceToTarget(glm::vec2 target) const {
  // Without a target the distance is 0, which ThrowRock would take as near.
  return EntityTarget ? glm::distance(glm::vec2(EntityOwner->Position()), target) : 0;
}

void StonersAttack::SetBullsEyeWhenThrow() {
  // The aim is frozen here. ThrowRock uses this point and not his place at that moment, so he can
  // step aside between the two clip events.
  if (EntityTarget) BullsEyePos = CurrentTargetPos;
}

void StonersAttack::ThrowRock() {
  auto& rock = Stoner().RockPool->GetRock(Stoner().RockSpawnPoint->Position()).Need<StonersRock>();
  rock.SetOwner(Stoner());
  // Measured from her own position to the stored aim, not to where he is now. By the default
  // range, 4 units still give a straight throw and 4.1 an arc.
  GetDistanceToTarget(BullsEyePos) > NearDistanceRange ? SetProjectileMotion(rock, BullsEyePos)
                                                       : SetStraightMotion(rock, BullsEyePos);
}

float StonersAttack::Scattered(float x) const {
  return engine::Random::Range(x - RndThrowHorOffset, x + RndThrowHorOffset);
}

void StonersAttack::SetProjectileMotion(StonersRock& rock, glm::vec2 target) const {
  // The whole way is taken as the speed for one second, and kLift makes up for the fall. For a
  // target 6 to the right and 1 below, without scatter, the velocity is (6, 6); under a gravity of
  // 14 the rock is after one second at x = 6 and y = 6 - 7 = -1.
  rock.RigidBody->SetVelocity(glm::vec2(Scattered(target.x), target.y + kLift) - glm::vec2(rock.Position()));
}

void StonersAttack::SetStraightMotion(StonersRock& rock, glm::vec2 target) const {
  const glm::vec2 aim(Scattered(target.x), target.y + TargetHeightOffset);
  // The scatter moves the aim point and so changes only the direction: at 3 units away on the
  // level, a shift of 1 upright to the throw would turn it by about 18 degrees. The speed gained
  // is the force divided by the mass, so 30 gives 15 to a rock of mass 2.
  rock.RigidBody->AddImpulse(Projectile::Unit(aim - glm::vec2(rock.Position())) * StraightImpulseForce);
}

// ---- her animator, her sounds and her grave

DESCRIBE(StonerAnimatorInyector)
DESCRIBE(StonerAnimatorBridge,
         FIELDS(StonersGrave) CALLS(SetBullsEyePos, ThrowRock, PlayStonersRaise, InstantiateStonersGrave))
DESCRIBE(StonersGrave)

void StonerAnimatorInyector::Raise(glm::vec3 targetPos) {
  // Releases the hold of the rising state, and keeps a speed that is already above 1.
  OwnerEntity->Animator->speed = std::max(OwnerEntity->Animator->speed, 1.f);
  SetRaiseOrientation(targetPos);
  BodyAs<Stoners>().DamageArea->EnableCollider(true);
}

void StonerAnimatorInyector::SetRaiseOrientation(glm::vec3 targetPos) {
  // A target at the very same x counts as on the right.
  targetPos.x >= OwnerEntity->Position().x ? Play("RisingRight") : Play("RisingLeft");
}

void StonerAnimatorBridge::InstantiateStonersGrave() {
  if (!StonersGrave) return;
  // The copy needs her position and her parent, so it is made before she goes. It hangs beside her
  // root and not below it, or it would be destroyed with her.
  engine::Copy(*StonersGrave, Position(), 0, _stoners->Root->Parent());
  _stoners->Root->Destroy();
}

static constexpr EntitySound kSounds[] = {{"PlayRaise", "StonersRaise", EntitySound::Motion, true},
                                          {"PlayThrowRock", "StonersThrowRock", EntitySound::Attack},
                                          {"PlayPassRock", "StonersPassRock", EntitySound::Attack},
                                          {"PlayDamage", "StonersDamage", EntitySound::Damage},
                                          {"PlayDeath", "StonersDeath", EntitySound::Damage}};
DESCRIBE(StonersAudio, DescribeSounds<kSounds>(info);)

void StonersGrave::Tick() {
  // Only an unbroken absence counts: after 1.9 seconds unseen, a single visible tick starts it at
  // 0 again.
  _timeInvisible = Entity::IsVisibleFrom(_spriteRenderer) ? 0 : _timeInvisible + engine::Time::delta;
  if (_timeInvisible >= kUnseenSeconds) Host().Destroy();
}

// ---- the states of her graph

class StonerState : public EnemyStateBehaviour {
  DESCRIBED(StonerState, EnemyStateBehaviour)
  EntityOrientation CurrentAnimationOrientation = EntityOrientation::Right;  // authored: the side that its clip shows

 protected:
  Stoners& Stoner(engine::Animator& animator) { return BodyAs<Stoners>(animator); }
  // Compares the side that she faces in the game with the side that this state's clip was drawn
  // for.
  bool ShowsWrongSide(engine::Animator& animator) {
    return Body(animator).Status.Orientation != CurrentAnimationOrientation;
  }
};
DESCRIBE(StonerState, FIELDS(CurrentAnimationOrientation))

// Its first frame shows her buried, and is held until Raise.
class StonersRaiseBehaviour : public StonerState {
  DESCRIBED(StonersRaiseBehaviour, StonerState)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override {
    Stoners& stoner = Stoner(animator);
    // Here the clip decides her orientation, since Raise has already chosen the clip by the
    // player's side.
    stoner.SetOrientation(CurrentAnimationOrientation, false);
    stoner.SpriteRenderer->flipX = false;  // her spawn point may have flipped it
    // This halts the whole animator, so no transition can free her; Raise and StonersOnEntityDie
    // put the speed back.
    if (!stoner.StonerBehaviour->IsRaised) animator.speed = 0;
  }
};
DESCRIBE(StonersRaiseBehaviour)

class StonerFlipBehaviour : public StonerState {
  DESCRIBED(StonerFlipBehaviour, StonerState)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override {
    Stoner(animator).Driver().AllowOrientation(false);
  }
};
DESCRIBE(StonerFlipBehaviour)

class StonersAttackBehaviour : public StonerState {
  DESCRIBED(StonersAttackBehaviour, StonerState)
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) override {
    // Set anew on every update, so the request is also withdrawn if she faces the clip's side
    // again before the turn begins.
    Stoner(animator).Driver().AllowOrientation(ShowsWrongSide(animator));
  }
};
DESCRIBE(StonersAttackBehaviour)

// Plays the clip of the side that she faces, and clears "FLIP", since that completes a turn that was under way.
class StonerHurtBehaviour : public StonerState {
  DESCRIBED(StonerHurtBehaviour, StonerState)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override {
    Stoner(animator).Driver().AllowOrientation(false);
    if (!ShowsWrongSide(animator)) return;
    // A right-hand clip that is wrong means that she faces left, hence "HurtLeft". The state
    // entered then matches her side and returns above, so the two do not call each other
    // endlessly.
    CurrentAnimationOrientation == EntityOrientation::Right ? animator.Play("HurtLeft") : animator.Play("HurtRight");
  }
};
DESCRIBE(StonerHurtBehaviour)

class StonersHurtBehaviour : public StonerHurtBehaviour {
  DESCRIBED(StonersHurtBehaviour, StonerHurtBehaviour)
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) override {
    // Looked at on each update and not just on entry, so a death during the clip is noticed too.
    if (!Body(animator).Status.Dead) return;
    CurrentAnimationOrientation == EntityOrientation::Left ? animator.Play("DeathLeft") : animator.Play("DeathRight");
  }
};
DESCRIBE(StonersHurtBehaviour)

// Graphs may name these; they add nothing to their bases.
SUBCLASS(StonersFlipBehaviour, StonerFlipBehaviour)
SUBCLASS(StonerIdleBehaviour, StonerState)  // Unused so far.
SUBCLASS(StonersIdleBehaviour, StonerState)
SUBCLASS(StonersDeathBehaviour, StonerState)
