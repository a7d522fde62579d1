/*
 * Checks an enemy who follows the player under the floor, leaps out, throws a gob to each side and
 * goes back to where he was met. The first test walks through that whole round in order, and the
 * second shows that he stays down when the player is below his ledge.
 */
#include "ThrowerTest.h"
#include "enemies/kinds/swimmer/Swimmer.h"

class SwimmerTest : public ThrowerTest {};

TEST_F(SwimmerTest, SwimmerFollowsOutOfReachLeapsThrowsToBothSidesAndSinksAgain) {
  Meet("Swimmer", 5);
  ASSERT_TRUE(RunUntil([&] { return EnemyX() < 2; }));
  EXPECT_FALSE(CanBeHit());
  ASSERT_TRUE(Reaches("Swell"));
  RunSeconds(0.4f);
  EXPECT_EQ(LostLife(), 0);
  ASSERT_TRUE(RunUntil([] { return !InFlight<SwimmerWeapon>().empty(); }));
  // This harm comes from the leap itself, so the life is read again before a gob is awaited.
  EXPECT_GT(LostLife(), 0);
  const std::vector<SwimmerWeapon*> gobs = InFlight<SwimmerWeapon>();
  ASSERT_EQ(gobs.size(), 2u);
  EXPECT_NEAR(std::abs(gobs[0]->RigidBody->Velocity().x), 4, 0.2f);
  // The factor mirrors the horizontal part alone, so both gobs fly equally fast and high in
  // opposite directions.
  EXPECT_EQ(gobs[0]->RigidBody->Velocity() * glm::vec2(-1, 1), gobs[1]->RigidBody->Velocity());

  Player().Teleport(Here({EnemyX() - 5, 0}));
  const float before = LostLife();
  ASSERT_TRUE(RunUntil([] { return InFlight<SwimmerWeapon>().empty(); }, 3));
  EXPECT_EQ(LostLife(), before + 5) << "a gob deals his Strength";
  EXPECT_TRUE(Shows("Landing") && CanBeHit());
  EXPECT_NEAR(EnemyY(), 0, 0.05f);

  Player().Teleport(Here({-15, 0}));
  RunSeconds(2);
  // Back under the floor he is fully transparent, at the place where he was met.
  EXPECT_EQ(enemy->SpriteRenderer->colour.a, 0);
  EXPECT_NEAR(EnemyX(), 5, 0.01f);
}

TEST_F(SwimmerTest, SwimmerIgnoresAPlayerBelowHim) {
  MeetOnLedge("Swimmer", 2);
  RunSeconds(2);
  EXPECT_NEAR(EnemyX(), 2, 0.01f);
  EXPECT_TRUE(Shows("Underground"));
}
