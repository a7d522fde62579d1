/*
 * Plays through the extras screen with keys, touches and a pad, and checks what it leaves in the
 * settings file. OpenMenu brings up the main menu and OpenExtras goes on from there, so they are
 * called in that order; the tests then walk the pages by counted key presses. Skins, patch notes
 * and unlocked modes share one settings file, which is why several tests write it, initialise a
 * manager anew and look at what was read back. Some steps also take a picture of the window.
 */
#include <filesystem>
#include <nlohmann/json.hpp>

#include "GameTest.h"
#include "Picture.h"
#include "core/LogicManager.h"
#include "engine/files/Files.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/Window.h"
#include "input/InputManager.h"
#include "persistence/AppSettings.h"
#include "persistence/PersistentManager.h"
#include "persistence/SavedText.h"
#include "player/Zerizazu.h"
#include "progression/AchievementsManager.h"
#include "progression/ColorPaletteManager.h"
#include "progression/GameModeManager.h"
#include "progression/PatchNotesManager.h"
#include "ui/UIController.h"
#include "ui/controls/MenuButton.h"
#include "ui/extras/AchievementElementWidget.h"
#include "ui/extras/ExtrasMenuWidget.h"
#include "ui/extras/PatchNotesWidget.h"
#include "ui/menus/title/NewMainMenu.h"

namespace {
using engine::Files;
using engine::Input;
using Page = ExtrasMenuWidget::MENU;

class ExtrasTest : public GameTest {
 protected:
  // Static initialisers, so the level is registered and the window opened once for the program and
  // not for each test.
  static inline const bool level = AddLevel("D98Z01S02");
  static inline const bool window = OpenForPictures({1280, 720});

  static UIController& Hub() { return *UIController::instance; }
  static ExtrasMenuWidget& Extras() { return *Hub().extrasMenu.Get(); }
  static ColorPaletteManager& Skins() { return *Core::ColorPaletteManager; }
  static std::string SettingsFile() {
    return PersistentManager::GetPathAppSettings(PersistentManager::APP_SETTINGS_PATH);
  }

  static void Press(std::initializer_list<const char*> keys) {
    for (const char* key : keys) {
      Input::Set(Input::Keyboard(), Input::Keyboard().Find(key), 1);
      RunFrames(3);
      Input::Set(Input::Keyboard(), Input::Keyboard().Find(key), 0);
      RunFrames(12);
    }
  }
  // Finds the centre of the part in the interface's 640 by 360 units and scales it to window
  // pixels: in a window of 1280 by 720 the point (320, 180) becomes (640, 360). The pointer is
  // moved before the button goes down, so the press lands on that part.
  static void Touch(const engine::Object& root, const char* path) {
    Input::Point(root.Child(path)->Get<engine::ScreenRect>()->World().Centre() * glm::vec2(engine::Window::Size()) /
                 glm::vec2(640, 360));
    Input::Press(engine::MouseButton::Left);
    RunFrames(2);
    Input::Release(engine::MouseButton::Left);
    RunFrames(12);
  }
  static void OpenMenu() {
    Core::Logic->Zerizazu->Host().SetActive(false);  // as in the menu's level
    Hub().ShowMainMenu();
    RunSeconds(2);
  }
  // Selects the entry directly, so it doesn't depend on where the selection stood. It returns
  // nothing because ASSERT can only be used in a void function.
  static void OpenExtras() {
    engine::Interface::Select(Hub().mainMenuWidget->Host().Child("main")->Child("list")->Child("extras"));
    Press({"Return"});
    ASSERT_TRUE(Extras().currentlyActive());
  }
};

TEST_F(ExtrasTest, ASkinIsUnlockedByItsDeedChosenWornAndKeptOverARestart) {
  OpenMenu();
  // Typed in the main menu, this sequence unlocks ZERIZAZU_KONAMI, the skin that the row offers
  // further down.
  Press({"Up", "Up", "Down", "Down", "Left", "Right", "Left", "Right"});
  ASSERT_TRUE(Hub().IsUnlockActive());
  RunSeconds(1);
  Picture("unlock");
  Press({"Escape"});
  // The notice takes some frames to go after Escape, and the extras are opened only once it has.
  ASSERT_TRUE(RunUntil([] { return !Hub().IsUnlockActive(); }));
  RunFrames(5);
  Picture("menu");
  OpenExtras();
  Picture("extras");
  // The second step down is the row of skins. Escape there leads back to the list and not out of
  // the screen, so the same steps can be repeated below.
  Press({"Down", "Down", "Return", "Right", "Escape"});
  EXPECT_EQ(Skins().GetCurrentColorPaletteId(), "ZERIZAZU_DEFAULT") << "back keeps what is worn";
  Press({"Down", "Down", "Return", "Left"});
  EXPECT_EQ(Extras().currentSkin, "ZERIZAZU_KONAMI") << "the row wraps, and passes over what is locked";
  Picture("skins");
  // Return puts the skin on and goes back to the list, so a single Escape then closes the whole
  // screen.
  Press({"Return", "Escape"});
  EXPECT_FALSE(Extras().currentlyActive() || Core::Input->InputBlocked());
  EXPECT_EQ(Hub().mainMenuWidget->State(), NewMainMenu::MenuState::MENU);

  // Plays a restart: the default is set in memory, then the manager reads its settings again. The
  // skin found on the figure below can therefore only have come from the file.
  Skins().SetCurrentColorPaletteId("ZERIZAZU_DEFAULT");
  Skins().Initialize();
  Hub().HideMainMenu();
  Enter("D98Z01S02");
  RunSeconds(1);
  Picture("worn");
  // Looks at the palette texture on the player's own material, since the id alone would not show
  // that the figure is drawn with it.
  const auto* figure = Core::Logic->Zerizazu->Host().GetBelow<ColorPaletteSwapper>()->Get<engine::SpriteRenderer>();
  EXPECT_EQ(figure->SharedMaterial()->GetTexture("_PaletteTex"),
            Skins().GetColorPaletteById("ZERIZAZU_KONAMI")->StandaloneTexture());

  // Locking the skin that is worn must also put the default back, and in the file, not just in
  // memory.
  Skins().LockColorPalette("ZERIZAZU_KONAMI");
  EXPECT_EQ(AppSettings::Read()["CURRENT_SKIN"], "ZERIZAZU_DEFAULT");
}

TEST_F(ExtrasTest, OddSettingsLeaveTheUsualSkinOnAndADamagedFileIsKeptAside) {
  // Among the cases are a skin that is still locked, one that is marked unlocked but doesn't
  // exist, a number in place of a name, JSON that breaks off and text that isn't Base64. None may
  // change the skin, and a false entry must not lock ZERIZAZU_BACKER.
  for (const std::string& text :
       {SavedText::Of({{"CURRENT_SKIN", "ZERIZAZU_ALMS"}, {"ZERIZAZU_BACKER_UNLOCKED", false}}),
        SavedText::Of({{"CURRENT_SKIN", "GONE"}, {"GONE_UNLOCKED", true}}), SavedText::Of({{"CURRENT_SKIN", 3}}),
        std::string(), SavedText::ToBase64("{\"torn"), std::string("rubbish!")}) {
    Files::Write(SettingsFile(), text);
    Skins().Initialize();
    EXPECT_EQ(Skins().GetCurrentColorPaletteId(), "ZERIZAZU_DEFAULT");
    EXPECT_TRUE(Skins().IsColorPaletteUnlocked("ZERIZAZU_BACKER") && !Skins().IsColorPaletteUnlocked("ZERIZAZU_ALMS"));
  }
  // The last text of the loop is the one that the copy has to hold, while the settings file itself
  // is readable again.
  EXPECT_EQ(Files::Read(SettingsFile() + "_damaged"), "rubbish!");
  EXPECT_EQ(AppSettings::Read()["ZERIZAZU_DELUXE_UNLOCKED"], true);
}

TEST_F(ExtrasTest, TheListShowsAchievementsAsTheyAreAndChangesNone) {
  for (const bool granted : {false, true}) {
    Core::GameModeManager->ChangeMode(GameModeManager::GAME_MODES::NEW_GAME);
    if (granted) Core::AchievementsManager->GrantAchievement("AC01");
    // Adds 20 in both passes. The 40 checked at the end shows that opening the list neither added
    // to the progress nor lost it.
    Core::AchievementsManager->AddAchievementProgress("AC02", 20);
    OpenMenu();
    OpenExtras();
    Press({"Down", "Return"});
    ASSERT_EQ(Extras().currentMenu, Page::ACHIEVEMENT);
    const engine::Object& row = *Extras().AchivementsCache.at("AC01");
    // The row must have the unlocked background exactly when the achievement was granted, so the
    // two passes check both directions.
    EXPECT_EQ(row.Get<engine::Image>()->sprite == row.Get<AchievementElementWidget>()->BgUnlocked, granted);
    Picture("achievements");
    Press({"Down"});
    // Moving the selection down has to scroll the list along with it.
    EXPECT_LT(Extras().AchievementScrollView->scrollRect->Vertical(), 1);
    Press({"Escape", "Escape"});
  }
  EXPECT_EQ(Extras().AchivementsCache.size(), Core::AchievementsManager->Achievements.size());
  EXPECT_EQ(Core::AchievementsManager->CheckAchievementProgress("AC02"), 40);
}

TEST_F(ExtrasTest, TheListLeadsToTheNotesAndToTheBackground) {
  OpenMenu();
  OpenExtras();
  // Three steps up reach the notes and two reach the background, so a new entry among them changes
  // these counts.
  Press({"Up", "Up", "Up", "Return"});
  EXPECT_TRUE(Hub().IsPatchNotesShowing());
  Picture("notes");
  Press({"Return", "Escape"});
  EXPECT_FALSE(Hub().IsPatchNotesShowing() || Extras().currentlyActive());
  // Back in the main menu the selected entry has to look selected too, not merely be so.
  const auto* entry = engine::Interface::Selected()->Get<MenuButton>();
  EXPECT_TRUE(entry->buttonText->colour == entry->textColorHighlighted);
  OpenExtras();
  Press({"Up", "Up", "Return"});
  EXPECT_EQ(Hub().mainMenuWidget->State(), NewMainMenu::MenuState::CHOOSE_BACKGROUND);
  Press({"Escape"});
}

TEST_F(ExtrasTest, NewNotesAndANewModeAreEachAnnouncedOnceAndKeepEachOthersKeys) {
  OpenMenu();
  const engine::Ref<PatchNotesList> list = engine::Assets::Get<PatchNotesList>("Patch Notes/PATCH_NOTES_LIST");
  // With 1.1 already seen, 1.2 and 1.10 are new, although 1.10 would sort before 1.2 as text. The
  // older 1.0 is not announced even though it was never marked as seen, nor is 1.1.1, and the
  // stray x must do no harm.
  list->patchNotesList = {{"1.0"}, {"1.1"}, {"1.1.1"}, {"1.2"}, {"1.10"}};
  AppSettings::WriteAndUpload({{"seen_patch_notes", "1.1,x"}}, "test");
  Core::PatchNotesManager->Initialize();
  EXPECT_EQ(Core::PatchNotesManager->GetPatchNotesToBeMarkedAsNew(), (std::vector<std::string>{"1.2", "1.10"}));
  // Notes are still waiting at this point, so they come first and the mode's message has to wait
  // until they are closed.
  Hub().ShowModeUnlockedWidget(ModeUnlockedWidget::ModesToUnlock::BossRush);
  RunSeconds(2);
  EXPECT_TRUE(Hub().IsPatchNotesShowing() && !Hub().modeUnlockedWidget->isOpen);
  Press({"Escape", "Down"});
  engine::Interface::Select(Hub().mainMenuWidget->Host().Child("main")->Child("list")->Child("campaign"));
  Press({"Return"});
  EXPECT_EQ(Hub().mainMenuWidget->State(), NewMainMenu::MenuState::MENU) << "a press during its fade reaches the menu";
  ASSERT_TRUE(RunUntil([] { return Hub().modeUnlockedWidget->isOpen; })) << "a press during its fade does not close it";
  Picture("mode");
  Press({"Return"});

  // The same calls a second time: both announcements are now on record in the file, so neither may
  // appear.
  Core::PatchNotesManager->Initialize();
  Hub().ShowModeUnlockedWidget(ModeUnlockedWidget::ModesToUnlock::BossRush);
  RunSeconds(2);
  EXPECT_FALSE(Hub().IsPatchNotesShowing() || Hub().IsModeUnlockedShowing() || Extras().currentlyActive());
  const engine::Json stored = AppSettings::Read();
  // New versions are appended to the old text, which stays as it was, x included.
  EXPECT_EQ(stored["seen_patch_notes"], "1.1,x,1.2,1.10");
  EXPECT_TRUE(stored["bossrush_unlocked"] == true && stored.contains("CURRENT_SKIN"));
}

TEST_F(ExtrasTest, AFingerAndAPadChooseASkin) {
  OpenMenu();
  OpenExtras();
  const engine::Object& screen = Extras().Host();
  Touch(screen, "list/Selection/SkinSelector");
  ASSERT_EQ(Extras().currentMenu, Page::SKINSELECTOR);
  Touch(screen, "skins/Selection/DELUXE");
  EXPECT_EQ(Extras().currentSkin, "ZERIZAZU_DELUXE");
  // One step left of ZERIZAZU_DELUXE is ZERIZAZU_BACKER, and one more, made with the stick below,
  // is ZERIZAZU_DEFAULT.
  Touch(screen, "skins/arrows/left");
  Touch(screen, "prompts/accept");
  EXPECT_EQ(Skins().GetCurrentColorPaletteId(), "ZERIZAZU_BACKER");

  engine::Controller& pad = Input::ConnectJoystick("Pad", "0300");
  for (const char* button : {"D-Pad Down", "D-Pad Down", "Button 1", "Left Stick Left", "Button 1"}) {
    Input::Set(pad, pad.Find(button), 1);
    RunFrames(3);
    Input::Set(pad, pad.Find(button), 0);
    RunFrames(12);
  }
  // Taken away again, so that no later test runs with a pad connected.
  Input::Disconnect(pad);
  EXPECT_EQ(Skins().GetCurrentColorPaletteId(), "ZERIZAZU_DEFAULT");
  Touch(screen, "prompts/back");
  EXPECT_FALSE(Extras().currentlyActive());
}

}  // namespace
