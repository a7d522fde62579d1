// Each level has a file in content/trials/routes: a list of the Fighter's steps that begins at a door, passes all the
// others and ends where it began. So he gets from every door to every other. The route of a race leads from its start
// to its goal.
#include <fstream>

#include "PictureSheet.h"
#include "bosses/framework/BossArena.h"
#include "enemies/framework/Enemy.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Scene.h"
#include "levels/LevelMarkers.h"
#include "map/NewMapManager.h"
#include "player/Zerizazu.h"
#include "trials/Trial.h"
#include "world/areas/WindAreaEffect.h"
#include "world/interactables/Door.h"
#include "world/traps/BasicTurret.h"
#include "world/traps/GuillotineTrap.h"

namespace {

using Steps = std::vector<std::string>;

class RoutesTest : public LevelTrial {
 protected:
  // The gate above the clapper opens.
  RoutesTest() {
    for (const char* chain : {"BELL_PUZZLE1_ACTIVATED", "BELL_PUZZLE2_ACTIVATED"}) Core::Events->SetFlag(chain, true);
  }

  static std::string FileOf(const std::string& level) { return "content/trials/routes/" + level + ".json"; }
  static Steps RouteOf(const std::string& level) {
    std::ifstream file(FileOf(level));
    if (!file) throw std::runtime_error(FileOf(level) + " is missing");
    return engine::Json::parse(file, nullptr, true, true).get<Steps>();
  }

  // Enemies, turrets, blades and wind would only push him off his way; they have tests of their own. Bosses stay for
  // the step "boss".
  void BeginInRoom() {
    const engine::Component* inRoom = engine::Scene::FindAny<Door>();
    if (!inRoom) inRoom = engine::Scene::FindAny<DebugSpawn>();
    _fighter.origin = inRoom->Host().Parent()->Position();
    _fighter.unkillable = true;
    for (Enemy* enemy : engine::Scene::FindAll<Enemy>())
      if (!enemy->Host().GetAbove<BossArena>()) enemy->Host().SetActive(false);
    for (BasicTurret* turret : engine::Scene::FindAll<BasicTurret>()) turret->SetEnabled(false);
    for (WindAreaEffect* wind : engine::Scene::FindAll<WindAreaEffect>()) wind->EnableEffect(false);
    for (GuillotineTrap* blade : engine::Scene::FindAll<GuillotineTrap>()) blade->Host().SetActive(false);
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

  // Floors, boards, ladders and soft walls are what can bring the player into a cell that the route leaves out.
  static bool CanBeReached(const CellData& cell) {
    using engine::LayerMask;
    const LayerMask climbed = LayerMask::Named("OneWayDown") | LayerMask::Named("Wall") | LayerMask::Named("Ladder");
    const LayerMask floor = LayerMask::Named("Floor");
    std::array<engine::Ref<engine::Collider>, 64> found;
    const engine::Rect& area = cell.Bounding;
    const glm::vec2 size = area.Size() - 0.1f;
    if (engine::Physics::OverlapBox(area.Centre(), size, 0, climbed, found)) return true;
    const int count = engine::Physics::OverlapBox(area.Centre(), size, 0, floor, found);
    return std::any_of(found.begin(), found.begin() + count,
                       [&](const auto& ground) { return ground->WorldBounds().high.y < area.high.y; });
  }

  Fighter _fighter;
};

TEST_P(RoutesTest, LeadsPastEveryDoorAndBack) {
  SCOPED_TRACE(FileOf(GetParam()));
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
  BeginInRoom();
  if (PictureSheet::Wanted()) return _fighter.Follow(route);  // taking pictures allocates
  Steps allocating = AllocatingFramesOf(route);
  for (int round = 1; round < 4 && !allocating.empty(); ++round) allocating = AllocatingFramesOf(route);
  EXPECT_EQ(allocating, Steps()) << "in the fourth round, when all lists and pools should have grown";
  EXPECT_EQ(errors.lines, Steps());
  for (const CellData* cell : Core::NewMapManager->GetUnrevealedCellsForCompletion())
    if (cell->ZoneId.GetLevelName() == GetParam())
      EXPECT_TRUE(CanBeReached(*cell)) << "the map is never complete: mark the cell " << cell->CellKey.ToString()
                                       << " with # or ?";
}

INSTANTIATE_TEST_SUITE_P(Level, RoutesTest, testing::ValuesIn(ShippedLevels()), RowName);

TEST_F(RoutesTest, TheMainRoadIsWalkedFromTheHillPastBothChainsToTheBell) {
  const Steps toSquare = {"D17Z01S01", "D01Z01S01", "D01Z01S02", "D01Z01S03", "D01Z01S04", "D01Z02S02", "D01Z02S01"};
  const Steps tannery = {"D02Z01S01", "D02Z01S02", "D02Z01S03", "D02Z01S04", "D02Z01S06"};
  const Steps foundry = {"D01Z02S03", "D03Z01S01", "D03Z01S02", "D03Z01S03", "D03Z01S04", "D03Z01S07"};
  const Steps toBell = {"D01Z02S02", "D04Z01S01", "D04Z01S02", "D04Z01S03", "D04Z01S04",
                        "D07Z01S01", "D07Z01S05", "D07Z01S02", "D07Z01S03"};
  Steps road = toSquare;
  for (const Steps& branch : {tannery, foundry}) {
    road.insert(road.end(), branch.begin(), branch.end());
    road.insert(road.end(), branch.rbegin() + 1, branch.rend());
    road.push_back(toSquare.back());
  }
  road.insert(road.end(), toBell.begin(), toBell.end());

  for (const std::string& level : road) Core::Events->SetFlag(level + "_BOSSDEAD", false);
  Enter(road[0], road[1]);
  const LoggedErrors errors;
  for (size_t i = 0; i + 1 < road.size(); ++i) {
    SCOPED_TRACE(road[i] + " to " + road[i + 1]);
    Steps round = RouteOf(road[i]);
    round.pop_back();
    std::ranges::rotate(round, std::ranges::find(round, "door " + road[i == 0 ? 1 : i - 1]));
    const auto exit = std::ranges::find(round, "door " + road[i + 1]);
    ASSERT_NE(exit, round.end());
    BeginInRoom();
    _fighter.Follow({round.begin(), exit + 1});
    _fighter.GoThrough(Fighter::DoorTo(road[i + 1]));
  }
  EXPECT_EQ(errors.lines, Steps());
}

}  // namespace
