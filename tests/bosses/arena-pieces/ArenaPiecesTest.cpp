/*
 * Plays single pieces of a boss arena in a bare level written here as JSON. The fixture enters
 * that level for each test, which then finds its piece in the scene by type or takes it from the
 * pool, lets game time run and compares life, position, scale or colour with fixed numbers. The
 * waits and the tolerances belong together: a change to a piece's timing moves both.
 */
#include <nlohmann/json.hpp>

#include "GameTest.h"
#include "bosses/framework/BossAttackWarning.h"
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Scene.h"
#include "player/Zerizazu.h"
#include "world/scenery/FlameWalls.h"
#include "world/scenery/RarazodMaskLight.h"

namespace {

class ArenaPiecesTest : public GameTest {
  // The initialiser runs as part of static initialisation, so the level is known before a fixture
  // enters it. The bool just gives the call a place to stand.
  static inline const bool level = AddLevel("D98Z01S02", R"({
    "warner": {"BossAttackWarning": {"warningItem": "effects/thunderclap"}},
    "light": {"RarazodMaskLight": {}},
    "arson": {"EffectsOnBabyDeath": {"flameWalls": ["fire/wall"], "effectsParent": "fire"}, "children": {
      "fire": {"active": false, "at": [9, 0], "BoxCollider": {"trigger": true}, "children": {
        "wall": {"SpriteRenderer": {"sprite": "effects/white", "colour": "#ffffff00"}}}}}}})");

 protected:
  ArenaPiecesTest() {
    Enter(kFirstLevel);
    Enter("D98Z01S02");
  }
};

TEST_F(ArenaPiecesTest, AShockwaveHurtsOnceEachTimeThatItIsUsed) {
  Zerizazu& player = *Core::Logic->Zerizazu;
  for (int use = 0; use < 2; ++use) {
    // Life is read anew in each round, so a shockwave that came back spent would cost 0 and one
    // that struck twice 50, where 25 is due.
    const float life = player.CurrentLife();
    TakeFromPool(engine::Assets::Template("Hazards/Shockwave"), player.Position() + glm::vec3(3, 1, 0));
    RunFrames(2);
    EXPECT_EQ(player.CurrentLife(), life);
    RunSeconds(3);
    EXPECT_EQ(player.CurrentLife(), life - 25);
  }
}

TEST_F(ArenaPiecesTest, AWarningWithOneMarkerMovesIt) {
  const auto& warner = *engine::Scene::FindAny<BossAttackWarning>();
  const engine::Object* first = warner.ShowWarning({1, 2});
  ASSERT_EQ(warner.ShowWarning({3, 4}), first);
  EXPECT_EQ(first->Position(), glm::vec3(3, 4, 0));
}

TEST_F(ArenaPiecesTest, AFlameWallRisesSwaysAndSinksFromWhereItIs) {
  auto& arson = *engine::Scene::FindAny<EffectsOnBabyDeath>();
  engine::Object& wall = *arson.flameWalls.front();
  arson.ActivateEffects();
  RunSeconds(4);
  EXPECT_NEAR(wall.LocalPosition().y, 2, 0.05f);
  EXPECT_EQ(wall.Get<engine::SpriteRenderer>()->colour.a, 1);
  // It sways between 1 and 2, and each way must take no longer than 3.1. The sinking below thus
  // begins near the top, not at the resting place.
  EXPECT_TRUE(RunUntil([&] { return wall.LocalPosition().y < 1.01f; }, 3.1f));
  EXPECT_TRUE(RunUntil([&] { return wall.LocalPosition().y > 1.98f; }, 3.1f));
  arson.HideFlameWall(&wall);
  RunSeconds(5);
  EXPECT_NEAR(wall.LocalPosition().y, -1, 0.03f);
  EXPECT_FALSE(arson.effectsParent->Get<engine::Collider>()->Enabled());
}

TEST_F(ArenaPiecesTest, AMaskLightStartsOverWhenItIsSwitchedOnAgain) {
  engine::Object& light = engine::Scene::FindAny<RarazodMaskLight>()->Host();
  RunSeconds(3);
  // No frame runs between off and on, so the scale of 2 must come from the switching itself.
  light.SetActive(false);
  light.SetActive(true);
  EXPECT_EQ(light.LocalScale().x, 2);
  RunSeconds(1.5f);
  EXPECT_EQ(light.LocalScale().x, 6);
  RunSeconds(0.6f);
  EXPECT_NEAR(light.LocalScale().x, 5, 0.05f);
}

}  // namespace
