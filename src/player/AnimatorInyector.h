#pragma once
#include "core/Core.h"
#include "core/EntityStatus.h"
#include "engine/animation/Animator.h"
#include "entities/combat/Hit.h"

class Dash;
class PlatformCharacterController;
class PlatformCharacterInput;
class Zerizazu;

// Writes the parameters of the player's animator once a frame, from his input and controller, and updates his Status.
// What a state does is in its behaviour, in states/.
class AnimatorInyector : public engine::Component {
  COMPONENT(AnimatorInyector, engine::Component)
  // Authored.
  engine::Ref<engine::Animator> SpriteAnimator;
  float MaxVSpeedFallStunt = 0;  // units a second; a faster fall ends in a hard landing

  Core::SimpleEvent OnAttack;

  bool FireJumpOffTrigger = false;  // "JUMP_OFF" was set for this drop through a platform
  bool ForwardJump = false, IsJumpingForward = false;
  bool IsAirAttacking = false;
  bool IsDashAnimRunning = false, IsJumpWhileDashing = false;
  bool IsFalling = false;
  float TimeGrounded = 0;  // seconds on the ground since he last landed

  bool IsDemakeMode() const;
  bool IsHoldingChargeAttack() const;
  EntityOrientation GetPlayerInputOrientation() const;

  void ClimbCliffLede();
  void ReleaseCliffLede();
  void ManualHangOffCliff();
  void PlayerGetDamage(DamageType damageType);
  void UpdateAirAttackingAction();
  void ResetStuntByFall();
  void CancelJumpOff();
  void RaiseAttackEvent() { OnAttack(); }
  void EnableAnimator(bool enable);
  void SetOrientation(EntityOrientation orientation);

 protected:
  void Wake() override;
  void Tick() override;

 private:
  void CheckStuntFall();
  void JoystickAxisInput();
  void UpdateActions();
  void OnGround();
  void InTheAir();
  void Dashing();
  void GroundAttack();
  void ChargedAttack();
  void ChargeAttackTriggered();
  void Crouch();
  void AirAttack();
  void ClimbingLadder();
  void LadderSliding();
  void ClimbingCliffLede();
  void Running();
  void Jumping();
  void IsDead();
  bool WantsDash() const;

  engine::Ref<::PlatformCharacterController> PlatformCharacterController;
  engine::Ref<::PlatformCharacterInput> PlatformCharacterInput;
  engine::Ref<Zerizazu> _zerizazu;
  engine::Ref<::Dash> _dash;
  bool _isGrounded = false, _isJumpReady = false;
  float _deltaAttackTime = 0;
  bool _isChargeAttackTriggered = false;
  bool _setDeadAnimation = false, _setImpaledAnimation = false;
};
