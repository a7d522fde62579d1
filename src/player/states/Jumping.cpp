/*
 * Takes the player down through a platform and into the fall. The drop makes him invulnerable,
 * disables the dash and blocks input; Exit takes this back at once, but normal collision returns a
 * moment later in a sequence of its own.
 */
#include "player/states/Jumping.h"

#include "entities/RootMotionDriver.h"
#include "entities/platform/PhysicsSwitcher.h"
#include "entities/platform/PlatformCharacterController.h"
#include "player/PlatformCharacterInput.h"
#include "player/ZerizazuDamageArea.h"
#include "player/abilities/Dash.h"

DESCRIBE(JumpOffBehaviour)
DESCRIBE(FallingBehaviour)

void JumpOffBehaviour::Enter() {
  _zerizazu->IsCrouchAttacking = false;
  _animator->Set("CROUCH_ATTACKING", false);
  _zerizazu->Status.Invulnerable = true;
  if (Dash* dash = _zerizazu->Dash) {
    dash->SetEnabled(false);
    dash->SetDashSkinCollision();
  }
  _zerizazu->PlatformCharacterInput->ResetActions();
  _zerizazu->PlatformCharacterInput->ResetInputs();
  _zerizazu->PlatformCharacterController->PlatformCharacterPhysics.Velocity = {};
  _blocker.Hold();
}

void JumpOffBehaviour::Update(float) {
  const auto* driver = _zerizazu->Host().GetBelow<RootMotionDriver>();
  // Exit leaves both flags set; FallingBehaviour::Update clears them.
  _zerizazu->startedJumpOff = _zerizazu->IsJumpingOff = true;
  // The height comes from the root motion driver if there is one, since the clip can move the body
  // away from the player's position.
  _zerizazu->jumpOffRoot = {_zerizazu->Position().x, driver ? driver->Position().y : _zerizazu->Position().y};
}

void JumpOffBehaviour::Exit() {
  _zerizazu->Status.Invulnerable = false;
  _zerizazu->DamageArea->EnableEnemyAttack(true);
  if (_zerizazu->Dash) _zerizazu->Dash->SetEnabled(true);
  _blocker.Release();
  Core::Instance()->Start(StandUp(_zerizazu));
}

engine::Sequence JumpOffBehaviour::StandUp(engine::Ref<Zerizazu> player) {
  co_await engine::Seconds(0.1);
  // The sequence runs on after the state has ended, and the player may be gone when the wait is
  // over.
  if (!player) co_return;
  if (player->Dash) player->Dash->SetDefaultSkinCollision();
  player->Physics->Enable2DCollision(true);
}

void FallingBehaviour::Enter() {
  _zerizazu->cliffLedeClimbingStarted = _zerizazu->IsClimbingCliffLede = false;
  _zerizazu->Physics->EnableColliders(true);
}

void FallingBehaviour::Update(float) {
  _zerizazu->startedJumpOff = _zerizazu->IsJumpingOff = false;
  _zerizazu->PlatformCharacterInput->CancelPlatformDropDown();
}
