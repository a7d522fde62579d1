/*
 * Sends a flying skull along a straight spline, checks that it starts over at the end, and then
 * kills it to see that it stops at once and disappears.
 */
#include "GameTest.h"
#include "enemies/kinds/patrollingflyingenemy/PatrollingFlyingEnemy.h"

namespace {

class PatrollingFlyingEnemyTest : public GameTest {};

TEST_F(PatrollingFlyingEnemyTest, FliesItsPathAgainAndAgainUntilItFalls) {
  auto& path = *engine::Object::Create("path").Add<engine::Spline>();
  path.SetPosition(Here({5, 6}));
  path.points = {{0, 0, 0}, {2, 0, 0}, {4, 0, 0}, {6, 0, 0}};
  engine::Ref<PatrollingFlyingEnemy> skull = &Spawn<PatrollingFlyingEnemy>("Enemies/FlyingSkull", {5, 6});
  skull->SetConfig(&path, engine::Curve::Linear(), 3);
  const auto along = [&] { return skull->Position().x - Here({5, 0}).x; };
  ASSERT_TRUE(RunUntil([&] { return along() > 5.9f; }, 4));
  // Shortly after passing 5.9 of 6 units it must be near the beginning again: it jumps back and
  // does not fly back.
  RunFrames(5);
  const float start = along();
  EXPECT_LT(start, 0.5f);
  RunSeconds(1.5f);
  // Six units in 3 seconds are 2 a second, so 1.5 seconds make 3 units.
  EXPECT_NEAR(along() - start, 3, 0.1f);
  EXPECT_EQ(skull->Status.Orientation, EntityOrientation::Right);

  skull->Damage({.DamageAmount = 100});
  const float end = along();
  RunFrames(5);
  EXPECT_EQ(along(), end);
  EXPECT_TRUE(RunUntil([&] { return !skull; }, 2));
}

}  // namespace
