/*
 * Tests the Bishop's range, his turns, his spear against a guard, and how he takes blows, pushes
 * and a stun. Positions are stored just before the blow or the wait, and the clip reached
 * afterwards shows that he goes on.
 */
#include "enemies/PitTest.h"

namespace {

class BishopTest : public PitTest {};

TEST_F(BishopTest, IsInertBeyondHisRangeAndTurnsAtEdges) {
  Meet("Bishop", 18);
  // The player is 23 units away here and 16 from the Bishop's starting place after the second
  // teleport, which is enough to set him walking.
  Player().Teleport(Here({-5, 0}));
  RunFrames(2);
  const float x = enemy->Position().x;
  enemy->SetOrientation(EntityOrientation::Right);
  RunSeconds(1);
  EXPECT_EQ(enemy->Position().x, x);
  Player().Teleport(Here({2, 0}));
  ASSERT_TRUE(RunInto("Turn", 0.1f));
  EXPECT_NEAR(enemy->Position().x - Here().x, 19.3f, 0.2f);
  // The sprite is not yet flipped 0.1 s into the turn; it is once the turn is over.
  EXPECT_FALSE(enemy->SpriteRenderer->flipX);
  RunSeconds(2);
  EXPECT_TRUE(enemy->SpriteRenderer->flipX);
  EXPECT_LT(enemy->Position().x - Here().x, 19);
}

TEST_F(BishopTest, TurnsToAPlayerBehindHimWhoseGuardOnlySlidesFromTheSpear) {
  Meet("Bishop", 6);
  enemy->SetOrientation(EntityOrientation::Right);
  const float life = Player().CurrentLife();
  ASSERT_TRUE(RunInto("Attack", 0.6f));
  Press(InputActions::Parry);
  EXPECT_TRUE(RunUntil([&] { return Player().Animator->IsName("GuardSlide"); }, 0.5f));
  EXPECT_EQ(Player().CurrentLife(), life);
  EXPECT_TRUE(Shows("Attack"));
}

TEST_F(BishopTest, AStrokeBreaksHisThrustAndPushesHimOneUnit) {
  Meet("Bishop", 1.7f);
  const float life = Player().CurrentLife();
  ASSERT_TRUE(RunInto("Attack", 0.1f));
  const float x = enemy->Position().x;
  Press(InputActions::Attack);
  ASSERT_TRUE(RunInto("Hurt", 0.5f));
  EXPECT_NEAR(enemy->Position().x - x, 1, 0.1f);
  EXPECT_EQ(Player().CurrentLife(), life);
  EXPECT_TRUE(RunInto("Attack", 0));
}

TEST_F(BishopTest, IsNotPushedIntoAWall) {
  MeetOnLedge("Bishop", kEdge + 0.5f);
  Player().Teleport(Here({18, 0}));
  // He stands on the floor half a unit from the ledge's side, with the player to his right, so the
  // blow pushes him towards it. A free push of one unit would carry him past kEdge.
  enemy->SetPosition(Here({kEdge + 0.5f, 0}));
  RunFrames(2);
  enemy->Damage(Blow(DamageType::Normal));
  RunSeconds(0.6f);
  EXPECT_GT(enemy->Position().x - Here().x, kEdge + 0.2f);
  EXPECT_NEAR(enemy->Position().y, 0, 0.1f);
}

TEST_F(BishopTest, StunnedWhileHurtHeStaysPutAndComesRoundAtHalfLife) {
  Meet("Bishop", 6);
  enemy->Damage({.DamageAmount = 1});
  ASSERT_TRUE(RunInto("Hurt", 0.1f));
  // The stun arrives while the Hurt clip still plays, so it must also end the push of that hurt.
  enemy->Damage({.DamageType = DamageType::Stunt, .DamageAmount = 1});
  const float x = enemy->Position().x;
  RunSeconds(3);
  EXPECT_NEAR(enemy->Position().x, x, 0.01f);
  ASSERT_TRUE(RunUntil([&] { return !enemy->IsStunt; }));
  EXPECT_EQ(enemy->CurrentLife(), 100);
  EXPECT_TRUE(RunInto("Attack", 0));
}

}  // namespace
