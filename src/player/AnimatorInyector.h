#pragma once
#include "core/Core.h"
#include "core/EntityStatus.h"
#include "engine/animation/Animator.h"
#include "entities/combat/Hit.h"

class Dash;
class PlatformCharacterController;
class PlatformCharacterInput;
class Zerizazu;

// Tells the player's animation graph, once a frame, what the player does and wants, and keeps the player's status. The
// states themselves do their work in behaviours of their own.
class AnimatorInyector : public engine::Component {
  COMPONENT(AnimatorInyector, engine::Component)
  // Authored.
  engine::Ref<engine::Animator> SpriteAnimator;
  float MaxVSpeedFallStunt = 0;  // a fall as fast as this stuns

  Core::SimpleEvent OnAttack;

  bool FireJumpOffTrigger = false;  // one for each drop through a floor
  bool ForwardJump = false, IsJumpingForward = false;
  bool IsAirAttacking = false;
  bool IsDashAnimRunning = false, IsJumpWhileDashing = false;
  bool IsFalling = false;
  float TimeGrounded = 0;  // seconds without a break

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
