/*
 * Times the flame of a Firethrower against the player's life, first on either side of him and then
 * across his death.
 */
#include "enemies/PitTest.h"

namespace {

using FirethrowerTest = PitTest;

TEST_F(FirethrowerTest, ChargesForASecondAndBurnsOnTheSideThatHeHasTurnedTo) {
  for (const float side : {1.f, -1.f}) {
    SCOPED_TRACE(side);
    Meet("Firethrower", 3.5f * side);
    enemy->SetOrientation(side > 0 ? EntityOrientation::Right : EntityOrientation::Left);  // away from the player
    const float life = Player().CurrentLife();
    ASSERT_TRUE(RunInto("Charge", 0));
    // Together the two waits put the first burn between 1.1 and 1.4 seconds after the charge is
    // seen.
    EXPECT_FALSE(RunUntil([&] { return Player().CurrentLife() < life; }, 1.1f));  // the far end is lit last
    EXPECT_TRUE(RunUntil([&] { return Player().CurrentLife() < life; }, 0.3f));
    EXPECT_TRUE(RunUntil([&] { return Shows("AttackEnd"); }, 1));
    EXPECT_TRUE(RunInto("Charge", 0));
  }
}

TEST_F(FirethrowerTest, NoHitStunsHimButDeathPutsTheFlameOut) {
  Meet("Firethrower", 3);
  ASSERT_TRUE(RunInto("Charge", 0));
  // Takes the player to the other side of him, 3 units away, before the flame starts.
  Player().Teleport(Here({6, 0}));
  ASSERT_TRUE(RunInto("Attack", 0));
  enemy->Damage(Blow(DamageType::Stunt));
  RunFrames(2);
  EXPECT_TRUE(Shows("Attack"));
  enemy->Damage(Blow(DamageType::Heavy, 500));
  // Life is read after the fatal blow, and the player then steps to the side where he was facing
  // at first, so a flame that outlived him would show as a loss.
  const float life = Player().CurrentLife();
  Player().Teleport(Here({1, 0}));
  EXPECT_TRUE(RunUntil([&] { return !enemy->Host().Active(); }, 4));
  EXPECT_EQ(Player().CurrentLife(), life);
}

}  // namespace
