/*
 * Watches two throwers, one with a blade and one with a book, and the thing they throw: its way
 * out, its turn at a wall or a sword, its return and what a stun does to it. Flying finds the
 * projectile in the scene, and most tests wait for it to appear, reach a place or vanish. The last
 * test leaves the throw aside and looks at the patrol.
 */
#include <algorithm>
#include <glm/geometric.hpp>

#include "effects/SimpleVFX.h"
#include "enemies/PitTest.h"
#include "enemies/kinds/rangedboomerang/RangedBoomerang.h"
#include "enemies/spawning/EnemySpawner.h"
#include "engine/scene/Scene.h"
#include "projectiles/BoomerangProjectile.h"

namespace {

class RangedBoomerangTest : public PitTest {
 protected:
  // Null while nothing is in the air, so it also serves as a condition. It is asked anew each time
  // because the projectile may vanish in any frame.
  static BoomerangProjectile* Flying() { return engine::Scene::FindAny<BoomerangProjectile>(); }
  RangedBoomerangBehaviour& Mind() const { return static_cast<RangedBoomerangBehaviour&>(*enemy->EnemyBehaviour); }
};

TEST_F(RangedBoomerangTest, HoldsHisPoseUntilWhatHeThrewIsBack) {
  for (const char* kind : {"RangedBoomerang", "BookThrower"}) {
    SCOPED_TRACE(kind);
    Meet(kind, 6);
    const float life = Player().CurrentLife();
    ASSERT_TRUE(RunUntil([&] { return Shows("Attack"); }, 0.7f));
    ASSERT_TRUE(RunUntil(Flying, 1));
    // Ends at whichever comes first; the next line then demands that it was the projectile, so he
    // was still in his attack when it came back.
    ASSERT_TRUE(RunUntil([&] { return !Flying() || !enemy->IsAttacking; }, 4));
    EXPECT_TRUE(enemy->IsAttacking);
    EXPECT_LT(Player().CurrentLife(), life);
    EXPECT_TRUE(RunUntil([&] { return !enemy->IsAttacking; }, 0.7f));
  }
}

TEST_F(RangedBoomerangTest, TheSwordSendsItBack) {
  Meet("RangedBoomerang", 6);
  const float life = Player().CurrentLife();
  // Waits until the blade is within 3.5 units of the player, so that the stroke meets it on its
  // way in.
  ASSERT_TRUE(RunUntil([] { return Flying() && Flying()->Position().x < Player().Position().x + 3.5f; }));
  Press(InputActions::Attack);
  ASSERT_TRUE(RunUntil([] { return !Flying(); }, 2));
  EXPECT_EQ(Player().CurrentLife(), life);
}

TEST_F(RangedBoomerangTest, WhatHeThrewTurnsBackAtAWall) {
  constexpr float kWall = -1, kWidth = 4;
  for (const char* kind : {"RangedBoomerang", "BookThrower"}) {
    SCOPED_TRACE(kind);
    Meet(kind, 6);
    // The block is 4 wide and put at -1 - 4 = -5, so its right face stands at -1.
    engine::Object& wall = Spawn<engine::Collider>("level/ground", {kWall - kWidth, 3}).Host();
    ASSERT_TRUE(RunUntil(Flying));
    float farthest = 0;
    while (Flying()) {
      // Keeps the leftmost point of the whole flight, which must stay to the right of the wall's
      // face.
      farthest = std::min(farthest, Flying()->Position().x - Here().x);
      RunFrames(1);
    }
    EXPECT_GT(farthest, kWall);
    wall.Destroy();
  }
}

TEST_F(RangedBoomerangTest, TheBookHoversBehindHimAndGlintsBeforeItReturns) {
  constexpr float kBehind = 0.7f;
  // A glint is an effect within 0.3 units of the book. It reads the book's position, so it may be
  // asked only while the book flies.
  const auto glints = [] {
    return std::ranges::any_of(engine::Scene::FindAll<SimpleVFX>(), [](const SimpleVFX* effect) {
      return glm::distance(effect->Position(), Flying()->Position()) < 0.3f;
    });
  };
  for (const bool wall : {false, true}) {
    SCOPED_TRACE(wall ? "at a wall" : "in the open");
    Meet("BookThrower", 6);
    // The same kind of block, 4 wide, has its face at -7.4 + 4 = -3.4, which still leaves the book
    // room to pass behind the player.
    engine::Object* block = wall ? &Spawn<engine::Collider>("level/ground", {-7.4f, 3}).Host() : nullptr;
    ASSERT_TRUE(RunUntil([] { return Flying() && Flying()->Position().x < Player().Position().x - kBehind; }));
    ASSERT_TRUE(RunUntil(glints, 2));
    // For 20 frames after the glint it must stay behind him and not yet move right, which gives
    // the player time to react.
    for (int frame = 0; frame < 20; ++frame) {
      EXPECT_LT(Flying()->Position().x, Player().Position().x - kBehind);
      EXPECT_LT(Flying()->velocity.x, 0.01f);
      RunFrames(1);
    }
    // Moving right is the way home, since the thrower stands on that side.
    ASSERT_TRUE(RunUntil([] { return Flying()->velocity.x > 1; }, 0.5f));
    if (block) block->Destroy();
  }
}

TEST_F(RangedBoomerangTest, ThrowsAgainAfterAStunInMidThrowAndLeavesNoBladeBehind) {
  Meet("RangedBoomerang", 6);
  ASSERT_TRUE(RunUntil(Flying));
  enemy->StuntTime = 2.5f;
  enemy->Damage(Blow(DamageType::Stunt));
  ASSERT_TRUE(RunUntil([&] { return !enemy->IsStunt; }));
  EXPECT_EQ(enemy->CurrentLife(), 100);
  // The blade that was in the air when the stun came must be gone, or it would pass for the new
  // throw awaited below.
  EXPECT_FALSE(Flying());
  Player().Teleport(Here());
  ASSERT_TRUE(RunUntil(Flying, 5));
  // Now the thrower vanishes in mid throw, and his blade has to go with him.
  enemy->Host().Destroy();
  RunFrames(2);
  EXPECT_FALSE(Flying());
}

TEST_F(RangedBoomerangTest, ThrowsAgainAfterAStunInTheFrameOfHisOrderToThrow) {
  Meet("RangedBoomerang", 6);
  enemy->StuntTime = 2.5f;
  // No frame runs between the order and the stun, so the order is still waiting in the animator
  // when the stun comes. It must not keep him from throwing later.
  enemy->AnimatorInyector->Attack();
  enemy->Damage(Blow(DamageType::Stunt));
  ASSERT_TRUE(RunUntil([&] { return !enemy->IsStunt; }));
  EXPECT_TRUE(RunUntil(Flying, 5));
}

TEST_F(RangedBoomerangTest, OutOfSightHePatrolsHisLedgeAndNeverGetsReady) {
  MeetOnLedge("RangedBoomerang", kEdge - 1.5f);
  Player().Teleport(Here({-4, 0}));
  RunSeconds(2.5f);
  EXPECT_EQ(enemy->Status.Orientation, EntityOrientation::Left);
  EXPECT_TRUE(Shows("Walk"));
  EXPECT_FALSE(Mind().CanAttack());
  SpawnBehaviourConfig standing;
  // The setting is read in the middle of a patrol and has to stop him within three frames.
  standing.dontWalk = true;
  Mind().ReadSpawnerConfig(standing);
  RunFrames(3);
  EXPECT_TRUE(Shows("Idle"));
}

}  // namespace
