/*
 * Lets the player crouch, strike low and come out of the crouch. The crouch watches the attack
 * button and plays the blow's clip; the flag IsCrouchAttacking, set by the blow's Update and
 * cleared by its Exit, keeps it from starting another one meanwhile. CrouchUpBehaviour halts the
 * player, turns the colliders on and clears what a ladder or a dash may have left set.
 */
#include "player/states/Crouching.h"

#include "entities/motion/PhysicsSwitcher.h"
#include "entities/motion/PlatformCharacterController.h"
#include "player/AnimatorInyector.h"
#include "player/PlatformCharacterInput.h"
#include "player/abilities/Dash.h"
#include "player/abilities/GrabLadder.h"

DESCRIBE(CrouchDownBehaviour, FIELDS(allowJumpOffReadyLenght))
DESCRIBE(CrouchAttackBehaviour, FIELDS(damageAmount))
DESCRIBE(CrouchUpBehaviour)

// ---- down

void CrouchDownBehaviour::Enter() {
  constexpr float kJustLanded = 0.05f;
  if (_zerizazu->IsFallingStunt) _animator->Play("Landing");
  _zerizazu->BeginCrouch = true;
  _zerizazu->IsCrouchAttacking = false;
  if (_zerizazu->AnimatorInyector->TimeGrounded < kJustLanded) Sound("PlayLandingForward");
  // On the top of a ladder, "down" must not make him climb.
  if (_zerizazu->StepOnLadder && _zerizazu->GrabLadder) _zerizazu->GrabLadder->SetClimbingSpeed(0);
}

void CrouchDownBehaviour::Update(float time) {
  // Cleared first, so the parameter is true after this update only if the blow starts below.
  _animator->Set("CROUCH_ATTACKING", false);
  // With a _length of 0.5 and a setting of 0.4 he can drop from time 0.2; a setting of 0 allows it
  // at the first update.
  if (time >= _length * allowJumpOffReadyLenght) _zerizazu->isJumpOffReady = true;
  if (!_zerizazu->PlatformCharacterInput->Attack || _zerizazu->IsCrouchAttacking) return;
  _animator->Set("CROUCH_ATTACKING", true);
  _animator->Play("Crouch Attack");
}

void CrouchDownBehaviour::Exit() {
  _zerizazu->BeginCrouch = _zerizazu->isJumpOffReady = false;
  GrabLadder* ladder = _zerizazu->GrabLadder;
  // Undoes the zero that Enter may have set. A speed above the maximum is left as it is.
  if (ladder && ladder->GetClimbingSpeed() < GrabLadder::MAX_CLIMB_SPEED)
    ladder->SetClimbingSpeed(GrabLadder::MAX_CLIMB_SPEED);
}

// ---- the low blow

void CrouchAttackBehaviour::Enter() {
  _zerizazu->CurrentOutputDamage = damageAmount;
  _zerizazu->AnimatorInyector->RaiseAttackEvent();
}

void CrouchAttackBehaviour::Update(float time) {
  _animator->speed = AttackSpeed();
  _zerizazu->IsCrouchAttacking = _zerizazu->PlatformCharacterInput->IsAttacking = true;
  kHits.Update(*_zerizazu, time);
}

void CrouchAttackBehaviour::Exit() {
  _zerizazu->IsCrouchAttacking = _zerizazu->PlatformCharacterInput->IsAttacking = false;
  _animator->speed = 1;
  // The state can end before kHits does, so the window is closed here as well.
  HitWindow::Open(*_zerizazu, false);
  EndBlow();
}

// ---- up

void CrouchUpBehaviour::Enter() {
  _zerizazu->PlatformCharacterInput->CancelPlatformDropDown();
  _zerizazu->Physics->EnableColliders(true);
  _animator->ResetTrigger("JUMP_OFF");
  _zerizazu->isJumpOffReady = true;
  PlatformCharacterController& controller = *_zerizazu->PlatformCharacterController;
  controller.PlatformCharacterPhysics().SetVSpeed(0);
  controller.SetInstantVelocity({});
  if (_zerizazu->GrabLadder) _zerizazu->GrabLadder->IsTopLadderReposition = false;
  if (_zerizazu->Dash) _zerizazu->Dash->CrouchAfterDash = false;
}

void CrouchUpBehaviour::Update(float) {
  _zerizazu->IsCrouchAttacking = false;
  _animator->Set("CROUCH_ATTACKING", false);
}
