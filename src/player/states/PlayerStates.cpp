#include "player/states/PlayerStates.h"

#include "core/LogicManager.h"
#include "entities/Ability.h"
#include "input/InputManager.h"
#include "player/AnimatorInyector.h"
#include "player/PlatformCharacterInput.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"
#include "player/abilities/DrivePlayer.h"
#include "player/abilities/GrabLadder.h"
#include "player/abilities/RunAndJump.h"

void Driven::OnStateEnter() {
  StopCastAbilities();
  Core::Logic->Zerizazu->LeaveMoves();
  SetInvincible(true);
  Core::Logic->Zerizazu->PlatformCharacterInput->ResetInputs();
  Core::Logic->Zerizazu->RunAndJump->ResetActions();
}

// Takes over once the player stands on the ground; until then he falls as usual.
void Driven::Update() {
  Zerizazu& player = *Core::Logic->Zerizazu;
  _ladders.Begin(player);  // the controller would take hold of one while the stick is held
  if (!player.Status.IsGrounded) return;
  player.GrabLadder->Leave();  // he may have stepped onto one in the same frame
  player.AnimatorInyector->SetEnabled(false);
  Core::Input->SetBlocker(PlatformCharacterInput::PlayerInputBlocker, true);
}

void Driven::OnStateExit() {
  _ladders.End(*Core::Logic->Zerizazu);
  Core::Input->SetBlocker(PlatformCharacterInput::PlayerInputBlocker, false);
  Core::Logic->Zerizazu->AnimatorInyector->SetEnabled(true);
  SetInvincible(false);
}

void Driven::StopCastAbilities() {
  for (Ability* ability : Core::Logic->Zerizazu->Host().GetAllBelow<Ability>(engine::Search::All))
    if (!dynamic_cast<DrivePlayer*>(ability)) ability->StopCast();
}

void Driven::SetInvincible(bool enableDamageArea) {
  Core::Logic->Zerizazu->DamageArea->Evade("DRIVEN", enableDamageArea);
}
