#include <cstdlib>

#include "../Trial.h"
#include "core/EventManager.h"
#include "engine/content/Assets.h"
#include "engine/content/Copy.h"
#include "engine/picture/Window.h"
#include "engine/texts/Texts.h"
#include "input/InputManager.h"
#include "inventory/InventoryManager.h"
#include "persistence/PersistentManager.h"
#include "player/Zerizazu.h"
#include "story/Cinematics.h"
#include "story/DialogManager.h"
#include "story/NPC.h"
#include "ui/UIController.h"
#include "ui/overlays/DialogWidget.h"

namespace {

// With the setting PICTURES=folder the tests leave their pictures there.
class MarketTest : public LevelTrial {
 protected:
  static constexpr const char* kSquare = "D01Z02S01";
  static constexpr float kLeft = -540, kWidow = 19.7f, kOil = 53, kFinger = 55, kPedlar = 59, kRinger = 65.9f;

  static void SetUpTestSuite() {
    if (std::getenv("PICTURES")) engine::Window::OpenUnseen({640, 360});
    engine::Window::SetDrawing(false);
    LevelTrial::SetUpTestSuite();
  }
  static void RunSeconds(float seconds) {
    for (int frame = 0; frame < seconds * 60; ++frame) engine::Frame::Run();
  }
  static void Picture(const std::string& name) {
    const char* folder = std::getenv("PICTURES");
    if (!folder) return;
    engine::Window::SetDrawing(true);
    engine::Frame::Run();
    engine::Window::SavePicture(std::string(folder) + "/" + name + "-" + engine::Texts::Current().code + ".png");
    engine::Window::SetDrawing(false);
  }
  static auto& Tears() { return Core::Logic->Zerizazu->Stats.Purge; }
  static bool Owns(const char* id, ItemType type) {
    return Core::InventoryManager->IsOwned(Core::InventoryManager->GetBaseObject(id, type));
  }
  static bool Asks() { return UIController::instance->dialogWidget->responseRoot->Host().Active(); }

  static void Key(const char* key) {
    engine::Input::PressKey(key);
    RunSeconds(0.03f);
    engine::Input::ReleaseKey(key);
    RunSeconds(0.6f);
  }
  static void TalkAt(float x) {
    Fighter().Do("walk " + std::to_string(kLeft + x));
    RunSeconds(0.3f);
    Key("E");
  }
  static void ReadToTheQuestion(const char* picture) {
    for (int line = 0; line < 5 && !Asks(); ++line) Key("Return");
    ASSERT_TRUE(Asks());
    Picture(picture);
  }
  static void ReadToTheEnd() {
    for (int press = 0; press < 40 && Core::Input->InputBlocked(); ++press) Key("Return");
    RunSeconds(0.5f);
    ASSERT_TRUE(Fighter::HasControl());
  }
};

TEST_F(MarketTest, ThePedlarSellsAndRemembers) {
  Enter(kSquare);
  Tears().SetCurrent(299);
  TalkAt(kFinger);
  ReadToTheQuestion("offer");
  ReadToTheEnd();
  EXPECT_EQ(Tears().Current(), 299);
  Tears().SetCurrent(1000);
  TalkAt(kFinger);
  Key("Down");
  ReadToTheEnd();
  EXPECT_FALSE(Owns("RB22", ItemType::Bead));
  TalkAt(kFinger);
  ReadToTheEnd();
  EXPECT_TRUE(Owns("RB22", ItemType::Bead));
  EXPECT_EQ(Tears().Current(), 700);

  Core::Persistence->SaveGame(0, true);
  ASSERT_TRUE(Core::Persistence->LoadGameWithOutRespawn(0));
  Enter("D01Z02S03");
  Enter(kSquare);
  TalkAt(kFinger);  // the next ware lies there
  ReadToTheEnd();
  EXPECT_TRUE(Owns("RB06", ItemType::Bead));
  EXPECT_EQ(Tears().Current(), 0);
}

TEST_F(MarketTest, EverybodyHasHisSay) {
  engine::Texts::SetLanguage("es");
  Enter(kSquare);
  Tears().SetCurrent(130);
  TalkAt(kWidow);
  ReadToTheQuestion("alms");
  ReadToTheEnd();
  TalkAt(kOil);
  ReadToTheQuestion("offer");
  ReadToTheEnd();
  TalkAt(kPedlar);
  ReadToTheEnd();
  TalkAt(kPedlar);
  ReadToTheQuestion("price");
  Key("Return");
  RunSeconds(4);
  EXPECT_TRUE(Core::Cinematics->Running());
  Picture("lantern");
  ReadToTheEnd();
  EXPECT_EQ(Tears().Current(), 0);

  TalkAt(kRinger);
  Key("Return");
  Picture("long");
  for (int press = 0; press < 9 && !Core::Cinematics->Running(); ++press) Key("Return");
  RunSeconds(9);
  Picture("chains");
  ASSERT_TRUE(Fighter().RunUntil([] { return Core::Dialog->InDialog; }));
  RunSeconds(0.6f);
  Picture("line");
  ReadToTheEnd();
  TalkAt(kRinger);
  ReadToTheQuestion("gift");
  ReadToTheEnd();
  EXPECT_FALSE(Owns("QI06", ItemType::Quest));
  EXPECT_TRUE(Owns("RB24", ItemType::Bead));
  engine::Texts::SetLanguage("en");

  for (const auto& [chain, word] :
       {std::pair{"BELL_PUZZLE1_ACTIVATED", "Now the foundry"}, {"BELL_PUZZLE2_ACTIVATED", "hangs free"}}) {
    Core::Events->SetFlag(chain, true);
    RunSeconds(4);
    TalkAt(kRinger);
    EXPECT_NE(UIController::instance->dialogWidget->dialogLine->text.find(word), std::string::npos);
    ReadToTheEnd();
  }
}

TEST_F(MarketTest, TheBystanderTalksWhileHeLives) {
  Enter("D01Z02S02");
  NPC& bystander =
      *engine::Copy(*engine::Assets::Template("NPC/talking-bystander"), Core::Logic->Zerizazu->Position()).Get<NPC>();
  RunSeconds(0.3f);
  Key("E");
  EXPECT_TRUE(Core::Dialog->InDialog);
  ReadToTheEnd();
  bystander.Kill();
  RunSeconds(0.3f);
  Key("E");
  EXPECT_FALSE(Core::Dialog->InDialog);
}

}  // namespace
