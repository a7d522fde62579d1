#pragma once
#include "../SteeredTest.h"
#include "progression/SkillManager.h"

// A yard with free floor around its middle, a ladder to the left, and a block with ledges and a soft wall to the right.
class YardTest : public SteeredTest {
 protected:
  static constexpr const char* kYard = "D98Z01S07";

  static void SetUpTestSuite() {
    static bool added = false;
    if (std::exchange(added, true)) return;
    AddLevel(kYard, R"({
      "left wall": {"like": "level/ground", "at": [-20, 14], "size": [1, 14]},
      "board": {"like": "level/platform", "at": [-18, 5], "size": [4, 0.25]},
      "ladder": {"like": "level/ladder", "at": [-16, 5], "size": [1, 5]},
      "block": {"like": "level/ground", "at": [10, 4], "size": [4, 4]},
      "near ledge": {"like": "level/ledge-right", "at": [10, 4]},
      "far ledge": {"like": "level/ledge-left", "at": [14, 4]},
      "step": {"like": "level/platform", "at": [14.5, 2], "size": [2, 0.25]},
      "wall": {"like": "level/soft-wall", "at": [19, 14], "size": [1, 14]},
      "sounds": {"AudioLoader": {"AudioCatalogs": ["FMODCatalogs/Zerizazu"]}},
      "roof": {"like": "level/ground", "at": [-20, 15], "size": [40, 1]}})");
  }
  YardTest() {
    Enter(kYard);
    Put({0, 0});
  }
  ~YardTest() override { Core::SkillManager->ResetPersistence(); }

  static bool Reaches(const std::string& state, float seconds = 3) {
    return RunUntil([&] { return State() == state; }, seconds);
  }

  // Owns the first skills of a chain, and none above them.
  static void Learn(const std::string& chain, int level) {
    for (int i = 1; i <= 3; ++i) Core::SkillManager->GetSkill(chain + "_" + std::to_string(i))->unlocked = i <= level;
  }
  // With full life, fervour and flasks. On the ground he waits until he can be hit and can dash again.
  static void Put(glm::vec2 at, EntityOrientation facing = EntityOrientation::Right) {
    if (at.y > 0) RunSeconds(0.6f);
    Player().Teleport(Here(at));
    Player().SetOrientation(facing);
    RunSeconds(at.y > 0 ? 0.05f : 0.6f);
    Refill();
  }
  static void Refill() {
    EntityStats& stats = Player().Stats;
    stats.Life.SetCurrent(stats.Life.CurrentMax());
    stats.Fervour.SetCurrent(stats.Fervour.CurrentMax());
    stats.Flask.SetCurrent(2);
  }
  // Taps attack again and again until the combo has come to that state.
  static bool ComboUntil(const std::string& state) {
    for (int frame = 0; frame < 400 && State() != state; frame += 2) {
      Tap(InputActions::Attack);
      if (State() != state) RunFrames(1);
    }
    return State() == state;
  }
};
