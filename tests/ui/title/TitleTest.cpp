// Starts the shipped game from its first scene, and presses its way through the menus.
#include <gtest/gtest.h>

#include <filesystem>
#include <nlohmann/json.hpp>

#include "Picture.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "engine/files/Files.h"
#include "engine/input/PressScript.h"
#include "engine/picture/Window.h"
#include "engine/scene/Frame.h"
#include "engine/sound/Sounds.h"
#include "engine/video/VideoPlayer.h"
#include "input/InputManager.h"
#include "levels/SpawnManager.h"
#include "localization/LocalizationManager.h"
#include "persistence/FileTools.h"
#include "persistence/SavedText.h"
#include "player/Zerizazu.h"
#include "progression/GameModeManager.h"
#include "progression/PublicSlotData.h"
#include "progression/TutorialManager.h"
#include "ui/UIController.h"
#include "ui/UIManager.h"
#include "ui/extras/ExtrasMenuWidget.h"
#include "ui/menus/title/Landing.h"
#include "ui/menus/title/NewMainMenu.h"
#include "ui/menus/title/SaveSlot.h"
#include "ui/overlays/FadeWidget.h"
#include "world/interactables/PrieDieu.h"

namespace {
using engine::Files;
using engine::Input;
using engine::Json;
using State = NewMainMenu::MenuState;
using Mode = GameModeManager::GAME_MODES;

// The names of the same buttons on a keyboard and on a pad.
struct Buttons {
  // Each name is looked up with Find on a device, so it must be spelled as that device spells it.
  // Some names repeat: on the keyboard `back` and `pause` are both Escape, and on the pad
  // `convert` and `interact` are both Button 4.
  const char *submit, *back, *down, *left, *remove, *convert, *interact, *pause, *up;
};
// The strings are matched to the fields by position, so a new field needs its value at the same
// place in both tables.
constexpr Buttons kKeys{"Return", "Escape", "Down", "Left", "F", "O", "E", "Escape", "Up"};
constexpr Buttons kPad{"Button 1", "Button 2", "D-Pad Down", "D-Pad Left", "Button 3",
                       "Button 4", "Button 4", "Start",      "D-Pad Up"};

// The tests share one running program. The first SetUp starts it, and later ones go back to the
// menu and delete the saved slots. Whatever else a test changes, such as a settings file or an
// entry it switched on, it has to put back itself.
class TitleTest : public testing::Test {
 protected:
  static constexpr const char* kHill = "D17Z01S01";

  // Asks before each frame, at 60 frames to a second of play, and once more after the last, so a
  // condition that the final frame fulfils still counts. The time is counted in frames, not by the
  // clock.
  template <class F>
  static bool RunUntil(F holds, float seconds = 10) {
    for (int frame = 0; frame < seconds * 60 && !holds(); ++frame) engine::Frame::Run();
    return holds();
  }
  // The condition never holds, so the whole time is played.
  static void RunSeconds(float seconds) {
    RunUntil([] { return false; }, seconds);
  }

  // The pad is connected at the first press of the program and is asked first; a name it doesn't
  // know goes to the keyboard. A press lasts 3 frames, and another 18 pass after the release, so
  // 21 frames go by before the caller continues.
  static void Press(const char* name) {
    static engine::Controller& pad = Input::ConnectJoystick("pad", "pad");
    engine::Controller& device = pad.Find(name) >= 0 ? pad : Input::Keyboard();
    Input::Set(device, device.Find(name), 1);
    RunSeconds(0.05f);
    Input::Set(device, device.Find(name), 0);
    RunSeconds(0.3f);
  }
  // Walks down from the menu's own object, one child for each part of the path. Each child is used
  // at once without a check, so the path has to exist.
  static engine::Object& Part(const std::string& path) {
    engine::Object* part = &Menu().Host();
    for (const auto& name : std::filesystem::path(path)) part = part->Child(name.string());
    return *part;
  }
  // Clicks the middle of a part, wherever the layout has put it. The script counts y from the
  // opposite edge of a picture 360 high: a middle at (320, 100) becomes the click 320 260.
  static void Touch(const std::string& path) {
    const glm::vec3 at = Part(path).Position();
    const engine::Rect area = Part(path).Get<engine::ScreenRect>()->Local().Moved(at);
    const glm::ivec2 middle = area.Centre();
    auto script = engine::PressScript::FromText(
        "0 click " + std::to_string(middle.x) + " " + std::to_string(360 - middle.y), "touch");
    // The script has to set the input of a frame before the engine runs that frame. The remaining
    // frames give the menu time to answer.
    for (int frame = 0; frame < 20; ++frame) script.Play(frame), engine::Frame::Run();
  }

  static NewMainMenu& Menu() { return *UIController::instance->mainMenuWidget.Get(); }
  static SelectSaveSlots& List() { return *Menu().selectSaveSlotsWidget; }
  static SaveSlot& Entry(int slot) { return *List().slots.at(size_t(slot)); }
  static std::string File(int slot) { return PersistentManager::GetSaveGameFile(slot); }
  // The name alone isn't enough: the change must be over and the input free, or the caller's next
  // press would be lost. Core::ready is asked first, so the managers aren't touched while the
  // program is still starting.
  static bool Arrives(const std::string& level) {
    return RunUntil(
        [&] {
          return Core::ready && Core::LevelManager->GetCurrentLevelName() == level &&
                 !Core::LevelManager->InsideChangeLevel && !Core::Input->InputBlocked();
        },
        40);
  }
  // A failed ASSERT leaves only this helper; the test that called it goes on.
  static void ReturnToMenu() {
    Core::Logic->LoadMenuScene();
    ASSERT_TRUE(Arrives("MainMenu"));
    RunSeconds(0.3f);
  }

  // Goes from the first scene through the clip and the landing to the menu, with settings that
  // differ from the usual ones, and then puts language, volume and window back for the tests that
  // follow.
  static void StartProgram() {
    OpenForPictures({1280, 720});
    const std::string options = OptionsWidget::GetPathOptionsSettings();
    // This has to be on the disk before the first scene loads. The checks below depend on both
    // values: index 1 gives the Spanish prompt, and a volume of 30 becomes 0.3.
    engine::Files::Write(options, R"({"textLanguageIndex": 1, "masterVolume": 30})");
    engine::Scenes::Load("Splash");
    ASSERT_TRUE(RunUntil([] { return engine::Scene::FindAny<engine::VideoPlayer>(); }, 0.1f));
    Press("Space");
    Picture("opening");
    ASSERT_FALSE(engine::Scene::FindAny<Landing>()) << "nothing skips the clip";
    ASSERT_TRUE(RunUntil([] { return engine::Scene::FindAny<Landing>(); }, 1.6f));
    // Pressed as soon as the landing exists. It must not count, which is checked further down,
    // where the landing still waits in PRESS.
    Press("Space");
    RunSeconds(1);
    Picture("landing");
    const auto* prompt = engine::Scene::FindNamed("prompt")->Get<engine::Text>();
    EXPECT_EQ(prompt->text, "Pulsa para empezar") << "it speaks the player's language";
    // The scale of 2 comes last, which gives back the window of 1280 by 720 that was opened above.
    for (const int scale : {3, 2}) {
      engine::Window::SetSize({640 * scale, 360 * scale});
      EXPECT_EQ(engine::Canvas::pixelsPerPoint, scale) << "it is as large as the menu, also in another window";
    }
    EXPECT_EQ(engine::Sounds::MasterVolume(), 0.3f);
    engine::Sounds::SetMasterVolume(1);
    // The file and the two settings taken from it are undone here, as later tests compare English
    // texts.
    std::filesystem::remove(options);
    LocalizationManager::SetLanguageByIdx(0);
    ASSERT_EQ(engine::Scene::FindAny<Landing>()->currentState, Landing::MenuState::PRESS) << "that key came too early";
    // Core becomes ready only after the landing. SetUp uses the same flag to tell whether the
    // program still has to be started.
    EXPECT_TRUE(Core::preinit && !Core::ready);
    Press(kPad.submit);
    ASSERT_TRUE(Arrives("MainMenu"));
    RunSeconds(0.3f);
    Picture("menu");
  }

  // The notice is closed before a test begins, as it would otherwise take the first press. It may
  // never come, so the wait for it is short and its failure is no error.
  void SetUp() override {
    if (!Core::ready) return StartProgram();
    ReturnToMenu();
    // A slot that an earlier test finished has opened the boss rush, which is announced once.
    if (RunUntil([] { return UIController::instance->modeUnlockedWidget->isOpen; }, 1.2f))
      Press(kKeys.submit), RunSeconds(0.5f);
    for (int slot = 0; slot < PersistentManager::MAX_SLOTS; ++slot) Core::Persistence->DeleteSaveGame(slot);
  }

  // Saves a game from the menu's level; `change` may alter the slot's JSON.
  template <class F>
  static void WriteSlot(int slot, F change) {
    // Without the reset the slot would hold what an earlier test left behind. The flag marks the
    // intro as already played, so a continued game goes straight to the hill.
    Core::Logic->ResetAllData();
    Core::Events->SetFlag("D17Z01S01_INTRO", true);
    Core::SpawnManager->SetInitialSpawn(kHill);
    Core::Persistence->SaveGame(slot, true);
    // No slot may stay the automatic one, or a later save of the game could write over what is
    // prepared here.
    PersistentManager::ResetAutomaticSlot();
    // Both results are used unchecked, which relies on the save above having written the file in
    // Base64.
    Json saved = SavedText::Parse(*SavedText::FromBase64(*Files::Read(File(slot))));
    // The checksum belongs to the unchanged contents and would no longer fit once `change` has
    // altered them.
    saved.erase("checksum");
    change(saved);
    Files::Write(File(slot), SavedText::Of(saved));
  }
  static void WriteSlot(int slot) {
    WriteSlot(slot, [](Json&) {});
  }
  // An empty entry for this one scene is enough for the slot to count as finished, which
  // converting it requires.
  static void Finish(Json& saved) { saved["sceneElements"]["d07z01s03"] = Json::object(); }
};

// The same round is played twice in slot 1, first with keys and then with the pad. The second can
// start only because the first deletes its slot and ends in the main menu.
TEST_F(TitleTest, ANewGameIsSavedAtAnAltarContinuedAndDeletedWithKeysAndWithAPad) {
  for (const Buttons& buttons : {kKeys, kPad}) {
    SCOPED_TRACE(buttons.submit);
    Press(buttons.submit);
    Press(buttons.down);
    ASSERT_EQ(List().SelectedSlot, 1);
    Press(buttons.submit);
    // A tutorial could open over the level and take the presses meant for the altar.
    Core::TutorialManager->TutorialsEnabled = false;
    ASSERT_TRUE(RunUntil([] { return Core::Events->GetFlag("D17Z01S01_INTRO"); }, 40));
    ASSERT_TRUE(Arrives(kHill));
    EXPECT_FALSE(Menu().Host().Active());
    const glm::vec3 altar = engine::Scene::FindAny<PrieDieu>()->Position();
    Core::Logic->Zerizazu->Teleport(altar);  // he gets up a few steps away from it
    RunSeconds(0.2f);
    Press(buttons.interact);
    ASSERT_TRUE(RunUntil([] { return Core::Persistence->ExistSlot(1); }));
    ASSERT_TRUE(Arrives(kHill));
    // Set after the altar has saved, so the 77 found in the list later can only come from the save
    // made on leaving.
    Core::Logic->Zerizazu->Stats.Purge.SetCurrent(77);
    // Four units off, so that continuing at the altar can be told from continuing where he stood.
    Core::Logic->Zerizazu->Teleport(altar + glm::vec3(4, 0, 0));

    int writes = 0;
    // The handler writes to a local variable, so it is tied to an object that is declared after
    // `writes` and therefore destroyed before it.
    const engine::Referable counter;
    FileTools::OnWritten.Add(&counter, [&writes](const std::string& path, bool) {
      // Only the slot's own file counts; a backup has another path and adds nothing.
      writes += path == PersistentManager::GetSaveGameFile(1);
    });
    // The button that converts a slot also leads from the map to the options.
    for (const char* button : {buttons.pause, buttons.convert, buttons.up, buttons.up, buttons.submit}) Press(button);
    ASSERT_TRUE(Arrives("MainMenu"));
    EXPECT_EQ(writes, 1) << "a slow disk holds him up only once";
    RunSeconds(0.3f);
    Press(buttons.submit);
    EXPECT_TRUE(Entry(0).IsEmpty && Entry(2).IsEmpty);
    EXPECT_EQ(Entry(1).ZoneText->text, "Hill of Swords");
    EXPECT_EQ(Entry(1).PurgeText->text, "77");
    Press(buttons.down);
    Press(buttons.submit);
    ASSERT_TRUE(Arrives(kHill));
    EXPECT_NEAR(Core::Logic->Zerizazu->Position().x, altar.x, 0.5);
    EXPECT_TRUE(engine::Scene::FindAny<PrieDieu>()->Ligthed());
    EXPECT_EQ(Core::Logic->Zerizazu->Stats.Purge.Current(), 77);
    EXPECT_TRUE(Core::GameModeManager->IsCurrentMode(Mode::NEW_GAME));

    ReturnToMenu();
    // The last submit answers the question with the choice it opens on, which has to be no.
    for (const char* button : {buttons.submit, buttons.down, buttons.remove, buttons.submit}) Press(button);
    EXPECT_TRUE(Core::Persistence->ExistSlot(1)) << "the question opens on no";
    // One step to the left goes from no to yes, so this time the slot goes, together with its
    // backup.
    for (const char* button : {buttons.remove, buttons.left, buttons.submit}) Press(button);
    EXPECT_FALSE(Core::Persistence->ExistSlot(1) || Core::Persistence->ExistBackupSlot(1));
    EXPECT_TRUE(Entry(1).IsEmpty && List().SelectedSlot == 0);
    Press(buttons.back);
    ASSERT_EQ(Menu().State(), State::MENU);
  }
}

TEST_F(TitleTest, TheHiddenBossRushIsSkipped) {
  // The boss rush entry lies between these two but is inactive, so one step down from the campaign
  // must reach the options and one step up must lead back.
  Part("main/list/campaign").Get<engine::Selectable>()->Select();
  RunSeconds(0.1f);
  Press("Down");
  EXPECT_EQ(engine::Interface::Selected()->name, "options");
  Press("Up");
  EXPECT_EQ(engine::Interface::Selected()->name, "campaign");
}

TEST_F(TitleTest, TheInventoryStaysShut) {
  // Called directly while the main menu is shown, where neither call may open the inventory.
  UIController::instance->ToggleInventoryMenu();
  UIController::instance->ShowUnlockSKill();
  EXPECT_TRUE(UIController::instance->IsInventoryClosed());
}

// Suppose a wrong key empties what was entered. Left is wrong, Up is the first right key and the
// first Up of the sequence is the second; the next Up stands where Down is due and empties it
// again, so the rest fits nothing. Only the second full round is heard. Comparing just the last
// eight keys would already accept the first round.
TEST_F(TitleTest, AWrongFlickEmptiesTheHiddenSequence) {
  // Counts how often the sound has played so far, so the checks compare with the count taken at
  // the start.
  const auto heard = [] { return engine::Sounds::Played(Menu().SkinUnlockedSFX).size(); };
  const auto enter = [] {
    for (const char* key : {"Up", "Up", "Down", "Down", "Left", "Right", "Left", "Right"}) Press(key);
  };
  const size_t before = heard();
  Press("Left");
  Press("Up");
  enter();
  EXPECT_EQ(heard(), before);
  enter();
  EXPECT_EQ(heard(), before + 1);
  Press(kKeys.back);  // closes the news of the skin
  EXPECT_TRUE(RunUntil([] { return !UIController::instance->IsUnlockActive(); }));
}

TEST_F(TitleTest, TheOptionsTakeTheInputAndGiveItBack) {
  for (const char* leave : {kKeys.back, "Start"}) {
    Touch("main/list/options");
    Picture("options");
    Press("Up");  // around, past the entries that need a running game
    Press(kKeys.submit);
    EXPECT_EQ(OptionsWidget::Instance->currentMenu, OptionsWidget::MENU::AUDIO);
    Press(kKeys.back);
    Press(leave);
    ASSERT_EQ(Menu().State(), State::MENU);
    RunSeconds(0.3f);
    // Something in the list has to be selected again, or keys and pad would have nothing to move
    // from.
    EXPECT_TRUE(engine::Interface::Selected() && engine::Interface::Selected()->IsWithin(Part("main/list")));
  }
}

TEST_F(TitleTest, TheBossRushLeavesItsEntryLit) {
  engine::Selectable& entry = *Menu().BossRushButton;
  // The entry is hidden here, so the test shows it by hand and hides it again at the end, as the
  // menu outlives the test.
  entry.Host().SetActive(true);
  entry.Select();
  RunSeconds(0.1f);
  const engine::Text& text = *entry.Host().GetBelow<engine::Text>();
  // A copy, because `text` is a reference and its colour changes while the boss rush menu is open.
  const engine::Colour lit = text.colour;
  Press(kKeys.submit);
  ASSERT_EQ(Menu().State(), State::BOSSRUSH);
  RunSeconds(1);
  Press(kKeys.back);
  ASSERT_TRUE(RunUntil([] { return Menu().State() == State::MENU; }));
  RunSeconds(0.3f);
  EXPECT_TRUE(text.colour == lit);
  entry.Host().SetActive(false);
}

// A touch picks a slot without moving the selection of the pad, so a cancelled question could
// leave the wrong slot marked. Slots 0 and 2 are finished and can be converted; slot 1 is not.
TEST_F(TitleTest, ACancelledTouchDoesNotChooseWhatIsDeletedOrConvertedLater) {
  WriteSlot(0, Finish);
  WriteSlot(1);
  WriteSlot(2, Finish);
  Touch("main/list/campaign");
  Touch("slots/slot 0/buttons/delete");
  Picture("delete");
  Touch("slots/box/no");
  // Goes down to slot 1 and confirms. If the touch on slot 0 were still remembered, that one would
  // vanish instead.
  for (const char* button : {kPad.down, kPad.remove, kPad.left, kPad.submit}) Press(button);
  EXPECT_TRUE(Core::Persistence->ExistSlot(0) && !Core::Persistence->ExistSlot(1));
  // Stands for a yes that arrives when no question is open any more.
  List().OnConfirmationDelete();
  EXPECT_TRUE(Core::Persistence->ExistSlot(0)) << "a second yes answers no question";

  Touch("slots/slot 0/buttons/convert");
  Picture("convert");
  // Takes back the question about slot 0 and goes two steps down to slot 2, past the slot that was
  // just deleted.
  for (const char* button : {kPad.back, kPad.down, kPad.down, kPad.convert}) Press(button);
  Touch("slots/box/yes");
  ASSERT_TRUE(RunUntil([] { return Core::LevelManager->GetCurrentLevelName() == kHill; }));
  EXPECT_TRUE(Core::GameModeManager->IsCurrentMode(Mode::NEW_GAME_PLUS));
  EXPECT_FALSE(Core::Persistence->GetSlotData(0)->persistence->IsNewGamePlus);
  EXPECT_EQ(Core::Persistence->GetSlotData(2)->persistence->NewGamePlusUpgrades, 1);
  // WriteSlot had set this flag, but a converted game begins anew and plays its intro again.
  ASSERT_TRUE(RunUntil([] { return Core::Events->GetFlag("D17Z01S01_INTRO"); }, 40));
}

TEST_F(TitleTest, EntriesShowTimeCompletionAndMedals) {
  // It has to return a reference; with a plain auto result the update would change a copy, and the
  // slot would stay as it was.
  const auto summary = [](Json& saved) -> Json& { return saved["commonElements"]["ID_PERSISTENT_MANAGER"]; };
  WriteSlot(0, [&](Json& saved) {
    // Values just below a limit: 3599 seconds are still 59 minutes, 33.333 is shown with two
    // decimals, and 12345.9 is cut to 12345, not rounded up.
    summary(saved).update({{"Time", 3599.0}, {"Percent", 33.333}, {"Purge", 12345.9}});
    Finish(saved);
  });
  WriteSlot(1, [&](Json& saved) {
    // 3600 seconds are exactly 1h 0m, and 151.5 percent is shown as 150.
    summary(saved).update({{"Time", 3600.0}, {"Percent", 151.5}, {"IsNewGamePlus", true}});
    Json& penitences = saved["commonElements"]["ID_PENITENCE"];
    // One penitence is completed, the next abandoned and the third under way, so each of the three
    // medal pictures is needed once.
    penitences["allPenitences"][0]["Completed"] = penitences["allPenitences"][1]["Abandoned"] = true;
    penitences["currentPenitence"] = penitences["allPenitences"][2];
  });
  Touch("main/list/campaign");
  Picture("slots");
  EXPECT_EQ(Entry(0).InfoText->text, "59m on the road, 33.33% done");
  EXPECT_EQ(Entry(0).PurgeText->text, "12345");
  EXPECT_EQ(Entry(1).InfoText->text, "1h 0m on the road, 150% done");
  EXPECT_TRUE(Entry(1).ngObject->Active() && !Entry(1).ButtonUpgradeGamePlus->Active());
  const auto& medals = List().PenitencesConfig;
  for (const auto& [id, sprite] :
       {std::pair{"PE01", medals[0].Completed}, {"PE02", medals[1].Missing}, {"PE03", medals[2].InProgress}})
    EXPECT_TRUE(Part("slots/slot 1/frame/medals/Penitence_" + std::string(id)).Get<engine::Image>()->sprite == sprite);
  Touch("slots/hints/back");
  EXPECT_EQ(Menu().State(), State::MENU);
}

TEST_F(TitleTest, ADamagedSlotWarnsAndIsSetAsideForANewGame) {
  // The name for a damaged file is already taken for the slot but not for its backup, so the two
  // have to be set aside under different endings.
  Files::Write(File(0), "rubbish");
  Files::Write(File(0) + "_damaged", "an earlier loss");
  Files::Write(PersistentManager::GetSaveGameBackupFile(0), "more rubbish");
  Touch("main/list/campaign");
  // Neither key may do anything while the warning is shown: the list stays open and no slot is
  // selected yet.
  Press(kKeys.submit);
  Press(kKeys.back);
  Picture("warning");
  EXPECT_EQ(Part("slots/warning").Get<engine::Group>()->alpha, 1);
  EXPECT_TRUE(List().IsShowing && List().SelectedSlot == -1 && Entry(0).IsEmpty);
  ASSERT_TRUE(RunUntil([] { return List().SelectedSlot == 0; }, 2));
  Touch("slots/slot 0");
  ASSERT_TRUE(RunUntil([] { return !Menu().Host().Active(); }, 2));
  ASSERT_TRUE(RunUntil([] { return Core::Events->GetFlag("D17Z01S01_INTRO"); }, 40));
  EXPECT_EQ(Files::Read(File(0) + "_damaged"), "an earlier loss");
  // The earlier loss keeps its name, and the new one gets the next number.
  EXPECT_EQ(Files::Read(File(0) + "_damaged2"), "rubbish");
  EXPECT_EQ(Files::Read(PersistentManager::GetSaveGameBackupFile(0) + "_damaged"), "more rubbish");
}

TEST_F(TitleTest, TheBackupOfAnUnreadableSlotIsPlayedInAnotherOne) {
  WriteSlot(0);
  // The backup has to be made while the slot can still be read.
  ASSERT_TRUE(Core::Persistence->BackupSlot(0));
  std::filesystem::remove(File(0));
  // Nothing is mapped at the start of a process's memory, so the read fails although the file
  // exists.
  std::filesystem::create_symlink("/proc/self/mem", File(0));  // it opens, and reading it fails
  Touch("main/list/campaign");
  Picture("unreadable");
  EXPECT_TRUE(!Entry(0).IsEmpty && !Entry(0).CanLoad && Entry(1).IsEmpty);
  Press(kKeys.submit);
  Picture("backup");
  // Left moves to yes. The backup is then played in slot 1, the first empty one, and neither the
  // link nor the backup of slot 0 is touched.
  for (const char* key : {kKeys.left, kKeys.submit}) Press(key);
  ASSERT_TRUE(Arrives(kHill));
  EXPECT_EQ(PersistentManager::GetAutomaticSlot(), 1);
  EXPECT_TRUE(std::filesystem::is_symlink(File(0)) && Core::Persistence->ExistBackupSlot(0));
  EXPECT_FALSE(Core::Persistence->SetSlotAside(0)) << "nor does a new game take its place";
}

// Tried once by continuing and once by converting. Afterwards no slot may be the automatic one, or
// the next save would replace the player's file.
TEST_F(TitleTest, ASlotThatFailsToLoadLeadsBackToTheMenuAndIsNotWritten) {
  for (const bool convert : {false, true}) {
    WriteSlot(0, Finish);
    Touch("main/list/campaign");
    // Damaged only after the list has read it, so the entry still offers the game and the failure
    // comes while loading.
    Files::Write(File(0), "rubbish");
    if (convert) Press(kKeys.convert);
    Touch(convert ? "slots/box/yes" : "slots/hints/continue");
    EXPECT_TRUE(RunUntil([] { return Menu().State() == State::MENU && Menu().Host().Active(); }, 2));
    EXPECT_TRUE(RunUntil([] { return !Core::UI->Fade->IsActive(); }, 2)) << "the menu is seen again";
    EXPECT_EQ(PersistentManager::GetAutomaticSlot(), -1);
    EXPECT_EQ(Files::Read(File(0)), "rubbish");
  }
}

TEST_F(TitleTest, TheBackgroundIsStoredOnlyWhenItIsChosen) {
  const std::string path = PersistentManager::GetPathAppSettings(PersistentManager::APP_SETTINGS_PATH);
  const auto shows = [](int index) { return Menu().background->sprite == Menu().availableBackgrounds[size_t(index)]; };
  // Each row holds the latest background the player has seen, the chosen one and the one to be
  // shown. With 2 as the latest, 3 is new and is shown although 1 was chosen; otherwise the choice
  // counts, kept within the range, so -2 gives 0 and 7 gives 3.
  for (const auto& [latest, chosen, shown] : {std::tuple{2, 1, 3}, {3, -2, 0}, {3, 1, 1}, {3, 2, 2}, {3, 7, 3}}) {
    Files::Write(path, SavedText::Of({{"latest_background_index", latest}, {"main_menu_background", chosen}}));
    Menu().ShowChooseBackground();
    // Looks at another background and then backs out, which must bring back the stored one.
    Press(kKeys.left);
    Press(kKeys.back);
    EXPECT_TRUE(shows(shown)) << latest << " " << chosen;
    Picture("background-" + std::to_string(shown));
  }
  std::filesystem::remove(path);
  Menu().ShowChooseBackground();
  RunSeconds(0.1f);
  // One step on from the last background goes round to the first, so 0 is both shown and stored.
  Touch("choice/next");
  Picture("choice");
  Press(kKeys.submit);
  EXPECT_TRUE(shows(0) && Menu().State() == State::MENU);
  EXPECT_EQ(PersistentManager::ReadAppSettings(path)["main_menu_background"], 0);

  // A file that can't be read is left alone even when a background is chosen.
  Files::Write(path, "rubbish");
  Menu().ShowChooseBackground();
  Press(kKeys.submit);
  EXPECT_EQ(Files::Read(path), "rubbish");
  std::filesystem::remove(path);
}

TEST_F(TitleTest, AMinuteWithoutInputShowsTheAttractClipUntilAButtonIsPressed) {
  WriteSlot(0);
  Touch("main/list/campaign");
  Press(kKeys.remove);
  // 0.3 seconds have already passed since the key was released, so this ends at 59.3 seconds, just
  // short of the minute.
  RunSeconds(59);
  EXPECT_TRUE(Core::Logic->IsMenuScene());
  ASSERT_TRUE(Arrives("AttrackMode"));
  RunSeconds(7);
  Picture("attract");
  EXPECT_TRUE(Core::Logic->IsAttrackScene() && !Menu().Host().Active());
  Press(kPad.submit);
  ASSERT_TRUE(Arrives("MainMenu"));
  Touch("main/list/campaign");
  // The question that was open when the clip began must be gone, with its slot still there.
  EXPECT_TRUE(Menu().State() == State::SLOT && !List().IsConfirming && Core::Persistence->ExistSlot(0));

  Press(kKeys.back);
  Touch("main/list/extras");
  ASSERT_TRUE(UIController::instance->extrasMenu->currentlyActive());
  // The minute, and a few seconds for the change of scene.
  ASSERT_TRUE(RunUntil([] { return Core::Logic->IsAttrackScene(); }, 65));
  EXPECT_FALSE(UIController::instance->extrasMenu->currentlyActive());
}

}  // namespace
