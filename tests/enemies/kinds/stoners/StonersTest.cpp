/*
 * Checks an enemy who lies buried, rises when the player is near, throws rocks and leaves a grave.
 * MeetAt takes the chance out of her throws, and Rock() finds the rock in the scene, or null when
 * there is none, so that the tests can wait for it directly.
 */
#include "enemies/DuelTest.h"
#include "enemies/framework/EnemyDamageArea.h"
#include "enemies/kinds/stoners/Stoners.h"
#include "enemies/kinds/stoners/StonersRock.h"
#include "engine/scene/Scene.h"

namespace {

class StonersTest : public DuelTest {
 protected:
  static StonersRock* Rock() { return engine::Scene::FindAny<StonersRock>(); }
  void MeetAt(float x) {
    Meet("Stoners", x);
    // She starts out facing right, so a player on her left makes her turn, which the states ending
    // in Left show.
    enemy->SpriteRenderer->flipX = false;
    enemy->Get<Stoners>()->Attack->RndThrowHorOffset = 0;
  }
};

TEST_F(StonersTest, LiesBuriedUntilThePlayerIsNearAndTurnsAfterHim) {
  MeetAt(8);
  RunSeconds(2);
  EXPECT_TRUE(Shows("RisingRight"));
  // While she is buried her collider is off and she can't be struck.
  EXPECT_FALSE(enemy->DamageArea->DamageAreaCollider()->Enabled());
  Player().Teleport(Here({3, 0}));
  ASSERT_TRUE(RunInto("RisingLeft", 0.5f));
  EXPECT_TRUE(enemy->DamageArea->DamageAreaCollider()->Enabled());
  ASSERT_TRUE(RunInto("AttackLeft", 0));
  Player().Teleport(Here({11, 0}));
  EXPECT_TRUE(RunInto("AttackRight", 0));
}

TEST_F(StonersTest, ThrowsStraightAtWhoIsNearAndInAnArcAtWhoIsFar) {
  for (const float x : {3.9f, -4.1f, 6.f}) {
    MeetAt(x);
    const float life = Player().CurrentLife();
    ASSERT_TRUE(RunUntil(Rock));
    // Up to 4 units she throws straight and beyond that upwards: 3.9 gives a rock that doesn't
    // rise, -4.1 and 6 give one that does.
    EXPECT_EQ(Rock()->RigidBody->Velocity().y > 0, std::abs(x) > 4) << x;
    RunSeconds(1.05f);
    EXPECT_EQ(Player().CurrentLife(), life - 5) << x;
  }
}

TEST_F(StonersTest, TheSwordBreaksARock) {
  MeetAt(6);
  const float life = Player().CurrentLife();
  // Rock() is null until she has thrown, so it is tested before its position is read.
  ASSERT_TRUE(RunUntil([] { return Rock() && Rock()->Position().x < Player().Position().x + 2.6f; }));
  Press(InputActions::Attack);
  EXPECT_TRUE(RunUntil([] { return !Rock(); }, 1.5f));
  // A rock that hit the player would be gone as well; his unchanged life shows that the sword
  // broke it.
  EXPECT_EQ(Player().CurrentLife(), life);
}

TEST_F(StonersTest, HerGraveStaysWhileItIsSeen) {
  MeetAt(3);
  ASSERT_TRUE(RunInto("AttackLeft", 0));
  enemy->Kill();
  ASSERT_TRUE(RunUntil([&] { return !enemy; }, 2));
  RunSeconds(3);
  const engine::Ref<StonersGrave> grave = engine::Scene::FindAny<StonersGrave>();
  ASSERT_TRUE(grave);
  // Out of sight it lasts at least 1.9 seconds and is gone before 2.2, after having stayed for
  // three while it was seen.
  grave->SetPosition(Here({60, 0}));
  EXPECT_FALSE(RunUntil([&] { return !grave; }, 1.9f));
  EXPECT_TRUE(RunUntil([&] { return !grave; }, 0.3f));
}

}  // namespace
