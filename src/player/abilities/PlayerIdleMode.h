#pragma once
#include "core/Trait.h"
#include "engine/animation/Animator.h"
#include "engine/base/Event.h"

class PlatformCharacterInput;
class Zerizazu;

// Sets "IS_IDLE_MODE" when the player has stood without input for a while: he leans on his sword.
class PlayerIdleMode : public Trait {
  COMPONENT(PlayerIdleMode, Trait)
  enum class PlayerMode { Play, Idle };

  float timeToIdleMode = 15;  // authored, seconds

  void SetToIdleMode(const engine::Callback<>& callBack = {});
  void SetToPlayMode(const engine::Callback<>& callBack = {});
  void ResetIdleTimer() { _currentIdleTime = 0; }
  void SetAnimation(engine::AnimatorId hash);

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  static bool IsDemakeMode();
  bool InputReceived() const;
  void OnDamaged() { SetToPlayMode(); }

  engine::Ref<Zerizazu> _zerizazu;
  engine::Ref<PlatformCharacterInput> _playerInput;
  PlayerMode _currentPlayerMode = PlayerMode::Play;
  float _currentIdleTime = 0;
};
