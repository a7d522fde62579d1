/*
 * Holds conversations through the dialog manager and its box and checks the lines shown, the
 * answers reported and whether the player is held meanwhile. The fixture collects each finished
 * conversation as its id and the number of the answer, so one string shows that each ended once
 * and in order. Tests answer either with keys, as a player would, or by pressing a response of the
 * box directly.
 */
#include "PresentationTest.h"
#include "core/LogicManager.h"
#include "engine/interface/Interface.h"
#include "input/InputManager.h"
#include "localization/LocalizationManager.h"
#include "player/Zerizazu.h"
#include "story/DialogManager.h"
#include "ui/UIController.h"
#include "ui/hud/BossHealth.h"
#include "ui/overlays/DialogWidget.h"

namespace {

class DialogTest : public PresentationTest {
 protected:
  DialogTest() {
    // Answers count from 0, and -1 stands for a conversation that ended without one: "DLG_MONK 1 "
    // is the second answer to the monk.
    Core::Dialog->OnDialogFinished.Add(
        &_listener, [this](const std::string& id, int answer) { finished += id + " " + std::to_string(answer) + " "; });
  }
  static DialogWidget& Box() { return *UIController::instance->dialogWidget; }
  static std::string Shown() { return Box().dialogLine->text; }
  static void ReadOn() {
    RunSeconds(0.6f);
    engine::Input::PressKey("Return");
    RunFrames(2);
    // Letting go and running two more frames makes the next call a new press instead of one long
    // one.
    engine::Input::ReleaseKey("Return");
    RunFrames(2);
  }
  std::string finished;

 private:
  engine::Referable _listener;
};

TEST_F(DialogTest, LinesAreReadOnAndTheLastOneIsAnswered) {
  EXPECT_FALSE(Core::Dialog->StartConversation("DLG_NOBODY"));
  ASSERT_TRUE(Core::Dialog->StartConversation("DLG_MONK"));
  // A second conversation is refused while the first is open, and the first goes on undisturbed.
  EXPECT_FALSE(Core::Dialog->StartConversation("DLG_MONK"));
  EXPECT_TRUE(Core::Input->HasBlocker("DIALOG"));
  Zerizazu& player = *Core::Logic->Zerizazu;
  const float life = player.CurrentLife();
  RunSeconds(1);
  player.Damage({.DamageAmount = 10});
  EXPECT_EQ(player.CurrentLife(), life) << "he is beaten while he reads";
  EXPECT_EQ(Shown(), "Who goes there?");
  ReadOn();
  EXPECT_EQ(Shown(), "Speak.");
  ReadOn();
  EXPECT_EQ(Shown(), "Are you the one?");
  EXPECT_EQ(finished, "");
  // Moves from the first answer to the second, hence the 1 below.
  engine::Interface::Move(engine::MoveDirection::Down);
  ReadOn();
  RunSeconds(0.3f);
  EXPECT_EQ(finished, "DLG_MONK 1 ");
  EXPECT_FALSE(Core::Input->InputBlocked());
  EXPECT_FALSE(Box().IsShowingDialog() || player.Status.Invulnerable);
}

TEST_F(DialogTest, WhoOnlyMuttersHoldsNobody) {
  Core::Localization->SetLanguageByIdx(1);
  ASSERT_TRUE(Core::Dialog->StartConversation("DLG_MONK", false, true));
  EXPECT_FALSE(Core::Input->InputBlocked());
  // The third argument skips to the last line, here the question.
  EXPECT_EQ(Shown(), "¿Eres tú?");
  // The language belongs to the whole game, and other tests compare English lines.
  Core::Localization->SetLanguageByIdx(0);
  RunFrames(2);
  // Input isn't blocked here, so the answer is given to the box itself.
  Box().ResponsePressed(0);
  RunSeconds(0.3f);
  EXPECT_EQ(finished, "DLG_MONK 0 ");
}

TEST_F(DialogTest, ABossWhoTalksLeavesHisLifeInSight) {
  ASSERT_TRUE(Core::Dialog->StartConversation("DLG_BS203_06", false));
  RunSeconds(0.6f);
  BossHealth& bar = *UIController::instance->bossHealth;
  bar.Host().SetActive(true);
  bar.Show();
  RunFrames(2);
  const engine::Rect life = bar.Need<engine::ScreenRect>().World();
  const engine::Rect words = Box().caption->World();
  EXPECT_TRUE(Box().caption->Host().Active() && !Box().backgroundImage->Active());
  // Both rectangles are in world coordinates, so they can be compared though they belong to
  // different widgets.
  EXPECT_FALSE(words.Overlaps(life));
  EXPECT_GE(words.Size().y, Box().dialogLine->PreferredHeight());
  UIController::instance->HideBossHealth();
  // With the waits above he has now talked for a little over three seconds, and no key is pressed
  // in the whole test.
  RunSeconds(2.5f);
  EXPECT_TRUE(Box().IsShowingDialog()) << "his murmur is over before it can be read";
  RunSeconds(10);
  EXPECT_FALSE(Box().IsShowingDialog()) << "nobody reads on for the player";
}

TEST_F(DialogTest, APriceStandsInItsQuestion) {
  ASSERT_TRUE(Core::Dialog->StartConversation("DLG_BEGGAR", true, false, true, 1500));
  EXPECT_TRUE(Core::Dialog->PickingOption);
  // With a fourth argument of true the number is set into the question itself; with false, as for
  // DLG_0621 below, it stands alone as "7".
  EXPECT_EQ(Box().purgueGenericText->text, "1500 tears?");
  EXPECT_EQ(Box().dialogResponse[0]->Get<engine::Text>()->text, "yes");
  RunFrames(2);
  engine::Input::PressKey("Escape");  // answers nothing
  RunFrames(1);
  engine::Input::ReleaseKey("Escape");
  EXPECT_TRUE(Core::Dialog->PickingOption);
  Box().ResponsePressed(1);
  Box().ResponsePressed(0);  // too late: the box is closing
  RunSeconds(0.3f);
  // Only the first press counts, so the 0 that came after it leaves no trace.
  EXPECT_EQ(finished, "DLG_BEGGAR 1 ");
  EXPECT_FALSE(Core::Dialog->PickingOption);

  ASSERT_TRUE(Core::Dialog->StartConversation("DLG_0807", true, false, true, 7));  // a number in a line without answers
  EXPECT_NE(Shown().find(" 7 of them"), std::string::npos) << Shown();
  ReadOn();
  RunSeconds(0.3f);
}

TEST_F(DialogTest, OnlyTheLastLineOfNoneOrOfAQuestion) {
  ASSERT_TRUE(Core::Dialog->StartConversation("DLG_MUTE", true, true));
  // Without a line there is nothing to read: it ends by itself and reports -1.
  RunSeconds(0.3f);
  ASSERT_TRUE(Core::Dialog->StartConversation("DLG_0621", true, true, false, 7));
  EXPECT_EQ(Box().purgueAmount->text, "7");
  RunFrames(2);
  Box().ResponsePressed(0);
  // No frame runs between the answer and this call, so the box is still closing when the next
  // conversation is accepted.
  ASSERT_TRUE(Core::Dialog->StartConversation("DLG_MUTE"));  // in the frame in which the other ended
  RunSeconds(0.3f);
  EXPECT_EQ(finished, "DLG_MUTE -1 DLG_0621 0 DLG_MUTE -1 ");
  EXPECT_FALSE(Core::Input->InputBlocked());
}

}  // namespace
