/*
 * Gives a patrolling enemy his body, decisions, attack and sounds. The behaviour's methods choose
 * between resting, walking, chasing and striking, and pass each choice to the animator driver and
 * to the character controller. Hits enter through the body, which takes the wound and may raise
 * the hurt flag in the animator. Death raises the same flag, so that the graph can carry him on
 * from there.
 */
#include "enemies/kinds/flagellant/Flagellant.h"

#include <glm/geometric.hpp>

#include "core/util/GameplayUtils.h"
#include "enemies/executions/Executions.h"
#include "enemies/framework/EntityMotionChecker.h"
#include "enemies/kinds/flagellant/FlagellantAnimations.h"
#include "engine/math/Random.h"
#include "engine/scene/Time.h"
#include "entities/motion/PlatformCharacterController.h"

// ---- his body

DESCRIBE(Flagellant, FIELDS(MIN_SPEED, MAX_SPEED, canBeStunLocked) CALLS(PumpBloodDecal))

void Flagellant::OnStart() {
  Patroller::OnStart();
  Collider->OnSideCollision.Add(this, &Flagellant::OnSideCollision);
  // An execution is optional, and starts switched off.
  if (EntExecution) EntExecution->SetEnabled(false);
}

FlagellantAnimatorInyector& Flagellant::Driver() const {
  return static_cast<FlagellantAnimatorInyector&>(*AnimatorInyector);
}

void Flagellant::SwitchPhysics() {
  // The count returns to zero while he lives, so a later death starts it afresh.
  timeDead = Status.Dead ? timeDead + engine::Time::delta : 0;
  if (!Status.Dead && Landing) EnablePhysics(true);
  // Both conditions must hold. A body that lands 0.6 seconds after death keeps its physics until 1
  // second; one that lands at 1.8 loses them then.
  if (timeDead >= kSettlesAfter && Status.IsGrounded) EnablePhysics(false);
}

void Flagellant::OnSideCollision(const SmartCollision2D& collision, engine::Object&) {
  constexpr float kSame = 1e-5f;
  if (!Status.IsVisibleOnCamera) return;
  // The absolute value makes walls on either side count alike: (-1, 0) and (1, 0) both match. A
  // slope with the normal (0.8, 0.6) is about 0.63 away and clears the flag. Only the first
  // contact is looked at, and off camera the flag keeps its last value.
  const bool wall = glm::distance(glm::abs(collision.contacts[0].normal), glm::vec2(1, 0)) < kSame;
  SetFlag("SIDE_BLOCKED", wall);
  if (wall) StopMovementLerping();
}

void Flagellant::TakeHit(const Hit& hit) {
  // FallsStunned is asked only if he can be attacked at all. When it returns true, the rest is
  // skipped, the wound included.
  if (Status.Unattacable || FallsStunned(hit)) return;
  TakeWound(hit);
  if (canBeStunLocked) {
    Driver().DamageImpact();
    TurnToAttacker(hit);
  }
  SleepTimeByHit(hit);
  EndParry();
}

void Flagellant::OnTrapFall() {
  // The damage equals the life he has left. The death clip is then played directly, without the
  // way through the hurt state.
  Damage(CurrentLife());
  Driver().Death();
}

// ---- his decisions

DESCRIBE(FlagellantBehaviour, FIELDS(RangeGroundDetection) CALLS(GetMaxWanderingLapse, IsPatrolBlocked))

void FlagellantBehaviour::OnStart() {
  PatrollerBehaviour::OnStart();
  // He begins with part of the walk already used up, so that several of them don't pace in step.
  _currentTimeWandering = GetMaxWanderingLapse();
}

void FlagellantBehaviour::OnUpdate() {
  Probe(kProbeAhead, RangeGroundDetection);
  Body().Driver().Grounded(Entity->Controller->IsGrounded());
}

float FlagellantBehaviour::GetMaxWanderingLapse() const { return engine::Random::Range(0.f, kLongestHeadStart); }

bool FlagellantBehaviour::IsPatrolBlocked() const { return Entity->MotionChecker->HitsPatrolBlock; }

void FlagellantBehaviour::Idle() {
  Body().Driver().Idle();
  ReleaseStick();
  // In the air his velocity is left alone, so that resting doesn't halt a fall.
  if (Entity->Status.IsGrounded) Entity->Controller->PlatformCharacterPhysics().SetVelocity({0, 0, 0});
}

void FlagellantBehaviour::Wander() {
  _currentTimeWandering += engine::Time::delta;
  // A walk lasts what the head start leaves of 8 seconds: with a head start of 3 he walks for 5.
  // As the head start is at most 4, a walk takes at least 4 seconds.
  if (_currentTimeWandering <= MaxTimeWandering) {
    Body().Driver().Wander();
    WalkAt(Body().MIN_SPEED);
    _wanderTimer = engine::Time::clock;
    return;
  }
  Idle();
  // The timer stands still since his last step, so the rest ends after 2 * 2.87 = 5.74 seconds.
  // Only then is a new head start drawn.
  if (engine::Time::clock - _wanderTimer > 2 * IdleAnimClipDuration) _currentTimeWandering = GetMaxWanderingLapse();
}

void FlagellantBehaviour::Chase(engine::Object*) {
  Body().Driver().Chase(Entity->Controller->IsGrounded());
  if (Entity->IsFalling || IsAttacking()) return StopMovement();
  const float speed = Body().MAX_SPEED;
  PlatformCharacterPhysics& physics = Entity->Controller->PlatformCharacterPhysics();
  // Lifts a slower body straight to full speed; WalkAt then keeps it going.
  if (std::abs(physics.HSpeed()) < speed) physics.SetHSpeed(SignOf(Entity->Status.Orientation) * speed);
  WalkAt(speed);
}

void FlagellantBehaviour::Attack() {
  // Only the animation is asked for here. The blow itself comes from an event in the clip.
  Body().Driver().Attack(Entity->Controller->IsGrounded());
  StopMovement();
}

void FlagellantBehaviour::Damage() {
  StopMovement();
  Body().Driver().Hurt();
  Body().SetMovementSpeed(Body().MIN_SPEED);
}

void FlagellantBehaviour::Parry() {
  GotParry = true;
  Body().Driver().ParryReaction();
}

// His graph reaches "Death" through the hurt state, also where no hit makes him flinch.
void FlagellantBehaviour::OnDeath() { Body().Driver().DamageImpact(); }

// ---- his attack

DESCRIBE(FlagellantAttack)

Hit FlagellantAttack::WeaponHit() const {
  Hit hit = MakeHit();
  // Drops the force that MakeHit filled in, and leaves the rest of the hit as it is.
  hit.Force = 0;
  return hit;
}

// ---- his sounds

static constexpr EntitySound kSounds[] = {
    {"PlayFootStep", "FlagellantFootStep", EntitySound::Motion},
    {"PlayRunning", "FlagellantRunning", EntitySound::Motion},
    {"PlayLandingSound", "FlagellantLanding", EntitySound::Motion},
    {"PlayBasicAttack", "FlagellantBasicAttack", EntitySound::Attack},
    {"PlayAttackHit", "FlagellantAttackHit", EntitySound::Attack},
    {"PlaySelfLash", "FlagellantSelfLash", EntitySound::Catalog},
    {"PlayBloodDecal", "FlagellantBloodDecal", EntitySound::Catalog},
    {"PlayDeath", "FlagellantDeath", EntitySound::Catalog},
    {"PlayOverThrow", "FlagellantOverthrow", EntitySound::Catalog},
    {"PlayVaporizationDeath", "FlagellantVaporizationDeath", EntitySound::Catalog}};
DESCRIBE(FlagellantAudio, DescribeSounds<kSounds>(info);)

void FlagellantAudio::OnStart() {
  MaterialAudio::OnStart();
  Owner->OnDeath.Add(this, [this] { DeathValue = 1; });
}
