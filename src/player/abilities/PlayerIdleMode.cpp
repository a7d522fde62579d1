/*
 * Counts how long the player stays in the idle state with his input unblocked, and switches
 * between play and idle mode, with an animator flag and a sound for each. OnUpdate makes both
 * changes, and a wound ends idle mode through OnDamaged. While the demake runs, none of this
 * happens.
 */
#include "player/abilities/PlayerIdleMode.h"

#include "engine/scene/Time.h"
#include "player/PlatformCharacterInput.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuAudio.h"
#include "progression/DemakeManager.h"

DESCRIBE(PlayerIdleMode, FIELDS(timeToIdleMode))

bool PlayerIdleMode::IsDemakeMode() { return DemakeManager::IsRunning(); }

void PlayerIdleMode::OnStart() {
  _zerizazu = dynamic_cast<Zerizazu*>(EntityOwner.Get());
  _playerInput = _zerizazu->PlatformCharacterInput;
  _zerizazu->OnDamaged.Add(this, &PlayerIdleMode::OnDamaged);
}

bool PlayerIdleMode::InputReceived() const {
  return _playerInput->FHorAxis != 0 || _playerInput->FVerAxis != 0 || _playerInput->Player().AnyHeld();
}

void PlayerIdleMode::OnUpdate() {
  if (IsDemakeMode()) return;
  if (_currentPlayerMode == PlayerMode::Idle) {
    if (InputReceived()) SetToPlayMode();
    return;
  }
  // In play mode the buttons aren't read: the count restarts when he leaves the idle state or his
  // input is blocked.
  if (!_zerizazu->Status.IsIdle || _playerInput->Blocked()) return ResetIdleTimer();
  _currentIdleTime += engine::Time::delta;
  if (_currentIdleTime >= timeToIdleMode) SetToIdleMode();
}

void PlayerIdleMode::SetToIdleMode(const engine::Callback<>& callBack) {
  if (IsDemakeMode()) return;
  _currentPlayerMode = PlayerMode::Idle;
  _zerizazu->Animator->Set("IS_IDLE_MODE", true);
  if (_zerizazu->Audio) _zerizazu->Audio->Play("PlayIdleModeBlood");
  callBack();
}

// A wound calls this in play mode too, and so restarts the count.
void PlayerIdleMode::SetToPlayMode(const engine::Callback<>& callBack) {
  if (IsDemakeMode()) return;
  _currentPlayerMode = PlayerMode::Play;
  _zerizazu->Animator->Set("IS_IDLE_MODE", false);
  if (_zerizazu->Audio) _zerizazu->Audio->Play("StopIdleModeBlood");
  ResetIdleTimer();
  callBack();
}

void PlayerIdleMode::SetAnimation(engine::AnimatorId hash) {
  if (EntityOwner && EntityOwner->Animator) EntityOwner->Animator->Play(hash);
}
