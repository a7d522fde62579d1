/*
 * Gives floating ghosts their shared tasks and conditions, and the ramming kind its cycle of
 * appearing, ramming and returning. A timer decides when to attack, and one MotionLerper moves the
 * body for rams and for pushes from hits alike. Both therefore end in OnLerpStop, which clears the
 * attack flag and lets the ghost float again. When the player dies, the tree stops and the ghost
 * fades out before it jumps to Origin.
 */
#include "enemies/framework/FloatingGhostBehaviour.h"

#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "effects/GhostTrailGenerator.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/framework/FloatingGhost.h"
#include "enemies/framework/FloatingMotion.h"
#include "enemies/framework/LivingTarget.h"
#include "engine/math/Motion.h"
#include "engine/math/Random.h"
#include "entities/motion/MotionLerper.h"

DESCRIBE(FloatingGhostBehaviour, FIELDS(MinTargetDistance, Speed, IsAwake, IsAppear, Asleep, IsRamming)
                                     CALLS(Appear, Disappear, SetAsleep, GetDistanceToTarget,
                                           IsTargetInsideShootingRange, CanShoot, AttackOnCooldown))
DESCRIBE(RammingGhostBehaviour,
         FIELDS(ChasingElongation, MaxDistanceToOrigin, MinRndTimeAttack, MaxRndTimeAttack, AttackSpeed, Origin,
                IsOutReach, IsBackToOrigin) CALLS(SetRndTimeAttack, MoveToOrigin))

FloatingGhost& FloatingGhostBehaviour::Ghost() const { return BodyAs<FloatingGhost>(); }

void FloatingGhostBehaviour::OnAwake() { AnimatorInyector = Host().GetBelow<FloatingGhostAnimatorInyector>(); }

void FloatingGhostBehaviour::OnStart() {
  Entity->OnDeath.Add(this, &FloatingGhostBehaviour::OnEntityDie);
  Ghost().MotionLerper->OnLerpStop.Add(this, &FloatingGhostBehaviour::OnLerpStop);
  if (Ghost().TargetDistance() > Entity->ActivationRange) Disappear(0);
}

void FloatingGhostBehaviour::OnEntityDie() {
  Ghost().EnableWeaponAreaCollider(false);
  Entity->DamageArea->EnableCollider(false);
  StopBehaviour();
}

void FloatingGhostBehaviour::SetAsleep() {
  Asleep = true;
  StopBehaviour();
}

float FloatingGhostBehaviour::GetDistanceToTarget() {
  constexpr float kNoTarget = 1000;
  return HasTarget() ? glm::distance(Position(), Entity->Target->Position()) : kNoTarget;
}

bool FloatingGhostBehaviour::CanShoot() {
  return Entity->Status.IsVisibleOnCamera && IsTargetInsideShootingRange() && !AttackOnCooldown();
}

bool FloatingGhostBehaviour::CanChase() const {
  return !AnimatorInyector->IsFading && Host().Active() && Entity->Target;
}

// Sets IsChasing even when it returns false, so only the first call of a chase can start a fade.
// MoveToOrigin clears the flag and so allows another.
bool FloatingGhostBehaviour::FadesInToChase() {
  constexpr float kSeconds = 0.3f;
  if (std::exchange(Entity->IsChasing, true) || Ghost().Sprite->colour.a >= 1) return false;
  AnimatorInyector->Fade(1, kSeconds);
  Ghost().Sounds().Appear();
  return true;
}

void FloatingGhostBehaviour::SetColliderScale() { MirrorX(Entity->DamageArea->Host(), Entity->Status.Orientation); }

void FloatingGhostBehaviour::ShowTrail(bool shown) {
  if (Ghost().GhostTrail) Ghost().GhostTrail->EnableGhostTrail = shown;
}

// A hit without an attacker pushes nowhere, but still ends the attack.
void FloatingGhostBehaviour::HurtDisplacement(engine::Object* attackingEntity) {
  constexpr float kDistance = 3, kSeconds = 0.5f;
  MotionLerper& lerper = *Ghost().MotionLerper;
  // The old motion stops before ShowTrail(true), because OnLerpStop hides the trail.
  if (lerper.IsLerping() || !attackingEntity) lerper.StopLerping();
  if (!attackingEntity) return;
  ShowTrail(true);
  // Points away from the attacker: one at x 5 pushes a ghost at x 3 to the left, and so does one
  // at the same x.
  const glm::vec2 way(attackingEntity->Position().x >= Position().x ? -1 : 1, 0),
      chest = glm::vec2(Position()) + glm::vec2(0, 1);
  lerper.distanceToMove = glm::distance(chest, ShortOfWall(chest, chest + way * kDistance));
  // A push cut short by a wall takes as long as a full one, so it is slower: 3 units in half a
  // second, or 1.
  lerper.TimeTakenDuringLerp = kSeconds;
  lerper.StartLerping({way, 0});
}

void FloatingGhostBehaviour::OnLerpStop() {
  Entity->IsAttacking = false;
  ShowTrail(false);
  Ghost().FloatingMotion->IsFloating = true;
}

// ---- coming and going

void RammingGhostBehaviour::OnStart() {
  Origin = Position();
  // Both timer values start at 0, and 0 < 0 is false, so without this the first attack would be
  // due at once.
  SetRndTimeAttack();
  FloatingGhostBehaviour::OnStart();
}

void RammingGhostBehaviour::Materialize(float time) {
  if (IsAppear) return;
  IsAwake = IsAppear = true;
  AnimatorInyector->Appear(time);
  Ghost().Sounds().Appear();
}

void RammingGhostBehaviour::Disappear(float time) {
  IsAwake = IsAppear = false;
  AnimatorInyector->Disappear(time);
  Ghost().Sounds().Dissapear();
}

void RammingGhostBehaviour::WatchWhileAwake() {
  IsOutReach = glm::distance(Position(), Origin) >= MaxDistanceToOrigin;
  if (Core::Logic->CurrentState() != LogicStates::PlayerDead) return;
  Ghost().EnableWeaponAreaCollider(false);
  SetAsleep();
}

void RammingGhostBehaviour::SetAsleep() {
  FloatingGhostBehaviour::SetAsleep();
  MoveToOrigin();
}

void RammingGhostBehaviour::MoveToOrigin() {
  // The flag stays set after the fade. In this class only OnLerpStop clears it, so further calls
  // do nothing until a lerp has ended.
  if (std::exchange(IsBackToOrigin, true)) return;
  Entity->IsChasing = false;
  SetRndTimeAttack();
  Start(FadeToOrigin());
}

engine::Sequence RammingGhostBehaviour::FadeToOrigin() {
  constexpr float kSeconds = 1;
  Disappear(kSeconds);
  co_await engine::Seconds(kSeconds);
  if (IsDead()) co_return;  // he dies where he was struck
  SetPosition(Origin);
  // Both may be out of date by now: IsOutReach was measured at the old place, and a Materialize
  // during the wait would have set IsAppear.
  IsOutReach = IsAppear = false;
}

void RammingGhostBehaviour::GlideTo(glm::vec2 point, float maxSpeed) {
  SetPosition(engine::SmoothDamp(Position(), glm::vec3(point, 0), _velocity, ChasingElongation, maxSpeed));
}

// The dead zone keeps the ghost from flipping to and fro above its target. At x 5 and facing
// right, it turns for a target at x 4 but not at 4.5; facing left, it turns only for one beyond 6.
std::optional<EntityOrientation> RammingGhostBehaviour::TurnTowards(glm::vec3 targetPos) const {
  constexpr float kTooNear = 1;
  const bool facesLeft = Entity->Status.Orientation == EntityOrientation::Left;
  if (!facesLeft && Position().x >= targetPos.x + kTooNear) return EntityOrientation::Left;
  if (facesLeft && Position().x < targetPos.x - kTooNear) return EntityOrientation::Right;
  return {};
}

// ---- ramming

void RammingGhostBehaviour::SetRndTimeAttack() {
  _time = 0;
  _attackTime = engine::Random::Range(MinRndTimeAttack, MaxRndTimeAttack);
}

bool RammingGhostBehaviour::RunRamTimer() {
  _time += engine::Time::delta;
  // The time goes on counting without a living target, so an overdue attack comes on the first
  // call that finds one again.
  if (AttackOnCooldown() || !HasLivingTarget(*Entity)) return false;
  SetRndTimeAttack();
  const bool chargingAttack = IsAwake && Entity->Animator->IsName("ReadyAttack");
  // Off camera this clears IsAttacking unless the charge has begun, yet the timer has restarted
  // and the result is still true.
  Entity->IsAttacking = Entity->Status.IsVisibleOnCamera || chargingAttack;
  return true;
}

bool RammingGhostBehaviour::PreparesRam() {
  Ghost().Sounds().UpdateAttackPanning();
  // IsRamming covers the time between this call and Ram, while the lerper is still idle. It stays
  // set until OnLerpStop.
  if (Ghost().MotionLerper->IsLerping() || IsRamming) return false;
  Ghost().Sounds().PlayAttack();
  Ghost().Sounds().StopFloating();
  IsRamming = true;
  Ghost().FloatingMotion->IsFloating = false;
  FaceTarget();
  return true;
}

void RammingGhostBehaviour::Ram(glm::vec3 direction, float distance) {
  MotionLerper& lerper = *Ghost().MotionLerper;
  lerper.distanceToMove = distance;
  // At an AttackSpeed of 10, a ram of 5 units takes 0.5 seconds. The speed must not be 0.
  lerper.TimeTakenDuringLerp = distance / AttackSpeed;
  lerper.StartLerping(direction);
}

void RammingGhostBehaviour::OnLerpStop() {
  FloatingGhostBehaviour::OnLerpStop();
  IsBackToOrigin = IsRamming = false;
  Ghost().Sounds().StopAttack(true);
  Ghost().Sounds().StopChargeAttack();
}
