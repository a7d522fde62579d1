/*
 * Tries boss actions and a patrolling enemy in one test level, away from a real fight. Keys choose
 * what the bench does, and its current action is read back by name; the row of hazards is called
 * directly, and the patrol is left to its own AI. Since it all runs over game time, the checks
 * wait with a limit slightly above the configured times.
 */
#include "GameTest.h"
#include "bosses/framework/EnemyActionTesterBehaviour.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyAI.h"
#include "engine/input/Input.h"

namespace {

class BenchTest : public GameTest {
  static inline const bool level = AddLevel("D98Z01S06", R"({
    "bench": {"at": [8, 0], "BossBody": {}, "EnemyActionTesterBehaviour": {"axeTemplate": "Projectiles/Axe"}, "children": {
      "bolt": {"BossInstantProjectileAttack": {"dealsDamage": false}},
      "leap": {"BossJumpAttack": {"dealsDamage": false, "jumpCurve": "arc", "easingCurve": "linear", "moveSeconds": 0.5, "groundLayerMask": ["Floor"]},
               "children": {"arc": {"Spline": {"points": [[0, 0, 0], [0, 6, 0], [4, 6, 0], [4, 0, 0]]}}}},
      "rows": {"BossAreaSummonAttack": {"useDifferentRandomAreas": true, "areaTemplates": ["Hazards/FirePillar", "effects/slam"],
                                        "poolSize": 4, "totalAreas": 6, "seconds": 0.5, "curve": "linear", "distanceBetweenAreas": 1}}}},
    "patrol": {"at": [-19.9, 1], "BossBody": {}, "BoxCollider": {"trigger": true, "size": [1, 0.5]},
               "EnemyAI": {"enemyLayerMask": ["Floor"], "allowEntityOrientation": true, "walkTimeLimit": 3, "idleTimeLimit": 1}}})");

 protected:
  BenchTest() { Enter("D98Z01S06"); }
};

TEST_F(BenchTest, TheBenchChainsActionsUntilItIsStopped) {
  auto& bench = *engine::Scene::FindAny<EnemyActionTesterBehaviour>();
  // The press and release happen without a frame between them; the two frames after them let the
  // bench react.
  const auto tap = [](engine::Key key) {
    engine::Input::PressKey(key);
    engine::Input::ReleaseKey(key);
    RunFrames(2);
  };
  const auto waits = [&] { return bench.currentAction->ToString() == "WaitSeconds_EnemyAction"; };
  tap("7");
  RunSeconds(2);
  EXPECT_NEAR(bench.Position().x, Here({4, 0}).x, 0.01f);
  tap("1");
  ASSERT_TRUE(RunUntil(waits, 20));
  // The wait has to give way to another action, which shows that the chain goes on.
  EXPECT_TRUE(RunUntil([&] { return !waits(); }, 3.1f));
  tap("2");
  RunSeconds(4);
  // Had the bench chained on after the stop, a newer action would be running here.
  EXPECT_TRUE(bench.currentAction->Finished);
}

TEST_F(BenchTest, ARandomRowNeverRepeatsATemplate) {
  auto& rows = *engine::Scene::FindAny<BossAreaSummonAttack>();
  rows.SummonAreas({1, 0, 0});
  RunSeconds(0.6f);
  ASSERT_EQ(rows.instantiations.size(), 6u);
  // With only two templates, no equal neighbours means that they strictly alternate, even though
  // the pool size of 4 is smaller than the row of 6.
  for (size_t i = 1; i < 6; ++i) EXPECT_NE(rows.instantiations[i]->name, rows.instantiations[i - 1]->name);
}

TEST_F(BenchTest, APatrolTurnsAtAnEdgeAndRestsInTurns) {
  Enemy& patrol = *engine::Scene::FindAny<EnemyAI>()->Get<Enemy>();
  // The patrol stands close to the edge and is turned towards it, so it has to turn back within
  // five frames.
  patrol.SetOrientation(EntityOrientation::Left, false);
  RunFrames(5);
  EXPECT_EQ(patrol.Status.Orientation, EntityOrientation::Right);
  // The limits are 3 seconds of walking and 1 of rest, each with 0.1 to spare.
  EXPECT_TRUE(RunUntil([&] { return patrol.entityCurrentState == EntityStates::Idle; }, 3.1f));
  EXPECT_TRUE(RunUntil([&] { return patrol.entityCurrentState == EntityStates::Wander; }, 1.1f));
}

}  // namespace
