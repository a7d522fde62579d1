/*
 * Tests the notices laid over the game, from questions and area names to item finds and
 * achievements. A notice comes, waits and goes while others are asked for, so the tests run the
 * game for measured spans and look shortly before and after a change. The widgets belong to one
 * hub, so what a test leaves open can reach the next. Other tests compare places on the screen, in
 * units of a view 360 high.
 */
#include "OverlayTest.h"
#include "core/EventManager.h"
#include "enemies/framework/Enemy.h"
#include "engine/picture/Camera.h"
#include "engine/texts/Texts.h"
#include "inventory/InventoryManager.h"
#include "localization/LocalizationManager.h"
#include "player/Zerizazu.h"
#include "progression/AchievementsManager.h"
#include "story/DialogManager.h"
#include "ui/overlays/ConfirmationWidget.h"
#include "ui/overlays/DialogWidget.h"
#include "ui/overlays/FullMessageWidget.h"
#include "ui/overlays/PopUpWidget.h"
#include "ui/overlays/PopupAchievementWidget.h"
#include "ui/overlays/QuoteWidget.h"

namespace {

class NoticeTest : public OverlayTest {
 protected:
  // The initialiser of this static adds the level before the tests run, so that Enter can find it.
  // Its cue names the flag D98_KNOWN, on which the inscription test relies.
  static inline const bool wall = AddLevel("D98Z01S21", R"({
    "words": {"like": "level/cue", "at": [8, 1.5], "BoxCollider": {"size": [2, 3]}, "ScriptCue": {"script": ".", "event": "STEPS UP", "toBeRead": true},
      "LevelScript": {"script": "rooms/inscription", "variables": {"text": "UI/FLUE_WARNING", "until": "D98_KNOWN"}}}})");
};

TEST_F(NoticeTest, AcceptIsToldAtOnceAndBackAfterTheFade) {
  const ConfirmationWidget& question = *Hub().confirmationWidget;
  int accepted = 0, declined = 0;
  Hub().ShowConfirmationWidget("Well?", Count(accepted), Count(declined));
  Tap(InputActions::UI_Submit);  // too early
  RunSeconds(1.1f);
  EXPECT_EQ(accepted, 0);
  const size_t heard = Heard(question.soundOnBack);
  Tap(InputActions::UI_Submit);
  // The answer arrives with the press, while the question is still closing. A question asked in
  // that time is dropped, so the old text stays.
  EXPECT_EQ(accepted, 1);
  EXPECT_EQ(Heard(question.soundOnBack), heard + 1);
  Hub().ShowConfirmationWidget("Ignored", {}, {});
  EXPECT_EQ(question.infoText->text, "Well?");
  Touch(*question.Host().Child("panel/accept"));  // must not answer the next question
  RunSeconds(1.1f);

  Hub().ShowConfirmationWidget("Again?", Count(accepted), Count(declined));
  RunSeconds(1.2f);
  Touch(*question.Host().Child("panel/back"));
  // Declining is reported late: after 0.5 s the input is still blocked and the count 0, after 1.1
  // s it is 1. The other count stayed at 1, so the touch made during the last closing was
  // forgotten.
  RunSeconds(0.5f);
  EXPECT_TRUE(declined == 0 && Blocked(question.BLOCKER_NAME));
  RunSeconds(0.6f);
  EXPECT_TRUE(declined == 1 && accepted == 1);
  EXPECT_FALSE(Blocked(question.BLOCKER_NAME) || question.Host().Active());
}

TEST_F(NoticeTest, TheKneelingMenuSurvivesAnEarlierHideAndReportsEachTouchOnce) {
  const KneelPopUpWidget& menu = *Hub().kneelMenuWidget;
  Hub().ShowKneelMenu(KneelPopUpWidget::Modes::Altar);
  // The menu is hidden and shown again before a frame has run, and the earlier hiding must not
  // close the new menu.
  Hub().MakeKneelMenuInvisible();
  EXPECT_TRUE(Hub().CanEquipSwordHearts());
  Hub().ShowKneelMenu(KneelPopUpWidget::Modes::PrieDieu_teleport);
  RunSeconds(0.5f);
  ASSERT_TRUE(menu.IsShowing && menu.messageRoot->Active());
  EXPECT_FALSE(menu.messageRoot->Child("list/alms")->Active());

  Touch(*menu.messageRoot->Child("list/travel"));
  // Two answers are waiting, a touch and a button. A query reports the button first and keeps the
  // touch for a later one, so the first two say yes and the third no.
  engine::Input::Press(InputActions::Jump);
  RunFrames(1);
  EXPECT_TRUE(Hub().IsTeleportMenuPressed());  // the button; the touch waits
  engine::Input::Release(InputActions::Jump);
  RunFrames(1);
  EXPECT_TRUE(Hub().IsTeleportMenuPressed());
  EXPECT_FALSE(Hub().IsTeleportMenuPressed());

  Hub().HideKneelMenu();
  RunSeconds(0.3f);
  EXPECT_FALSE(menu.IsShowing || menu.messageRoot->Active() || Hub().CanEquipSwordHearts());
}

TEST_F(NoticeTest, ATouchedBackWaitsForTheMessageAndThenClosesTheQuote) {
  int finished = 0;
  Hub().ShowQuoteWidget(0.1f, 60, 0.1f, Count(finished));
  // The message takes about 0.5 + 0.1 + 0.1 = 0.7 s. The back touched at the start is kept
  // meanwhile, so the quote is open at 0.5 s and closed at 1.1 s, long before its own 60 s.
  Hub().ShowFullMessage(UIController::FullMensages::BossDefeated, 0.5f, 0.1f, 0.1f);
  Hub().TouchBack();
  RunSeconds(0.5f);
  EXPECT_TRUE(Hub().quoteWidget->IsOpen);
  RunSeconds(0.6f);
  EXPECT_FALSE(Hub().quoteWidget->IsOpen);
  EXPECT_EQ(finished, 1);
}

TEST_F(NoticeTest, ALevelChangeDropsTheAreaNameAndAMessageThatStayed) {
  Hub().ShowAreaPopUp("Somewhere");
  RunSeconds(0.9f);
  EXPECT_FALSE(Hub().IsShowingPopUp());
  RunSeconds(0.2f);
  EXPECT_TRUE(Hub().IsShowingPopUp());

  // With -1 as its last number the message stays up until something removes it, here the level
  // change.
  Hub().ShowFullMessage(UIController::FullMensages::EndBossDefeated, 0, 0, -1);
  RunSeconds(0.2f);
  EXPECT_TRUE(Hub().fullMessages->Host().Active());
  // This name is still waiting when the level changes and must not turn up afterwards.
  Hub().ShowAreaPopUp("Only due");
  Enter(kFirstLevel);
  RunSeconds(1.1f);
  EXPECT_FALSE(Hub().IsShowingPopUp() || Hub().fullMessages->Host().Active());
}

TEST_F(NoticeTest, WhoeverTurnsBackAtOnceReadsTheNameOfWhereHeIs) {
  Hub().ShowAreaPopUp("Where he was");
  RunSeconds(0.2f);
  Enter(kFirstLevel);
  Hub().ShowAreaPopUp("Where he is");
  ASSERT_TRUE(RunUntil([] { return Hub().IsShowingPopUp(); }, 2));
  EXPECT_EQ(Hub().popUpWidget->areaRoot->GetBelow<engine::Text>()->text, "Where he is");
}

TEST_F(NoticeTest, NoAreaIsNamedOverADeath) {
  for (const float after : {0.5f, 1.5f}) {  // before the name has appeared, and while it is shown
    Hub().ShowAreaPopUp("Somewhere");
    RunSeconds(after);
    Core::Logic->Zerizazu->Kill();
    RunSeconds(1);
    EXPECT_FALSE(Hub().popUpWidget->areaRoot->Active() && Hub().IsShowingPopUp()) << after;
    ASSERT_TRUE(ComesBackAtAKey());
  }
}

TEST_F(NoticeTest, AUsedItemIsNamed) {
  Hub().ShowPopUpObjectUse("the key");
  EXPECT_EQ(Hub().popUpWidget->messageRoot->GetBelow<engine::Text>()->text, "You have used: the key");
  RunSeconds(0.3f);
  Tap(InputActions::Interact);
  EXPECT_TRUE(RunUntil([] { return !Blocked("POP_UP"); }, 1));
}

TEST_F(NoticeTest, AnInscriptionIsReadOnceAVisitAndNeverOnceItsFlagIsSet) {
  const auto readsIt = [](bool knowsIt) {
    Core::Events->SetFlag("D98_KNOWN", knowsIt);
    Core::Logic->Zerizazu->Teleport(Here({8, 0}));
    const bool shown = RunUntil([] { return Hub().IsShowingPopUp(); }, 1);
    EXPECT_FALSE(Core::Input->InputBlocked());
    // Five seconds let the notice run out, and stepping away from x = 8 lets the next call enter
    // the cue again.
    RunSeconds(5);
    Core::Logic->Zerizazu->Teleport(Here({3, 0}));
    RunSeconds(0.5f);
    return shown;
  };
  Enter("D98Z01S21");
  EXPECT_TRUE(readsIt(false));
  EXPECT_FALSE(readsIt(false));
  // Leaving and returning starts a new visit. The flag is set after the arrival, so the refusal
  // shows that it is looked up when the cue is reached, not when the level loads.
  Enter(kFirstLevel);
  Enter("D98Z01S21");
  EXPECT_FALSE(readsIt(true));  // he has learned it since he came in
  Core::Events->SetFlag("D98_KNOWN", false);
  Enter(kFirstLevel);
}

TEST_F(NoticeTest, WhatFallsDueWhileAnotherCloses) {
  // The first notice lasts 0.1 s, and the second is asked for 7 or 12 frames after it. The end of
  // the first must take away neither the second nor its input block.
  for (const int frames : {1, 6}) {
    Hub().ShowPopUp("The first", "", 0.1f, true);
    RunFrames(6 + frames);
    Hub().ShowPopUp("The second", "", 1, true);
    RunSeconds(0.5f);
    EXPECT_TRUE(Hub().IsShowingPopUp() && Blocked("POP_UP")) << frames;
    RunSeconds(1);
    EXPECT_FALSE(Hub().IsShowingPopUp() || Blocked("POP_UP")) << frames;
  }
}

TEST_F(NoticeTest, AnAreasNameLetsTheLastMessageBeReadAndClose) {
  // At -0.03 the message closes just before the name is due; at 0.5 the name has to wait for it.
  // The look comes 0.33 s after the message's time is up, when it must have closed once and the
  // name must stand there without blocking input.
  for (const float after : {-0.03f, 0.5f}) {  // that the message closes once the name is due
    int closed = 0;
    engine::Referable listener;
    PopUpWidget::OnDialogClose.Add(&listener, [&] { ++closed; });
    Hub().ShowPopUp("He waits until this has closed", "", Hub().waitTimeToShowZone + after, true);
    Hub().ShowAreaPopUp("Somewhere", 1);
    RunSeconds(Hub().waitTimeToShowZone + after + 0.33f);
    EXPECT_EQ(closed, 1) << after;
    EXPECT_TRUE(Hub().popUpWidget->areaRoot->Active() && Hub().IsShowingPopUp()) << after;
    EXPECT_FALSE(Blocked("POP_UP")) << after;
    Hub().popUpWidget->HideAreaPopup();
  }
}

TEST_F(NoticeTest, APopUpHidesThePilgrimNowhere) {
  const engine::Camera& camera = *engine::Camera::Main();
  const glm::vec3 feet = Core::Logic->Zerizazu->Position(), head = feet + glm::vec3(0, 2.5f, 0);
  for (const float above : {1.f, 4.5f}) {  // that the camera looks over his feet, as on a floor and in a pit
    camera.Host().SetPosition(feet + glm::vec3(0, above, 0));
    Hub().ShowPopUp("He stands there", "", 1, false);
    const engine::Rect panel = Hub().popUpWidget->messageRoot->Need<engine::ScreenRect>().World();
    // ToView gives a fraction of the view's height, so 0.5 becomes 180 units. The panel's top may
    // reach at most 10 units above his feet, or else its lower edge must clear his head.
    EXPECT_TRUE(panel.high.y <= camera.ToView(feet).y * 360 + 10 || panel.low.y >= camera.ToView(head).y * 360)
        << above;
  }
}

TEST_F(NoticeTest, APopUpComesAboveAFight) {
  const engine::Camera& camera = *engine::Camera::Main();
  const glm::vec3 feet = Core::Logic->Zerizazu->Position(), head = feet + glm::vec3(0, 2.5f, 0);
  camera.Host().SetPosition(feet + glm::vec3(0, 2.7f, 0));
  Spawn<Enemy>("Enemies/StrawMan", {3, 0});
  Hub().ShowPopUp("They fight there", "", 1, false);
  // With an enemy 3 units away, the place below his feet no longer counts as free.
  EXPECT_GE(Hub().popUpWidget->messageRoot->Need<engine::ScreenRect>().World().low.y, camera.ToView(head).y * 360);
}

TEST_F(NoticeTest, APopUpHidesNoWordsWhicheverOfThemComesFirst) {
  // An enemy near him would by itself push the notice up, and the test would pass without the
  // words having any effect.
  for (Enemy* enemy : engine::Scene::FindAll<Enemy>()) enemy->Host().Destroy();  // of the test before
  engine::Camera::Main()->Host().SetPosition(Core::Logic->Zerizazu->Position() + glm::vec3(0, 2.7f, 0));
  const auto talk = [] { Core::Dialog->StartConversation("DLG_0190"); };
  const auto kneel = [] { Hub().ShowKneelMenu(KneelPopUpWidget::Modes::PrieDieu_all); };
  const auto notice = [] { Hub().ShowCherubPopUp("1/38", "", 2, false); };
  const engine::Object& speaker = *Hub().dialogWidget->speaker->Host().Parent();
  const engine::Object& choices = Hub().kneelMenuWidget->messageRoot->NeedChild("list");
  struct Case {
    void (*first)();
    void (*second)();
    const engine::Object& words;
  };
  for (const Case& one : {Case{notice, talk, speaker}, Case{talk, notice, speaker}, Case{notice, kneel, choices},
                          Case{kneel, notice, choices}}) {
    one.first();
    RunSeconds(0.3f);
    one.second();
    RunSeconds(0.3f);
    EXPECT_TRUE(Hub().IsShowingPopUp() && one.words.Active());
    EXPECT_GE(Hub().popUpWidget->cherubRoot->Need<engine::ScreenRect>().World().low.y,
              one.words.Need<engine::ScreenRect>().World().high.y);
    // Both are closed, since the loop does not know which of them the round opened.
    Core::Dialog->EndDialog();
    Hub().HideKneelMenu();
    RunSeconds(2);
  }
}

TEST_F(NoticeTest, AFindInAFightLeavesRoomForAnAchievement) {
  Spawn<Enemy>("Enemies/StrawMan", {3, 0});
  Core::AchievementsManager->ShowPopUp = true;
  Hub().ShowPopupAchievement(Core::AchievementsManager->Achievements.at("AC01"));
  Hub().ShowObjectPopUp(UIController::PopupItemAction::GetObejct, "Bead", nullptr, ItemType::Quest, 3, false, "Shines");
  RunSeconds(2);
  // The find and the achievement share the upper part of the screen in a fight, so the top of the
  // one must stay below the lower edge of the other.
  EXPECT_LE(Hub().popUpWidget->objectRoot->Need<engine::ScreenRect>().World().high.y,
            Hub().popupAchievementWidget->PopUp->World().low.y);
}

TEST_F(NoticeTest, AFindStaysUntilItIsReadAndHoldsNobodyLongerThanBefore) {
  const auto show = [](bool holdsHim) {
    Hub().ShowObjectPopUp(UIController::PopupItemAction::GetObejct, "Bead", nullptr, ItemType::Quest, 3, holdsHim,
                          std::string(90, 'a'));
  };
  for (const bool holdsHim : {false, true}) {
    // The 90 letters stretch the 3 s asked for: the find is still there at 5.6 s and gone at 6.4
    // s, whether or not it holds him.
    show(holdsHim);
    RunSeconds(5.6f);
    EXPECT_TRUE(Hub().IsShowingPopUp()) << holdsHim;
    RunSeconds(0.8f);
    EXPECT_FALSE(Hub().IsShowingPopUp() || Blocked("POP_UP")) << holdsHim;
  }
  show(true);
  RunSeconds(2);
  // An attack at 2 s is ignored, and at 3.2 s he is still held and invulnerable. The next one
  // closes the find, and Unattacable is still set once the hold has ended.
  Tap(InputActions::Attack);  // still of the fight that won it
  RunSeconds(1.2f);
  EXPECT_TRUE(Blocked("POP_UP") && Core::Logic->Zerizazu->Status.Invulnerable);
  Tap(InputActions::Attack);
  RunSeconds(0.4f);
  EXPECT_FALSE(Hub().IsShowingPopUp() || Blocked("POP_UP") || Core::Logic->Zerizazu->Status.Invulnerable);
  EXPECT_TRUE(Core::Logic->Zerizazu->Status.Unattacable) << "whoever has come near strikes him at once";
}

TEST_F(NoticeTest, WhatAnyFindDoesFitsItsPlace) {
  const engine::Object& place = *Hub().popUpWidget->objectRoot;
  // Ending on index 0 leaves later tests the language of the first index.
  for (const int language : {1, 0}) {
    Core::Localization->SetLanguageByIdx(language);
    for (const ItemType type : {ItemType::Relic, ItemType::Prayer, ItemType::Bead, ItemType::Quest, ItemType::Sword})
      for (const BaseInventoryObject* item : Core::InventoryManager->GetAll(type)) {
        Hub().popUpWidget->ShowItemGet("", item->caption, nullptr, type, 1, false, item->description);
        ExpectWordsFit(place);
      }
  }
}

TEST_F(NoticeTest, AchievementsTakeTurnsAlsoWhilePaused) {
  const PopupAchievementWidget& toast = *Hub().popupAchievementWidget;
  AchievementsManager& achievements = *Core::AchievementsManager;
  achievements.ShowPopUp = false;
  // Refused, not put off: once ShowPopUp is on again, AC02 is the first to come.
  Hub().ShowPopupAchievement(achievements.Achievements.at("AC01"));
  EXPECT_FALSE(toast.IsShowing);
  achievements.ShowPopUp = true;
  Core::Logic->PauseGame();
  for (const char* id : {"AC02", "AC03"}) Hub().ShowPopupAchievement(achievements.Achievements.at(id));
  for (const std::string id : {"AC02", "AC03"}) {
    // A turn is given 2 + 6.4 = 8.4 s, and at 2 s the toast has reached its end position. The game
    // is paused, so its turns cannot depend on game time.
    RunSeconds(2);
    EXPECT_EQ(toast.HeaderLoc->text, *engine::Texts::Find("Achievements/" + id + "_NAME"));
    EXPECT_EQ(toast.PopUp->Position(), toast.EndPos->Position());
    RunSeconds(6.4f);
  }
  EXPECT_FALSE(toast.IsShowing);
  Core::Logic->ResumeGame();
}

TEST_F(NoticeTest, AnUnlockHoldsTheGameUntilBack) {
  Hub().ShowUnlockPopup("ZERIZAZU_ALMS");
  RunSeconds(2);
  EXPECT_TRUE(Hub().IsUnlockActive() && Hub().Paused() && Blocked("UNLOCK"));
  Tap(InputActions::UI_Back);
  RunSeconds(0.6f);
  // The tweens' switch to real time is shared by the whole program, so closing the unlock must
  // leave it off.
  EXPECT_FALSE(Hub().IsUnlockActive() || Hub().Paused() || Blocked("UNLOCK") || engine::Tween::byRealTime);
}

}  // namespace
