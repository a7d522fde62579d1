/*
 * Checks the leaps, the throws in mid-air and the healing drink of an enemy who attacks with jars.
 * Both tests wait for his animator states and then compare his place, his life or the player's.
 */
#include "ThrowerTest.h"
#include "enemies/kinds/jarthrower/JarThrower.h"

class JarThrowerTest : public ThrowerTest {};

TEST_F(JarThrowerTest, JarThrowerBoundsAtThePlayerThenHangsInTheAirAndThrows) {
  Meet("JarThrower", 7);
  ASSERT_TRUE(Reaches("Rise", 2));
  Player().Teleport(Here({-4, 0}));
  ASSERT_TRUE(Reaches("Landing", 2));
  // He lands where the player stood when he rose, at 0, and not at -4 where he is now.
  EXPECT_NEAR(EnemyX(), 0, 0.1f);
  for (int jar = 1; jar <= 2; ++jar) {
    ASSERT_TRUE(Reaches("Throw"));
    const float height = EnemyY();
    EXPECT_GT(height, 2);
    RunSeconds(0.6f);
    EXPECT_NEAR(EnemyY(), height, 0.05f);
    ASSERT_TRUE(Reaches("Landing"));
    RunSeconds(0.9f);
    EXPECT_EQ(LostLife(), 5 * jar) << "his strength";
    EXPECT_TRUE(InFlight<JarWeapon>().empty()) << "it broke on the floor";
    Player().Teleport(Here({EnemyX() - 4, 0}));
  }
}

TEST_F(JarThrowerTest, JarThrowerDrinksOnlyBelowHalfOfHisLife) {
  Meet("JarThrower", 16);
  enemy->SetOrientation(EntityOrientation::Right);
  enemy->SetCurrentLife(100);
  RunSeconds(2.5f);
  EXPECT_EQ(enemy->CurrentLife(), 100);
  // Half his life, 100, isn't low enough, but 99 is. The drink adds 50 and makes it 149.
  enemy->SetCurrentLife(99);
  ASSERT_TRUE(Reaches("Drink", 2));
  EXPECT_EQ(enemy->CurrentLife(), 149);
  EXPECT_TRUE(Reaches("Walk", 2));
}
