/*
 * Plays short encounters between the player and one runner and checks how he charges, screams,
 * turns, loses sight, rages, hurts by touch, dies and rests. The fixture enters a level whose
 * spawn point makes the runner, then keeps references to him and to his behaviour. The tests move
 * the bodies or change their settings, let game time pass and compare positions, life, animator
 * states and state machine states. Places are measured from Here(), so a falling X() means that he
 * runs left.
 */
#include "GameTest.h"
#include "core/LogicManager.h"
#include "enemies/kinds/runner/Runner.h"
#include "enemies/kinds/runner/RunnerBehaviour.h"
#include "enemies/spawning/EnemySpawner.h"
#include "engine/math/Random.h"
#include "engine/sound/Sounds.h"
#include "entities/StateMachine.h"
#include "entities/motion/MotionLerper.h"
#include "entities/senses/VisionCone.h"
#include "player/Zerizazu.h"
#include "player/abilities/ThrowBack.h"

namespace {

// He stands 8 units to the right of the player, looking at him. The floor ends 20 units to either side of the player.
class RunnerTest : public GameTest {
 protected:
  // The initialiser registers the level before main starts, so it is there by the time the
  // constructor enters it.
  static inline const bool level =
      AddLevel("D98Z01S02", R"({"sounds": {"AudioLoader": {}}, "runner": {"at": [8, 0.5], "EnemySpawnPoint": {
      "selectedEnemy": "Enemies/Runner"}, "EnemySpawnConfigurator": {"facingLeft": true}}})");
  // The order matters: the fixed random number and the reset spawner must be in place before Enter
  // creates the runner, and Meet can find him only after it.
  RunnerTest() {
    engine::Sounds::LoadBank("Master");
    engine::Random::Replace([] { return 0.9f; });  // no screams by chance
    Core::Logic->EnemySpawner->Reset();
    Enter("D98Z01S02");
    Meet();
    // Blows neither push nor throw him out of the way.
    Player().MotionLerper->SetEnabled(false);
    Player().ThrowBack->Host().Destroy();
  }
  // The random source is global, so the constant would otherwise reach the tests that run
  // afterwards.
  ~RunnerTest() override { engine::Random::Replace(nullptr); }

  // Looks him up afresh, because entering the level again makes a new runner. If there is none,
  // both references are null, and a test must check that before it uses them.
  void Meet() {
    runner = engine::Scene::FindAny<Runner>();
    mind = runner ? runner->Get<RunnerBehaviour>() : nullptr;
  }
  static Zerizazu& Player() { return *Core::Logic->Zerizazu; }
  bool Shows(engine::AnimatorId state) const { return runner->Animator->IsName(state); }
  float X() const { return runner->Position().x - Here().x; }

  engine::Ref<Runner> runner;
  engine::Ref<RunnerBehaviour> mind;
};

TEST_F(RunnerTest, ChargesScreamsAndComesBack) {
  RunSeconds(0.7f);
  const float x = X();
  RunSeconds(0.2f);
  // He runs left at 7 units a second, so 0.2 seconds take about 1.4 units off X().
  EXPECT_NEAR(x - X(), 7 * 0.2f, 0.05f);
  const float life = Player().CurrentLife();
  ASSERT_TRUE(RunUntil([&] { return mind->IsScreaming; }, 1));
  EXPECT_EQ(Player().CurrentLife(), life - runner->Stats.Strength.Final());
  const float touched = X();
  RunSeconds(0.9f);
  // Exact equality: he doesn't move at all during the first 0.9 seconds after the touch.
  EXPECT_EQ(X(), touched);
  EXPECT_FALSE(engine::Sounds::Played("event:/SFX/Enemies/Runner/Scream").empty());

  // He runs past the player for a second before he turns.
  ASSERT_TRUE(RunUntil([&] { return mind->TurningAround; }, 2));
  // One second at 7 units a second, begun at the player's place, ends near -7.
  EXPECT_NEAR(X(), -7, 1);
  ASSERT_TRUE(RunUntil([&] { return !mind->TurningAround; }, 1));
  EXPECT_FALSE(runner->SpriteRenderer->flipX);
  EXPECT_TRUE(RunUntil([&] { return mind->IsScreaming; }, 5));
}

TEST_F(RunnerTest, WarnsWhoeverStandsBesideHimBeforeHeRuns) {
  runner->SetPosition(Here({1.1f, 0}));
  const float life = Player().CurrentLife();
  ASSERT_TRUE(RunUntil([&] { return Shows("Charge"); }, 1));  // it begins with his red glint
  // The glint must leave the player these 23 frames unhurt before the charge reaches him.
  RunFrames(23);
  EXPECT_EQ(Player().CurrentLife(), life);
  EXPECT_TRUE(RunUntil([&] { return Player().CurrentLife() < life; }, 1));
}

TEST_F(RunnerTest, TurnsAtAnEdge) {
  // The long sight keeps the player, 15 units away, within his range.
  runner->VisionCone->sightDistance = 30;
  runner->SetPosition(Here({-15, 0}));
  float farthest = 0;
  EXPECT_TRUE(RunUntil(
      [&] {
        // The condition also records the leftmost place on its way, about half a unit before the
        // edge at -20. It holds only once he has turned and come back past -17.
        farthest = std::min(farthest, X());
        return runner->Status.Orientation == EntityOrientation::Right && X() > -17;
      },
      4));
  EXPECT_NEAR(farthest, -19.5f, 0.3f);
  EXPECT_NEAR(runner->Position().y, Here().y, 0.01f);
}

// Wherever his turn begins, the slide doesn't carry him over the edge that is then behind him.
TEST_F(RunnerTest, DoesNotSlideBackwardsOverAnEdge) {
  runner->Host().Destroy();
  // Eight starts from -12 to -8.5 let him reach the edge at differing points of his stride, so
  // that the turn doesn't begin at the same spot each time.
  for (float from = -12; from < -8; from += 0.5f) {
    auto& body = Spawn<Runner>("Enemies/Runner", {from, 0});
    body.VisionCone->sightDistance = 30;
    body.SetOrientation(EntityOrientation::Right, true, true);
    RunFrames(2);
    body.SetOrientation(EntityOrientation::Left);
    RunSeconds(2.2f);
    EXPECT_NEAR(body.Position().y, Here().y, 0.01f) << from;
    EXPECT_EQ(body.Status.Orientation, EntityOrientation::Right) << from;
    body.Host().Destroy();
  }
}

TEST_F(RunnerTest, ChasesOnForTwoSecondsWithoutSight) {
  RunSeconds(0.2f);
  runner->DamageByContact = false;  // a touch would hold the game for a moment
  runner->VisionCone->sightDistance = 0;
  // 1.9 seconds without sight he still chases, and at 2.1 he has given up, which puts the limit at
  // about two seconds.
  RunSeconds(1.9f);
  EXPECT_TRUE(runner->StateMachine->IsInState<RunnerChaseState>());
  RunSeconds(0.2f);
  EXPECT_TRUE(runner->StateMachine->IsInState<RunnerIdleState>());
}

TEST_F(RunnerTest, RagesBelowHalfOfHisLife) {
  const float life = runner->CurrentLife();
  // The order of the cases counts: the last one gives him his full life back and still expects
  // 1.4, as his rage stays once it has begun.
  for (const auto& [left, speed] : {std::pair(0.51f, 1.f), {0.49f, 1.4f}, {1.f, 1.4f}}) {
    runner->SetCurrentLife(life * left);
    mind->Scream();
    EXPECT_EQ(runner->Animator->speed, speed) << left;
  }
}

TEST_F(RunnerTest, HurtsWhoeverStaysInsideHim) {
  // The life is read after his first touch, so that the charge's own damage isn't counted below.
  ASSERT_TRUE(RunUntil([&] { return Shows("Scream"); }, 2));
  const float life = Player().CurrentLife();
  // Without his behaviour he starts no new charge, and what is left is the harm of mere contact,
  // which falls due twice in 2.5 seconds.
  mind->SetEnabled(false);
  runner->StateMachine->SwitchState<RunnerIdleState>();
  runner->SetPosition(Here({0.55f, 0}));  // his bumper would move him away from deeper inside
  RunSeconds(2.5f);
  EXPECT_EQ(Player().CurrentLife(), life - 2 * runner->EnemyAttack->ContactDamageAmount);
}

TEST_F(RunnerTest, StaysDeadUntilTheDeadAreCalledBack) {
  int deaths = 0;
  runner->OnDeath.Add(runner.Get(), [&deaths] { ++deaths; });
  runner->Damage({.DamageAmount = 10});
  EXPECT_EQ(runner->CurrentLife(), runner->Stats.Life.CurrentMax() - 10);
  RunFrames(1);
  // A frame passes after each blow. Together with the first 10 they come to 210 points, yet his
  // death is announced once.
  for (int blow = 0; blow < 2; ++blow, RunFrames(1)) runner->Damage({.DamageAmount = 100});
  EXPECT_EQ(deaths, 1);
  EXPECT_TRUE(RunUntil([&] { return !runner->Host().Active(); }, 2));

  // Leaving and entering again shows that the spawner remembers the dead across levels.
  // RespawnDeadEnemies then brings him back without another Enter.
  Enter(kFirstLevel);
  Enter("D98Z01S02");
  EXPECT_FALSE(engine::Scene::FindAny<Runner>());
  Core::Logic->EnemySpawner->RespawnDeadEnemies();
  Meet();
  ASSERT_TRUE(runner);
  EXPECT_TRUE(RunUntil([&] { return mind->IsChasing(); }, 1));
}

TEST_F(RunnerTest, RestsWhenThePlayerIsDead) {
  RunSeconds(0.5f);
  Player().Kill();
  RunFrames(3);
  EXPECT_TRUE(runner->StateMachine->IsInState<RunnerIdleState>());
  EXPECT_FALSE(mind->Enabled());
  // The state machine is idle within three frames, while the animator shows his slide about half a
  // second later.
  RunSeconds(0.55f);
  EXPECT_TRUE(Shows("Slide"));
}

}  // namespace
