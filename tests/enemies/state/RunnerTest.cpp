#include "GameTest.h"
#include "core/LogicManager.h"
#include "enemies/framework/EnemySpawner.h"
#include "enemies/state/runner/Runner.h"
#include "enemies/state/runner/RunnerBehaviour.h"
#include "engine/math/Random.h"
#include "entities/ContactDamage.h"
#include "entities/StateMachine.h"
#include "entities/platform/PlatformCharacterController.h"
#include "player/Zerizazu.h"

namespace {

// He stands 8 units to the right of the player, looking at him. The floor ends 20 units to either side of the player.
class RunnerTest : public GameTest {
 protected:
  static void SetUpTestSuite() {
    AddLevel("D98Z01S02", R"({"sounds": {"AudioLoader": {}}, "runner": {"at": [8, 0.5], "EnemySpawnPoint": {
      "selectedEnemy": "Enemies/Runner"}, "EnemySpawnConfigurator": {"facingLeft": true}}})");
  }
  RunnerTest() {
    engine::Random::Replace([] { return 0.9f; });  // no screams by chance
    Core::Logic->EnemySpawner->Reset();
    Enter("D98Z01S02");
    Meet();
  }
  ~RunnerTest() override { engine::Random::Replace(nullptr); }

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

TEST_F(RunnerTest, Trace) {
  float last = X();
  for (int i = 0; i < 600; ++i) {
    RunFrames(1);
    if (i % 10 == 0)
      printf("%4d x %6.2f v %5.2f max %5.2f in %4.1f life %5.1f face %d turn %d scream %d state %s floor%d block%d plx %.2f\n", i, X(), (X() - last) * 6,
             runner->Controller->MaxWalkingSpeed, 0.f, Player().CurrentLife(), int(runner->Status.Orientation), mind->TurningAround,
             mind->IsScreaming, Shows("Idle") ? "Idle" : Shows("Run") ? "Run" : Shows("StopRun") ? "StopRun" : Shows("TurnAround") ? "Turn" : Shows("Scream") ? "Scream" : "?", mind->CanChase(), 0, Player().Position().x - Here().x);
    if (i % 10 == 0) last = X();
  }
}

}  // namespace
