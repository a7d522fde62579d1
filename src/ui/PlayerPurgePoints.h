#pragma once
#include "core/Core.h"
#include "engine/interface/Text.h"

class Level;

// How many tears the player carries. When that changes it counts to the new number, also while the game is paused.
// There is one for the game and one for the arcade mode.
class PlayerPurgePoints : public engine::Component {
  COMPONENT(PlayerPurgePoints, engine::Component)
  // Authored.
  engine::Ref<engine::Text> text;
  float animationDuration = 1;  // seconds
  bool IsDemakeVersion = false, IsAffectedByGameMode = true;

  void RefreshPoints(bool inmediate);
  void PlayPurgePointsFx();

 protected:
  void Wake() override;
  void Begin() override { RefreshPoints(true); }

 private:
  static constexpr const char* PurgePointUpdateFx = "event:/SFX/UI/PurgeCounter";

  void OnLevelLoaded(Level* oldLevel, Level* newLevel);
  void OnPurgeChange();
  bool Retarget();  // false: there is no player
  void Show(float points);
  engine::Sequence Count();

  float currentPoints = 0, targetPoints = 0;
  float numbersPerSeconds = 0;
  engine::SequenceHandle _count;
};
