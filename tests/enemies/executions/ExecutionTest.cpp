#include "GameTest.h"
#include "core/LogicManager.h"
#include "enemies/executions/Execution.h"
#include "enemies/executions/Executions.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "enemies/kinds/combatdummy/CombatDummy.h"
#include "engine/math/Random.h"
#include "engine/physics/Collider.h"
#include "world/IActionable.h"

namespace {

// The least that is offered over a stunned enemy: a blow kills him.
class Offer : public Execution {
  COMPONENT(Offer, engine::Component)
  bool BleedOnImpact() const override { return false; }
  bool SparkOnImpact() const override { return false; }
  glm::vec3 GetPosition() const override { return Position(); }
  void Damage(Hit) override { ExecutedEntity->Kill(); }
};
DESCRIBE(Offer)

class Counted : public engine::Component, public IActionable {
  COMPONENT(Counted, engine::Component)
  int uses = 0;
  void Use() override { ++uses; }
  bool Locked() const override { return false; }
  void SetLocked(bool) override {}
};
DESCRIBE(Counted)

class ExecutionTest : public GameTest {
 protected:
  static void SetUpTestSuite() {
    ContentFolder::Write("graphs/offer.json", R"({"states": {"Stunned": {"clip": "", "does": "StuntBehaviour"}}})");
    ContentFolder::Write("templates/offer.json", R"({"Offer": {}, "children": {
      "picture": {"tag": "Interactable", "SpriteRenderer": {}, "Animator": {"graph": "offer", "clips": "effects"}}}})");
    ContentFolder::Write("templates/Enemies/Beaten.json", R"({"like": "Enemies/Runner",
      "Runner": {"IsExecutable": true, "StuntTime": 1}, "EntityExecution": {"ExecutionPrefab": "offer"}})");
  }
  // Out of the player's sight.
  static Enemy& Stunned() {
    Enemy& enemy = Spawn<Enemy>("Enemies/Beaten", {15, 0});
    RunFrames(3);
    enemy.Damage({.DamageType = DamageType::Stunt, .DamageAmount = 1});
    return enemy;
  }
  static Offer* Offered() { return engine::Scene::FindAny<Offer>(); }
};

TEST_F(ExecutionTest, AStunnedOneComesRoundAtHalfOfHisLife) {
  Enemy& enemy = Stunned();
  ASSERT_TRUE(Offered());
  EXPECT_TRUE(Offered()->Host().GetBelow<engine::SpriteRenderer>()->flipX);  // towards the player
  RunSeconds(0.9f);
  EXPECT_TRUE(enemy.IsStunt);
  EXPECT_FALSE(enemy.SpriteRenderer->Enabled());
  RunSeconds(0.2f);
  EXPECT_FALSE(enemy.IsStunt || Offered());
  EXPECT_TRUE(enemy.SpriteRenderer->Enabled());
  EXPECT_EQ(enemy.CurrentLife(), enemy.Stats.Life.Base / 2);
  enemy.Host().Destroy();
}

TEST_F(ExecutionTest, OneWhoDiesInHisStunStaysDead) {
  Enemy& enemy = Stunned();
  enemy.Get<EntityExecution>()->DestroyExecution();
  RunSeconds(0.5f);
  EXPECT_FALSE(enemy.Status.Dead);
  RunSeconds(1);
  EXPECT_FALSE(Offered());
  EXPECT_EQ(enemy.CurrentLife(), 0);
  enemy.Host().Destroy();
}

TEST_F(ExecutionTest, AfterOneSomeMustDieInTheOrdinaryWay) {
  ExecutionController rations;
  engine::Random::Replace([] { return 0.f; });
  Enemy::OnExecutionFired();  // the player's tier begins at 8
  engine::Random::Replace(nullptr);
  int executable = 0;
  for (int kill = 0; kill < 30 && !rations.CurrentEnemyCanBeExecuted; ++kill) {
    Enemy& dummy = Spawn<Enemy>("Enemies/CombatDummy", {15, 0});
    dummy.IsExecutable = kill % 2;
    executable += dummy.IsExecutable;
    dummy.Kill();
    rations.OnEnemyDeath(&dummy);  // counts once
    dummy.Host().Destroy();
  }
  EXPECT_EQ(executable, 7);
}

TEST_F(ExecutionTest, AnArenaOpensOnceWhenAllInsideAreDead) {
  engine::Object& arena = engine::Object::Create("arena");
  arena.SetPosition(Here({15, 1}));
  arena.Add<engine::BoxCollider>()->SetTrigger(true);
  const Counted& gate = *arena.Add<Counted>();
  auto& finisher = *arena.Add<CombatFinisher>();
  finisher.activate = {nullptr, &arena};
  finisher.SetEnabled(false);
  Enemy* inside[] = {&Spawn<Enemy>("Enemies/CombatDummy", {15, 0}), &Spawn<Enemy>("Enemies/CombatDummy", {15, 0})};
  RunFrames(3);
  finisher.SetEnabled(true);
  for (Enemy* enemy : inside) {
    EXPECT_EQ(gate.uses, 0);
    enemy->Kill();
    RunSeconds(1.2f);
  }
  EXPECT_EQ(gate.uses, 1);
  for (Enemy* enemy : inside) enemy->Host().Destroy();
  arena.Destroy();
}

}  // namespace
