#pragma once
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>

#include "Fighter.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "engine/base/LogEvent.h"
#include "engine/content/Scenes.h"
#include "engine/math/Random.h"
#include "engine/scene/Frame.h"
#include "levels/SpawnManager.h"
#include "persistence/PersistentManager.h"
#include "progression/TutorialManager.h"

// What the table tests share. They find their rows in content/, so a new enemy or room needs no test code.

// Collects the errors that are logged while it exists.
class LoggedErrors : public engine::Referable {
 public:
  std::vector<std::string> lines;
  LoggedErrors() { engine::OnLogMessage().Add(this, &LoggedErrors::Hear); }

 private:
  void Hear(const engine::LogMessage& message) {
    if (message.severity >= engine::Severity::Error) lines.push_back(message.text);
  }
};

// The number in an environment variable, for trials that are run by hand.
inline int Variable(const char* name, int otherwise) {
  const char* const set = std::getenv(name);
  return set ? std::atoi(set) : otherwise;
}

// Gives each row of a table the same dice, or a test's second round others. SEED changes them all.
inline void SeedDice(int round = 1) { engine::Random::Seed(Variable("SEED", 1) + round - 1); }

inline std::string RowName(const testing::TestParamInfo<std::string>& row) { return row.param; }

// The kinds that have a template in a folder such as "Enemies". Those of their parts begin with a small letter.
inline std::vector<std::string> ShippedKinds(const std::string& folder) {
  std::vector<std::string> kinds;
  for (const auto& entry : std::filesystem::directory_iterator("content/templates/" + folder))
    if (const std::string name = entry.path().stem(); entry.is_regular_file() && std::isupper(name.front()))
      kinds.push_back(name);
  std::ranges::sort(kinds);
  return kinds;
}

// A row such as "sparring/Nun". Without a file it is empty.
inline engine::Json TrialRow(const std::string& name) {
  std::ifstream file("content/trials/" + name + ".json");
  return file ? engine::Json::parse(file, nullptr, true, true) : engine::Json::object();
}

inline std::vector<std::string> ShippedLevels() {
  std::vector<std::string> levels;
  for (const auto& entry : std::filesystem::directory_iterator("content/scenes"))
    if (const std::string name = entry.path().filename();
        entry.is_directory() && name.starts_with('D') && name != LogicManager::CREDITS_LEVEL_NAME)
      levels.push_back(name);
  std::ranges::sort(levels);
  return levels;
}

// Plays the levels that are shipped, after the opening and without tutorials.
class LevelTrial : public testing::TestWithParam<std::string> {
 protected:
  static void SetUpTestSuite() {
    if (Core::ready) return;
    engine::ListenToLog([](const engine::LogMessage&) {});
    engine::Scenes::Load("D01Z01S01_LOGIC");
    for (int frame = 0; frame < 600 && !(Core::ready && Fighter::HasControl()); ++frame) engine::Frame::Run();
    Core::TutorialManager->TutorialsEnabled = false;
    Core::Events->SetFlag("D17Z01S01_INTRO", true);
  }

  // At the level's DebugSpawn, or at the door from another level.
  static void Enter(const std::string& level, const std::string& from = "") {
    SeedDice();
    Core::SpawnManager->SetInitialSpawn(level);                          // where a death leads
    if (std::ranges::count(Core::Events->VevidaQuest->Scenes, level)) {  // a race is entered through a portal
      Core::Events->IsVevidaQuestStarted = true;
      Core::Events->VevidaCurrentScenePortal = Core::Events->VevidaCurrentScenePortalToReturn = "D02Z01S02";
    } else {
      Core::Events->ClearVevidaChallengeSpawn();
    }
    if (from.empty()) {
      Core::SpawnManager->PrepareForSpawnFromEditor();
      Core::LevelManager->ChangeLevel(level, true, true, true);  // made anew, even if he is in it
    } else {
      Core::SpawnManager->SpawnPlayer(level, SpawnManager::PosibleSpawnPoints::Door, from, true, true);
    }
    for (int frame = 0; frame == 0 || !Fighter::HasControl(); ++frame) {
      if (frame > 1200) throw std::runtime_error(level + " can't be entered");
      engine::Frame::Run();
    }
  }
};
