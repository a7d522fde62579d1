/*
 * Lets the player stand on, ride, climb or drop from platforms and checks his place along with
 * their colliders, flags and positions. SlipOn() is the shared measure for the moving ones: it
 * runs the game frame by frame while the platform carries him. The other tests wait for set times
 * and compare what is shown with what is solid. Several need an event flag or a relic first and
 * check the state without it beforehand.
 */
#include "MachineryTest.h"
#include "core/EventManager.h"
#include "inventory/InventoryManager.h"
#include "levels/SpawnManager.h"
#include "world/mechanisms/Elevator.h"
#include "world/mechanisms/WaypointsMovingPlatform.h"
#include "world/platforms/AshPlatform.h"
#include "world/platforms/ElusivePlatform.h"
#include "world/platforms/FaithPlatform.h"
#include "world/platforms/TileableGeo.h"

class PlatformsTest : public MachineryTest {
 protected:
  // How far the standing player's place on the platform changes, with a pause in the middle.
  static float SlipOn(const engine::Component& platform, float seconds) {
    // The offset at the start is the yardstick; the result is the largest departure from it, so a
    // slip that later corrects itself still counts.
    const glm::vec3 seat = Player().Position() - platform.Position();
    float slip = 0;
    // At 60 frames a second the pause lasts from frame 50 to 70, so a ride has to be longer than
    // about 1.2 s to include the resumption.
    for (int frame = 0; frame < seconds * 60; ++frame) {
      if (frame == 50) Core::Logic->PauseGame();
      if (frame == 70) Core::Logic->ResumeGame();
      RunFrames(1);
      slip = std::max(slip, glm::distance(Player().Position() - platform.Position(), seat));
      EXPECT_TRUE(Player().Animator->State().id.Text().starts_with("Idle")) << "in frame " << frame;
    }
    return slip;
  }
};

TEST_F(PlatformsTest, AshComesInGroupsBelowTheLimitAndCrumbles) {
  AshPlatform *zero = &Make<AshPlatform>("platforms/ash-platform", {4, 2}),
              *one = &Make<AshPlatform>("platforms/ash-platform", {8, 2});
  AshPlatform* high = &Make<AshPlatform>("platforms/ash-platform", {8, 7});
  auto& fight = *zero->Host().Add<AshPlatformFightManager>();
  // Group 0 holds one platform and group 1 two, of which the one at height 7 must stay hidden
  // while its fellow at height 2 appears.
  fight.platforms = {{0, zero}, {1, one}, {1, high}};
  fight.maxIndex = 2;
  fight.Activate();
  const auto shown = [&] { return std::vector{zero->collision->Enabled(), one->collision->Enabled(), high->showing}; };
  RunSeconds(3.2f);
  EXPECT_EQ(shown(), std::vector({false, true, false}));
  // Calling Show() on a platform that is already up must not upset the rhythm: by 5.2 s it has
  // crumbled, and by 6.2 s group 0 has its turn.
  one->Show();
  RunSeconds(2);
  EXPECT_EQ(shown(), std::vector({false, false, false}));
  RunSeconds(1);
  EXPECT_EQ(shown(), std::vector({true, false, false}));
  fight.Deactivate();
  RunSeconds(1.1f);
  EXPECT_FALSE(zero->showing);

  // Ending a group reaches its targets as well: zero is switched off, and the platform it points
  // to is hidden.
  zero->target = {&one->Host()};
  one->Show();
  fight.DeactivateGroup(*zero);
  RunSeconds(1.1f);
  EXPECT_FALSE(zero->Host().Active() || one->showing);
}

TEST_F(PlatformsTest, AHiddenPathNeedsItsFlagAndFollowsTheFeet) {
  auto &first = Make<FaithPlatform>("platforms/faith-platform", {4, 2}),
       &next = Make<FaithPlatform>("platforms/faith-platform", {9, 2});
  first.firstPlatform = true;
  first.target = {&next.Host()};
  Put({5, 2.5f});
  RunSeconds(1);
  EXPECT_FALSE(first.showing || next.showing);
  Core::Events->SetFlag("REVEAL_FAITH_PLATFORMS", true);
  Put({5, 2.5f});
  RunSeconds(3);
  EXPECT_TRUE(next.showing);
  // Once he has left, the first platform remains as the way in while the next one hides again.
  Put({0, 0});
  RunSeconds(2);
  EXPECT_TRUE(first.showing && !next.showing);
  // No frame runs before the check, so clearing the flag has to hide the platform at once.
  Core::Events->SetFlag("REVEAL_FAITH_PLATFORMS", false);
  EXPECT_FALSE(first.showing);
}

TEST_F(PlatformsTest, ARottenBoardDropsWhoStandsOnItOnceAndComesBack) {
  auto& board = Make<ElusivePlatform>("platforms/crumbling-platform", {4, 3});
  Put({5, 3.05f});
  RunSeconds(0.9f);
  // The board is already giving way under him; a use on top of that must neither drop him at once
  // nor hold the fall back.
  board.Use();
  EXPECT_NEAR(Where().y, 3, 0.05f);
  RunSeconds(1);
  EXPECT_NEAR(Where().y, 0, 0.05f);
  EXPECT_TRUE(board.Get<engine::Animator>()->IsName("Collapse"));
  RunSeconds(2.5f);
  EXPECT_TRUE(board.Get<engine::Collider>()->Enabled());
}

TEST_F(PlatformsTest, ABoardWithoutAnAnimatorFadesAway) {
  ContentFolder::Write("templates/plain-board.json",
                       R"({"layer": "Floor", "LayoutElement": {}, "ElusivePlatform": {"RemainTime": 0.5},
    "SpriteRenderer": {"sprite": "world/hill/shield"}, "BoxCollider": {"size": [2, 0.25], "offset": [1, -0.125]}})");
  // The template lies outside "level/", which Make() would put before its name, so the board is
  // spawned directly and destroyed at the end.
  auto& board = Spawn<ElusivePlatform>("plain-board", {4, 3});
  RunFrames(2);
  board.Use();
  // At 0.3 of 0.5 s an even fade has 0.4 of its opacity left, below the 0.6 asked for, while the
  // board still bears weight until the time is up.
  RunSeconds(0.3f);
  EXPECT_TRUE(board.Get<engine::Collider>()->Enabled());
  EXPECT_LT(board.Get<engine::SpriteRenderer>()->colour.a, 0.6f);
  RunSeconds(0.3f);
  EXPECT_FALSE(board.Get<engine::Collider>()->Enabled());
  board.Host().Destroy();
}

TEST_F(PlatformsTest, ARootGrowsNearItsRelicAndIsClimbed) {
  auto& root = Make<TileableGeo>("platforms/root-up", {3, 0});
  Make<engine::Collider>("platform", {1, 6});
  RunSeconds(0.5f);
  EXPECT_EQ(root.bodyParts.size(), 3u);
  EXPECT_FALSE(root.collider->Enabled());
  Core::InventoryManager->AddRelic("RE10");
  Core::InventoryManager->SetRelicInSlot(0, "RE10");
  Fighter fighter;
  fighter.origin = Here();
  fighter.Do("climb 3");
  EXPECT_NEAR(Where().y, 6, 0.1f);
  Put({15, 0});
  // Out of reach the root withdraws gradually: after half its growing time it can still be
  // climbed, after one and a half times it cannot.
  RunSeconds(root.secondsToGrow / 2);
  EXPECT_TRUE(root.collider->Enabled());
  RunSeconds(root.secondsToGrow);
  EXPECT_FALSE(root.collider->Enabled());
}

TEST_F(PlatformsTest, AWaypointPlatformCarriesThePlayerToItsEndAndIsReset) {
  auto& cradle = Make<WaypointsMovingPlatform>("platforms/waypoint-platform", {4, 2});
  // The end point is set relative to the platform, so from {4, 2} the way leads to {8, 5}.
  cradle.Host().Child("b")->SetLocalPosition({4, 3, 0});
  cradle.StartRunning = false;
  cradle.StartRunningWhenFirstStepped = cradle.StopAtEnd = cradle.OneWayOnly = true;
  cradle.StartingTimeout = cradle.RunningTimeout = 0.5f;
  RunSeconds(1);
  Put({5.5f, 2});
  // The starting delay counts from the first step, and at this point the cradle has not yet moved.
  RunSeconds(0.9f);
  EXPECT_EQ(cradle.Position(), Here({4, 2}));
  EXPECT_LT(SlipOn(cradle, 2.8f), 0.04f);
  EXPECT_EQ(cradle.Position(), Here({8, 5}));
  EXPECT_LT(SlipOn(cradle, 3.5f), 0.04f);
  // At the end of a one-way trip, a use must not set it going again.
  cradle.Use();
  EXPECT_FALSE(cradle.IsRunning());

  Put({0, 0});
  RunFrames(3);
  const auto flags = std::exchange(Core::Events, nullptr);  // as in a room that tools/draw-room draws
  EXPECT_NO_THROW(cradle.ResetPlatform());
  Core::Events = flags;
  cradle.OnChosenWaypoint = "CRADLE_ABOVE";
  cradle.IndexOfTheChosenWaypoint = 1;
  Core::Events->SetFlag("CRADLE_ABOVE", true);
  // With the flag set, a reset puts the platform at waypoint 1 and makes the other end its goal.
  // The second reset must not swap the two back.
  cradle.ResetPlatform();
  cradle.ResetPlatform();
  EXPECT_EQ(cradle.Position(), Here({8, 5}));
  EXPECT_EQ(cradle.GetDestination(), glm::vec2(Here({4, 2})));
}

TEST_F(PlatformsTest, TheLiftCarriesThePlayerAndIsFoundWhereItStopped) {
  auto& lift = Make<Elevator>("platforms/lift", {4, 1});
  lift.Floors = {{0, &Make<engine::Component>("scenery/post", {4, 1}).Host(), "LIFT_LOW"},
                 {1, &Make<engine::Component>("scenery/post", {4, 9}).Host(), "LIFT_HIGH"}};
  // Announces a spawn once the floors are known; the same call at the end makes the lift take the
  // place its flags name.
  SpawnManager::OnPlayerSpawn(&Player());
  Put({6, 1});
  RunSeconds(1);
  for (const int floor : {1, 0, 1}) {
    lift.MoveToFloor(floor);
    // There is no floor 7, so this request must not disturb the ride that has just begun.
    lift.MoveToFloor(7);
    EXPECT_LT(SlipOn(lift, 2.5f), 0.04f);
    EXPECT_NEAR(Where().y, floor ? 9 : 1, 0.05f);
    // LIFT_LOW must be set exactly when the floor is 0, hence the comparison for inequality.
    EXPECT_NE(Core::Events->GetFlag("LIFT_LOW"), bool(floor));
  }
  lift.SetPosition(Here());
  SpawnManager::OnPlayerSpawn(&Player());
  EXPECT_EQ(lift.Position(), Here({4, 9}));
}
