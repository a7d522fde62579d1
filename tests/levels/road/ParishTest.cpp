// The game as it is shipped, begun from its first scene.
#include <gtest/gtest.h>

#include "bosses/framework/BossArena.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "enemies/framework/Enemy.h"
#include "engine/input/Input.h"
#include "engine/scene/Frame.h"
#include "input/InputManager.h"
#include "inventory/InventoryManager.h"
#include "levels/SpawnManager.h"
#include "map/NewMapManager.h"
#include "persistence/PersistentManager.h"
#include "player/Zerizazu.h"
#include "progression/GuiltManager.h"
#include "progression/TutorialManager.h"
#include "world/interactables/Chest.h"
#include "world/interactables/Door.h"
#include "world/interactables/PrieDieu.h"
#include "world/mechanisms/Gate.h"

namespace {

// Each test begins a new game in slot 0 of the running program, which is started once for the
// suite. Time passes only when a helper runs frames. Helpers with an ASSERT inside leave just
// themselves when it fails, so a caller that must stop as well has to check for the failure.
class ParishTest : public testing::Test {
 protected:
  static constexpr const char *kHill = "D17Z01S01", *kCrypt = "D01Z01S02";

  static void SetUpTestSuite() {
    engine::Scenes::Load("MainMenu_MAIN");
    RunUntil([] { return Core::ready && Core::Logic->CurrentState() == LogicStates::Playing; });
    Core::TutorialManager->TutorialsEnabled = false;
  }
  ParishTest() { BeginNewGame(); }

  static void BeginNewGame() {
    // A level change asked for during another one is refused, so the last test's change has to end
    // first. The same goes for the introduction, when the player is still on the hill.
    RunUntil([] { return !Core::LevelManager->InsideChangeLevel; });
    if (Where() == kHill) RunUntil([] { return Core::Events->GetFlag("D17Z01S01_INTRO"); }, 30);
    Core::Persistence->DeleteSaveGame(0);
    PersistentManager::ResetAutomaticSlot();  // nothing of the last game is saved on the way
    Core::SpawnManager->PrepareForSpawnFromEditor();
    Core::LevelManager->ChangeLevel(kHill, false, true, true);
    // The old data is dropped once the game has stopped responding to the player, and before the
    // wait for the introduction: the flag of the last game could otherwise end that wait too
    // early. Slot 0 is chosen again only after the reset, so saving starts with the new game.
    RunUntil([] { return Core::Logic->CurrentState() == LogicStates::Unresponsive; });
    Core::Logic->ResetAllData();
    PersistentManager::SetAutomaticSlot(0);
    Core::SpawnManager->SetInitialSpawn(kHill);
    EXPECT_TRUE(RunUntil([] { return Core::Events->GetFlag("D17Z01S01_INTRO") && Free(); }, 30));
  }

  // The condition is tested before each frame and once more at the end, so it must bear being
  // called repeatedly. The default of 10 seconds allows 600 frames.
  template <class F>
  static bool RunUntil(F holds, float seconds = 10) {
    for (int frame = 0; frame < seconds * 60 && !holds(); ++frame) engine::Frame::Run();
    return holds();
  }
  static void RunSeconds(float seconds) {
    RunUntil([] { return false; }, seconds);
  }
  static Zerizazu& Player() { return *Core::Logic->Zerizazu; }
  static std::string Where() { return Core::LevelManager->GetCurrentLevelName(); }
  static bool Free() { return !Core::LevelManager->InsideChangeLevel && !Core::Input->InputBlocked(); }
  // Switches the enemies off and opens the gates, so that a test can move through the room
  // undisturbed. This is done in whatever room the player is, even if he did not arrive in time;
  // the result tells which.
  static bool ArrivesIn(const std::string& level) {
    const bool there = RunUntil([&] { return Where() == level && Free(); });
    for (Enemy* enemy : engine::Scene::FindAll<Enemy>()) enemy->Host().SetActive(false);
    for (Gate* gate : engine::Scene::FindAll<Gate>()) gate->Open(true, false, true);
    return there;
  }
  static void Enter(const std::string& level) {
    Core::SpawnManager->PrepareForSpawnFromEditor();
    Core::LevelManager->ChangeLevel(level);
    ASSERT_TRUE(ArrivesIn(level));
  }
  // The 0.3 seconds let the player settle at the new place before the key is pressed. It is then
  // held for 3 frames, so that the press is seen.
  static void UseAt(glm::vec3 place) {
    Player().Teleport(place);
    RunSeconds(0.3f);
    engine::Input::Press(InputActions::Interact);
    RunSeconds(0.05f);
    engine::Input::Release(InputActions::Interact);
  }
  // Saves, then loads from slot 0, the slot BeginNewGame has made the automatic one. The player
  // comes back on the hill, wherever he was when the game was saved.
  static void Restart() {
    Core::Persistence->SaveGame(true);
    ASSERT_TRUE(Core::Persistence->LoadGame(0));
    ASSERT_TRUE(ArrivesIn(kHill));
  }
};

TEST_F(ParishTest, WhatWasOpenedAndSeenSurvivesARestartButNotANewGame) {
  const NewMapManager& map = *Core::NewMapManager;
  // Goes into the room anew for each answer, so the chest is judged by what was remembered of it.
  // It also leaves the player in the crypt, which the steps below rely on.
  const auto chestIsOpen = [] {
    Enter(kCrypt);
    return engine::Scene::FindAny<Chest>()->Consumed();
  };
  ASSERT_FALSE(chestIsOpen());
  UseAt(engine::Scene::FindAny<Chest>()->Position());
  ASSERT_TRUE(RunUntil([] { return Core::InventoryManager->IsRosaryBeadOwned("RB01"); }));
  const CellKey grave = map.GetPlayerCell().value();
  EXPECT_EQ(grave, (CellKey{-34, 0}));

  Restart();
  // The player is on the hill now, so the cell can be revealed only through what was saved.
  EXPECT_TRUE(map.DEBUG_GetCurrentMap()->Find(grave)->Revealed);
  EXPECT_TRUE(chestIsOpen());

  BeginNewGame();
  EXPECT_FALSE(map.DEBUG_GetCurrentMap()->Find(grave)->Revealed);
  EXPECT_FALSE(chestIsOpen());
}

TEST_F(ParishTest, ADeathLeavesADropOnItsCellThatCanBeTaken) {
  Enter(kCrypt);
  RunSeconds(1);
  const glm::vec3 place = Player().Position();
  Player().KillInstanteneously();
  // The condition taps the jump key to get past the death and runs a frame of its own, so each
  // round takes two frames and the limit of 10 seconds stretches to about 20.
  ASSERT_TRUE(RunUntil([] {
    engine::Input::Press(InputActions::Jump);
    engine::Frame::Run();
    engine::Input::Release(InputActions::Jump);
    return Free() && !Player().Status.Dead;
  }));
  Restart();
  // Indexing with a cell that has no marks gives an empty list, so the same call serves before and
  // after the drop is taken.
  const auto guiltOnItsCell = [] { return Core::NewMapManager->GetAllMarks()[{-36, 1}]; };
  EXPECT_EQ(guiltOnItsCell(), std::vector{MapData::MarkType::Guilt});

  Enter(kCrypt);
  UseAt(place);
  RunSeconds(1);
  EXPECT_EQ(Core::GuiltManager->GetDropsCount(), 0);
  EXPECT_TRUE(guiltOnItsCell().empty());
}

TEST_F(ParishTest, WhoFallsToABossFindsHisGuiltOutsideTheGates) {
  for (const char* room : {"D01Z01S04", "D04Z01S04", "D17Z01S02"}) {
    SCOPED_TRACE(room);
    Enter(room);
    Core::LevelManager->LastSafeGuiltLevel.clear();  // the game was continued at the arena's altar
    const BossArena& arena = *engine::Scene::FindAny<BossArena>();
    // Halfway between the gates is inside the arena: with gates at 10 and 30 he would stand at 20.
    // The drop must land beyond one of them, in the same room, and more than 1 away from the
    // altar.
    Player().Teleport((arena.westGate->Position() + arena.eastGate->Position()) / 2.f);
    RunSeconds(0.2f);
    Core::GuiltManager->AddGuilt();
    // Drops from the rooms before are still in the list; the newest one is at its end.
    const auto& drop = Core::GuiltManager->GetAllDrops().back();
    EXPECT_EQ(drop.scene, room);
    EXPECT_TRUE(drop.position.x < arena.westGate->Position().x || drop.position.x > arena.eastGate->Position().x);
    EXPECT_GT(std::abs(drop.position.x - engine::Scene::FindAny<PrieDieu>()->Position().x), 1);
  }
  Core::LevelManager->SetPlayerSafePosition({1, 2, 0});
  Core::Logic->ResetAllData();
  EXPECT_TRUE(Core::LevelManager->LastSafeGuiltLevel.empty()) << "another saved game would find its guilt there";
}

// The ways between the doors of a room are tried elsewhere.
TEST_F(ParishTest, EveryDoorOfTheMainRoadPutsThePlayerOnTheFloorOfItsCellAndLeadsBack) {
  // Neighbours in a list must be joined by doors in both directions. A side road starts from a
  // room that an earlier road has passed through.
  const std::vector<std::string> roads[] = {
      {kHill, "D01Z01S01", kCrypt, "D01Z01S03", "D01Z01S04", "D01Z02S02", "D01Z02S01"},
      {"D01Z02S01", "D02Z01S01", "D02Z01S02", "D02Z01S03", "D02Z01S04", "D02Z01S06"},
      {"D01Z02S01", "D01Z02S03", "D03Z01S01", "D03Z01S02", "D03Z01S03", "D03Z01S04", "D03Z01S07"},
      {"D01Z02S02", "D04Z01S01", "D04Z01S02", "D04Z01S03", "D04Z01S04", "D07Z01S01", "D07Z01S05", "D07Z01S02"}};
  // Takes the first door that leads to the level. A missing one throws, which fails the test with
  // the names of both rooms.
  const auto doorTo = [](const std::string& level) {
    const std::vector<Door*> doors = engine::Scene::FindAll<Door>();
    const auto found = std::ranges::find(doors, level, &Door::targetScene);
    if (found == doors.end()) throw std::runtime_error(Where() + " has no door to " + level);
    return *found;
  };
  const auto goTo = [&](const std::string& level) {
    const std::string from = Where();
    SCOPED_TRACE(from + " to " + level);
    const Door& door = *doorTo(level);
    if (door.autoEnter) {
      Player().Teleport(door.Position());
      // The orientation is the way the player faces when he comes out. To go in he walks the
      // opposite way: for a door with exit Left he moves right, which is 1.
      engine::Input::SetAxis(InputActions::Move_Horizontal, door.exitOrientation == EntityOrientation::Left ? 1 : -1);
      RunUntil([] { return !Free(); });
      // Released as soon as the door has taken hold; otherwise he would go on walking in the next
      // room and away from the door he came through.
      engine::Input::ReleaseAll();
    } else {
      UseAt(door.Position());
    }
    ASSERT_TRUE(ArrivesIn(level));
    RunSeconds(0.2f);
    EXPECT_LT(glm::distance(Player().Position(), doorTo(from)->Position()), 0.2f);
    EXPECT_EQ(Core::NewMapManager->GetCellKeyFromPosition(level, Player().Position()).value(),
              Core::NewMapManager->GetPlayerCell());
  };
  for (const auto& road : roads) {
    Enter(road.front());
    for (size_t i = 1; i < road.size(); ++i) ASSERT_NO_FATAL_FAILURE(goTo(road[i]));
    // Starts from the room before the last, where the player already is: with seven rooms the
    // indices run from 5 down to 0. A failed step ends the test, since the next one would look for
    // its door in the wrong room.
    for (size_t i = road.size() - 1; i-- > 0;) ASSERT_NO_FATAL_FAILURE(goTo(road[i]));
  }
}

}  // namespace
