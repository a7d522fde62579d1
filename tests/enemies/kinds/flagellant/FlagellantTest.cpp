/*
 * Tests how a Flagellant wanders, charges, lashes and reacts to blows, on open ground, in a narrow
 * pen and on a ledge above spikes. Most tests wait for an animation and then compare positions or
 * life with values saved just before. Time windows are checked from both sides: a wait that must
 * fail is followed by a longer one that must succeed.
 */
#include "enemies/PitTest.h"
#include "enemies/kinds/flagellant/Flagellant.h"

namespace {

class FlagellantTest : public PitTest {
 protected:
  // The bool exists for the call that initialises it, which registers the level before the tests
  // run. Both blocks are 2 wide and stand 2.9 apart, which leaves a gap of 0.9 for him.
  static inline const bool pen = AddLevel("D98Z01S20", R"({
    "west": {"like": "level/ground", "at": [4, 3], "size": [2, 3]},
    "east": {"like": "level/ground", "at": [6.9, 3], "size": [2, 3]}})");
};

TEST_F(FlagellantTest, WandersRestsAndWandersAgain) {
  Meet("Flagellant", -9);  // he starts facing left, away from the player
  // The player goes 27 units away, so that he has nobody to chase and keeps to his wandering.
  Player().Teleport(Here({18, 0}));
  ASSERT_TRUE(RunInto("Walk", 0));
  EXPECT_FALSE(RunUntil([&] { return Shows("Idle"); }, 3.8f));
  ASSERT_TRUE(RunUntil([&] { return Shows("Idle"); }, 4.5f));
  // The rest must outlast 5.6 seconds and end before 5.9.
  EXPECT_FALSE(RunUntil([&] { return Shows("Walk"); }, 5.6f));
  EXPECT_TRUE(RunUntil([&] { return Shows("Walk"); }, 0.3f));
}

TEST_F(FlagellantTest, WhereHeCannotWalkEitherWayHeTurnsNowAndThen) {
  Enter("D98Z01S20");
  enemy = &Spawn<Enemy>("Enemies/Flagellant", {6.45f, 0});
  RunFrames(30);
  int turns = 0;
  EntityOrientation facing = enemy->Status.Orientation;
  // The exchange stores the present facing and returns that of the frame before, so a frame counts
  // as a turn when the two differ. The accepted 2 to 7 turns in 300 frames rule out both standing
  // stuck and flipping every frame.
  for (int frame = 0; frame < 300; ++frame, RunFrames(1))
    turns += enemy->Status.Orientation != std::exchange(facing, enemy->Status.Orientation);
  EXPECT_GT(turns, 1);
  EXPECT_LT(turns, 8);
}

TEST_F(FlagellantTest, RunsUpAtFullSpeedAndStepsIntoHisLash) {
  Meet("Flagellant", 7);
  const float life = Player().CurrentLife();
  float x = enemy->Position().x;
  RunSeconds(1);
  // Covering 3.5 units within the first second leaves no time for a slow start.
  EXPECT_NEAR(x - enemy->Position().x, 3.5f, 0.15f);
  ASSERT_TRUE(RunInto("Attack", 0.3f));
  x = enemy->Position().x;
  ASSERT_TRUE(RunInto("Attack", 1));
  EXPECT_NEAR(x - enemy->Position().x, 0.5f, 0.05f);
  EXPECT_EQ(Player().CurrentLife(), life - 5);
}

TEST_F(FlagellantTest, TheCounterOfAParryThrowsHimDownAndHeGetsUp) {
  Meet("Flagellant", 2);
  const float life = Player().CurrentLife();
  ASSERT_TRUE(RunInto("Attack", 0.45f));
  Press(InputActions::Parry);
  ASSERT_TRUE(RunUntil([&] { return Shows("ParryReaction"); }, 1));
  CounterLate();
  ASSERT_TRUE(RunInto("Overthrow", 0.5f));
  // He stood about 2 units away, so more than 3 shows that the counter threw him back.
  EXPECT_GT(enemy->Position().x - Player().Position().x, 3);
  EXPECT_EQ(Player().CurrentLife(), life);
  EXPECT_TRUE(RunInto("Attack", 0));
}

TEST_F(FlagellantTest, FlinchesOnlyIfHeCanAndDiesEitherWay) {
  for (const bool flinches : {true, false}) {
    Meet("Flagellant", 7);
    static_cast<Flagellant&>(*enemy).canBeStunLocked = flinches;
    // While he is Unattacable even a stunning blow must leave no stun behind; the flag is cleared
    // again before the blow that counts.
    enemy->Status.Unattacable = true;
    enemy->Damage(Blow(DamageType::Stunt));
    EXPECT_FALSE(enemy->IsStunt);
    enemy->Status.Unattacable = false;
    enemy->Damage(Blow(DamageType::Normal));
    // The result of the wait is compared with flinches, so in the second round the Hurt animation
    // must stay away.
    EXPECT_EQ(RunUntil([&] { return Shows("Hurt"); }, 0.3f), flinches);
    enemy->Damage(Blow(DamageType::Normal, 500));
    EXPECT_TRUE(RunUntil([&] { return !enemy; }, 3));
  }
}

TEST_F(FlagellantTest, AHeavyHitPushesHimOffHisLedgeIntoTheSpikes) {
  MeetOnLedge("Flagellant", kEdge - 1);
  enemy->Damage(Blow(DamageType::Heavy));
  // Death is awaited first, because this condition reads through enemy and has to be met while he
  // still exists.
  EXPECT_TRUE(RunUntil([&] { return enemy->Status.Dead; }, 2));
  EXPECT_TRUE(RunUntil([&] { return !enemy; }, 3));
}

}  // namespace
