/*
 * Sets up the two levels shared by the player tests, with helpers to place the player and to hold
 * a button for some frames. The constructor enters one of the levels, kTraps unless a derived
 * fixture names another.
 */
#pragma once
#include "SteeredTest.h"

// The levels in which the player is tried. They must all be there before the game starts.
class PlayerTest : public SteeredTest {
 protected:
  static constexpr const char *kTraps = "D98Z01S03", *kToClimb = "D98Z01S05";

  static void SetUpTestSuite() {
    // GoogleTest calls this once for each suite, and derived fixtures such as MovesTest inherit
    // it. The static flag, which exchange reads and sets in one step, lets only the first call
    // write the bead and the levels.
    static bool added = false;
    if (std::exchange(added, true)) return;
    ContentFolder::Write("templates/Inventory/RosaryBead/RB15.json", R"({"RosaryBead": {"id": "RB15"}})");
    AddLevel(kTraps, R"({
      "spikes": {"like": "level/spikes", "at": [6, 0], "size": [3, 1]},
      "board": {"like": "level/platform", "at": [-8, 2], "size": [4, 0.25]}})");
    AddLevel(kToClimb, R"({
      "board": {"like": "level/platform", "at": [-16, 5], "size": [4, 0.25]},
      "ladder": {"like": "level/ladder", "at": [-14, 5], "size": [1, 5]},
      "step": {"like": "level/ground", "at": [-19, 5], "size": [3, 0.25]},
      "gate": {"like": "level/mechanisms/portcullis", "at": [-6, 1.25]},
      "block": {"like": "level/ground", "at": [4, 4], "size": [4, 4]},
      "ledge": {"like": "level/ledge-right", "at": [4, 4]},
      "wall": {"like": "level/soft-wall", "at": [12, 12], "size": [1, 10]},
      "sounds": {"AudioLoader": {"AudioCatalogs": ["FMODCatalogs/Zerizazu"]}}})");
  }
  explicit PlayerTest(const char* level = kTraps) { Enter(level); }

  static void Put(glm::vec2 at) {
    Player().Teleport(Here(at));
    RunFrames(10);
  }
  static void Press(engine::Action action, int frames) {
    engine::Input::Press(action);
    RunFrames(frames);
    engine::Input::Release(action);
    RunFrames(1);
  }
};
