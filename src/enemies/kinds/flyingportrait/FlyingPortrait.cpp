/*
 * Runs a portrait that patrols, chases the player and attacks him, and that may first have to be
 * woken. Each update picks the death, attack or wander state from what the behaviour knows. While
 * IsAwake is false, wandering does nothing and the attack state only starts the unhanging, whose
 * clip calls AwakeAfterUnHang. Parry and Execution set GotParry, which holds the portrait in the
 * death state until Alive clears it.
 */
#include "enemies/kinds/flyingportrait/FlyingPortrait.h"

#include "core/util/GameplayUtils.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/framework/EntityMotionChecker.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"

static FlyingPortraitAnimator& DriverOf(const Enemy& portrait) {
  // The cast is unchecked: the enemy passed in must have an animator, and it must be a
  // FlyingPortraitAnimator.
  return static_cast<FlyingPortraitAnimator&>(*portrait.AnimatorInyector);
}

// ---- the body

DESCRIBE(FlyingPortrait)

FlyingPortrait::FlyingPortrait() {
  hitSteps = {HitStep::Execution, HitStep::Hurt, HitStep::Death, HitStep::EndParry, HitStep::Flash, HitStep::Sleep};
}

void FlyingPortrait::OnStart() {
  Enemy::OnStart();
  // Stays off until AwakeAfterUnHang switches it on, together with the contact damage.
  DamageArea->EnableCollider(false);
}

void FlyingPortrait::GetStun(const Hit&) {
  // A stun that comes while it is already stunned doesn't begin the execution again.
  if (!IsStunt) EnemyBehaviour->Execution();
}

// ---- its decisions

DESCRIBE(FlyingPortraitBehaviour, FIELDS(AttackCoolDown, DistanceAttack, ChasingSpeed, IsAwake))

void FlyingPortraitBehaviour::OnUpdate() {
  StateMachine& machine = *Entity->StateMachine;
  // A parried portrait shares the state of the dead one because that state neither moves nor
  // attacks. This test comes first, so seeing the player can't pull it out.
  if (IsDead() || GotParry)
    machine.SwitchState<FlyingPortraitDeathState>();
  else if (PlayerSeen || PlayerHeard)
    machine.SwitchState<FlyingPortraitAttackState>();
  else
    machine.SwitchState<FlyingPortraitWanderState>();
}

void FlyingPortraitBehaviour::Glide(float speed) {
  SetPosition(Position() + glm::vec3(speed * engine::Time::delta, 0, 0));
}

// The sign of the orientation serves as the speed: one unit a second, to the side it faces.
void FlyingPortraitBehaviour::Wander() { Glide(SignOf(Entity->Status.Orientation)); }

void FlyingPortraitBehaviour::Chase(engine::Object* targetTransform) {
  // Reads the target without a test, so the caller must have made sure there is one. It stands
  // still during an attack.
  if (!IsAttacking()) Glide(targetTransform->Position().x > Position().x ? ChasingSpeed : -ChasingSpeed);
}

void FlyingPortraitBehaviour::LookAtTarget(glm::vec3 targetPos) {
  constexpr float kSlack = 0.1f;  // so that it doesn't flicker above him
  if (IsAttacking()) return;
  // The slack lies on the side it already faces. With the target at x 5, a portrait facing right
  // turns left only from 5.1 on, and one facing left turns right only below 4.9.
  const bool right = Position().x < targetPos.x + SignOf(Entity->Status.Orientation) * kSlack;
  Entity->SetOrientation(right ? EntityOrientation::Right : EntityOrientation::Left);
}

void FlyingPortraitBehaviour::Parry() {
  GotParry = true;
  DriverOf(*Entity).ShowWhetherParried();
  DriverOf(*Entity).ParryReaction();
}

void FlyingPortraitBehaviour::Execution() {
  EnemyBehaviour::Execution();
  // Keeps OnUpdate in the death state while the execution is on offer; otherwise the next update
  // could send it chasing again.
  GotParry = true;
  Entity->OfferExecution();
}

void FlyingPortraitBehaviour::Alive() {
  EnemyBehaviour::Alive();
  // Lets the next update choose between attacking and wandering again.
  GotParry = false;
  Entity->ComeRoundAtHalfLife();
  DriverOf(*Entity).Alive();
}

// ---- its states

void FlyingPortraitWanderState::Update() {
  if (!Mind->IsAwake) return;
  Mind->Wander();
  EntityMotionChecker& ahead = *Mind->Entity->MotionChecker;
  // Checked after the step, so a turn takes effect with the next one.
  if (ahead.HitsBlock || ahead.HitsPatrolBlock || Mind->Entity->Strays()) Mind->ReverseOrientation();
}

void FlyingPortraitAttackState::Update() {
  if (!Mind->HasTarget()) return;
  if (!Mind->IsAwake) {
    // Seeing the player is not enough to wake it; it has to hear him. Until the clip has set
    // IsAwake, each such update asks for the unhanging again.
    if (!Mind->PlayerHeard) return;
    Mind->FaceTarget();
    return DriverOf(*Mind->Entity).UnHang();
  }
  Mind->FaceTarget();
  // The cooldown also runs during the chase. With a cooldown of 2 seconds and a chase of 3, it
  // attacks on the first update within reach.
  _attackCoolDownLapse += engine::Time::delta;
  if (Mind->DistanceToTarget() > Mind->DistanceAttack) {
    _stopChase = false;
    return Mind->Chase(Mind->GetTarget());
  }
  // The exchange is false only on the first update after a chase, so it drifts back once for each
  // arrival and not at every frame.
  if (!std::exchange(_stopChase, true)) DriftBack();
  if (_attackCoolDownLapse < Mind->AttackCoolDown) return;
  _attackCoolDownLapse = 0;
  DriverOf(*Mind->Entity).Attack();
}

void FlyingPortraitAttackState::DriftBack() {
  constexpr float kDistance = 0.5f, kSeconds = 1;
  // Moves against the side it faces, and FaceTarget has just turned it to the player, so this
  // leads away from him: facing right at x 4, it ends at 3.5.
  const float to = Mind->Position().x - SignOf(Mind->Entity->Status.Orientation) * kDistance;
  engine::Tween::MoveX(Mind->Host(), to, kSeconds);
}

void FlyingPortraitAttackState::OnStateExit() { DriverOf(*Mind->Entity).ResetAttack(); }

void FlyingPortraitDeathState::OnStateEnter() {
  // Parried and stunned portraits enter this state too, and must not play the death clip.
  if (Mind->IsDead()) DriverOf(*Mind->Entity).Death();
}

// ---- its attack, clips and sounds

DESCRIBE(FlyingPortraitAttack)
DESCRIBE(FlyingPortraitAnimator, CALLS(AwakeAfterUnHang, WeaponAttack))

Hit FlyingPortraitAttack::WeaponHit() const {
  // Built anew at each call, so a changed Strength counts from the next hit on.
  return {.HitSoundId = HitSound,
          .AttackingEntity = &EntityOwner->Host(),
          .DamageAmount = EntityOwner->Stats.Strength.Final()};
}

void FlyingPortraitAnimator::AwakeAfterUnHang() {
  // From here on the wander and attack states may move it. The collider and the contact damage
  // follow in the same call, so it doesn't move about without them.
  BehaviourAs<FlyingPortraitBehaviour>().IsAwake = true;
  BodyAs<Enemy>().DamageArea->EnableCollider(true);
  BodyAs<Enemy>().DamageByContact = true;
}

static constexpr EntitySound kSounds[] = {{"PlayUnlock", FlyingPortraitAudio::UnlockEventKey, EntitySound::Motion},
                                          {"PlayFloating", FlyingPortraitAudio::FloatingEventKey, EntitySound::Held},
                                          {"PlayAttack", FlyingPortraitAudio::AttackEventKey, EntitySound::Held},
                                          {"StopAttack", FlyingPortraitAudio::AttackEventKey, EntitySound::Stopped},
                                          {"SetAttackParam", FlyingPortraitAudio::AttackEventKey, EntitySound::Moves},
                                          {"PlayDeath", FlyingPortraitAudio::DeathEventKey, EntitySound::Death}};
DESCRIBE(FlyingPortraitAudio, DescribeSounds<kSounds>(info);)
