/*
 * Gives trap and platform tests a common start and clean-up. The constructor sets the player at
 * the level's origin with full life, so LostLife() starts at zero and Where() is measured from
 * there. Make() notes what it spawns for the destructor, which skips objects that a change of
 * level has already destroyed; things spawned without Make() must be destroyed by the test itself.
 */
#pragma once
#include "Fighter.h"
#include "GameTest.h"
#include "core/LogicManager.h"
#include "engine/input/Input.h"
#include "input/InputManager.h"
#include "player/Zerizazu.h"

// Each test has a healthy player in the middle of an empty level.
class MachineryTest : public GameTest {
 protected:
  static constexpr const char* kOtherLevel = "D98Z01S02";
  static inline const bool level = AddLevel(kOtherLevel);

  MachineryTest() {
    Player().Teleport(Here());
    Player().SetCurrentLife(Player().Stats.Life.CurrentMax());
    RunSeconds(1);
  }
  ~MachineryTest() override {
    engine::Input::ReleaseAll();
    for (engine::Object* made : _made)
      if (made) made->Destroy();
    RunFrames(2);
  }

  template <class T>
  T& Make(const std::string& prefab, glm::vec2 at) {
    T& made = Spawn<T>("level/" + prefab, at);
    _made.push_back(&made.Host());
    return made;
  }
  static Zerizazu& Player() { return *Core::Logic->Zerizazu; }
  static glm::vec2 Where() { return Player().Position() - Here(); }
  static float LostLife() { return Player().Stats.Life.CurrentMax() - Player().CurrentLife(); }
  static void Put(glm::vec2 at) { Player().Teleport(Here(at)); }

 private:
  std::vector<engine::Ref<engine::Object>> _made;
};
