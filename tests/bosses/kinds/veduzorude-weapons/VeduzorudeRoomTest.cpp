/*
 * Checks how the fight fits its room: repeated visits must not enlarge the object pools, the
 * camera must show both fighters when she winds up beyond the right bound, and neither a blink nor
 * a dodge may put her to the right of a player who stands at that bound.
 */
#include "bosses/kinds/veduzorude/VeduzorudeTest.h"
#include "camera/CameraManager.h"
#include "core/PoolManager.h"

namespace {
using VeduzorudeRoomTest = VeduzorudeTest;

TEST_F(VeduzorudeRoomTest, ComingBackDoesNotGrowThePools) {
  const auto pooledAfterVisit = [&] {
    Begin(Fight::DEDARI);
    return PoolManager::Instance()->Host().GetAllBelow<PoolObject>(engine::Search::All).size();
  };
  // The first visit only fills the pools; the second gives the size to compare with, and the third
  // must not exceed it.
  pooledAfterVisit();
  const size_t before = pooledAfterVisit();
  EXPECT_LE(pooledAfterVisit(), before);
}

TEST_F(VeduzorudeRoomTest, HerWindUpAtTheFarWallIsSeenAndSoIsHe) {
  constexpr float kHalfScreen = 10;
  const auto fromMiddle = [](const engine::Component& seen) {
    return std::abs(seen.Position().x - CameraManager::Instance->CameraRig->Position().x);
  };
  Begin(Fight::AXE);
  fighter.Do("walk -5");
  mind->StopCurrentAction();
  mind->LaunchAction(VEDUZORUDE_ATTACKS::AXE_JumpSmash);
  ASSERT_TRUE(fighter.RunUntil([&] { return boss->Position().x > mind->battleBounds.high.x + 0.9f; }));
  EXPECT_LT(fromMiddle(*boss), kHalfScreen - 0.5f);
  EXPECT_LT(fromMiddle(Player()), kHalfScreen - 0.5f);
}

TEST_F(VeduzorudeRoomTest, DoesNotAppearBehindTheGateAtHisBack) {
  Begin(Fight::FALCATA);
  mind->StopCurrentAction();
  Player().Teleport({mind->battleBounds.high.x, Player().Position().y});
  Player().SetOrientation(EntityOrientation::Left);
  mind->LaunchAction(VEDUZORUDE_ATTACKS::FALCATA_BlinkDash);
  fighter.RunFrames(80);  // she has vanished, and winds up where she has come back
  EXPECT_LT(boss->Position().x, Player().Position().x);
}

TEST_F(VeduzorudeRoomTest, DoesNotDodgeThroughTheGateBehindHim) {
  Begin(Fight::FALCATA);
  mind->StopCurrentAction();
  // He stands on the right bound with her 1 to his left, so a dodge past him would end outside the
  // arena.
  Player().Teleport({mind->battleBounds.high.x, Player().Position().y});
  boss->SetPosition(Player().Position() - glm::vec3(1, 0, 0));  // on the floor, where her lunges leave her
  ASSERT_TRUE(Perform(VEDUZORUDE_ATTACKS::FALCATA_CounterAttack));
  EXPECT_LT(boss->Position().x, Player().Position().x);
}
}  // namespace
