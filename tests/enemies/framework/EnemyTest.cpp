#include "GameTest.h"
#include "core/LogicManager.h"
#include "enemies/framework/CombatDummy.h"
#include "enemies/framework/EnemyAttack.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/framework/EnemySpawner.h"
#include "engine/picture/SpriteRenderer.h"

namespace {

// Somebody in the player's place, who writes down what hits him.
class Victim : public engine::Component, public IDamageable {
  COMPONENT(Victim, engine::Component)
  std::vector<Hit> hits;
  bool BleedOnImpact() const override { return false; }
  bool SparkOnImpact() const override { return false; }
  void Damage(Hit hit) override { hits.push_back(hit); }
  glm::vec3 GetPosition() const override { return Position(); }
};
DESCRIBE(Victim)

class EnemyTest : public GameTest {
 protected:
  static void SetUpTestSuite() {
    AddLevel("D98Z01S02", R"({"dummy": {"at": [5, 0], "EnemySpawnPoint": {
      "selectedEnemy": "Enemies/CombatDummy", "EntityName": "Strawman"}}})");
    AddLevel("D98Z01S03");
  }

  static engine::Object& Box(glm::vec2 at, const char* layer) {
    engine::Object& box = engine::Object::Create("box");
    box.SetPosition(Here(at));
    box.SetLayer(engine::Layers::Find(layer));
    box.Add<engine::BoxCollider>()->SetTrigger(true);
    return box;
  }
  // A weapon that reaches one unit around a place.
  static EnemyWeapon& Weapon(glm::vec2 at) {
    engine::Object& box = Box(at, "Default");
    box.Add<AttackArea>()->enemyLayerMask = engine::LayerMask::Named("Enemy");
    auto& weapon = *box.Add<EnemyWeapon>();
    RunFrames(2);
    return weapon;
  }
  static Enemy* Dummy() { return engine::Scene::FindAny<CombatDummy>(); }
};

TEST_F(EnemyTest, TheDummyHurtsByTouchOnce) {
  Enter("D98Z01S02");
  auto& victim = *Box({5, 1}, "Zerizazu").Add<Victim>();
  RunSeconds(0.5f);
  ASSERT_EQ(victim.hits.size(), 1u);
  EXPECT_EQ(victim.hits[0].DamageAmount, 8);  // as the chart says
  EXPECT_EQ(victim.hits[0].DamageElement, DamageElement::Contact);
  EXPECT_EQ(victim.hits[0].AttackingEntity.Get(), &Dummy()->Host());
}

TEST_F(EnemyTest, AKilledOneStaysDeadUntilItIsCalledBack) {
  Enter("D98Z01S02");
  ASSERT_TRUE(Dummy());
  EXPECT_TRUE(Dummy()->Host().name.starts_with("Strawman"));
  EXPECT_EQ(Dummy()->CurrentLife(), 60);
  EnemyWeapon& weapon = Weapon({5, 1});
  for (const float left : {35.f, 10.f, 0.f}) {
    weapon.Attack({.DamageAmount = 25.9f});
    weapon.Attack({.DamageAmount = 25.9f});  // one counts in a frame
    EXPECT_EQ(Dummy()->CurrentLife(), left);
    RunFrames(2);
  }
  EXPECT_TRUE(RunUntil([] { return !Dummy(); }, 3));

  Enter("D98Z01S03");
  Enter("D98Z01S02");
  EXPECT_FALSE(Dummy());
  Core::Logic->EnemySpawner->RespawnDeadEnemies();
  EXPECT_TRUE(Dummy());
  Core::Logic->EnemySpawner->RespawnDeadEnemies();
  EXPECT_EQ(engine::Scene::FindAll<CombatDummy>().size(), 1u);
}

}  // namespace
