#include "PictureSheet.h"
#include "player/Zerizazu.h"
#include "trials/Road.h"
#include "trials/Trial.h"
#include "world/interactables/PrieDieu.h"

namespace {

class RoutesTest : public LevelTrial {
 protected:
  // The gate above the clapper opens.
  RoutesTest() {
    for (const char* chain : {"BELL_PUZZLE1_ACTIVATED", "BELL_PUZZLE2_ACTIVATED"}) Core::Events->SetFlag(chain, true);
  }

  // A frame is steady when the player has been in control and in one state for a while, as in running or climbing.
  // An event on the way, such as entering a music zone, may allocate: it is a fault when it happens again soon.
  Steps AllocatingFramesOf(const Steps& route) {
    constexpr int kSettled = 20, kSoon = 30;  // frames
    Steps found;
    engine::NameId state;
    int steadyFor = 0, cleanFor = kSoon;
    _fighter.onFrame = [&] {
      const Zerizazu& player = *Core::Logic->Zerizazu;
      const engine::NameId now = player.Animator->State().id;
      steadyFor = now == std::exchange(state, now) && Fighter::HasControl() ? steadyFor + 1 : 0;
      ++cleanFor;
      if (steadyFor > kSettled && _fighter.allocations > 0 && std::exchange(cleanFor, 0) < kSoon)
        found.push_back(std::string(now.Text()) + " at x = " + std::to_string(player.Position().x - _fighter.origin.x));
    };
    _fighter.Follow(route);
    _fighter.onFrame = {};
    return found;
  }

  Fighter _fighter;
};

TEST_P(RoutesTest, LeadsPastEveryDoorAndBack) {
  SCOPED_TRACE(RouteFile(GetParam()));
  if (std::ranges::count(Core::Events->VevidaQuest->Scenes, GetParam())) return;  // run in tests/trials/quests
  if (GetParam().starts_with("D25")) return;  // they have no way back, and are run in tests/trials/arcade
  const Steps route = RouteOf(GetParam());
  ASSERT_TRUE(!route.empty() && route.back() == route.front()) << "a route begins and ends at the same door";
  // A room whose neighbours don't exist yet is walked from its DebugSpawn.
  const bool fromDoor = route.front().starts_with("door ");
  Enter(GetParam(), fromDoor ? route.front().substr(5) : "");
  ASSERT_EQ(fromDoor, engine::Scene::FindAny<Door>() != nullptr) << "a route begins at a door";
  for (const Door* door : engine::Scene::FindAll<Door>())
    EXPECT_TRUE(std::ranges::count(route, "door " + door->targetScene)) << "it misses " << door->targetScene;

  const LoggedErrors errors;
  BeginInRoom(_fighter);
  if (PictureSheet::Wanted()) return _fighter.Follow(route);  // taking pictures allocates
  Steps allocating = AllocatingFramesOf(route);
  for (int round = 1; round < 4 && !allocating.empty(); ++round) allocating = AllocatingFramesOf(route);
  EXPECT_EQ(allocating, Steps()) << "in the fourth round, when all lists and pools should have grown";
  EXPECT_EQ(errors.lines, Steps());
}

// He has a few breaths to look about him, and kneels in peace.
TEST_P(RoutesTest, StrikesNobodyWhoWaitsAtADoorOrAnAltar) {
  constexpr int kBreaths = 240;  // frames
  const auto waits = [](const std::string& where) {
    const float life = Core::Logic->Zerizazu->Stats.Life.Current();
    for (int frame = 0; frame < kBreaths; ++frame) engine::Frame::Run();
    EXPECT_EQ(Core::Logic->Zerizazu->Stats.Life.Current(), life) << where;
  };
  Enter(GetParam());
  std::vector<std::string> doors;
  for (const Door* door : engine::Scene::FindAll<Door>()) doors.push_back(door->targetScene);
  std::vector<glm::vec2> altars;
  for (const PrieDieu* altar : engine::Scene::FindAll<PrieDieu>()) altars.emplace_back(altar->Position());
  for (const std::string& door : doors) Enter(GetParam(), door), waits("at the door from " + door);
  for (const glm::vec2 altar : altars) {
    Enter(GetParam());
    Core::Logic->Zerizazu->Teleport(altar);
    waits("at the altar at x = " + std::to_string(altar.x));
  }
}

INSTANTIATE_TEST_SUITE_P(Level, RoutesTest, testing::ValuesIn(ShippedLevels()), RowName);

}  // namespace
