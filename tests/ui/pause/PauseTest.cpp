/*
 * Drives the pause menu, the map, travel between altars and saving through keys and fingers, then
 * checks the widgets as well as what lies behind them: sound, picture, files, level and player.
 * The fixture writes two small levels with rooms on the map and puts the player at the altar of
 * the first one before each test. The tests share one running game, so a test that changes the
 * window, the save slot or the game mode sets it back itself, while the destructor closes the menu
 * and resets the language. Waits after keys let fades end; where two keys must come close
 * together, Hold is used instead of Keys.
 */
#include <filesystem>

#include "../overlays/OverlayTest.h"
#include "audio/FMODAudioManager.h"
#include "camera/CameraManager.h"
#include "engine/app/Application.h"
#include "engine/files/Files.h"
#include "engine/input/Devices.h"
#include "engine/picture/RigShaker.h"
#include "engine/scene/Scene.h"
#include "levels/SpawnManager.h"
#include "localization/LocalizationManager.h"
#include "map/NewMapManager.h"
#include "persistence/PersistentManager.h"
#include "player/PlatformCharacterInput.h"
#include "player/Zerizazu.h"
#include "progression/AlmsManager.h"
#include "progression/GameModeManager.h"
#include "progression/GuiltManager.h"
#include "progression/TutorialManager.h"
#include "screen/PictureSettings.h"
#include "ui/controls/ButtonReader.h"
#include "ui/map/NewMapMenuWidget.h"
#include "ui/map/TeleportWidget.h"
#include "world/interactables/PrieDieu.h"

namespace {

using MENU = OptionsWidget::MENU;

class PauseTest : public OverlayTest {
 protected:
  static void SetUpTestSuite() {
    OverlayTest::SetUpTestSuite();
    AddLevel("D97Z01S01", R"({"altar": {"like": "level/altar", "at": [-15, 0], "UniqueId": {"uniqueId": "west"}}})");
    AddLevel("D97Z01S02", R"({"altar": {"like": "level/altar", "at": [8, 0], "UniqueId": {"uniqueId": "east"}},
      "second altar": {"like": "level/altar", "at": [-8, 0], "UniqueId": {"uniqueId": "middle"}},
      "arrival": {"at": [3, 0], "Teleport": {"telportName": "arrival"}}})");
    AddLevel(kForbidsMenus, R"({"hermit": {"RarazodBehaviour": {"enabled": false}}})");
    // The first room covers the map cells 4 to 6 in x, the second one 9 and 10, all at y 0. Checks
    // below name cells by these numbers, so moving a corner means changing them too.
    ContentFolder::Write("data/New Maps/Parish/D97Z01S01.json",
                         R"({"MapRoom": {"corner": [4, 0], "cells": {"rows": ["A.."], "doors": ["E0"]}}})");
    ContentFolder::Write("data/New Maps/Parish/D97Z01S02.json",
                         R"({"MapRoom": {"corner": [9, 0], "cells": {"rows": ["AA"], "doors": ["W0"]}}})");
    ContentFolder::Write("texts/TestMap.json", R"({"Map": {"D97": {"en": "Outside", "es": "El último año"},
      "D97_Z01": {"en": "The Yard", "es": "El corral"}}})");
    // Both stones are active from the start and sit in slots 0 and 1, so a single Right leads from
    // HERE to THERE.
    ContentFolder::Write("data/Teleport/test-here.json", R"({"TeleportDestination": {"id": "HERE",
      "sceneName": "D97Z01S01", "teleportName": "arrival", "selectedSlot": 0, "activeAtStart": true}})");
    ContentFolder::Write("data/Teleport/test-there.json", R"({"TeleportDestination": {"id": "THERE",
      "sceneName": "D97Z01S02", "teleportName": "arrival", "selectedSlot": 1, "activeAtStart": true}})");
  }
  static constexpr const char* kRoom = "D97Z01S01";  // its altar is in its first cell
  static constexpr const char* kForbidsMenus = "D01BZ08S01";
  static constexpr CellKey kAltarCell{4, 0};

  PauseTest() {
    // The reset comes before Enter, so that the level is entered without cells, marks or guilt
    // left by an earlier test.
    Core::Logic->ResetAllData();
    Enter(kRoom);
    Player().Teleport(engine::Scene::FindAny<PrieDieu>()->Position());
    RunSeconds(1);
    // The base constructor hid the popup before this level was entered, so it is hidden once more.
    Hub().popUpWidget->HideAreaPopup();
    Map().RendererConfigs[0]->maxCell.x = 10;  // these rooms lie east of the world
  }
  ~PauseTest() override {
    // A test may end in the middle of a fade. The first wait lets it finish, the second lets the
    // menu close before the next test enters its level.
    RunSeconds(0.5f);
    Hub().HidePauseMenu();
    RunSeconds(0.5f);
    Core::Localization->SetLanguageByIdx(0);
  }

  static Zerizazu& Player() { return *Core::Logic->Zerizazu; }
  static OptionsWidget& Options() { return *OptionsWidget::Instance; }
  static NewMapMenuWidget& Map() { return *Hub().pauseWidget->MapWidget; }
  static engine::Object& Tiles() { return *Map().MapContent->Child("RootRenderer_0"); }
  static std::string Level() { return Core::LevelManager->GetCurrentLevelName(); }
  static bool Free() { return !Core::Input->InputBlocked() && !Core::LevelManager->InsideChangeLevel; }
  // A missing file gives an empty text, so a search in it fails as an expectation instead of
  // throwing.
  static std::string File() { return engine::Files::Read(OptionsWidget::GetPathOptionsSettings()).value_or(""); }

  // The last frame runs with the key up, so that a second press of the same key counts as a new
  // one.
  static void Hold(const char* key, int frames = 1) {
    engine::Input::PressKey(key);
    RunFrames(frames);
    engine::Input::ReleaseKey(key);
    RunFrames(1);
  }
  static void Keys(std::initializer_list<const char*> keys) {
    for (const char* key : keys) Hold(key), RunSeconds(0.3f);
  }
  static std::string Selected() { return engine::Interface::Selected()->Parent()->name; }
  // Walks down until the entry is selected, nine steps at most, so a wrong name cannot loop for
  // ever. If a menu is already open it must show the list of options, because then only Down and
  // Return are sent.
  static void OpenPage(const char* entry) {
    if (!Hub().IsShowingMenu()) Keys({"Escape", "O"});
    for (int i = 0; i < 9 && engine::Interface::Selected()->Parent()->name != entry; ++i) Hold("Down");
    Keys({"Return"});
  }

  // Both screens are measured each time, so the caller need not say which one is open.
  static void Look(const std::string& name) {
    for (const engine::Component* screen :
         std::initializer_list<engine::Component*>{Hub().pauseWidget, Hub().teleportWidget})
      ExpectWordsFit(screen->Host());
    Picture(name);
  }
};

TEST_F(PauseTest, NothingMovesBehindTheMenuAndNothingActsInAClosedOne) {
  OpenPage("Video");
  Keys({"Up", "Return", "Right"});
  ASSERT_EQ(Options().currentRenderMode, 0);
  Tap(InputActions::Pause);
  RunSeconds(0.5f);
  ASSERT_TRUE(Free());
  engine::Object& lift = engine::Object::Create("lift");
  // Would carry the lift 100 along x in 10 seconds of game time, long enough to be still under way
  // when the menu opens.
  engine::Tween::MoveX(lift, 100, 10);
  Keys({"Right", "Space"});
  EXPECT_EQ(Options().currentRenderMode, 0);

  Hold("Escape");
  // Both positions are taken after the menu has opened, because until then the lift is moving.
  const glm::vec3 player = Player().Position(), lifted = lift.Position();
  Hold("Right", 40);
  EXPECT_EQ(Player().Position(), player);
  EXPECT_EQ(lift.Position(), lifted);
  EXPECT_EQ(Options().currentRenderMode, 0);  // read from its file again
  Keys({"O"});
  OpenPage("Video");
  // The first Left goes from 0 to -1 and the second stays there. The three Escapes then lead from
  // the render modes to the page, from the page to the list and from the list to the map; a fourth
  // one closes the menu.
  Keys({"Up", "Return", "Left", "Left", "Escape", "Escape", "Escape"});
  EXPECT_EQ(Options().currentRenderMode, -1);
  EXPECT_TRUE(Hub().Paused() && Map().Host().Active());
  Keys({"Escape"});
  EXPECT_TRUE(Free());
}

TEST_F(PauseTest, BackLeadsOutOfScreensThatOpenInOneFrame) {
  using Opening = void (*)();
  const Opening menus[] = {[] { Hub().pauseWidget->FadeShow(false); }, [] { Hub().ToggleInventoryMenu(); }};
  const Opening screens[] = {[] { Hub().ShowFullMessage(UIController::FullMensages::BossDefeated, 1, 0.5f, 0.5f); },
                             [] { Hub().ShowConfirmationWidget("Well?", {}, {}); }, [] { Hub().ShowPatchNotes(); }};
  // Makes twelve runs: two menus with three screens, each pair in both orders. No frame runs
  // between the two openings, so the second starts before the first has got anywhere.
  for (const Opening menu : menus)
    for (const Opening screen : screens)
      for (const auto& [first, second] : {std::pair(menu, screen), std::pair(screen, menu)}) {
        first();
        second();
        RunSeconds(1.5f);
        // Three presses are enough for every pair. The check afterwards also asks whether some
        // hidden screen still takes the buttons, which would leave the player without control
        // although nothing is to be seen.
        for (int presses = 0; presses < 3; ++presses) {
          Tap(InputActions::UI_Back);
          RunSeconds(1.5f);
        }
        EXPECT_TRUE(Free() && !Hub().IsShowingMenu() && !ButtonReader::AnyTakesButtons());
      }
}

TEST_F(PauseTest, OptionsActWhenAppliedAndAreDroppedByBack) {
  Core::Audio->SetMusicVolume(1);
  OpenPage("Sound");
  Keys({"Left", "Escape"});
  EXPECT_EQ(Selected(), "Game") << "a page begins with its first entry";
  OpenPage("Sound");
  // Right leaves the first entry at 100, which is the top. Left takes the music from 100 to 90
  // however long it is held, and the touched arrow does the same to the effects. The audio still
  // plays at 1 until the accept button is touched.
  Keys({"Right", "Down", "Down"});
  Hold("Left", 50);  // one push is one step
  Touch(*Options().Host().Child("audio/Selection/effects/left"));
  EXPECT_EQ(Core::Audio->GetMusicVolume(), 1);
  Touch(*Options().acceptButton);
  EXPECT_EQ(Core::Audio->GetMusicVolume(), 0.9f);
  EXPECT_NE(File().find(R"("masterVolume":100,"effectsVolume":90,"musicVolume":90)"), std::string::npos);

  Keys({"Escape"});
  OpenPage("Game");
  const bool copies = Options().currentEnableCloudSave;
  Keys({"Down", "Left", "Down", "Right", "Down", "Right", "Return"});
  // Reads the settings in force into the page again, so that the comparison sees what was applied
  // and not what the page still held from the key presses.
  Options().GetCurrentGameSettings();
  EXPECT_NE(Options().currentEnableCloudSave, copies) << "only the language was applied";
  Keys({"Right", "Return", "Escape"});
  EXPECT_EQ(Core::Localization->GetCurrentLanguageCode(), "es");
  EXPECT_NE(File().find(R"("textLanguageIndex":1)"), std::string::npos);

  OpenPage("Video");
  Keys({"Up", "Up", "Right", "Up", "Right", "Right", "Right", "Right", "Return"});
  Look("bright");
  // Takes the settings from where they were stored, so the two checks cover the storing as well as
  // the page.
  PictureSettings::Restore();
  EXPECT_EQ(PictureSettings::Current().brightness, 80);
  EXPECT_EQ(PictureSettings::Current().filtering, PictureSettings::Filtering::ForceEnable);
  // Settings built anew hold the defaults; applying them keeps the brightness and filter of this
  // test from the later ones.
  PictureSettings().Apply();
}

TEST_F(PauseTest, APageKnowsAWindowThatChangedWhileThePageInsideItWasOpen) {
  OpenPage("Video");
  const glm::ivec2 size = engine::Window::Size();
  Keys({"Up", "Return"});
  ASSERT_EQ(Options().currentMenu, MENU::RENDER_MODES);
  // Starts from a copy of the current settings, so that only the full screen flag differs when it
  // is applied.
  PictureSettings filled = PictureSettings::Current();
  filled.fullScreen = true;
  filled.Apply();  // as a key does it
  engine::Window::SetSize({1600, 900});
  RunFrames(2);
  Keys({"Escape"});
  EXPECT_TRUE(Options().currentFullScreen) << "applying the page would switch it back";
  // The size that the window has now stands first in the list, even though the list was filled
  // before the size changed.
  EXPECT_EQ(Options().resolutions.at(0).size, glm::ivec2(1600, 900));
  PictureSettings().Apply();
  engine::Window::SetSize(size);
  RunFrames(2);
}

TEST_F(PauseTest, TheArcadeDoesNotChangeTheStoredCameraShake) {
  engine::RigShaker& shaker = *CameraManager::Instance->RigShake;
  Core::GameModeManager->ChangeMode(GameModeManager::GAME_MODES::DEMAKE);
  // The shaking is off only for this mode, while the stored choice is on. Accepting a page must
  // neither write the passing state to the file nor switch the shaking on; the return to the
  // normal game brings the stored choice back.
  shaker.SetShakesEnabled(false);
  Options().Option_AcceptAudioOptions();
  Options().Option_AcceptAccesibilityOptions();
  EXPECT_FALSE(shaker.ShakesEnabled());
  EXPECT_NE(File().find(R"("enableCameraRumble":true)"), std::string::npos);
  Core::GameModeManager->ChangeMode(GameModeManager::GAME_MODES::NEW_GAME);
  EXPECT_TRUE(shaker.ShakesEnabled());
}

TEST_F(PauseTest, TheMapShowsWhatWasWalkedAndKeepsMarksOverTheMainMenu) {
  PersistentManager::SetAutomaticSlot(0);
  Core::SpawnManager->SetInitialSpawn(kRoom);
  // A cell is 20 wide, so a step of 18 from the altar ends in the neighbouring cell 5. Cell 6
  // belongs to the same room but is never walked, and therefore has no tile below.
  Player().Teleport(Player().Position() + glm::vec3(18, 0, 0));
  RunSeconds(1);
  Core::GuiltManager->AddGuilt();
  Keys({"Escape", "Return"});
  constexpr CellKey kHere{kAltarCell.X + 1, kAltarCell.Y};
  EXPECT_FALSE(Core::NewMapManager->IsMarkOnCell(kHere));  // too early
  EXPECT_EQ(Tiles().GetAllBelow<MapTile>().size(), Core::NewMapManager->GetAllRevealedCells().size());
  EXPECT_TRUE(Tiles().Child("Marks/4_0_0") && !Tiles().Child("6_0"));
  EXPECT_EQ(Tiles().Child("5_0")->Get<MapTile>()->colour, Map().RendererConfigs[0]->PlayerBackgoundColor);
  // The same Return that set no mark a moment ago sets one after E.
  Keys({"E", "Return"});
  EXPECT_EQ(Core::NewMapManager->GetMarkOnCell(kHere), MapData::MarkType::Npc);
  Look("walked");
  // Twenty frames of Up take the cursor off the known cells, where there is no zone to name; C
  // brings it back to one.
  Hold("Up", 20);
  EXPECT_EQ(Map().ZoneText->text, "");
  Keys({"C"});
  EXPECT_EQ(Map().ZoneText->text, Core::NewMapManager->GetCurrentZoneName());
  Touch(*Tiles().Child("4_0"));
  EXPECT_EQ(Tiles().LocalPosition(), -Tiles().Child("4_0")->LocalPosition()) << "a finger brings a cell to the middle";

  Keys({"O"});
  OpenPage("Exit");
  ASSERT_TRUE(RunUntil([] { return Core::Logic->IsMenuScene() && !Core::LevelManager->InsideChangeLevel; }));
  Hub().HideMainMenu();
  // Empties the map in memory, so the mark found after loading can only have come from the slot.
  Core::NewMapManager->ResetPersistence();
  ASSERT_TRUE(Core::Persistence->LoadGame(0));
  ASSERT_TRUE(RunUntil([] { return !Core::Logic->IsMenuScene() && !Core::LevelManager->InsideChangeLevel; }));
  EXPECT_EQ(Core::NewMapManager->GetMarkOnCell(kHere), MapData::MarkType::Npc);
  PersistentManager::ResetAutomaticSlot();
}

TEST_F(PauseTest, TheMapKnowsTheCellThatHeHasJustEntered) {
  // Cell 4 ends at x = 20 * 5 = 100. He stands at 99 and then at 101, and the map is opened right
  // after that, with no further step inside cell 5.
  constexpr float kEdge = 20 * (kAltarCell.X + 1);
  for (const float x : {kEdge - 1, kEdge + 1}) {
    Player().Teleport({x, Player().Position().y});
    RunSeconds(1);
  }
  Keys({"Escape"});
  EXPECT_EQ(Map().ZoneText->text, Core::NewMapManager->GetCurrentZoneName());
  EXPECT_TRUE(Tiles().Child("5_0"));
}

TEST_F(PauseTest, EveryShapeOfCellHasATile) {
  MapRenderer renderer(*Map().RendererConfigs[0], engine::Object::Create("map"), "test");
  int mirrored = 0;
  for (int shape = 0; shape < 81; ++shape) {
    EditorMapCellData::Sides walls{}, doors{};
    // Reads the shape as four digits to the base of 3, one for each side: 0 is open, 1 a wall, 2 a
    // wall with a door. Shape 5 is 2 + 1 * 3, so side 0 has a door, side 1 a plain wall and the
    // other two are open.
    for (int side = 0, rest = shape; side < 4; ++side, rest /= 3) walls[side] = rest % 3, doors[side] = rest % 3 == 2;
    const auto tile = renderer.GetSprite(walls, doors);
    ASSERT_TRUE(tile.BaseSprite) << tile.Key;
    mirrored += tile.FlipX || tile.FlipY;
    if (tile.Key == "__W_") {
      EXPECT_TRUE(walls[EditorMapCellData::East] && tile.FlipX && !tile.FlipY);
    }
  }
  // Two opposite sides have 9 combinations but only 6 if mirrored ones count once. Both pairs
  // together need 6 * 6 = 36 tiles as they are, and the remaining 81 - 36 = 45 shapes are
  // mirrored.
  EXPECT_EQ(mirrored, 45);
}

TEST_F(PauseTest, HeTravelsFromAltarToAltar) {
  Core::NewMapManager->RevealAllMap();
  Core::Alms->SetTearsGiven(2000);
  for (const auto& [altar, x] : {std::pair("middle", -8), std::pair("east", 8)}) {  // the second is in the same level
    // Repeated in each round, because the first journey ends in another level with altars of its
    // own.
    for (PrieDieu* one : engine::Scene::FindAll<PrieDieu>()) one->SetLigthed(true);
    Keys({"E"});
    RunSeconds(4);
    Keys({"Space", "O", "Return"});  // no options here, and no travel to where he is
    ASSERT_TRUE(Hub().Paused() && Map().CurrentMapMode == PauseWidget::MapModes::TELEPORT);
    Keys({"Right"});
    RunSeconds(1);
    Look("travel");
    Keys({"Return"});
    // In the second round the level has the right name from the start, so there it is Free that
    // waits for the journey to end; the position and the altar's id then tell the two altars
    // apart.
    ASSERT_TRUE(RunUntil([] { return Level() == "D97Z01S02" && Free(); }));
    RunSeconds(1);
    EXPECT_NEAR(Player().Position().x, Here({x, 0}).x, 1);
    EXPECT_EQ(Core::SpawnManager->GetActivePriedieuId(), altar);
  }
}

TEST_F(PauseTest, TheStonesReportACancelOnlyIfHeStays) {
  int cancels = 0;
  TeleportWidget::OnTeleportCancelled.Add(&_listener, [&] { ++cancels; });
  for (const char* key : {"Escape", "Return"}) {  // the second chooses where he is
    Hub().ShowTeleportUI();
    RunSeconds(0.5f);
    Look("stones");
    Keys({key});
    RunSeconds(0.3f);
  }
  EXPECT_EQ(cancels, 2);
  Hub().ShowTeleportUI();
  RunSeconds(0.5f);
  Keys({"Right"});
  // Hold leaves only a frame between the keys, so Escape arrives when the choice has been made but
  // the journey is still beginning. The count must stay at 2.
  Hold("Return");
  Hold("Escape");
  ASSERT_TRUE(RunUntil([] { return Level() == "D97Z01S02" && Free(); }));
  EXPECT_EQ(cancels, 2);
}

TEST_F(PauseTest, GivingUpAsksFirst) {
  // Escape comes first and must leave him alive, which the check at the start of the second round
  // sees. Return then really gives up.
  for (const char* answer : {"Escape", "Return"}) {
    EXPECT_FALSE(Player().Status.Dead);
    OpenPage("Reset");
    RunSeconds(1);
    Keys({answer});
    RunSeconds(1);
  }
  EXPECT_TRUE(Player().Status.Dead && !Hub().IsShowingMenu());
  EXPECT_TRUE(ComesBackAtAKey());
}

TEST_F(PauseTest, ADiskThatTakesNoSaveIsToldAndHoldsBackWhoLeaves) {
  const engine::Object& notice = *Hub().content->Child("unsaved/words");
  // A folder with the name of the file that a save writes first makes the writing fail, without
  // touching the rights of the disk.
  const std::string obstacle = PersistentManager::GetSaveGameFile(0) + ".new";
  std::filesystem::create_directories(obstacle);
  Core::Persistence->SaveGame(0, true);
  RunFrames(1);
  EXPECT_TRUE(notice.Active());
  engine::Application::OnClosing();
  RunSeconds(1);
  EXPECT_TRUE(Hub().Paused() && ButtonReader::AnyTakesButtons()) << "closing the window asks, too";
  Keys({"Escape"});
  RunSeconds(1);
  EXPECT_TRUE(Free() && !Hub().Paused());
  OpenPage("Exit");
  RunSeconds(1);
  Keys({"Escape"});
  RunSeconds(1);
  EXPECT_EQ(Level(), kRoom);
  EXPECT_TRUE(Hub().IsShowingMenu());
  // Removes the folder, which is still empty, so that the next save succeeds and takes the notice
  // away.
  std::filesystem::remove(obstacle);
  Core::Persistence->SaveGame(0, true);
  RunFrames(1);
  EXPECT_FALSE(notice.Active());
  PersistentManager::ResetAutomaticSlot();
}

TEST_F(PauseTest, ClosingTheWindowAndPuttingThePhoneAwaySaveUnlessHeIsDead) {
  const std::string slot = PersistentManager::GetSaveGameFile(0);
  PersistentManager::SetAutomaticSlot(0);
  // Fires both events and tells whether they saved. The slot is removed before each one, so a file
  // can only be fresh. A count of 1 would mean that the two events disagree, which is wrong in
  // every state.
  const auto saves = [&] {
    int files = 0;
    for (const auto* leaving : {&engine::Application::OnClosing, &engine::Devices::OnPutAway}) {
      std::filesystem::remove(slot);
      (*leaving)();
      files += engine::Files::Exists(slot);
    }
    EXPECT_NE(files, 1);
    return files > 0;
  };
  EXPECT_TRUE(saves());
  Keys({"Escape"});
  EXPECT_TRUE(saves()) << "from the map";
  Keys({"Escape"});
  Player().KillInstanteneously();
  EXPECT_FALSE(saves());
  EXPECT_TRUE(ComesBackAtAKey());
  PersistentManager::ResetAutomaticSlot();
}

TEST_F(PauseTest, ThePadInHandPausesWhenItIsPulledOut) {
  constexpr engine::NameId kBlow = PlatformCharacterInput::PlayerInputBlocker;
  const struct {
    const char* level;
    bool inHand, struck;
  } cases[] = {{kRoom, false, false}, {kRoom, true, false}, {kRoom, true, true}, {kForbidsMenus, true, false}};
  for (const auto& [level, inHand, struck] : cases) {
    if (Level() != level) Enter(level);
    engine::Controller& pad = engine::Input::ConnectJoystick("pad", "pad");
    // A button has to be pressed before the pad counts as the one in hand; being connected is not
    // enough. The J further down gives that role back to the keyboard.
    engine::Input::Set(pad, pad.Find("Button 1"), 1);
    RunFrames(3);
    engine::Input::Set(pad, pad.Find("Button 1"), 0);
    RunFrames(3);
    if (!inHand) Hold("J", 3);
    RunSeconds(1);
    // Stands in for the moment of a blow. If the pad goes during it, the menu waits and opens only
    // after the blocker is lifted, which is why the same check is made twice with different
    // results.
    Core::Input->SetBlocker(kBlow, struck);
    engine::Input::Disconnect(pad);
    RunSeconds(0.5f);
    EXPECT_EQ(Hub().IsShowingMenu() && Hub().Paused(), inHand && !struck);
    EXPECT_EQ(Core::Input->ActiveControllerType(), engine::ControllerKind::Keyboard) << "whose keys the hints name";
    Core::Input->SetBlocker(kBlow, false);
    RunSeconds(0.5f);
    EXPECT_EQ(Hub().IsShowingMenu() && Hub().Paused(), inHand);
    if (inHand) Keys({"Escape"});
    EXPECT_TRUE(Free());
  }
  // The last case has left him in the level that forbids menus. A pulled pad could pause there, a
  // key cannot.
  Keys({"Escape"});
  EXPECT_FALSE(Hub().IsShowingMenu()) << "here no button opens it";
}

TEST_F(PauseTest, EveryPageFitsInEveryLanguage) {
  Core::NewMapManager->RevealAllMap();
  for (const char* id : {"01_GUILT", "03_BEADS"}) Core::TutorialManager->UnlockTutorial(id);
  for (const int language : {0, 1}) {
    Core::Localization->SetLanguageByIdx(language);
    Keys({"Escape"});
    // The Spanish name is written in small letters in the texts, so this also checks that Ú and Ñ
    // are made capital.
    EXPECT_EQ(Map().DistrictText->text, language ? "EL ÚLTIMO AÑO" : "OUTSIDE");
    Hold("Left", 220);
    Look("map");
    Keys({"Keypad 2"});
    Look("far");
    Keys({"O"});
    Look("list");
    for (const char* page : {"Game", "Accessibility", "Video", "Sound", "Tutorial"}) {
      OpenPage(page);
      EXPECT_NE(Options().currentMenu, MENU::OPTIONS);
      Keys({"E"});
      Look(page);
      Keys({"Escape"});
    }
    Hub().AllowSwordHearts(true);  // as in the boss rush's hub, which has no altar
    // Resume closes the menu, so that the Escape of the next round opens it again.
    OpenPage("Resume");
    EXPECT_TRUE(Free() && Hub().CanEquipSwordHearts());
    Hub().AllowSwordHearts(false);
  }
}

}  // namespace
