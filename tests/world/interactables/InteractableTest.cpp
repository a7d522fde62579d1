// The player uses the things of a level with the button for it.
#include <filesystem>

#include "GameTest.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "enemies/framework/Enemy.h"
#include "enemies/spawning/EnemySpawner.h"
#include "engine/input/Input.h"
#include "engine/interface/Text.h"
#include "engine/physics/Body.h"
#include "input/InputIcon.h"
#include "input/InputManager.h"
#include "inventory/InventoryManager.h"
#include "levels/LevelManager.h"
#include "levels/SpawnManager.h"
#include "persistence/PersistentManager.h"
#include "player/Zerizazu.h"
#include "progression/AlmsManager.h"
#include "story/DialogManager.h"
#include "ui/UIController.h"
#include "ui/overlays/DialogWidget.h"
#include "world/breakables/BreakableManager.h"
#include "world/interactables/Altar.h"
#include "world/interactables/Chest.h"
#include "world/interactables/CollectibleItem.h"
#include "world/interactables/CustomInteraction.h"
#include "world/interactables/Door.h"
#include "world/interactables/Lever.h"
#include "world/interactables/PrieDieu.h"
#include "world/mechanisms/Gate.h"

namespace {

// Each test begins in the first of three small levels that are built once for the whole suite. The
// player is set down beside a thing, the button is pressed, and the test waits until he is seen
// and free again. Progress, owned items and the automatic slot outlive a test, so the tests that
// depend on them set them first or put them back at the end.
class InteractableTest : public GameTest {
 protected:
  // Runs once before the first test of the suite. The numbers under "at" are the ones the tests
  // pass to Here, so moving a thing means changing the tests that stand at it.
  static void SetUpTestSuite() {
    // This door and the one named E in the next level name each other as their targets, which is
    // what makes the way back possible. The chest holds QI01, the key to the locked door there.
    AddLevel("D98Z01S02", R"({
      "door": {"like": "level/door", "at": [-8, 0], "UniqueId": {"uniqueId": "west"}, "Door": {
        "identificativeName": "W", "targetScene": "D98Z01S03", "targetDoor": "E", "exitOrientation": "Right"}},
      "altar": {"like": "level/altar", "at": [8, 0], "UniqueId": {"uniqueId": "altar"}},
      "lever": {"like": "level/mechanisms/lever", "at": [4, 0], "UniqueId": {"uniqueId": "lever"},
        "Lever": {"target": ["../gate"], "onActivation": "the lever is down"}},
      "gate": {"like": "level/mechanisms/barrier", "at": [14, 0], "UniqueId": {"uniqueId": "gate"}},
      "chest": {"like": "level/chest", "at": [-4, 0], "UniqueId": {"uniqueId": "chest"},
        "InteractableInventoryAddQuestItem": {"questItem": "QI01"}},
      "enemy": {"at": [16, 0], "EnemySpawnPoint": {"selectedEnemy": "Enemies/CombatDummy"}}})");
    // Only "door" leads on without a condition. The target of "nowhere" is a level that is never
    // added, "locked" asks for QI01, and the chest asks for the bead RB01.
    AddLevel("D98Z01S03", R"({
      "door": {"like": "level/door", "at": [8, 0], "UniqueId": {"uniqueId": "east"}, "Door": {
        "identificativeName": "E", "targetScene": "D98Z01S02", "targetDoor": "W", "exitOrientation": "Left"}},
      "nowhere": {"like": "level/door", "at": [14, 0], "UniqueId": {"uniqueId": "nowhere"}, "Door": {
        "identificativeName": "nowhere", "targetScene": "D98Z01S99", "targetDoor": "W"}},
      "sealed chest": {"like": "level/chest", "at": [0, 0], "UniqueId": {"uniqueId": "sealed chest"}, "Chest": {
        "needObject": true, "requiredItem": {"type": "Bead", "id": "RB01"}}},
      "locked": {"like": "level/door", "at": [-8, 0], "UniqueId": {"uniqueId": "locked"}, "Door": {
        "identificativeName": "locked", "targetScene": "D98Z01S02", "targetDoor": "W",
        "objectNeeded": true, "objectId": "QI01"}}})");
    // The passage is placed at 8, but the tests stand in it at 12. The old keeper has the player
    // stand 1.4 to one side of him, and the rope has him face left.
    AddLevel("D98Z01S04", R"({
      "key": {"like": "level/pickup", "at": [-4, 0], "UniqueId": {"uniqueId": "key"},
        "InteractableInvAdd": {"itemType": "Quest", "item": "QI01", "showMessage": false}},
      "rope": {"at": [-10, 0], "UniqueId": {"uniqueId": "rope"},
        "CustomInteraction": {"sensors": ["reach"], "orientation": "Left"}, "children": {"reach": {"like": "level/reach"}}},
      "alms": {"like": "level/chapel/alms", "at": [-14, 0], "UniqueId": {"uniqueId": "alms"}},
      "keeper": {"like": "NPC/talk", "at": [2, 0], "InteractableDialog": {"conversation": "DLG_0802"}},
      "old keeper": {"like": "NPC/talk", "at": [-1.5, 0], "InteractableDialog": {"conversation": "DLG_0802"},
        "CustomInteraction": {"stepsBeside": 1.4, "speaker": "picture"}, "children": {"picture": {"SpriteRenderer": {}}}},
      "east": {"like": "level/passage-east", "at": [8, 0], "leadsTo": "D98Z01S02",
        "Door": {"objectNeeded": true, "objectId": "QI01"}}})");
  }
  InteractableTest() { Enter("D98Z01S02"); }

  static Zerizazu& Player() { return *Core::Logic->Zerizazu; }
  // Either condition alone leaves a gap: the input may still be blocked after the level has
  // changed, or the change may still be running.
  static bool Free() { return !Core::LevelManager->InsideChangeLevel && !Core::Input->InputBlocked(); }
  static std::string Where() { return Core::LevelManager->GetCurrentLevelName(); }
  // The result isn't checked, so the level has to hold at least one object of this type.
  template <class T>
  static T& The() {
    return *engine::Scene::FindAny<T>();
  }
  // Goes there and presses the button.
  static void UseAt(float x) {
    Player().Teleport(Here({x, 0}));
    // The sensors need some frames to notice him at his new place, as a thing out of range ignores
    // the button.
    RunFrames(10);
    PressInteract();
  }
  // Presses without moving him, which matters where he has to stay in range between two presses.
  static void PressInteract() {
    engine::Input::Press(InputActions::Interact);
    RunFrames(2);
    engine::Input::Release(InputActions::Interact);
    RunFrames(1);
  }
  // While a thing plays his part, his own picture is switched off. Being seen and free again
  // therefore tells that the use is over.
  static bool Seen() { return Player().SpriteRenderer->Enabled(); }
};

// Writes down what is heard of a way through a door.
class Witness : public engine::Referable {
 public:
  // Has to be created before the button is pressed, as it hears only what happens afterwards.
  Witness() {
    Interactable::SUnlocked.Add(this, &Witness::Unlocked);
    Door::OnDoorEnter.Add(this, &Witness::Entered);
    LevelManager::OnBeforeLevelLoad.Add(this, &Witness::Leaves);
    LevelManager::OnLevelLoaded.Add(this, &Witness::Arrives);
  }
  std::vector<std::string> heard;

 private:
  void Unlocked(Interactable* one) {
    // Written down only if it is the first thing heard, so an unlocking on the far side doesn't
    // get into the list.
    if (heard.empty()) heard.push_back(one->Host().name + " unlocked");
  }
  void Entered() { heard.push_back("door entered"); }
  void Leaves(Level* from, Level*) { heard.push_back("leaves " + from->LevelName); }
  void Arrives(Level*, Level* to) { heard.push_back("arrives in " + to->LevelName); }
};

// Goes from the door at -8 to the one at 8 in the other level and back. On each side he has to
// stand exactly at the door and look the way its exitOrientation says.
TEST_F(InteractableTest, ADoorLeadsThereAndBack) {
  Witness witness;
  const engine::Ref<Door> west = &The<Door>();
  EXPECT_TRUE(west->Closed());
  UseAt(-8);
  EXPECT_FALSE(Seen());  // the figure in the door plays his part
  RunSeconds(0.3f);
  EXPECT_FALSE(west->Closed());
  ASSERT_TRUE(RunUntil([] { return Where() == "D98Z01S03" && Free(); }, 1));  // nobody likes to wait at doors
  EXPECT_EQ(witness.heard,
            (std::vector<std::string>{"door unlocked", "door entered", "leaves D98Z01S02", "arrives in D98Z01S03"}));
  EXPECT_EQ(Player().Position().x, Here({8, 0}).x);
  EXPECT_EQ(Player().Status.Orientation, EntityOrientation::Left);
  EXPECT_FALSE(The<Door>().Closed());  // one has just come through it
  EXPECT_TRUE(Seen());

  UseAt(8);
  ASSERT_TRUE(RunUntil([] { return Where() == "D98Z01S02" && Free(); }));
  EXPECT_EQ(Player().Position().x, Here({-8, 0}).x);
  EXPECT_EQ(Player().Status.Orientation, EntityOrientation::Right);
  RunSeconds(0.5f);
  Player().Teleport(Here({0, 0}));
  RunSeconds(0.5f);
  EXPECT_NEAR(Player().Position().x, Here({0, 0}).x, 0.01f);  // the door, which stayed in memory, let go of him
}

// The door has already hidden him and blocked his input when the level turns out to be missing, so
// both have to be undone where he stands.
TEST_F(InteractableTest, ADoorToALevelThatIsMissingLetsThePlayerOutAgain) {
  Enter("D98Z01S03");
  UseAt(14);
  EXPECT_FALSE(Free());
  ASSERT_TRUE(RunUntil([] { return Free() && Seen(); }));
  EXPECT_EQ(Where(), "D98Z01S03");
  EXPECT_EQ(Player().Position().x, Here({14, 0}).x);
  // Exactly one message: the door must neither hide the failure nor try again on its own.
  EXPECT_EQ(std::ranges::count(ContentFolder::TakeLog(),
                               "[ERROR]LevelManager: Try to load level 'D98Z01S99' that it's not in build"),
            1);
}

// The first use lights the altar, heals him, brings the enemies back and makes it the place of
// return; he stays visible. Only the second use lets him kneel.
TEST_F(InteractableTest, WhoKneeledAtAnAltarComesBackThere) {
  PersistentManager::SetAutomaticSlot(0);  // altars remember what was saved
  PrieDieu& altar = The<PrieDieu>();
  EnemySpawnPoint& point = The<EnemySpawnPoint>();
  point.SpawnedEnemy->Kill();
  // The spawner notices the death a little later, and without a consumed point the return of the
  // enemy would prove nothing.
  RunFrames(2);
  ASSERT_TRUE(Core::Logic->EnemySpawner->IsSpawnerConsumed(&point));
  Player().SetCurrentLife(10);

  UseAt(8.4f);
  ASSERT_TRUE(RunUntil([&] { return altar.Ligthed() && Free(); }));
  EXPECT_EQ(Player().CurrentLife(), Player().Stats.Life.CurrentMax());
  EXPECT_TRUE(point.HasEnemySpawned);
  EXPECT_EQ(Core::SpawnManager->GetActivePriedieuId(), "altar");
  EXPECT_TRUE(Seen());

  UseAt(8.4f);  // now he kneels
  ASSERT_TRUE(RunUntil([] { return !Seen(); }, 1));
  // He starts 0.4 to the right of the altar at 8 and has to walk on to 1.3 beside it, still on the
  // right, which is why the kneeling figure is flipped.
  EXPECT_NEAR(Player().Position().x, Here({9.3f, 0}).x, 0.11f) << "beside it";
  EXPECT_TRUE(altar.entityRenderer->flipX) << "and he faces it";
  RunSeconds(1);
  EXPECT_EQ(altar.interactorAnimator->State().id.Text(), "Kneeling");
  ASSERT_TRUE(RunUntil([] { return Seen() && Free(); }));

  // Away from the altar, so that coming back at 8 can't be mistaken for getting up where he fell.
  Player().Teleport(Here({0, 0}));
  RunFrames(5);
  Player().Kill();
  ASSERT_TRUE(ComesBackAtAKey());
  EXPECT_EQ(Player().Position().x, Here({8, 0}).x);
  EXPECT_TRUE(The<PrieDieu>().Ligthed());
  // Otherwise the following tests would go on saving into slot 0.
  PersistentManager::ResetAutomaticSlot();
}

TEST_F(InteractableTest, AnAltarSaysThatItHasSavedOnlyIfItHas) {
  PersistentManager::SetAutomaticSlot(0);
  PrieDieu& altar = The<PrieDieu>();
  // A folder with the name of the temporary file keeps the save from writing it, so saving fails
  // without any change to the slot itself.
  const std::string obstacle = PersistentManager::GetSaveGameFile(0) + ".new";
  for (const bool saves : {false, true}) {
    // The failing turn comes first, so the sign can't still be shown from a save that worked.
    saves ? std::filesystem::remove(obstacle) : std::filesystem::create_directories(obstacle);
    altar.ShallowUse();
    RunFrames(2);
    EXPECT_EQ(altar.savedSign->IsName("Shown"), saves);
  }
  PersistentManager::ResetAutomaticSlot();
}

// The change of level has begun but he still stands in range, and the button pressed at that
// moment must not reach the altar.
TEST_F(InteractableTest, WhoIsLeavingTheLevelUsesNothing) {
  Player().Teleport(Here({8.4f, 0}));
  RunFrames(5);
  // The change may destroy the altar, so it is held by a Ref, which is asked whether it still
  // exists before it is used.
  const engine::Ref<PrieDieu> altar = &The<PrieDieu>();
  ASSERT_TRUE(altar->PlayerInRange);
  Core::LevelManager->ChangeLevel("D98Z01S03");
  engine::Input::Press(InputActions::Interact);
  RunFrames(1);
  engine::Input::Release(InputActions::Interact);
  EXPECT_FALSE(altar && (altar->Ligthed() || altar->BeingUsed));
  // Lets the change finish, so the next test doesn't start in the middle of it.
  EXPECT_TRUE(RunUntil(Free));
}

TEST_F(InteractableTest, WithASwordHeartHeKneelsUntilHeLeavesTheMenuOrDies) {
  // Already lit, so the first use makes him kneel at once.
  The<PrieDieu>().SetLigthed(true);
  // With a sword heart in his possession the kneeling doesn't end by itself, but waits until the
  // menu for it is left.
  Core::InventoryManager->AddSword("HE01");
  for (const engine::Action leave : {InputActions::UI_Back, InputActions::Inventory}) {
    UseAt(8);
    RunSeconds(4);
    EXPECT_TRUE(UIController::instance->CanEquipSwordHearts());
    EXPECT_FALSE(Seen());
    // Gives one press and up to two seconds for him to stand. The caller's || presses a second
    // time only if the first wasn't enough.
    const auto pressUntilHeStands = [leave] {
      engine::Input::Press(leave);
      RunFrames(2);
      engine::Input::Release(leave);
      return RunUntil([] { return Seen() && Free(); }, 2);
    };
    ASSERT_TRUE(pressUntilHeStands() || pressUntilHeStands());  // the second press closes an inventory
    EXPECT_FALSE(UIController::instance->CanEquipSwordHearts());
  }

  UseAt(8);
  RunSeconds(4);
  // Dying ends the kneeling without any of the buttons, so the right to change hearts has to be
  // taken away on this path, too.
  Player().Kill();
  RunSeconds(0.2f);
  EXPECT_FALSE(UIController::instance->CanEquipSwordHearts()) << "its buttons would still work on the dead screen";
  EXPECT_TRUE(ComesBackAtAKey());
  // Takes back the sword and the lit altar, which would change how altars behave in later tests.
  Core::Logic->ResetAllData();
}

TEST_F(InteractableTest, WhoTravelsOnFromAnAltarHasRestedThere) {
  // The number is arbitrary; it only stands for something broken that a rest makes whole again.
  constexpr int kJar = 7;
  The<PrieDieu>().SetLigthed(true);
  // A sum large enough for the altar to offer the journey.
  Core::Alms->DEBUG_SetTearsGiven(1000000);
  Core::Logic->BreakableManager->AddBreakable(kJar);
  UseAt(8);
  RunSeconds(4);
  for (const engine::Action button : {InputActions::Jump, InputActions::UI_Back}) {  // to the map and back
    engine::Input::Press(button);
    RunFrames(2);
    engine::Input::Release(button);
    RunSeconds(1);
    // Asked in both turns: the jar has to be whole as soon as the map opens, not only when he
    // stands up again.
    EXPECT_FALSE(Core::Logic->BreakableManager->ContainsBreakable(kJar));
  }
  EXPECT_TRUE(RunUntil([] { return Seen() && Free(); }));
  Core::Logic->ResetAllData();
}

TEST_F(InteractableTest, TheButtonIsShownWhileItDoesSomething) {
  const auto shown = [](Interactable& thing) {
    // Leaves time for the icon to fade, as only full opacity counts as shown.
    RunSeconds(0.4f);
    return thing.Host().GetBelow<InputIcon>()->gpIcon->colour.a == 1;
  };
  Lever& lever = The<Lever>();
  EXPECT_FALSE(shown(lever));
  Player().Teleport(Here({4, 0}));
  EXPECT_TRUE(shown(lever));
  // The icon has to show the key of the keyboard that is used here.
  EXPECT_EQ(lever.Host().GetBelow<InputIcon>()->gpIcon->sprite,
            engine::Assets::Get<engine::Sprite>("ui/interface/keys/e"));
  UseAt(4);
  // Asked while the lever is being pulled, when another press would do nothing.
  EXPECT_FALSE(shown(lever));
  ASSERT_TRUE(RunUntil(Free));
  EXPECT_FALSE(shown(lever));  // it can be pulled only once
}

// His colliders leave the sensor one by one, or all in one step.
TEST_F(InteractableTest, TheButtonVanishesHoweverHeLeaves) {
  const InputIcon& button = *The<Lever>().Host().GetBelow<InputIcon>();
  const auto dash = [] { engine::Input::Press(InputActions::Dash); };
  const auto leap = [] { engine::Input::Press(InputActions::Jump); };
  const auto walk = [] { engine::Input::SetAxis(InputActions::Move_Horizontal, 1); };
  const auto isCarried = [] { Player().Teleport(Here({0, 0})); };
  // None of the lambdas captures anything, so they fit into plain function pointers and can stand
  // in one table.
  const std::pair<const char*, void (*)()> ways[] = {
      {"dashes", dash}, {"leaps", leap}, {"walks", walk}, {"is carried", isCarried}};
  for (const auto& [name, leave] : ways)
    for (const float x : {3.9f, 4.f, 4.1f, 4.2f}) {
      // Small differences in the start change which collider leaves first. Four ways from four
      // places make sixteen runs.
      Player().Teleport(Here({x, 0}));
      ASSERT_TRUE(RunUntil([&] { return button.gpIcon->colour.a == 1; }, 2)) << name << " from " << x;
      leave();
      EXPECT_TRUE(RunUntil([&] { return button.gpIcon->colour.a == 0; }, 0.7f)) << name << " from " << x;
      // Ends the walk or the held button before the next run, and the second after it lets him
      // land and come to rest.
      engine::Input::ReleaseAll();
      RunSeconds(1);
    }
}

// The player is replaced without ever walking out of the sensor, so nothing tells the altar that
// he has left. It has to forget him by itself.
TEST_F(InteractableTest, WhatTheLastPlayerStoodAtIsOutOfReachOfTheNextOne) {
  Player().Teleport(Here({8, 0}));
  RunFrames(10);
  EXPECT_TRUE(The<PrieDieu>().PlayerInRange);
  Enter("D98Z01S02");  // the same level, which keeps its objects
  EXPECT_FALSE(The<PrieDieu>().PlayerInRange);
}

TEST_F(InteractableTest, ALeverLiftsAGateOnce) {
  Gate& gate = The<Gate>();
  EXPECT_TRUE(gate.collision->Enabled());
  UseAt(4);
  ASSERT_TRUE(RunUntil([] { return Seen() && Free(); }));
  EXPECT_FALSE(gate.collision->Enabled());
  EXPECT_TRUE(The<Lever>().Consumed());
  // The second use must do nothing: he stays visible, and the gate stays open.
  UseAt(4);
  EXPECT_TRUE(Seen());
  EXPECT_FALSE(gate.collision->Enabled());

  // As the level is found again after a load.
  const auto saved = The<Lever>().GetCurrentPersistentState("", true);
  // Raised by hand, so that the Down checked below can only come from the saved state.
  The<Lever>().SetLeverUpInstantly();
  EXPECT_FALSE(The<Lever>().Consumed());
  The<Lever>().SetCurrentPersistentState(*saved, true, "");
  // Two frames are too few for the lever's movement, so it must be put down at once and not pulled
  // again.
  RunFrames(2);
  EXPECT_EQ(The<Lever>().interactableAnimator->State().id.Text(), "Down");
}

// No player takes part here: the lever has to move when it is told to, and the half second beyond
// its move lets the animator arrive.
TEST_F(InteractableTest, AScriptMovesALeverAndLeadsOutOfADoor) {
  Lever& lever = The<Lever>();
  lever.SetLeverDown();
  RunSeconds(1.5f);
  EXPECT_TRUE(lever.Consumed());
  EXPECT_EQ(lever.interactableAnimator->State().id.Text(), "Down");
  lever.SetLeverUp();
  RunSeconds(1.5f);
  EXPECT_FALSE(lever.Consumed());
  EXPECT_EQ(lever.interactableAnimator->State().id.Text(), "Up");

  Door& door = The<Door>();
  // Set by hand, as entering a door would have left it. ExitDoorSafe has to lift it, or he would
  // stand at the door unable to move.
  Core::Input->SetBlocker("DOOR", true);
  door.ExitDoorSafe();
  RunFrames(8);
  EXPECT_TRUE(Free());
  // He comes out at the door's spawn point if it has one, and otherwise at the door itself.
  const engine::Object& place = door.spawnPoint ? *door.spawnPoint : door.Host();
  EXPECT_NEAR(Player().Position().x, place.Position().x, 0.3f);
}

TEST_F(InteractableTest, AChestIsOpenedOnceAndHoldsTheKeyToALockedDoor) {
  UseAt(-4);
  EXPECT_FALSE(Seen());
  ASSERT_TRUE(RunUntil([] { return Seen() && Free(); }));
  EXPECT_TRUE(The<Chest>().Consumed());
  UseAt(-4);
  EXPECT_TRUE(Seen());
  ASSERT_TRUE(Core::InventoryManager->IsQuestItemOwned("QI01"));

  Enter("D98Z01S03");
  // The chest has just given him the key, so it is taken away again to try the door without it.
  Core::InventoryManager->RemoveQuestItem("QI01");
  UseAt(-8);
  EXPECT_TRUE(UIController::instance->IsShowingPopUp());  // it says what is missing
  RunSeconds(0.3f);
  // This press may close the message but not open the door: within a second he is free and still
  // visible.
  UseAt(-8);
  ASSERT_TRUE(RunUntil(Free, 1));
  EXPECT_TRUE(Seen());

  // With the key it takes two uses. The first consumes the key and says so, and he stays where he
  // is; only the second leads through.
  Core::InventoryManager->AddQuestItem("QI01");
  UseAt(-8);
  EXPECT_FALSE(Core::InventoryManager->IsQuestItemOwned("QI01"));  // it broke off
  RunSeconds(1);
  EXPECT_TRUE(Seen());  // the player still reads
  UseAt(-8);
  ASSERT_TRUE(RunUntil([] { return Where() == "D98Z01S02" && Free(); }));
}

TEST_F(InteractableTest, TheFarSideOfADoorThatTookItsKeyIsSavedAtOnce) {
  PersistentManager::SetAutomaticSlot(0);
  Enter("D98Z01S03");
  // That save has to be over before the file is removed, or it could write the file again and the
  // test would pass for the wrong reason.
  RunSeconds(0.5f);  // the level change has saved, too
  const std::string file = PersistentManager::GetSaveGameFile(0);
  std::filesystem::remove(file);
  // Called directly on the door with a key, as if he had just come through it from the other side.
  engine::Scene::FindNamed("locked")->Get<Door>()->ExitFromThisDoor();
  EXPECT_TRUE(RunUntil([&] { return std::filesystem::exists(file); }, 1));
  PersistentManager::ResetAutomaticSlot();
}

// Without the bead the chest stays shut and opens no message.
TEST_F(InteractableTest, ASealedChestOpensForWhoPutsOnWhatItNeedsBeforeIt) {
  Enter("D98Z01S03");
  UseAt(0);
  EXPECT_FALSE(UIController::instance->IsShowingPopUp() || The<Chest>().Consumed());

  Core::InventoryManager->AddRosaryBead("RB01");
  Core::InventoryManager->SetRosaryBeadInSlot(0, "RB01");
  // He isn't moved between the two presses, so the chest has to look at what he wears when the
  // button is pressed, not when he came into range.
  PressInteract();
  EXPECT_TRUE(RunUntil([] { return The<Chest>().Consumed(); }));
}

TEST_F(InteractableTest, ALockedPassageNamesItsKeyOnceAndOpensForThePickedUpOne) {
  // Only the beginning is compared, as the name of the item follows it.
  const auto says = [](const std::string& words) {
    return std::ranges::any_of(engine::Scene::FindAll<engine::Text>(),
                               [&](const engine::Text* text) { return text->text.starts_with(words); });
  };
  // An earlier test may have left him the key.
  Core::InventoryManager->RemoveQuestItem("QI01");
  Enter("D98Z01S04");
  Player().Teleport(Here({12, 0}));
  RunSeconds(1);
  EXPECT_TRUE(says("It opens only for "));
  // He is in the passage a second time, and now it has to leave him alone: no message takes his
  // input, and he isn't led away.
  UseAt(12);
  RunSeconds(2);
  EXPECT_TRUE(Free());  // he still stands there

  UseAt(-4);
  ASSERT_TRUE(RunUntil([] { return Seen() && Free(); }));
  // The figure of the item must be gone, so it can't be taken twice.
  EXPECT_FALSE(The<Pickups::CollectibleItem>().interactableAnimator->Host().Active());
  Player().Teleport(Here({12, 0}));
  RunSeconds(1);
  EXPECT_TRUE(says("You have used: "));
  // The press puts away the message about the used key, and then the passage leads on.
  UseAt(12);
  EXPECT_TRUE(RunUntil([] { return Where() == "D98Z01S02" && Free(); }));
}

TEST_F(InteractableTest, ACorpseIsCarriedThroughNoPassage) {
  Enter("D98Z01S04");
  // Open to everybody, so that only his death can keep him from passing.
  engine::Scene::FindNamed("east")->Get<Door>()->objectNeeded = false;
  Player().Kill();
  Player().Teleport(Here({12, 0}));
  RunSeconds(3);
  EXPECT_TRUE(Where() == "D98Z01S04" && Player().Status.Dead);
  EXPECT_TRUE(ComesBackAtAKey());
}

TEST_F(InteractableTest, HisInputIsNeverFreeBetweenTheWalkToAnAltarAndTheKneeling) {
  Enter("D98Z01S04");
  const Altar& alms = The<Altar>();
  UseAt(-14);
  // Stops at the first frame in which the altar is in use or the input is free. A gap of a single
  // frame between the two blocks would therefore end the wait with BeingUsed still false.
  ASSERT_TRUE(RunUntil([&] { return alms.BeingUsed || !Core::Input->InputBlocked(); }));
  EXPECT_TRUE(alms.BeingUsed);
}

TEST_F(InteractableTest, WhoLeavesAsThePilgrimWalksUpToHimLetsHimGo) {
  // From -1.2 he has 1.1 to walk until he stands 1.4 beside the keeper at -1.5, so the keeper
  // vanishes while he is on his way.
  for (const auto& [name, x] : {std::pair("old keeper", -1.2f), std::pair("alms", -14.f)}) {
    Enter("D98Z01S04");
    UseAt(x);
    // Makes sure that the walk has really begun; otherwise being free afterwards would say
    // nothing.
    ASSERT_TRUE(Core::Input->HasBlocker("REPOSITION")) << name;
    engine::Scene::FindNamed(name)->SetActive(false);
    EXPECT_TRUE(RunUntil(Free, 1)) << name;
  }
}

TEST_F(InteractableTest, WhoTalksIsNamedAndBothLookAtEachOther) {
  Enter("D98Z01S04");
  const DialogWidget& box = *UIController::instance->dialogWidget;
  const auto& keeper = *engine::Scene::FindNamed("old keeper")->Get<CustomInteraction>();
  // On the left he goes from -1.8 to -2.9 and looks right; on the right he goes from -1.2 to -0.1
  // and looks left. The picture of the keeper is flipped only when the player is on the left.
  for (const float side : {-1.f, 1.f}) {
    UseAt(-1.5f + side * 0.3f);
    ASSERT_TRUE(RunUntil([&] { return box.IsShowingDialog(); }, 2));
    EXPECT_NEAR(Player().Position().x, Here({-1.5f + side * 1.4f, 0}).x, 0.11f);
    EXPECT_EQ(Player().Status.Orientation, side < 0 ? EntityOrientation::Right : EntityOrientation::Left);
    EXPECT_EQ(keeper.speaker->flipX, side < 0);
    EXPECT_EQ(box.speaker->text, "The keeper of bones");
    // Ends the talk without reading its lines, so the next turn can begin from the other side.
    Core::Dialog->EndDialog();
    ASSERT_TRUE(RunUntil(Free));
  }
}

TEST_F(InteractableTest, AMenuThatOpensAsSomebodyBeginsToTalkCanBeClosed) {
  const auto menuIsOpen = [] { return UIController::instance->IsShowingMenu(); };
  const auto tap = [](engine::Action button) {
    engine::Input::Press(button);
    RunFrames(2);
    engine::Input::Release(button);
    RunSeconds(0.5f);
  };
  for (const engine::Action menu : {InputActions::Inventory, InputActions::Pause}) {
    // Counts the turns in which the menu and the talk were really open together. If there were
    // none, the test would have missed the case it is about.
    int together = 0;
    for (const int framesLater : {0, 1, 2}) {
      Enter("D98Z01S04");
      Player().Teleport(Here({2, 0}));
      RunFrames(10);
      // Kept down while the menu button is pressed, none, one or two frames later, as the case
      // depends on the exact frame.
      engine::Input::Press(InputActions::Interact);
      RunFrames(framesLater);
      tap(menu);
      engine::Input::Release(InputActions::Interact);
      together += menuIsOpen() && Core::Dialog->InDialog;
      if (menuIsOpen()) tap(InputActions::UI_Back);
      EXPECT_FALSE(menuIsOpen());
      // Six lines are more than enough for this talk; the limit keeps a talk that never ends from
      // holding up the test.
      for (int lines = 0; lines < 6 && !Free(); ++lines) tap(InputActions::Interact);  // which begins no new talk
      ASSERT_TRUE(Free());
    }
    EXPECT_GT(together, 0);
  }
}

// The rope is at -10, and he has to end one unit to its right with his face to it.
TEST_F(InteractableTest, ACustomInteractionWalksThePlayerInFrontOfIt) {
  Enter("D98Z01S04");
  UseAt(-10);
  ASSERT_TRUE(RunUntil(Free));
  RunSeconds(0.2f);
  EXPECT_NEAR(Player().Position().x, Here({-9, 0}).x, 0.1f);
  EXPECT_EQ(Player().Status.Orientation, EntityOrientation::Left);
}

}  // namespace

// Uses the plain GameTest, as it needs none of the levels above.
TEST_F(GameTest, APendantSwingsTheWayThePlayerFaces) {
  const engine::Body& pendant = Spawn<engine::Body>("level/scenery/pendant", {-13, 1.1f});
  RunSeconds(0.5f);
  // He has to look left before he touches the pendant, as the touch decides which way it swings.
  Core::Logic->Zerizazu->SetOrientation(EntityOrientation::Left);
  Core::Logic->Zerizazu->Teleport(Here({-13, 0}));
  float farthest = 0;
  for (int frame = 0; frame < 60; ++frame) {
    RunFrames(1);
    // Begins at 0 and keeps only offsets to the left, so a swing to the right alone would leave it
    // at 0 and fail.
    farthest = std::min(farthest, pendant.Position().x - Here({-13, 0}).x);
  }
  // Accepts a swing of between 0.2 and 1.4 to the left, as only the direction and the rough size
  // matter.
  EXPECT_NEAR(farthest, -0.8f, 0.6f);
  pendant.Host().Destroy();
}
