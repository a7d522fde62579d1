/*
 * Tests an enemy who is hurt from behind only and attacks by running. The tests wait until his run
 * has brought him within a given distance, then let the player dash or jump, and look at life,
 * facing and the clips that follow.
 */
#include "enemies/PitTest.h"
#include "enemies/kinds/bellcarrier/BellCarrierBehaviour.h"

namespace {

class BellCarrierTest : public PitTest {
 protected:
  // The cast is unchecked, so it holds only while `enemy` is a BellCarrier.
  BellCarrierBehaviour& Mind() const { return static_cast<BellCarrierBehaviour&>(*enemy->EnemyBehaviour); }
  bool RunUntilWithin(float distance) {
    return RunUntil([&] { return Shows("Running") && enemy->DistanceToTarget < distance; });
  }
};

TEST_F(BellCarrierTest, TheSwordHurtsOnlyHisBack) {
  for (const float x : {1.8f, -1.8f})
    for (const bool behind : {false, true}) {
      Meet("BellCarrier", x);
      if (behind) Mind().ReverseOrientation();
      Press(InputActions::Attack);
      RunSeconds(0.4f);
      EXPECT_EQ(enemy->CurrentLife() < 200, behind) << x;
    }
}

TEST_F(BellCarrierTest, HisRunHitsOnceAndADashDoesNotHelp) {
  for (const bool dashes : {false, true}) {
    Meet("BellCarrier", 6.5f);
    const float life = Player().CurrentLife();
    ASSERT_TRUE(RunUntilWithin(3.2f));
    if (dashes) Press(InputActions::Dash);
    RunSeconds(1);
    // A full second passes after the meeting, so a second hit would show as more than 5 life lost.
    EXPECT_EQ(Player().CurrentLife(), life - 5) << dashes;
  }
}

TEST_F(BellCarrierTest, JumpedOverHeRunsIntoTheWallAndShowsHisBack) {
  Enter("D98Z01S02");  // the side of its ledge is the wall
  Player().Teleport(Here({-2.5f, 0}));
  // Spawned by hand because the player is moved first. He starts 6.5 units to the player's left
  // and runs right, towards the wall.
  enemy = &Spawn<Enemy>("Enemies/BellCarrier", {-9, 0});
  const float life = Player().CurrentLife();
  ASSERT_TRUE(RunUntilWithin(4.2f));
  engine::Input::Press(InputActions::Jump);
  engine::Input::SetAxis(InputActions::Move_Horizontal, -1);
  RunSeconds(0.5f);
  engine::Input::ReleaseAll();
  ASSERT_TRUE(RunInto("WallCrash", 1));
  EXPECT_EQ(Player().CurrentLife(), life);
  EXPECT_LT(Player().Position().x, enemy->Position().x);
  // He still faces the wall after the crash, with his back to the player, and has turned by the
  // next StartRun.
  EXPECT_EQ(enemy->Status.Orientation, EntityOrientation::Right);
  ASSERT_TRUE(RunInto("StartRun", 0));
  EXPECT_EQ(enemy->Status.Orientation, EntityOrientation::Left);
}

TEST_F(BellCarrierTest, TurnsAtEdgesAndHidesAgainWhenLeftAlone) {
  MeetOnLedge("BellCarrier", 6);
  Player().Teleport(Here({-3, 0}));
  RunSeconds(1);
  ASSERT_TRUE(Shows("Hidden"));
  enemy->Damage(Blow(DamageType::Normal));
  ASSERT_TRUE(RunInto("Running", 0));
  EXPECT_FALSE(RunUntil([&] { return enemy->Position().x > Here({kEdge, 0}).x; }, 3));
  Player().Teleport(Here({-14, 0}));
  EXPECT_TRUE(RunUntil([&] { return Shows("Hidden"); }, 15));
}

}  // namespace
