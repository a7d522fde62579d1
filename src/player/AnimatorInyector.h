#pragma once
#include "core/Core.h"
#include "core/EntityStatus.h"
#include "engine/animation/Animator.h"
#include "entities/combat/Hit.h"

class PlatformCharacterController;
class PlatformCharacterInput;
class Zerizazu;

// Gives each of the player's moves its turn, once a frame, and writes the parameters of his animator that belong to no
// single move. OnGround and InTheAir are the list of the moves, in their order. What a move does is in its own class.
class AnimatorInyector : public engine::Component {
  COMPONENT(AnimatorInyector, engine::Component)
  // Authored.
  engine::Ref<engine::Animator> SpriteAnimator;
  float MaxVSpeedFallStunt = 0;  // units a second; a faster fall ends in a hard landing

  Core::SimpleEvent OnAttack;

  bool IsFalling = false;
  float TimeGrounded = 0;  // seconds on the ground since he last landed

  bool IsDemakeMode() const;
  bool IsHoldingChargeAttack() const;
  bool IsAirAttacking() const;
  bool IsJumpingForward() const;
  bool IsFallingStunt() const { return _isFallingStunt; }  // the next landing is a hard one
  EntityOrientation GetPlayerInputOrientation() const;

  void PlayerGetDamage(DamageType damageType);
  void ResetStuntByFall() { _isFallingStunt = false; }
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
  void IsDead();

  engine::Ref<::PlatformCharacterController> PlatformCharacterController;
  engine::Ref<::PlatformCharacterInput> PlatformCharacterInput;
  engine::Ref<Zerizazu> _zerizazu;
  bool _isGrounded = false, _isFallingStunt = false;
  bool _setDeadAnimation = false, _setImpaledAnimation = false;
};
