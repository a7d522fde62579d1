#pragma once
#include <array>

#include "core/Core.h"
#include "core/GameSystem.h"
#include "engine/scene/Sequence.h"
#include "progression/GameModeManager.h"

class Level;

// Runs the arcade game of the inn. A run plays a stripped copy of the story in a slot of its own; afterwards the story
// is loaded again, and the winnings are paid into it. Its camera never shakes; OptionPages applies the player's setting
// again when the mode is left.
class DemakeManager : public GameSystem {
 public:
  static constexpr const char *DEMAKE_DISTRICT = "D25", *FIRST_DEMAKE_SCENE = "D25Z01S01";
  static constexpr int DEMAKE_SLOT = 8;
  static constexpr const char* INTRO_DEMAKE_ID = "DEMAKE_INTRO";  // the name under which the title's tune plays
  static constexpr const char* INTRO_DEMAKE_EVENT = "event:/Background Layer/DemakePressStartScreen";
  static constexpr const char* ARCADE_MUSIC_EVENT = "event:/SFX/DEMAKE/ArcadeMusic";
  static constexpr const char* SKIN2_FLAG = "DEMAKE_GBSKIN";

  Core::SimpleEvent OnDemakeLevelCompletion;

  void StartDemakeRun();                                   // does nothing during a run, or outside a game
  void EndDemakeRun(bool completed, int numSpecialItems);  // does nothing without a run
  void DemakeLevelVictory() { OnDemakeLevelCompletion(); }
  static bool IsRunning();

  void Initialize() override;

 private:
  static constexpr std::array<int, 6> purgeRewardsByIndex{100, 200, 500, 1000, 2000, 3000};  // by special items

  engine::Sequence Enter();
  void RememberStory();
  static void StripPlayer();
  engine::Sequence Leave(bool completed, int numSpecialItems);
  bool RestoreStory();
  void AddReward(int numSpecialItems);
  void OnArcadeLevelLoad(Level* oldLevel, Level* newLevel);
  engine::Sequence WaitBeforeRewards();

  int prevSlot = -1;
  GameModeManager::GAME_MODES prevMode = GameModeManager::GAME_MODES::NEW_GAME;
  float prevPurge = 0, prevLife = 0, prevFervour = 0;
  float purgeToGrant = 0;
  bool grantSkin1 = false, grantSkin2 = false;
  bool _fading = false;  // on the way in or out
};
