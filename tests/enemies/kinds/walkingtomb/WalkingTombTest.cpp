/*
 * Checks how a WalkingTomb paces, attacks and takes blows while the player stands at Here(). Meet
 * places both, and the way he faces decides the outcome: whether he walks to the edge, strikes the
 * player or stops damage. A test that calls Meet again must destroy the former tomb first, since
 * the destructor knows just the last one.
 */
#include "GameTest.h"
#include "core/LogicManager.h"
#include "enemies/kinds/walkingtomb/WalkingTomb.h"
#include "entities/StateMachine.h"
#include "player/Zerizazu.h"

namespace {

class WalkingTombTest : public GameTest {
 protected:
  void Meet(float x, EntityOrientation facing) {
    Player().Teleport(Here());
    tomb = &Spawn<WalkingTomb>("Enemies/WalkingTomb", {x, 0});
    tomb->SetOrientation(facing, true, true);
    tomb->Stats.Life.Build(60, 0, 60);
    tomb->Stats.Strength.Build(10, 0);
    RunFrames(2);
  }
  ~WalkingTombTest() override {
    if (tomb) tomb->Host().Destroy();
    RunFrames(1);
  }
  static Zerizazu& Player() { return *Core::Logic->Zerizazu; }

  engine::Ref<WalkingTomb> tomb;
};

TEST_F(WalkingTombTest, PacesUpToTheEdgeAndBack) {
  Meet(18, EntityOrientation::Right);
  float farthest = 0;
  // The condition also keeps the farthest point; it ends when he is left of his start at 18, so he
  // must have turned.
  EXPECT_TRUE(RunUntil(
      [&] {
        farthest = std::max(farthest, tomb->Position().x - Here().x);
        return tomb->Position().x < Here().x + 18;
      },
      6));
  EXPECT_NEAR(farthest, 19.5f, 0.2f);
}

TEST_F(WalkingTombTest, StrikesOnlyWhatStandsBeforeHim) {
  Meet(1, EntityOrientation::Right);
  EXPECT_FALSE(RunUntil([&] { return tomb->IsAttacking; }, 1));
  tomb->Host().Destroy();
  RunFrames(1);
  Meet(2.5f, EntityOrientation::Left);
  const float life = Player().CurrentLife();
  ASSERT_TRUE(RunUntil([&] { return tomb->IsAttacking; }, 1));
  EXPECT_NEAR(tomb->Position().x - Player().Position().x, 2, 0.05f);
  EXPECT_TRUE(RunUntil([&] { return Player().CurrentLife() < life; }, 1));
}

TEST_F(WalkingTombTest, NoBlowGoesThroughHisStone) {
  for (const auto& [facing, left] : {std::pair(EntityOrientation::Left, 60.f), {EntityOrientation::Right, 45.f}}) {
    Meet(4, facing);
    // The player is 4 units to his left: facing him he loses nothing, with his back to him 60 - 15
    // = 45 is left.
    tomb->Damage({.AttackingEntity = &Player().Host(), .DamageAmount = 15});
    EXPECT_EQ(tomb->CurrentLife(), left);
    tomb->Host().Destroy();
    RunSeconds(0.5f);
  }
}

}  // namespace
