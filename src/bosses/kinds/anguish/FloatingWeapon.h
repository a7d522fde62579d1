#pragma once
#include "bosses/framework/HoveringWeapon.h"

// A weapon of an anguish. Its picture points to the right, and its animator has the flags "SHOW" and "SPIN".
class FloatingWeapon : public HoveringWeapon {
  COMPONENT(FloatingWeapon, HoveringWeapon)
  enum class FLOATING_WEAPON_STATES { FLOATING, AIMING, STOP };

  // Authored.
  float smoothFactor = 0;  // the share of the way and of the turn that a frame covers
  glm::vec2 aimOffset{0};

  FLOATING_WEAPON_STATES currentState = FLOATING_WEAPON_STATES::FLOATING;
  float targetAngle = 0;  // degrees
  bool hidden = false, isSpinning = false;

  void ChangeState(FLOATING_WEAPON_STATES st) { currentState = st; }
  void SetAimingTarget(engine::Object* t) { _aimTarget = t; }
  void AimToPlayer();
  void SetSpinning(bool spin);
  void Show(bool vanishAnimation);
  void Hide(bool vanishAnimation);  // without the animation its object is switched off
  void Activate(bool act, bool vanishAnimation) { act ? Show(vanishAnimation) : Hide(vanishAnimation); }

 protected:
  void OnStart() override { Animator->Set("SHOW", !hidden); }
  void OnUpdate() override;

 private:
  void SetTargetPosition();
  void UpdateAimingAngle();
  void UpdatePositionAndRotation();

  engine::Ref<engine::Object> _aimTarget;
};
