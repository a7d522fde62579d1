/*
 * Eases a weapon toward a target point and a target angle. OnUpdate first works out both targets,
 * then covers a share of the remaining way, so a changed target never makes the weapon jump unless
 * smoothFactor is 1 or more. The state decides who sets the angle: the root motion while FLOATING,
 * the aim while AIMING, nobody in STOP.
 */
#include "bosses/kinds/anguish/FloatingWeapon.h"

#include <algorithm>

#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "engine/math/Motion.h"
#include "engine/scene/Time.h"
#include "entities/motion/RootMotionDriver.h"
#include "player/Zerizazu.h"

DESCRIBE(FloatingWeapon, FIELDS(smoothFactor, aimOffset) CALLS(ChangeState, SetAimingTarget, AimToPlayer, SetSpinning))

void FloatingWeapon::AimToPlayer() {
  if (Zerizazu* player = Core::Logic->Zerizazu) _aimTarget = &player->Host();
}

void FloatingWeapon::SetSpinning(bool spin) {
  isSpinning = spin;
  DelaySparks();
  Animator->Set("SPIN", spin);
}

void FloatingWeapon::Show(bool vanishAnimation) {
  hidden = false;
  // Switched on for either kind of hiding: Hide(false) turns the object off, while Hide(true) only
  // lowers the flag.
  Host().SetActive(true);
  if (vanishAnimation) Animator->Set("SHOW", true);
}

void FloatingWeapon::Hide(bool vanishAnimation) {
  hidden = true;
  vanishAnimation ? Animator->Set("SHOW", false) : Host().SetActive(false);
}

void FloatingWeapon::OnUpdate() {
  if (doFollow) SetTargetPosition();
  if (currentState == FLOATING_WEAPON_STATES::AIMING) UpdateAimingAngle();
  if (currentState == FLOATING_WEAPON_STATES::FLOATING) UpdateFloatingOffset();
  if (doFollow) UpdatePositionAndRotation();
  if (isSpinning) CheckCollision();
}

void FloatingWeapon::SetTargetPosition() {
  if (!rootMotion) return;
  const EntityOrientation facing = ownerEntity->Status.Orientation;
  _targetPosition = MirroredPoint(rootMotion->Host(), facing);
  SetOrientation(facing, true, true);
  if (currentState == FLOATING_WEAPON_STATES::FLOATING) targetAngle = SignOf(facing) * rootMotion->Host().LocalTurn();
}

void FloatingWeapon::UpdateAimingAngle() {
  // Without a target the last angle stays. The offset shifts the point aimed at, not the angle.
  if (_aimTarget) targetAngle = engine::AngleOf(glm::vec2(_aimTarget->Position() - Position()) + aimOffset);
}

void FloatingWeapon::UpdatePositionAndRotation() {
  // The clamp prevents overshooting. With 0.25, a turn of 40 toward 80 becomes 50, then 57.5.
  const float share = std::clamp(smoothFactor, 0.f, 1.f), angle = Host().Turn();
  SetPosition(engine::Lerp(Position(), glm::vec3(_targetPosition + _floatingOffset, 0), share));
  Host().SetTurn(angle + engine::DeltaAngle(angle, targetAngle) * share);
}
