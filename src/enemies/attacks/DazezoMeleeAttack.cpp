#include "enemies/attacks/DazezoMeleeAttack.h"

#include "camera/CameraManager.h"
#include "core/util/GameplayUtils.h"
#include "enemies/framework/Enemy.h"
#include "engine/picture/RigShaker.h"

DESCRIBE(DazezoMeleeAttack)
DESCRIBE(DazezoWeapon)
DESCRIBE(MaceAnimatorInyector,
         CALLS(AnimationEvent_SetShieldedOn, AnimationEvent_SetShieldedOff, AnimationEvent_SpinProjectilePointRight,
               AnimationEvent_SpinProjectilePointLeft, AnimationEvent_LightScreenShake,
               AnimationEvent_HeavyFirstScreenShake, AnimationEvent_HeavySecondScreenShake))

void DazezoMeleeAttack::SetDealsDamage(bool on) {
  if (std::exchange(dealsDamage, on) != on) _strikesAtStay = on;
}

void DazezoMeleeAttack::OnEnterAttackArea() {
  if (!dealsDamage) return;
  _strikesAtStay = false;
  CurrentWeaponAttack();
}

void DazezoMeleeAttack::OnStayAttackArea() {
  if (_strikesAtStay) OnEnterAttackArea();
}

void MaceAnimatorInyector::AnimationEvent_SetShieldedOn() { BodyAs<Enemy>().IsGuarding = true; }
void MaceAnimatorInyector::AnimationEvent_SetShieldedOff() { BodyAs<Enemy>().IsGuarding = false; }

static void ShakeByMace(float seconds, glm::vec2 strength, int vibrato, float smoothness) {
  if (!CameraManager::Instance) return;
  CameraManager::Instance->RigShake->Shake(
      {.seconds = seconds, .strength = strength, .vibrato = vibrato, .randomness = 0.01f, .smoothness = smoothness});
}

void MaceAnimatorInyector::AnimationEvent_LightScreenShake() {
  ShakeByMace(0.15f, {0.5f * SignOf(OwnerEntity->Status.Orientation), 0}, 10, 0.01f);
}
void MaceAnimatorInyector::AnimationEvent_HeavyFirstScreenShake() { ShakeByMace(0.7f, {0, -2}, 30, 0.001f); }
void MaceAnimatorInyector::AnimationEvent_HeavySecondScreenShake() { ShakeByMace(0.3f, {0, 3}, 60, 0.01f); }
