/*
 * Drives an older set of menus, the map data behind them and the loading of an older save, through
 * key presses and direct calls. SwitchOn adds the scene that holds these screens to the running
 * game and hands back the widget of one of them; Press then types at it, and TearDown takes the
 * scene away again. The first test needs no screen and works on a save file. What lives in Core or
 * in a static instance outlasts a test, so blockers, map data and the camera are put back by the
 * test that changed them.
 */
#include <nlohmann/json.hpp>

#include "GameTest.h"
#include "audio/FMODAudioManager.h"
#include "camera/CameraManager.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "engine/content/Scenes.h"
#include "engine/files/Files.h"
#include "input/InputManager.h"
#include "map/NewMapManager.h"
#include "map/earlier/MapManager.h"
#include "persistence/PersistentManager.h"
#include "persistence/SavedText.h"
#include "player/Zerizazu.h"
#include "ui/UIController.h"
#include "ui/earlier/InGameMenuWidget.h"
#include "ui/earlier/InventoryWidget.h"
#include "ui/earlier/MainMenu.h"
#include "ui/earlier/MapMenuWidget.h"
#include "ui/overlays/FadeWidget.h"

namespace {
using engine::Files;
using engine::Input;
using engine::Json;

class EarlierScreensTest : public GameTest {
 protected:
  // The name picks a child of the scene's root object. It is switched on and given three frames
  // before its widget is returned, so a test never talks to a screen that has not yet run.
  template <class T>
  static T& SwitchOn(const char* name) {
    // Empties the log first, so that the check below sees just what loading this scene wrote.
    ContentFolder::TakeLog();
    engine::Scenes::Load("earlier-screens", engine::Scenes::Mode::Add);
    RunUntil([] { return engine::Scene::FindNamed("earlier"); });
    EXPECT_EQ(ContentFolder::TakeLog(), std::vector<std::string>());
    engine::Object& screen = *engine::Scene::FindNamed("earlier")->Child(name);
    screen.SetActive(true);
    RunFrames(3);
    return *screen.GetBelow<T>();
  }
  // A key is down for 3 frames and up for 12, so the same key twice in a row counts as two
  // presses.
  static void Press(std::initializer_list<const char*> keys) {
    for (const char* key : keys) {
      Input::Set(Input::Keyboard(), Input::Keyboard().Find(key), 1);
      RunFrames(3);
      Input::Set(Input::Keyboard(), Input::Keyboard().Find(key), 0);
      RunFrames(12);
    }
  }
  void TearDown() override {
    if (engine::Scenes::Find("earlier-screens")) engine::Scenes::Unload("earlier-screens");
    RunFrames(3);
  }
};

TEST_F(EarlierScreensTest, AnOldSaveRevealsTheWholeOfEachZoneThatItNames) {
  Core::Persistence->SaveGame(0, true);
  const std::string file = PersistentManager::GetSaveGameFile(0);
  Json saved = SavedText::Parse(*SavedText::FromBase64(*Files::Read(file)));
  const Json zone = {{"filename", "old"}, {"elements", Json::object()}};
  // The total must equal what revealing D01 Z01 alone gives, so the key with three parts and the
  // one for D77 have to add no cells and still let the load succeed.
  saved["commonElements"]["ID_MAPS"]["reveal"] = {{"D01_Z01", zone}, {"D02_Z01_S01", zone}, {"D77_Z01", zone}};
  saved.erase("checksum");  // older saves have none
  Files::Write(file, SavedText::Of(saved));
  ASSERT_TRUE(Core::Persistence->LoadGameWithOutRespawn(0));
  const size_t revealed = Core::NewMapManager->GetAllRevealedCells().size();
  // The second count has to start from nothing, or the cells of the loaded save would be counted
  // again.
  Core::NewMapManager->ResetPersistence();
  Core::NewMapManager->RevealAllZone("D01", "Z01");
  EXPECT_GT(revealed, 20u);
  EXPECT_EQ(revealed, Core::NewMapManager->GetAllRevealedCells().size());
}

TEST_F(EarlierScreensTest, TheMapShowsWhatWasDugScrollsAndReturnsToThePlayer) {
  auto& menu = SwitchOn<MapMenuWidget>("pause");
  menu.Show(true);
  EXPECT_TRUE(menu.elementsWhenDisabled[0]->Active() && menu.zoneCaption->text.empty());
  menu.GoBack();
  EXPECT_FALSE(Core::Input->InputBlocked() || UIController::instance->Paused());

  DataMapReveal& zone = Core::MapManager->mapReveal["D98_Z01"];
  zone.domain = "D98", zone.zone = "Z01", zone.pos = Here();
  zone.width = zone.height = 64;
  zone.map = {{64, 64}, std::vector<unsigned char>(64 * 64 * 4, 255)};
  zone.cells = {{zone, engine::Rect::Around(Here(), {40, 24})}, {zone, engine::Rect::Around(Here({40, 0}), {40, 24})}};
  // The bounds are those of the first cell, so the point 40 further right lies outside the picture
  // and can't be dug.
  zone.mapBounds = zone.cells[0].mapBounds;
  EXPECT_TRUE(Core::MapManager->DigCurrentMask(Here(), false));
  EXPECT_FALSE(Core::MapManager->DigCurrentMask(Here(), false)) << "it was dug before";
  EXPECT_FALSE(Core::MapManager->DigCurrentMask(Here({40, 0}), false)) << "it leaves the picture";

  menu.Show(true);
  RunFrames(2);
  EXPECT_EQ(menu.zoneCaption->text, "![ERROR NO KEY D98_Z01]");
  const int home = menu.mapPosX;
  Press({"Right", "Right", "Up"});
  EXPECT_TRUE(menu.mapPosX > home + 40 && menu.zoneCaption->text.empty());
  Input::Press(InputActions::UI_Contextual);
  RunSeconds(2);
  Input::Release(InputActions::UI_Contextual);
  EXPECT_EQ(menu.mapPosX, home);
  menu.Show(false);
  // The zone was made up for this test and would otherwise stay in the manager.
  Core::MapManager->mapReveal.clear();

  // The numbers fit cells 18 wide and 10 high: 27 / 18 = 1.5 goes up to 2, giving 36, while 25 /
  // 10 = 2.5 goes down to 2, giving 20.
  EXPECT_EQ(menu.SnapToMapCell({27, 25, 0}, true), glm::vec3(36, 20, 0)) << "halves go to the even cell";
  menu.cellPixelFix = {{0, 20, 2}};
  EXPECT_EQ(menu.SnapToMapCell({25, 14, 0}, false), glm::vec3(25, 12, 0));
  // Both coordinates go up to the next even whole number: 7.4 to 8 and -3 to -2.
  menu.SetMapFocusOnPosition(7.4f, -3);
  EXPECT_EQ(glm::ivec2(menu.mapPosX, menu.mapPosY), glm::ivec2(8, -2));
}

TEST_F(EarlierScreensTest, ItsOptionsKeepTheKeysOfTheLivingMenu) {
  // Writes the full set of keys first, as the count below is the measure for what the older
  // options screen leaves behind.
  OptionsWidget::Instance->WriteOptionsToFile();
  const auto stored = [] { return Json::parse(*Files::Read(OptionsWidget::GetPathOptionsSettings())); };
  const size_t keys = stored().size();
  auto& menu = SwitchOn<MapMenuWidget>("pause");
  menu.ShowOptionsOutsideMap();
  RunFrames(3);
  Press({"Up", "Return", "Left", "Return"});
  EXPECT_EQ(stored()["masterVolume"], 90);
  EXPECT_EQ(stored().size(), keys);
  // By the alphabet masterVolume would come before this key, so finding it first shows that the
  // file keeps its own order.
  EXPECT_EQ(stored().begin().key(), "textLanguageIndex");
  menu.GoBack();
  menu.GoBack();
  EXPECT_FALSE(menu.currentlyActive() || Core::Input->InputBlocked());
}

TEST_F(EarlierScreensTest, TheMenuInALevelOpensOnlyWhenNothingElseHoldsThePlayer) {
  auto& menu = SwitchOn<InGameMenuWidget>("in game");
  Core::Input->SetBlocker("DIALOG", true);
  menu.Show(true);
  EXPECT_FALSE(menu.currentlyActive);
  Core::Input->SetBlocker("DIALOG", false);
  // With the other blocker gone the menu opens and sets a blocker of its own, which has to vanish
  // when it closes.
  menu.Show(true);
  EXPECT_TRUE(Core::Input->HasBlocker("INGAME_MENU"));
  Press({"Return"});
  EXPECT_FALSE(menu.currentlyActive || Core::Input->InputBlocked());
}

TEST_F(EarlierScreensTest, OneMessageIsShownAtATime) {
  auto& messages = SwitchOn<InventoryMessages>("inventory");
  messages.ShowMessage(InventoryMessages::Messages::Msg_Prayer2);
  for (const engine::Object* child : messages.Host().Children())
    EXPECT_EQ(child->Active(), child->name == "Msg_Prayer2");
}

TEST_F(EarlierScreensTest, TheTitleLeadsThroughItsDisclaimerToAClearedGame) {
  auto& title = SwitchOn<MainMenu>("title");
  // A flag from a game played before; starting from the title must clear it.
  Core::Events->SetFlag("LEFT_OVER", true);
  Press({"Return", "X"});
  EXPECT_EQ(title.currentState, MainMenu::MenuState::DISCLAIMER) << "that key came too early";
  RunSeconds(5);
  Press({"X"});
  RunSeconds(2.5f);
  EXPECT_FALSE(Core::Events->GetFlag("LEFT_OVER"));
  // The camera rig and the fade are shared with the tests that follow, so both are restored by
  // hand.
  CameraManager::Instance->CameraRig->Host().SetActive(true);
  FadeWidget::instance->ClearFade();
}

}  // namespace
