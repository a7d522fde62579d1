/*
 * Runs one melee enemy: his body takes hits and parries, his behaviour moves him and times his
 * attacks, and his attack component decides when a swing strikes. The behaviour's actions drive
 * the animator through Driver(); clip events open IsAttackWindowOpen in return, and AcolyteAttack
 * strikes while it is open. GotParry links body and behaviour: Parry sets it and stops the
 * behaviour, and a later blow clears it and starts the behaviour again. While the animator is in
 * "Attack", he neither turns nor counts time towards the next attack.
 */
#include "enemies/kinds/acolyte/Acolyte.h"

#include <glm/geometric.hpp>

#include "audio/FMODAudioManager.h"
#include "camera/CameraShakeManager.h"
#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/framework/LivingTarget.h"
#include "enemies/kinds/acolyte/AcolyteAnimations.h"
#include "engine/scene/Time.h"
#include "entities/motion/MotionLerper.h"
#include "entities/motion/PlatformCharacterController.h"

// ---- his body

DESCRIBE(Acolyte, FIELDS(MinSpeed, FreezeTime) CALLS(RigidbodyType, SetRigidbodyType, EnableEnemyLayer))

void Acolyte::OnAwake() {
  Patroller::OnAwake();
  AttackArea = Host().GetBelow<::AttackArea>();
}

void Acolyte::OnStart() {
  Patroller::OnStart();
  EnemyAttack->OnEntityAttack.Add(this, [this](engine::Referable*) { Start(FreezeAnimator(FreezeTime)); });
}

// The cast is unchecked, so his AnimatorInyector must be an AcolyteAnimatorInyector.
AcolyteAnimatorInyector& Acolyte::Driver() const { return static_cast<AcolyteAnimatorInyector&>(*AnimatorInyector); }

void Acolyte::SwitchPhysics() {
  if (Status.Dead) return;
  if (!Status.IsGrounded) StopMovementLerping();
  if (!Landing) EnablePhysics(true);
}

void Acolyte::EnableEnemyLayer(bool enable) {
  // _hasEnemyLayer starts true, so a first call with true changes nothing.
  if (std::exchange(_hasEnemyLayer, enable) == enable) return;
  const int layer = engine::Layers::Find(enable ? "Enemy" : "Default");
  Host().SetLayer(layer);
  // The damage area's object gets the layer separately; both must change together.
  DamageArea->Host().SetLayer(layer);
}

// A hit on a parried Acolyte goes through as a copy without its own hit sound. GotParry is still
// set at this point; TakeBlow clears it.
void Acolyte::TakeHit(const Hit& hit) {
  if (!EnemyBehaviour->GotParry) return TakeBlow(hit);
  Hit silent = hit;
  silent.HitSoundId = {};
  TakeBlow(silent);
}

// In the attack state a blow is heard but gives no wound, flash or turn. If FallsStunned takes the
// hit over, nothing below it runs, and GotParry stays as it was.
void Acolyte::TakeBlow(const Hit& hit) {
  if (FallsStunned(hit)) return;
  const bool normal = hit.DamageType == DamageType::Normal;
  Core::Audio->PlaySfxOnCatalog(normal ? "ZerizazuSimpleEnemyHit" : "ZerizazuHeavyEnemyHit");
  if (!IsInAttackState()) {
    TakeWound(hit);
    ShowFlash();
    SleepTimeByHit(hit);
    Driver().Damage();
    TurnToAttacker(hit);
  }
  // The exchange comes first in the condition, so the flag is cleared even if this blow killed
  // him; only a living one gets his behaviour back.
  if (std::exchange(EnemyBehaviour->GotParry, false) && !Status.Dead) EnemyBehaviour->StartBehaviour();
}

void Acolyte::OnTrapFall() {
  Driver().Dead();
  // Takes all the life he has left.
  Damage(CurrentLife());
}

void Acolyte::Parry() {
  EnemyBehaviour->GotParry = true;
  StopMovementLerping();
  EnemyBehaviour->Parry();
}

// ---- his decisions

DESCRIBE(AcolyteBehaviour,
         FIELDS(rangeGroundDetection, attackRange, AttackTime, TargetLayer, Target, IsTargetOnRange, IsIdleTimeElapsed,
                IsAttackWindowOpen) CALLS(TargetOnRange, TargetOnSight, IsTargetOnSight, StopChase))

void AcolyteBehaviour::OnUpdate() {
  // True once the counted time reaches AttackTime. The time grows only in Idle, Wander and Chase,
  // so it stands still when the tree runs none of them.
  IsIdleTimeElapsed = _deltaAttackTime >= AttackTime;
  if (Target) TargetOnRange(Target);
  Probe(kProbeAhead, rangeGroundDetection);
  Body().Driver().Grounded(Entity->Status.IsGrounded);
  // With no floor ahead, a slide such as the attack step would carry him on over the edge.
  if (!SensorHitsFloor) Body().StopMovementLerping();
}

bool AcolyteBehaviour::TargetOnRange(engine::Object* target) {
  // Measured in x and y, with the limit included: a target 3 across and 4 up is 5 away, just in
  // range at the default attackRange. A null target gives false.
  return IsTargetOnRange = target && glm::distance(glm::vec2(Position()), glm::vec2(target->Position())) <= attackRange;
}

bool AcolyteBehaviour::TargetOnSight() const {
  return bool(ProbeAhead(Body().AttackArea->Position(), Entity->Status.Orientation, kSight, TargetLayer));
}

// Adds one frame's time for each call, so an action should call it once a frame.
void AcolyteBehaviour::CountAttackTime() {
  if (!Body().IsInAttackState()) _deltaAttackTime += engine::Time::delta;
}

void AcolyteBehaviour::Idle() {
  CountAttackTime();
  Body().Driver().Idle();
  StopMovement();
}

void AcolyteBehaviour::Wander() {
  CountAttackTime();
  Body().Driver().Wander();
  // During the attack the stick is pushed without setting the walking speed.
  Body().IsInAttackState() ? PushStick() : WalkAt(Body().MinSpeed);
}

void AcolyteBehaviour::Chase(engine::Object*) {
  CountAttackTime();
  Body().Driver().Wander();
  if (Body().IsInAttackState()) return;
  Entity->IsFalling ? StopMovement() : WalkAt(Body().MinSpeed);
}

void AcolyteBehaviour::StopChase() {
  StopMovement();
  Body().Driver().StopChasing();
}

void AcolyteBehaviour::Attack() {
  _deltaAttackTime = 0;
  Body().Driver().Attack(Entity->Controller->IsGrounded());
  StopMovement();
}

void AcolyteBehaviour::Damage() {
  // Brings the faster speed of a parry, 1.75, down to 1, but leaves a slower one, such as 0.5,
  // alone.
  Entity->Animator->speed = std::min(Entity->Animator->speed, 1.f);
  StopMovement();
  Body().SetMovementSpeed(Body().MinSpeed);
}

void AcolyteBehaviour::StopMovement() {
  PatrollerBehaviour::StopMovement();
  // Letting go of the stick would leave him his momentum; this also cancels any vertical speed.
  Entity->Controller->PlatformCharacterPhysics().SetVelocity({0, 0, 0});
}

void AcolyteBehaviour::LookAtTarget(glm::vec3 targetPos) {
  if (!Body().IsInAttackState()) PatrollerBehaviour::LookAtTarget(targetPos);
}

void AcolyteBehaviour::ReverseOrientation() {
  if (!Body().IsInAttackState()) PatrollerBehaviour::ReverseOrientation();
}

void AcolyteBehaviour::Parry() {
  Body().Driver().ParryReaction();
  Core::Logic->CameraShakeManager->Shake("Parry");
  Entity->Animator->speed = kParriedAnimatorSpeed;
  // The behaviour stays stopped until a blow reaches the end of TakeBlow, or something else starts
  // it.
  StopBehaviour();
  Start(ApproachAfterParry());
}

// Brings him so near that the player's next stroke reaches him.
engine::Sequence AcolyteBehaviour::ApproachAfterParry() {
  // From 4 units away he is sent 4 - 2.5 = 1.5 units forward, and the slide is stopped after half
  // a second. At 2.5 or nearer, or without a living target, he stays where he is.
  const float curDist = DistanceToTarget();
  if (curDist <= parryDistance || !HasLivingTarget(*Entity)) co_return;
  StopMovement();
  const engine::Ref<MotionLerper> slide = Body().MotionLerper;
  const float oldDistance = slide->distanceToMove;
  slide->StartLerping(Entity->Status.Orientation, curDist - parryDistance);
  co_await engine::Seconds(kApproachSeconds);
  slide->StopLerping();
  // Put back because the attack step's length is a multiple of this distance.
  slide->distanceToMove = oldDistance;
}

void AcolyteBehaviour::Alive() {
  // Undoes whatever speed a parry or a hit left on the animator.
  Entity->Animator->speed = 1;
  PatrollerBehaviour::Alive();
}

void AcolyteBehaviour::OnDeath() {
  Body().StopMovementLerping();
  Body().Driver().Dead();
}

// ---- his attack

DESCRIBE(AcolyteAttack)

void AcolyteAttack::OnUpdate() {
  const auto& body = static_cast<Acolyte&>(*EntityOwner);
  const bool open = static_cast<AcolyteBehaviour&>(*body.EnemyBehaviour).IsAttackWindowOpen;
  // TriggerAttack holds back further strikes in this swing; AcolyteAttackBehaviour clears it at
  // the start of the next.
  if (!open || TriggerAttack || !body.AttackArea->EnemyIsInAttackArea) return;
  TriggerAttack = true;
  CurrentWeaponAttack(DamageType);
}

// ---- his sounds

static constexpr EntitySound kSounds[] = {{"PlayFootStep", "AcolyteFootstep", EntitySound::Motion},
                                          {"PlayRunning", "AcolyteRunning", EntitySound::Motion},
                                          {"PlayStopRunning", "AcolyteStopRunning", EntitySound::Motion},
                                          {"PlayLanding", "AcolyteLanding", EntitySound::Motion},
                                          {"PlayChargeAttack", "AcolyteChargeAttack", EntitySound::Motion},
                                          {"PlayReleaseAttack", "AcolyteReleaseAttack", EntitySound::Motion},
                                          {"PlayBloodDecal", "AcolyteBloodDecal", EntitySound::Damage},
                                          {"PlayDeath", "AcolyteDeath", EntitySound::Damage},
                                          {"PlayDeathOnCliffLede", "AcolyteDeathOnCliffLede", EntitySound::Damage},
                                          {"PlayOverthrow", "AcolyteOverthrow", EntitySound::Damage},
                                          {"PlayVaporizationDeath", "AcolyteVaporizationDeath", EntitySound::Damage}};
// The first name in each row is the one that clip events and states pass to Sound, so it must
// match theirs exactly.
DESCRIBE(AcolyteAudio, DescribeSounds<kSounds>(info);)
