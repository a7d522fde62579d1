#pragma once
#include "core/Core.h"
#include "engine/interface/Text.h"

class Level;
class PlayerGuiltPanel;

// The counter of the player's tears. After a change it counts to the new number, also while the game is paused.
// There is one for the game and one for the arcade mode.
class PlayerPurgePoints : public engine::Component {
  COMPONENT(PlayerPurgePoints, engine::Component)
  // Authored.
  engine::Ref<engine::Text> text;
  float animationDuration = 1;               // seconds
  engine::Ref<PlayerGuiltPanel> guiltPanel;  // the arcade mode has none
  bool IsDemakeVersion = false, IsAffectedByGameMode = true;

  void RefreshPoints(bool inmediate);
  void RefreshGuilt(bool whenDead);  // whenDead: the emblem starts at 0 and catches up after a delay
  void PlayPurgePointsFx();

 protected:
  void Wake() override;
  void Begin() override { RefreshPoints(true); }
  void OnEnable() override;
  void OnDisable() override { _wasHidden = true; }

 private:
  static constexpr const char* PurgePointUpdateFx = "event:/SFX/UI/PurgeCounter";

  void OnLevelLoaded(Level* oldLevel, Level* newLevel);
  void OnPurgeChange();
  bool Retarget();  // false: there is no player
  void Show(float points);
  engine::Sequence Count();
  engine::Sequence GuiltComes();

  float currentPoints = 0, targetPoints = 0;
  float numbersPerSeconds = 0;
  bool _wasHidden = false;
  engine::SequenceHandle _count, _guilt;
};
