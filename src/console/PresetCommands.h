#pragma once
// The commands that bring a game far on at once, mostly by running other lines.
#include "console/ConsoleCommand.h"
#include "engine/content/Assets.h"

// The ids of everything that counts for completion. Those that the game lacks are skipped.
class CompletionAssets : public engine::DataAsset {
  DESCRIBED(CompletionAssets, engine::DataAsset)
  using Ids = std::vector<std::string>;
  using StepDone = std::function<void(const char* caption)>;

  Ids prayers, relics, swordHearts, collectibles, beads, teleports, bossDeadFlags, arenaFlags;
  std::string endingAFlag = "D07Z01S03_ENDING_A";
  Ids veduzorudeFlags = {"SANTOS_VEDUZORUDE_AXE_DEFEATED", "SANTOS_VEDUZORUDE_BOW_DEFEATED",
                         "SANTOS_VEDUZORUDE_FACCATA_DEFEATED", "SANTOS_VEDUZORUDE_LANCE_DEFEATED"};

  void UnlockBaseGame(const StepDone& done) const;
  void UnlockNGPlus(const StepDone& done) const;
};

class CompletionCommand : public NamedCommand<"completion"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;

 private:
  static constexpr const char* RESOURCE_PATH = "Game Completion Data/Completion Data";

  void WriteCompletion() const;
  void RunUnlock(bool isNGPlus) const;
};

// Gives what a player has after the first three stretches of the game.
class TestPlanCommand : public NamedCommand<"testplan"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
};
