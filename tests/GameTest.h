#pragma once
#include <gtest/gtest.h>

#include <source_location>

#include "ContentFolder.h"
#include "engine/content/Assets.h"
#include "engine/content/Copy.h"

// Plays the real game without a window: its own templates and figures, but in small levels that the test makes. It is
// started once for a test program, by the first test, and then stands in the first of these levels.
//
//   TEST_F(GameTest, LanternBurnsDown) {
//     auto& lantern = Spawn<Lantern>("level/scenery/lantern", {3, 1});
//     RunSeconds(lantern.burnSeconds);
class GameTest : public testing::Test {
 public:
  static constexpr const char* kFirstLevel = "D98Z01S01";  // there is always this one

  // To be called before the first test of the program, so from the class itself:
  //   static inline const bool level = AddLevel("D98Z01S02", R"({"lantern": {"at": [3, 1], "Lantern": {}}})");
  // A level has a floor 40 units wide with its middle at PlaceOf(name), where the player starts. "things" are objects
  // of its logic section, at places relative to that. Only the tests in the folder of the caller's file, and in those
  // below, have it; a suite that calls this in its SetUpTestSuite has it too.
  static bool AddLevel(const std::string& name, const std::string& things = "{}",
                       std::source_location caller = std::source_location::current());
  static glm::vec3 PlaceOf(const std::string& level);

 protected:
  GameTest();
  ~GameTest() override;

  static void RunFrames(int count);
  static void RunSeconds(float seconds);
  // False if it didn't come true in that time.
  template <class F>
  static bool RunUntil(F holds, float seconds = 10) {
    for (int frame = 0; frame < seconds * 60; ++frame) {
      if (holds()) return true;
      RunFrames(1);
    }
    return holds();
  }
  static void Enter(const std::string& level);  // and waits until the player may move
  static bool ComesBackAtAKey();                // the same after a death, by answering the screen that mourns him

  // A copy of a template, at a place relative to the level's.
  template <class T>
  static T& Spawn(const std::string& prefab, glm::vec2 at = {0, 0}) {
    T* made = engine::Copy(*engine::Assets::Template(prefab), Here(at)).template GetBelow<T>(engine::Search::All);
    if (!made) throw std::runtime_error(prefab + " has no " + T::StaticClass().name);
    return *made;
  }
  static glm::vec3 Here(glm::vec2 at = {0, 0});  // a place relative to the level's

 private:
  static void StartGame();
};
