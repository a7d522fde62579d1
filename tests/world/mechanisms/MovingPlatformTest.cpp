/*
 * Sends a slab along a straight way and checks its position, its passenger and the flag that
 * records its destination. Slab() places it at {6, 2}, and Moved() gives the distance from there,
 * so Slab() has to come first. At speed 2 and without a wait at the ends, a way of 4 units takes 2
 * s, which sets the times in the tests.
 */
#include "GameTest.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "player/FloorDistanceChecker.h"
#include "player/Zerizazu.h"
#include "world/mechanisms/StraightMovingPlatform.h"

// A slab three units wide that stands above the floor, and its way.
class MovingPlatformTest : public GameTest {
 protected:
  static constexpr const char* kOtherLevel = "D98Z01S02";
  static inline const bool level = AddLevel(kOtherLevel);

  StraightMovingPlatform& Slab(glm::vec2 way) {
    _slab = &Spawn<StraightMovingPlatform>("level/platforms/moving-platform", {6, 2});
    _slab->Host().Child("destination")->SetLocalPosition({way, 0});
    _slab->RunningTimeout = 0;
    _slab->Speed = 2;
    return *_slab;
  }
  ~MovingPlatformTest() override {
    // The Ref is null if a change of level has already destroyed the slab.
    if (_slab) _slab->Host().Destroy();
  }
  glm::vec2 Moved() const { return glm::vec2(_slab->Position()) - glm::vec2(Here({6, 2})); }

 private:
  engine::Ref<StraightMovingPlatform> _slab;
};

TEST_F(MovingPlatformTest, GoesToAndFroAndCarriesThePlayer) {
  Slab({4, 0});
  Zerizazu& player = *Core::Logic->Zerizazu;
  player.Teleport(Here({7.5f, 2.1f}));
  RunSeconds(1);
  EXPECT_NEAR(Moved().x, 2, 0.2f);
  EXPECT_TRUE(player.FloorChecker->OnMovingPlatform);
  RunSeconds(1.1f);
  EXPECT_NEAR(Moved().x, 4, 0.1f);
  EXPECT_NEAR(player.Position().x - Here({7.5f, 0}).x, 4, 0.3f);
  RunSeconds(2);
  EXPECT_NEAR(Moved().x, 0, 0.1f);
}

TEST_F(MovingPlatformTest, OfOneWayStopsThereAndRemembersIt) {
  StraightMovingPlatform& slab = Slab({0, 4});
  slab.OneWay = true;
  slab.OnDestination = "SLAB_ABOVE";
  RunSeconds(3);
  EXPECT_EQ(Moved().y, 4);
  EXPECT_FALSE(slab.IsRunning());
  EXPECT_TRUE(Core::Events->GetFlag("SLAB_ABOVE"));
  // With its flag set, a reset keeps the slab at the far end instead of taking it back to the
  // start.
  slab.Reset();
  EXPECT_EQ(Moved().y, 4);
  slab.Use();
  RunSeconds(1);
  // A use during the ride halts it; the next one lets it finish the way back, which clears the
  // flag.
  slab.Use();
  const float halted = Moved().y;
  RunSeconds(1);
  EXPECT_EQ(Moved().y, halted);
  slab.Use();
  RunSeconds(3);
  EXPECT_EQ(Moved().y, 0);
  EXPECT_FALSE(Core::Events->GetFlag("SLAB_ABOVE"));
}

TEST_F(MovingPlatformTest, LeftOnItsWayKeepsItsFlagInTheNextLevel) {
  Slab({0, 4}).OnDestination = "SLAB_LEFT";
  // After 0.5 s the slab has covered just 1 of 4 units, yet leaving the level counts as having
  // arrived.
  RunSeconds(0.5f);
  Enter(kOtherLevel);
  EXPECT_TRUE(Core::Events->GetFlag("SLAB_LEFT"));
  Enter(kFirstLevel);
}

TEST_F(MovingPlatformTest, WithoutSpeedStaysWhereItIs) {
  Slab({4, 0}).Speed = 0;
  RunSeconds(0.5f);
  // This would also fail on a NaN from a division by the zero speed.
  EXPECT_EQ(Moved(), glm::vec2(0));
}
