#pragma once
#include "GameTest.h"
#include "core/LogicManager.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "engine/input/Input.h"
#include "input/InputManager.h"
#include "player/Zerizazu.h"

// The player, at the middle of the first level, against one shipped enemy who faces him.
class DuelTest : public GameTest {
 protected:
  ~DuelTest() override {
    engine::Input::ReleaseAll();
    SendAway();
  }
  void Meet(const std::string& kind, float x) {
    SendAway();
    Player().Teleport(Here());
    Player().SetCurrentLife(Player().Stats.Life.CurrentMax());
    Player().SetOrientation(x > 0 ? EntityOrientation::Right : EntityOrientation::Left);
    enemy = &Spawn<Enemy>("Enemies/" + kind, {x, 0});
    enemy->SetOrientation(x > 0 ? EntityOrientation::Left : EntityOrientation::Right, true, true);
    enemy->Stats.Life.Build(200, 0, 200);
    enemy->Stats.Strength.Build(5, 0);
    RunFrames(3);
  }
  void SendAway() {
    if (!enemy) return;
    enemy->Host().Destroy();
    RunSeconds(1.5f);  // the player recovers from what it did
  }
  static Zerizazu& Player() { return *Core::Logic->Zerizazu; }
  static void Press(engine::Action action) {
    engine::Input::Press(action);
    RunFrames(2);
    engine::Input::Release(action);
    RunFrames(1);
  }
  bool Shows(engine::AnimatorId state) const { return enemy->Animator->IsName(state); }
  // Until its animation is so many seconds into that state.
  bool RunInto(engine::AnimatorId state, float seconds) const {
    return RunUntil(
        [&] { return Shows(state) && enemy->Animator->State().time * enemy->Animator->State().length >= seconds; });
  }

  engine::Ref<Enemy> enemy;
};
