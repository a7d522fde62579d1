#include <glm/common.hpp>
#include <glm/vector_relational.hpp>

#include "PictureSheet.h"
#include "core/util/GameplayUtils.h"
#include "effects/RandomLooks.h"
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/kinds/combatdummy/CombatDummy.h"
#include "enemies/kinds/wallenemy/WallEnemy.h"
#include "enemies/spawning/EnemySpawner.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/picture/SpriteRenderer.h"
#include "entities/senses/CollisionSensor.h"
#include "input/InputManager.h"
#include "map/EditorMapData.h"
#include "map/NewMapManager.h"
#include "player/Zerizazu.h"
#include "progression/GuiltManager.h"
#include "trials/Road.h"
#include "trials/Trial.h"
#include "world/interactables/PrieDieu.h"
#include "world/mechanisms/DestroyableBridge.h"
#include "world/mechanisms/Gate.h"
#include "world/traps/SpikeTrap.h"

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
      LookForHisCell();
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

  // The map would go on to mark him in the last cell.
  void LookForHisCell() {
    const Zerizazu& player = *Core::Logic->Zerizazu;
    if (!player.Status.IsGrounded || Core::LevelManager->GetCurrentLevelName() != GetParam()) return;
    const glm::vec2 at = player.Position(), place = at - _fighter.origin;
    if (Core::NewMapManager->GetCellKeyFromPosition(GetParam(), at)) return void(_isOnMap = true);
    const glm::ivec2 cell = glm::floor((at + glm::vec2(0, MapRoom::kBelowFloor)) / MapRoom::kCellSize);
    _withoutCell.emplace(CellKey{cell.x, cell.y}, std::to_string(place.x) + ", " + std::to_string(place.y));
  }

  // Holds one direction until he is hurt, out of the room, or gets no further.
  static bool CrossesUnhurt(bool east, int hop) {
    constexpr int kPatience = 240, kPress = 20;  // frames
    constexpr float kFar = 40;                   // a door that lies nearer leads off the way
    const float began = Core::Logic->Zerizazu->Position().x;
    std::vector<glm::vec2> exits;
    for (const Door* door : engine::Scene::FindAll<Door>())
      if (std::abs(door->Position().x - began) > kFar) exits.emplace_back(door->Position());
    const auto isOut = [&] {
      if (Core::LevelManager->InsideChangeLevel || Core::LevelManager->GetCurrentLevelName() != GetParam()) return true;
      const glm::vec2 at = Core::Logic->Zerizazu->Position();
      return std::ranges::any_of(exits, [&](glm::vec2 exit) { return glm::distance(exit, at) < 1; });
    };
    Fighter fighter;
    fighter.unkillable = true;
    bool out = false;
    engine::Input::SetAxis(InputActions::Move_Horizontal, east ? 1 : -1);
    for (DestroyableBridge* bridge : engine::Scene::FindAll<DestroyableBridge>()) bridge->Use();
    float farthest = began;
    for (int frame = 1, still = 0; still < kPatience && fighter.wounds == 0 && !out; ++frame, ++still) {
      engine::Input::SetAxis(InputActions::Jump, hop && frame % hop < kPress);
      fighter.RunFrames(1);
      out = isOut();
      if (const float x = out ? farthest : Core::Logic->Zerizazu->Position().x; east ? x > farthest : x < farthest)
        farthest = x, still = 0;
    }
    engine::Input::ReleaseAll();
    fighter.RunFrames(120);  // he may still fall
    fighter.RunUntil([&] {   // the dead come back at a key
      engine::Input::SetAxis(InputActions::Jump, fighter.Frames() % kPress < kPress / 2);
      return Fighter::HasControl();
    });
    return out;
  }

  Fighter _fighter;
  bool _isOnMap = false;
  std::map<CellKey, std::string> _withoutCell;  // where he stood though the room has no cell there, and a place in it
};

// Whoever only holds one direction and hops is hurt, or comes to where the way asks for more. A guard may miss him, but
// not each time.
// This comes first: the other trials leave gates open and guards dead.
TEST_P(RoutesTest, IsNotCrossedUnhurtByHoldingOneDirection) {
  constexpr int kTries = 5;
  if (std::ranges::count(kRests, GetParam()) || GetParam().starts_with("D25")) return;
  if (std::ranges::count(Core::Events->VevidaQuest->Scenes, GetParam())) return;
  Enter(GetParam());
  std::vector<std::pair<std::string, bool>> doors;  // whether one comes in from the left
  for (const Door* door : engine::Scene::FindAll<Door>())
    doors.emplace_back(door->targetScene, door->exitOrientation == EntityOrientation::Right);
  for (const auto& [from, east] : doors)
    for (const int hop : {0, 30, 45, 70}) {  // frames from one to the next
      int crossings = 0;
      do {
        Enter(GetParam(), from);
        SeedDice(1 + crossings);
      } while (CrossesUnhurt(east, hop) && ++crossings < kTries);
      EXPECT_LT(crossings, kTries) << "from " << from << ", with a hop in " << hop << " frames";
    }
}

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
  if (_isOnMap)
    for (const auto& [cell, place] : _withoutCell) ADD_FAILURE() << "no cell " << cell.ToString() << " at " << place;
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

// Whoever is chased finds rest at an altar: no enemy of its floor can be led there, however far off it lives.
TEST_P(RoutesTest, NobodyFollowsHimToAnAltar) {
  constexpr float kFar = 60, kFloor = 5, kBeside = 1.5f, kStep = 4 / 60.f;  // units
  constexpr int kNoticed = 120, kKneels = 180, kRests = 900;                // frames
  Enter(GetParam());
  // Gates would keep the guards of a hall in. Once they have been beaten, these stay open, and the guards come back.
  for (CombatFinisher* hall : engine::Scene::FindAll<CombatFinisher>()) hall->FinishLogic();
  engine::Frame::Run();
  std::vector<std::pair<glm::vec2, glm::vec2>> ways;
  for (const PrieDieu* altar : engine::Scene::FindAll<PrieDieu>())
    for (const EnemySpawnPoint* point : engine::Scene::FindAll<EnemySpawnPoint>())
      if (const glm::vec2 from = point->GetPosition(), to = altar->Position();
          point->SpawnedEnemy && glm::all(glm::lessThan(glm::abs(from - to), {kFar, kFloor})))
        ways.emplace_back(from, to);
  for (const auto& [from, altar] : ways) {
    Enter(GetParam());
    for (EnemySpawnPoint* point : engine::Scene::FindAll<EnemySpawnPoint>())
      if (glm::vec2(point->GetPosition()) == from) point->ShowInHorde();  // he may be one who comes later
    Fighter fighter;
    fighter.unkillable = true;
    const auto standAt = [&fighter](glm::vec2 place) {
      const engine::Hit floor = ProbeGround(place + glm::vec2(0, 1.5f), kFloor, engine::LayerMask::Named("Floor"));
      Core::Logic->Zerizazu->Teleport(floor ? floor.point : place);
      fighter.RunFrames(1);
    };
    const float way = altar.x < from.x ? -1 : 1;
    glm::vec2 at = from + glm::vec2(way * kBeside, 0);
    for (int frame = 0; frame < kNoticed; ++frame) standAt(at);
    for (; (altar.x - at.x) * way > 0; at.x += way * kStep) standAt({at.x, altar.y});
    standAt(altar);
    fighter.RunFrames(kKneels);
    fighter.wounds = 0;
    fighter.RunFrames(kRests);
    EXPECT_EQ(fighter.wounds, 0) << "by whom he met " << std::abs(from.x - altar.x) << " units from the altar";
  }
}

// Who keeps running through a door sees what lies ahead before he falls, or runs into a trap or an enemy.
TEST_P(RoutesTest, HurtsNobodyWhoRunsOnThroughADoor) {
  constexpr int kRunsOn = 90;  // frames
  Enter(GetParam());
  std::vector<std::pair<std::string, float>> doors;  // and the way on from each
  for (const Door* door : engine::Scene::FindAll<Door>())
    doors.emplace_back(door->targetScene, door->exitOrientation == EntityOrientation::Right ? 1 : -1);
  for (const auto& [from, way] : doors) {
    Enter(GetParam(), from);
    Fighter fighter;
    fighter.unkillable = true;
    engine::Input::SetAxis(InputActions::Move_Horizontal, way);
    fighter.RunFrames(kRunsOn);
    engine::Input::ReleaseAll();
    fighter.RunUntil([] { return Core::Logic->Zerizazu->Status.IsGrounded; });
    EXPECT_EQ(fighter.wounds, 0) << "from " << from;
  }
}

// Who comes in, or rises from prayer, sees an enemy before it can strike: nobody waits near a door or an altar, unless
// solid ground lies between them. That holds for ambushes, too, and for those who come later.
TEST_P(RoutesTest, NobodyWaitsBesideADoorOrAnAltar) {
  constexpr glm::vec2 kNear{12, 5}, kChest{0, 1};
  Enter(GetParam());
  std::vector<std::pair<std::string, glm::vec2>> safe;
  for (const Door* door : engine::Scene::FindAll<Door>()) safe.emplace_back(door->Host().name, door->Position());
  for (const PrieDieu* altar : engine::Scene::FindAll<PrieDieu>())
    safe.emplace_back(altar->Host().name, altar->Position());
  const auto check = [&](const engine::Object& foe, glm::vec2 at, const engine::Object& place) {
    const auto* body = foe.GetBelow<Enemy>(engine::Search::All);
    if (!body || dynamic_cast<const CombatDummy*>(body) || foe.GetAbove<BossArena>(engine::Search::All) ||
        (!body->DamageByContact && !foe.GetBelow<EnemyAttack>(engine::Search::All)))
      return;
    for (const auto& [name, spot] : safe) {
      if (glm::any(glm::greaterThanEqual(glm::abs(at - spot), kNear))) continue;
      std::array<engine::Hit, 8> walls;
      const int count =
          engine::Physics::Segment(at + kChest, spot + kChest, {engine::LayerMask::Named("Floor"), false}, walls);
      if (std::any_of(walls.begin(), walls.begin() + count,
                      [](const engine::Hit& wall) { return !wall.collider->Host().GetAbove<Gate>(); }))
        continue;
      ADD_FAILURE() << place.name << " (" << foe.name << ") waits " << std::abs(at.x - spot.x) << " units from "
                    << name;
    }
  };
  for (const EnemySpawnPoint* point : engine::Scene::FindAll<EnemySpawnPoint>(engine::Search::All))
    if (point->selectedEnemy) check(*point->selectedEnemy, point->GetPosition(), point->Host());
  for (const Enemy* enemy : engine::Scene::FindAll<Enemy>(engine::Search::All))
    if (!enemy->SpawningId) check(enemy->Host(), enemy->Position(), enemy->Host());
}

// Also those who come later, or out of an ambush. Who lives in a wall looks out of it.
TEST_P(RoutesTest, NobodyBeginsInsideAWall) {
  constexpr glm::vec2 kBody{0.7f, 1.2f}, kMiddle{0, 0.8f};  // of the smallest
  Enter(GetParam());
  for (const EnemySpawnPoint* point : engine::Scene::FindAll<EnemySpawnPoint>(engine::Search::All)) {
    std::array<engine::Ref<engine::Collider>, 1> wall;
    if (point->selectedEnemy && !point->selectedEnemy->GetBelow<WallEnemy>(engine::Search::All) &&
        engine::Physics::OverlapBox(glm::vec2(point->GetPosition()) + kMiddle, kBody, 0,
                                    {engine::LayerMask::Named("Floor"), false}, wall))
      ADD_FAILURE() << point->Host().name << " (" << point->selectedEnemy->name << ") begins in the "
                    << wall[0]->Host().name << " at x = " << point->Host().LocalPosition().x;
  }
}

// Wherever he stands, the button for it uses one thing.
TEST_P(RoutesTest, NothingIsUsedTogetherWithItsNeighbour) {
  constexpr glm::vec2 kStanding{0.7f, 1.8f}, kCrouching{0.84f, 0.9f};  // the sizes of his hurt box
  constexpr int kSettled = 60;            // frames, in which scripts put out what is on offer
  Core::GuiltManager->ResetGuilt(false);  // which lies wherever he died in another trial
  Enter(GetParam());
  for (int frame = 0; frame < kSettled; ++frame) engine::Frame::Run();
  std::vector<std::pair<const Interactable*, engine::Rect>> reaches;
  for (const Interactable* thing : engine::Scene::FindAll<Interactable>())
    for (const CollisionSensor* sensor : thing->sensors)
      if (sensor && sensor->Running() && !thing->Consumed())
        reaches.emplace_back(thing, sensor->Need<engine::Collider>().WorldBounds());
  for (auto one = reaches.begin(); one != reaches.end(); ++one)
    for (auto other = one + 1; other != reaches.end(); ++other) {
      const glm::vec2 overlap =
          glm::min(one->second.high, other->second.high) - glm::max(one->second.low, other->second.low);
      const float height = std::max(one->second.low.y - one->first->Position().y,
                                    other->second.low.y - other->first->Position().y);  // above the floor
      const glm::vec2 body = height < kCrouching.y ? kCrouching : kStanding;
      EXPECT_TRUE(one->first == other->first || overlap.x < -body.x || overlap.y < 0)
          << one->first->Host().name << " and " << other->first->Host().name << " at x = " << one->second.high.x;
    }
}

// Whoever comes to them takes them for what they are: whole blades as high as they kill, and no flame among them.
TEST_P(RoutesTest, DeadlySpikesLookDeadly) {
  constexpr float kPoint = 0.35f, kGlow = 1;  // units
  Enter(GetParam());
  for (const StillSpikeTrap* spikes : engine::Scene::FindAll<StillSpikeTrap>()) {
    SCOPED_TRACE("the spikes at x = " + std::to_string(spikes->Host().LocalPosition().x));
    const engine::Rect deadly = spikes->TrapCollider->WorldBounds();
    const auto& picture = spikes->Host().NeedBelow<engine::SpriteRenderer>();
    EXPECT_NEAR(picture.size.y, picture.sprite->Size().y, 0.01f) << "their points are cut off, or begin anew";
    EXPECT_GE(picture.Bounds().high.y, deadly.high.y);
    EXPECT_LE(picture.Bounds().high.y, deadly.high.y + kPoint);
    const engine::Rect near{deadly.low - kGlow, deadly.high + kGlow};
    for (const auto* light : engine::Scene::FindAll<FakeLightRandomNoiseOffset>())
      EXPECT_FALSE(near.Contains(light->Position())) << light->Host().Parent()->name << " burns among them";
  }
}

// A board hides how little a hop lacked: whoever jumps up at its end, too low, sinks back onto floor, and not into the
// spikes below it or beside it. Where a curb hides them, that holds for all the floor below it.
TEST_P(RoutesTest, NoHopAtABoardEndsInSpikes) {
  constexpr float kLeap = 3.2f, kKnee = 0.5f, kStep = 0.75f, kBeside = 1, kBody = 0.5f;  // units
  constexpr int kSettles = 15;                                                           // frames
  const engine::LayerMask ground = engine::LayerMask::Named("Floor");
  const int boards = engine::Layers::Find("OneWayDown");
  Enter(GetParam());
  std::vector<std::pair<glm::vec2, engine::Rect>> hops;  // from where, and the spikes
  for (const StillSpikeTrap* spikes : engine::Scene::FindAll<StillSpikeTrap>())
    for (const engine::Collider* board : engine::Scene::FindAll<engine::Collider>()) {
      const engine::Rect deadly = spikes->TrapCollider->WorldBounds(), above = board->WorldBounds();
      if (board->Host().Layer() != boards || above.low.y < deadly.high.y || above.low.x > deadly.high.x + kBeside ||
          above.high.x < deadly.low.x - kBeside)
        continue;
      for (const float end : {above.low.x, above.high.x}) {
        if (end >= deadly.low.x && end <= deadly.high.x) continue;
        const float edge = end < deadly.low.x ? deadly.low.x : deadly.high.x, way = end < edge ? kStep : -kStep;
        for (float x = end; (edge - x) * way > 0; x += way) {
          const engine::Hit floor = ProbeGround({x, above.low.y}, kLeap, ground);
          const glm::vec2 knee = floor.point + glm::vec2(0, kKnee);
          const engine::Hit curb = engine::Physics::Segment(knee, {edge, knee.y}, ground);
          if (floor && (x == end || (curb && std::abs(curb.point.x - x) > kBody)))
            hops.emplace_back(floor.point, deadly);
        }
      }
    }
  for (const auto& [from, deadly] : hops)
    for (const int press : {6, 9, 12}) {  // frames
      Enter(GetParam());
      Fighter fighter;
      BeginInRoom(fighter);
      Zerizazu& player = *Core::Logic->Zerizazu;
      player.Teleport(from);
      fighter.RunFrames(kSettles);
      engine::Input::SetAxis(InputActions::Move_Horizontal, from.x < deadly.low.x ? 1 : -1);
      engine::Input::Press(InputActions::Jump);
      fighter.RunFrames(press);
      engine::Input::Release(InputActions::Jump);
      const auto isImpaled = [&] { return deadly.Contains(player.Position()); };
      fighter.RunUntil([&] { return player.Status.IsGrounded || isImpaled(); });
      EXPECT_FALSE(isImpaled()) << press << " frames, from x = " << from.x - fighter.origin.x;
    }
}

INSTANTIATE_TEST_SUITE_P(Level, RoutesTest, testing::ValuesIn(ShippedLevels()), RowName);

}  // namespace
