/*
 * Checks the Runner in a level of its own: the charge that hurts the player, the scream after it,
 * the rage at low life and the turn at a ledge. The level is added once for the suite, while each
 * test enters it anew and picks up the runner its spawn point made. The tests then read his
 * animation and IsScreaming, or call Scream directly.
 */
#include "GameTest.h"
#include "core/LogicManager.h"
#include "enemies/state/runner/RunnerBehaviour.h"
#include "player/Zerizazu.h"

namespace {

// He stands 9 units to the right of the player, with a ledge 10 units behind him.
class RunnerTest : public GameTest {
 protected:
  static void SetUpTestSuite() {
    AddLevel("D98Z01S02", R"({"sounds": {"AudioLoader": {}}, "runner": {"at": [9, 0], "EnemySpawnPoint": {
      "selectedEnemy": "Enemies/Runner", "EnablePersistence": false}, "EnemySpawnConfigurator": {"facingLeft": true}}})");
  }
  RunnerTest() {
    Enter("D98Z01S02");
    // He has to exist as soon as Enter returns, since he is looked up right after it.
    runner = engine::Scene::FindAny<Runner>();
    RunFrames(1);
  }
  static Zerizazu& Player() { return *Core::Logic->Zerizazu; }
  bool Shows(engine::AnimatorId state) const { return runner->Animator->IsName(state); }
  RunnerBehaviour& Mind() const { return static_cast<RunnerBehaviour&>(*runner->EnemyBehaviour); }

  engine::Ref<Runner> runner;
};

TEST_F(RunnerTest, RunsThePlayerDownAndScreams) {
  ASSERT_TRUE(RunUntil([&] { return Shows("Run"); }, 1));
  const float life = Player().CurrentLife();
  ASSERT_TRUE(RunUntil([&] { return Player().CurrentLife() < life; }, 2));
  EXPECT_LE(Player().CurrentLife(), life - 20);  // it is his whole weight
  EXPECT_TRUE(RunUntil([&] { return Mind().IsScreaming; }, 0.1f));
  EXPECT_TRUE(RunUntil([&] { return !Mind().IsScreaming; }, 1.5f));
}

TEST_F(RunnerTest, RagesBelowHalfOfHisLife) {
  // The two values lie just on either side of half: with a base of 100, 51 gives the Scream and 49
  // the Rage, which also speeds up the animator.
  runner->SetCurrentLife(runner->Stats.Life.Base * 0.51f);
  Mind().Scream();
  RunFrames(3);
  EXPECT_TRUE(Shows("Scream"));
  runner->SetCurrentLife(runner->Stats.Life.Base * 0.49f);
  Mind().Scream();
  RunFrames(3);
  EXPECT_TRUE(Shows("Rage"));
  EXPECT_GT(runner->Animator->speed, 1);
}

TEST_F(RunnerTest, StopsAtALedgeAndTurnsBack) {
  runner->SetOrientation(EntityOrientation::Right);
  runner->SetPosition(Here({12, 0}));
  Player().Teleport(Here({30, 5}));
  float farthest = 0;
  for (int frame = 0; frame < 180; ++frame) {
    Player().Teleport(Here({21, 0.5f}));  // beyond the edge, which lies at 20
    RunFrames(1);
    farthest = std::max(farthest, runner->Position().x - Here().x);
  }
  // He starts at 12, so the two bounds demand that he ran after the player and still kept off the
  // edge.
  EXPECT_GT(farthest, 18.5f);
  EXPECT_LT(farthest, 20);
  Player().Teleport(Here({5, 0}));
  EXPECT_TRUE(RunUntil([&] { return Shows("TurnAround"); }, 0.2f));
  EXPECT_TRUE(RunUntil([&] { return runner->Position().x < Here().x + 15; }, 4));
}

}  // namespace
