/*
 * Runs the attacks, actions and steering that bosses share, one at a time, against a sleeping
 * dummy boss. The fixture loads a level with the boss, a hit counter and a wall at known places; a
 * test fetches a part of the boss with Part, uses it, lets game time pass and compares the
 * recorded hits or positions. Damage amounts tell the attacks apart, so tests switch off or clear
 * whatever else could hit the counter. The state machine at the end is tested alone, without a
 * level.
 */
#include "GameTest.h"
#include "bosses/framework/BossBrain.h"
#include "bosses/framework/BossFightManager.h"
#include "bosses/framework/StatelessFSM.h"
#include "bosses/framework/StockActions.h"
#include "core/LogicManager.h"
#include "enemies/attacks/AreaAttacks.h"
#include "enemies/attacks/BossEnemySpawn.h"
#include "enemies/attacks/BossInstantProjectileAttack.h"
#include "enemies/attacks/LastingAttacks.h"
#include "enemies/attacks/MovingAttacks.h"
#include "enemies/framework/Enemy.h"
#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "input/InputManager.h"
#include "player/Zerizazu.h"
#include "player/sword/Parry.h"
#include "projectiles/TileableBeamLauncher.h"

namespace {
using namespace Tolvan::SteeringBehaviors;

// Counts the hits that it takes, on the player's layer.
class HitCounter : public engine::Component, public IDamageable {
  COMPONENT(HitCounter, engine::Component)
  std::vector<float> hits;

  // Keeps the amounts in order of arrival, so one comparison checks both the number of hits and
  // their strength.
  void Damage(Hit hit) override { hits.push_back(hit.DamageAmount); }
  bool BleedOnImpact() const override { return false; }
  bool SparkOnImpact() const override { return false; }
  glm::vec3 GetPosition() const override { return Position(); }
};
DESCRIBE(HitCounter)

// The dummy boss sleeps at x = 10; the player stands at 0, the counter at 15, and a low wall from -12 to -10.
class SharedAttacksTest : public GameTest, public engine::Referable {
  static inline const bool level = AddLevel("D98Z01S02", R"({
    "boss": {"like": "Bosses/Dummy", "at": [10, 0], "BossBody": {"DamageByContact": false}},
    "counter": {"layer": "Zerizazu", "at": [15, 1], "HitCounter": {}, "BoxCollider": {"trigger": true, "size": [0.5, 1]}},
    "wall": {"layer": "Wall", "at": [-11, 0.75], "BoxCollider": {"size": [2, 1.5]}},
    "fight": {"BossFightManager": {"Boss": "../boss"}, "BossFightAudio": {}, "BossFightMetrics": {}}})");

 protected:
  // Going through another level first makes the test level load anew, even when the test before
  // ended in it.
  SharedAttacksTest() {
    Enter(kFirstLevel);
    Enter("D98Z01S02");
    brain = engine::Scene::FindAny<BossBrain>();
  }

  template <class T>
  T& Part() const {
    // Searches with All, since a part may sit on an object that is not active yet, such as the
    // ticking beam. A missing part is not caught here.
    return *brain->Host().GetBelow<T>(engine::Search::All);
  }
  // Returns the list itself, so that a test can clear it between two attacks.
  static std::vector<float>& Hits() { return engine::Scene::FindAny<HitCounter>()->hits; }
  float BossX() const { return brain->Position().x - Here().x; }

  engine::Ref<BossBrain> brain;
  int calls = 0;
};

TEST_F(SharedAttacksTest, AnActionThatIsRestartedWhileItStopsRunsToItsEnd) {
  WaitSeconds_EnemyAction wait;
  wait.StartAction(*brain, 0.1f);
  // The restart happens inside StopAction. The rest of that stop must not end the new wait: after
  // 0.3 seconds it still runs, although the first wait of 0.1 would be over, and after 0.6 it has
  // ended just once.
  wait.OnActionIsStopped.Add(this, [this, &wait](EnemyAction&) { wait.StartAction(*brain, 0.5f); });
  wait.OnActionEnds.Add(this, [this](EnemyAction&) { ++calls; });
  wait.StopAction();
  RunSeconds(0.3f);
  EXPECT_FALSE(wait.Finished);
  RunSeconds(0.3f);
  EXPECT_EQ(calls, 1);
  EXPECT_EQ(wait.ToString(), "WaitSeconds_EnemyAction");
}

TEST_F(SharedAttacksTest, StoppingAnActionStopsItsSubActions) {
  struct Rise : EnemyAction {
    engine::Sequence BaseCoroutine() override {
      move.StartAction(*owner, glm::vec2(owner->Position()) + glm::vec2(0, 4), 1, engine::Ease::Linear);
      co_await move.waitForCompletion;
      FinishAction();
    }
    // SubAction ties the move to its parent, so that stopping the parent reaches it as well.
    MoveEasing_EnemyAction& move = SubAction<MoveEasing_EnemyAction>();
  } rise;
  rise.StartAction(*brain);
  RunSeconds(0.5f);
  rise.StopAction();
  RunSeconds(1);
  // A linear rise of 4 in one second has reached 2 at the stop. Without the stop of the sub-action
  // it would be at 4 by now.
  EXPECT_NEAR(brain->Position().y, 2, 0.2f);
}

TEST_F(SharedAttacksTest, AGentlySlowingAgentArrives) {
  Part<AutonomousAgent>().SetConfig({.mass = 1, .maxSpeed = 3, .maxForce = 5});
  Part<Arrive>().slowingDistance = 5;
  MoveToPointUsingAgent_EnemyAction glide;
  glide.StartAction(*brain, Part<AutonomousAgent>(), Here({4, 3}));
  ASSERT_TRUE(RunUntil([&] { return glide.CallbackCalled; }));
  // The callback comes about 2 units before the goal, so it must not be taken for the end of the
  // action.
  EXPECT_NEAR(glm::distance(brain->Position(), Here({4, 3})), 2, 0.1f);
  EXPECT_TRUE(RunUntil([&] { return glide.Finished; }, 20));
}

TEST_F(SharedAttacksTest, SteeringDividesByTheWeightsUnlessTheBudgetIsUsedUp) {
  auto& agent = Part<AutonomousAgent>();
  Seek* seek = brain->Host().Add<Seek>();
  seek->target = Here({20, 0});
  // Two equal seeks share the budget. A force of 5 comes back whole, while 15 is divided by the
  // sum of the weights, 2, and gives 7.5. Weights of 0 must give 0 and not a division by zero.
  for (const auto [weight, budget, force] : {std::array{1.f, 5.f, 5.f}, {1.f, 15.f, 7.5f}, {0.f, 5.f, 0.f}}) {
    agent.SetConfig({.mass = 1, .maxSpeed = 10, .maxForce = budget});
    agent.behaviorConfigsByPriority = {{seek, weight}, {seek, weight}};
    EXPECT_FLOAT_EQ(agent.GetSteeringForce().x, force);
  }
}

TEST_F(SharedAttacksTest, AHazardHitsOnceATickAndForgetsItsFormerUser) {
  auto& pillars = Part<BossAreaSummonAttack>();
  // Uses the pool many times with a callback and a strength of 3, then clears it. Neither may
  // cling to a hazard that is taken from the pool again: calls stays 0, and the first hit below is
  // a plain 8.
  for (int use = 0; use < 40; ++use) pillars.SummonAreaOnPoint(Here({-5, 0}), 0, 3, {this, [this] { ++calls; }});
  pillars.ClearAll();
  // The dash itself does no damage, so the hits can only come from the hazards it leaves.
  Part<BossDashAttack>().dealsDamage = false;
  brain->SetPosition(Here({15, 0.5f}));
  Part<BossDashAttack>().checkCollisions = false;
  Part<BossDashAttack>().DashToPoint(brain->Host(), Here({15, 0.5f}));
  RunSeconds(2);
  ASSERT_FALSE(Hits().empty());
  EXPECT_EQ(Hits().front(), 8);
  EXPECT_EQ(calls, 0);

  Hits().clear();
  pillars.SummonAreaOnPoint(Here({15, 0.5f}), 0, 2)->Get<BossSpawnedAreaAttack>()->SetCustomTimes(0.1f, 0.4f);
  RunSeconds(1);
  // Two ticks within the shortened time, each 8 times the strength of 2.
  EXPECT_EQ(Hits(), (std::vector<float>{16, 16}));
  EXPECT_FALSE(engine::Scene::FindAny<BossSpawnedAreaAttack>()) << "it has not gone back to its pool";
}

TEST_F(SharedAttacksTest, ARowHasItsNumberOfHazardsUnlessAWallCutsIt) {
  auto& pillars = Part<BossAreaSummonAttack>();
  // The row runs to the left. From 18 all five fit, from -4 the wall that begins at -10 leaves
  // room for two, and a total of 0 places none.
  for (const auto [from, total, placed] : {std::array{18, 5, 5}, {-4, 5, 2}, {18, 0, 0}}) {
    pillars.totalAreas = total;
    // The list is not emptied by a new row, so the count would otherwise include the row before.
    pillars.instantiations.clear();
    pillars.SummonAreas(Here({from, 0.5f}), {-1, 0, 0});
    RunSeconds(1.1f);
    EXPECT_EQ(int(pillars.instantiations.size()), placed);
  }
}

TEST_F(SharedAttacksTest, ADashDuringADashHitsOnceAndEndsUnarmed) {
  auto& dash = Part<BossDashAttack>();
  dash.objectsToInstantiate.clear();
  dash.checkCollisions = false;
  dash.Dash(brain->Host(), {1, 0}, 8);
  // The second dash replaces the first. From 10 the boss ends at 18 and not at 26, and the counter
  // at 15 is hit once although both dashes cover it.
  dash.Dash(brain->Host(), {1, 0}, 8);
  RunSeconds(1);
  EXPECT_EQ(Hits(), std::vector<float>{22});
  EXPECT_FALSE(dash.IsCurrentlyDealingDamage());
  EXPECT_FLOAT_EQ(BossX(), 18);
}

TEST_F(SharedAttacksTest, EveryDeathEndsADash) {
  auto& dash = Part<BossDashAttack>();
  // The second pass shows that the first death has not used up the link between dying and the
  // dash.
  for (const char* death : {"the first", "after a revival"}) {
    dash.Dash(brain->Host(), {1, 0}, 8);
    brain->Entity->OnDeath();
    EXPECT_FALSE(dash.IsMoving()) << death;
  }
  RunSeconds(2);  // of slow motion
}

TEST_F(SharedAttacksTest, AJumpLandsOnTheGroundAndNeverAtTheWorldsOrigin) {
  auto& jump = Part<BossJumpAttack>();
  jump.Use(brain->Host(), Here({4, 1}));
  RunSeconds(1);
  EXPECT_NEAR(glm::distance(brain->Position(), Here({4, 0})), 0, 0.01f);
  jump.Use(brain->Host(), Here({-11, 0}));  // inside the wall, which ends below the probe for a way out
  RunSeconds(1);
  // The wall is 1.5 high and centred at 0.75, so its top is at 1.5, and that is where the boss has
  // to land.
  EXPECT_NEAR(glm::distance(brain->Position(), Here({-11, 1.5f})), 0, 0.01f);
}

TEST_F(SharedAttacksTest, AGuardedBoltIsReflectedWithItsFullReach) {
  Zerizazu& player = *Core::Logic->Zerizazu;
  const float life = player.CurrentLife();
  RunSeconds(2);
  engine::Input::Press(InputActions::Parry);
  // The bolt strikes at once, so it may only be shot when the parry window is open.
  ASSERT_TRUE(RunUntil([&] { return player.Parry->IsOnParryChance; }, 1));
  engine::Input::ReleaseAll();
  Part<BossInstantProjectileAttack>().Shoot(Here({10, 1}), {-1, 0});
  EXPECT_EQ(player.CurrentLife(), life);
  std::vector<float> lengths;
  for (auto* beam : engine::Scene::FindAll<TileableBeamLauncher>()) lengths.push_back(beam->maxRange);
  // The beams are found in no promised order. Sorted, the shorter is the bolt, cut off at the
  // player 10 units away, and the longer is its reflection, which keeps more than 14 units of
  // reach.
  std::ranges::sort(lengths);
  ASSERT_EQ(lengths.size(), 2u);
  EXPECT_NEAR(lengths[0], 10, 1);
  EXPECT_GT(lengths[1], 14);

  RunSeconds(3);
  // The same shot without a guard has to hurt, or the unchanged life above would prove nothing.
  Part<BossInstantProjectileAttack>().Shoot(Here({10, 1}), {-1, 0});
  EXPECT_LT(player.CurrentLife(), life);
}

TEST_F(SharedAttacksTest, AWindowStrikesOnceAndABeamAtEveryTick) {
  brain->SetPosition(Here({13, 0}));
  RunFrames(5);
  Part<MeleeWindowAttack>().OpenWindow();
  RunSeconds(0.5f);
  EXPECT_EQ(Hits(), std::vector<float>{15});
  Part<TickingBeamAttack>().Host().SetActive(true);
  RunSeconds(0.4f);
  // The window's 15 stays single, while the beam adds 8 twice within 0.4 seconds.
  EXPECT_EQ(Hits(), (std::vector<float>{15, 8, 8}));
}

TEST_F(SharedAttacksTest, SummonsAreLimitedAndFallTogether) {
  auto& helpers = Part<BossEnemySpawn>();
  const engine::Ref<Enemy> early = helpers.Spawn(Here({12, 0}), {1, 0}, 0);
  const engine::Ref<Enemy> late = helpers.Spawn(Here({12, 0}), {1, 0}, 1);
  // Two helpers are already out, so a third is refused with an empty result.
  EXPECT_FALSE(helpers.Spawn(Here({12, 0}), {1, 0}, 0));
  RunSeconds(0.5f);
  helpers.DestroyAllSpawned();
  EXPECT_TRUE(helpers.spawnedEnemies.empty());
  RunSeconds(5);
  // A helper may be gone or merely switched off, and the Ref covers both, as it tests false once
  // its enemy no longer exists.
  for (const auto& enemy : {early, late}) EXPECT_FALSE(enemy && enemy->Host().Active());
}

TEST_F(SharedAttacksTest, AFightThatIsSetUpTwiceFinishesOnce) {
  auto& manager = *engine::Scene::FindAny<BossFightManager>();
  manager.onFinishBossFight.Add(this, [this] { ++calls; });
  // Init runs a second time here, and a second subscription to the boss's death would make calls
  // 2.
  manager.Init();
  manager.StartBossFight();
  manager.Boss->Kill();
  EXPECT_EQ(calls, 1);
}

TEST(BossStateMachineTest, NeverEntersItsFirstStateButReentersTheSameOne) {
  struct Noting : Tolvan::StatelessFSM::State<std::string> {
    void Enter(std::string& notes) override { notes += "enter "; }
    void Execute(std::string& notes) override { notes += "execute "; }
    void Exit(std::string& notes) override { notes += "exit "; }
  } state;
  std::string notes;
  Plugins::Tolvan::StateMachine<std::string> machine(notes, &state);
  machine.DoUpdate();
  machine.ChangeState(state);
  // The starting state is set without its Enter, so the first note is "execute". Changing to the
  // state that is already current still runs Exit and then Enter.
  EXPECT_EQ(notes, "execute exit enter ");
}
}  // namespace
