/*
 * Gives scripts their conversations, pop-ups, tutorials, offers and screens, and the tests that go
 * with them. The steps differ mainly in how they end: at once, on a closing event, after a
 * routine, or when a condition asked again and again becomes true. Offers finish straight away and
 * hand deferred events to the UI, so the choice can arrive after the state has been left.
 * DialogStart is a class because it has to set the player's pose at the start and settle it again
 * when the conversation ends. Most of the work is passed to the UI controller and the managers in
 * Core.
 */
#include "actions/Actions.h"
#include "engine/input/Input.h"
#include "engine/scene/Time.h"
#include "input/InputIcon.h"
#include "input/InputManager.h"
#include "input/TouchControllerVisibility.h"
#include "localization/LocalizationManager.h"
#include "map/NewMapManager.h"
#include "progression/ColorPaletteManager.h"
#include "progression/TutorialManager.h"
#include "story/DialogManager.h"
#include "ui/UIController.h"
#include "ui/UIManager.h"
#include "ui/credits/CreditsWidget.h"
#include "ui/map/TeleportWidget.h"
#include "ui/overlays/PopUpWidget.h"

namespace actions {
namespace {

constexpr const char* kMessages = "Conversations and screens";

// Enter starts the conversation and sets the pose; the dialog manager's OnDialogFinished later
// calls End, which settles the pose and turns the response into an event.
class DialogStart : public ScriptAction {
  DESCRIBED(DialogStart, ScriptAction)
  engine::ScriptValue<Text> conversation;
  // The value dontCloseWidetAtEnd does two things: it is passed on negated when the conversation
  // starts, and it keeps the pose in End.
  engine::ScriptValue<bool> modal = true, useOnlyLast, dontCloseWidetAtEnd, useFullScreenBackgound;
  engine::ScriptValue<bool> enablePlayerDialogueMode = true;  // the player stands and listens
  engine::ScriptValue<bool> remainDialogueMode;               // and keeps that pose after the end
  // Cut to a whole number when it is passed on, so 99.9 becomes 99.
  engine::ScriptValue<float> purge;                           // the price, in conversations that have one
  engine::ScriptEvent answer1, answer2, answer3, answer4, answer5;
  // Listed among the described fields, but no method here uses it.
  engine::UnreadField category;

  Help About() const override {
    return {kMessages, "Starts a conversation. An answer raises its event; without answers it finishes at the end."};
  }

 protected:
  void Enter() override {
    if (!WarnIfBlank(conversation.Get(), "conversation title", "Start Conversation")) Speak();
    SetPose(enablePlayerDialogueMode);
    // A player who was not put into the pose must not be left in it by End, so the second flag is
    // dropped with the first.
    if (!enablePlayerDialogueMode) remainDialogueMode = false;
  }

 private:
  void Speak() {
    // Only a conversation that really started gets a listener. Otherwise the end of another one
    // that is still running would be taken for the end of this one.
    if (Core::Dialog->StartConversation(conversation, modal, useOnlyLast, !dontCloseWidetAtEnd, int(purge.Get()),
                                        useFullScreenBackgound))
      return ListenOnce(Core::Dialog->OnDialogFinished, [this](const Text&, int response) { End(response); });
    Warn("The conversation \"" + conversation.Get() + "\" is unknown, or another one runs; this state won't finish");
  }
  // The touch controls are updated after the pose has changed, so that they are judged by the new
  // state.
  static void SetPose(bool on) {
    SetDialoguePose(on);
    TouchControllerVisibility::UpdateVisibility();
  }
  void End(int response) {
    // Either flag keeps the pose: the window that stays open, or the wish to remain listening.
    SetPose(dontCloseWidetAtEnd || remainDialogueMode);
    // The order matters, as the response is the index: 0 raises answer1 and 4 raises answer5.
    const engine::ScriptEvent* answers[] = {&answer1, &answer2, &answer3, &answer4, &answer5};
    // The cast makes one comparison cover both ends. A response of -1 becomes a huge number and 5
    // is past the last answer, so both finish without an answer event.
    if (size_t(response) >= std::size(answers)) return Finish();
    Raise(*answers[response]);
  }
};
DESCRIBE(DialogStart, FIELDS(conversation, modal, useOnlyLast, dontCloseWidetAtEnd, useFullScreenBackgound,
                             enablePlayerDialogueMode, remainDialogueMode, purge, answer1, answer2, answer3, answer4,
                             answer5, category) SAVED_AS("Tools.Script2.Action.DialogStart"))

void FinishWhenPopUpCloses(ScriptAction& action) {
  action.Listen(PopUpWidget::OnDialogClose, [&] { action.Finish(); });
}

void ShowMessage(ScriptAction& action, Text id, int line, bool blockPlayer, float seconds, Text sound, bool modal) {
  // Unlike DialogStart, a blank id finishes the step, so the script goes on.
  if (action.WarnIfBlank(id, "textId title", "Show Message")) return action.Finish();
  // Registered before the message is shown, so that an early close is noticed.
  if (modal) FinishWhenPopUpCloses(action);
  const bool shown = Core::Dialog->ShowMessage(id, line, sound, seconds, blockPlayer);
  // With no time given and no modal pop-up on the screen there is nothing to wait for.
  if (seconds <= 0 && !(shown && modal)) return action.Finish();
  // The end time is worked out once, when the lambda is made. With the clock at 10 and 3 seconds
  // to wait, it finishes once the clock is past 13; a modal message that is closed at 11 finishes
  // then, through the listener.
  action.FinishWhen([until = engine::Time::clock + seconds] { return engine::Time::clock > until; });
}

// Builds the row function for a UI method that takes two callbacks, so the two penitence rows
// differ only in the method they name. The events are deferred because the action finishes before
// the player has chosen.
auto Offer(void (UIController::*show)(engine::Callback<>, engine::Callback<>)) {
  return [show](ScriptAction& action, Event taken, Event declined) {
    (*UIController::instance.*show)(action.Deferred(taken), action.Deferred(declined));
    action.Finish();
  };
}

// The parameters of a function follow the field names in order, after the action if it takes one,
// and fields marked Unread get no parameter. WaitForInput, for example, lists two fields but
// receives only the name. Reordering one list without the other would mix up the values.
const ScriptCall kMessageRows[] = {
    {"ShowMessage",
     "Shows a line of a message in a pop-up. Finishes after timeToWait; a modal one also when the pop-up closes.",
     {"textId", "line", "blockplayer", "timeToWait", "soundId", "IsModal", Unread("category"), Unread("timeLeft")},
     &ShowMessage},
    {"PopUpDialog",
     "Shows a term in a pop-up. If that blocks the player, it finishes when the pop-up closes.",
     {"textId", "blockplayer", "timeToWait", "soundId", Unread("IsModal")},
     [](ScriptAction& action, Text term, bool blockPlayer, float seconds, Text sound) {
       if (blockPlayer) FinishWhenPopUpCloses(action);
       // The id is a localization term, looked up here, so the pop-up receives finished text.
       UIController::instance->ShowPopUp(Core::Localization->Get(term), sound, seconds, blockPlayer);
       // A pop-up that does not block leaves the script free at once, while it is still on the
       // screen.
       if (!blockPlayer) action.Finish();
     }},
    {"WaitForPopUp", "Finishes when no pop-up holds the player.",
     [](ScriptAction& action) { action.FinishWhen([] { return !Core::Input->HasBlocker("POP_UP"); }); }},
    {"ShowFullMessage",
     "Shows a message over the whole screen; finishes when it is gone.",
     {"type", {"totalTime", 2}, {"fadeInTime", 0.5f}, {"fadeOutTime", 0.5f}},
     [](ScriptAction& action, UIController::FullMensages type, float seconds, float fadeIn, float fadeOut) {
       action.FinishAfter(UIController::instance->ShowFullMessageCourrutine(type, seconds, fadeIn, fadeOut));
     }},
    {"ShowHowToPlayPopup",
     "Shows a tutorial; finishes when it is closed.",
     {"popupId", {"blockPlayer", true}},
     [](ScriptAction& action, Text id, bool blockPlayer) {
       action.FinishAfter(Core::TutorialManager->ShowTutorial(id, blockPlayer));
     }},
    {"UnlockSkillsMenu",
     "Opens the screen of skills; finishes when it is closed.",
     {Unread("routine")},
     [](ScriptAction& action) {
       engine::SequenceHandle routine = action.FinishAfter(UIController::instance->ShowUnlockSKillCourrutine());
       // Leaving the state early must not leave the routine running, so its handle is kept and
       // stopped at the exit. The lambda is mutable because it calls Stop on its own copy of the
       // handle.
       action.AtExit([routine]() mutable { routine.Stop(); });
     }},
    {"UnlockSkin",
     "Unlocks a palette; finishes when its pop-up is gone.",
     {"skinId"},
     [](ScriptAction& action, Text skin) {
       // The unlock has to come before the wait, which would otherwise find no active unlock and
       // end at once.
       Core::ColorPaletteManager->UnlockColorPalette(skin, true);
       action.FinishWhen([] { return !UIController::instance->IsUnlockActive(); });
     }},
    {"ShowQuotePopup",
     "Shows the quote; its event is raised when that has faded out, in any state.",
     {"fadeInTime", "timeActive", "fadeOutTime", "continueAfterFadeOut"},
     [](ScriptAction& action, float fadeIn, float seconds, float fadeOut, Event fadedOut) {
       UIController::instance->ShowQuoteWidget(fadeIn, seconds, fadeOut, action.Deferred(fadedOut));
       action.Finish();
     }},
    {"ShowFlasksUpgradePopup",
     "Offers a stronger flask; the choice raises its event later, in any state.",
     {"price", "upgradeFlasks", "continueWithoutUpgrading"},
     [](ScriptAction& action, float price, Event taken, Event declined) {
       // Takes a price as well, so it can't be built with Offer, but it ends in the same way.
       UIController::instance->ShowUpgradeFlasksWidget(price, action.Deferred(taken), action.Deferred(declined));
       action.Finish();
     }},
    {"ShowPenitenceSelectionPopup",
     "Offers the penitences; the choice raises its event later, in any state.",
     {"continueAfterActivatingPenitence", "continueWithoutChoosingPenitence"},
     Offer(&UIController::ShowChoosePenitenceWidget)},
    {"ShowPenitenceAbandonmentPopup",
     "Offers to give up the penitence; the choice raises its event later, in any state.",
     {"continueAfterAbandoningPenitence", "continueWithoutAbandoningPenitence"},
     Offer(&UIController::ShowAbandonPenitenceWidget)},
    {"TeleportUI",
     "Opens the list of travel stones; finishes if that is cancelled.",
     {"TeleportCancelled"},
     [](ScriptAction& action, Event cancelled) {
       // The listener is in place before the list opens, so an immediate cancel is caught.
       action.Listen(TeleportWidget::OnTeleportCancelled, [&action, cancelled] { action.Finish(cancelled); });
       UIController::instance->ShowTeleportUI();
       // If the list did not open, no cancel will ever come from it; the step treats this as a
       // cancel so that the script is not stuck.
       if (!UIController::instance->teleportWidget->IsActive()) action.Finish(cancelled);
     }},
    {"ShowUI",
     "Shows or hides life, fervour and tears.",
     {"show", "afterPontiff"},
     [](bool show, bool afterPontiff) {
       Core::UI->ShowGamePlayUI = show;
       // There may be no touch controls, hence the test; the value is then simply dropped.
       if (TouchControllerVisibility::Instance) TouchControllerVisibility::Instance->AfterPontiff = afterPontiff;
     }},
    {"DisplayZoneTitle", "Shows the name of the zone.", [] { Core::NewMapManager->DisplayZoneName(); }},
    {"InputIconSetAction",
     "Makes a prompt show the button of another action, given by its number.",
     {"InputIconComponet", "enumAction", "enumAxis"},
     [](engine::Ref<InputIcon> icon, int inputAction, InputIcon::AxisCheck side) {
       icon->action = inputAction;
       icon->axisCheck = side;
       // Must come last, so that the icon is refreshed from both new values.
       icon->RefreshIcon();
     }},
    {"ShowCredits",
     "Changes to the level of the credits. Never finishes.",
     {"useFade"},
     [](ScriptAction&, bool fade) { Core::Logic->LoadCreditsScene(fade); }},
    {"WaitForCreditsEnd", "Finishes when the credits have ended, or if there are none.",
     [](ScriptAction& action) {
       // A missing widget counts as ended. A script that asks before the credits exist therefore
       // passes straight through.
       action.FinishWhen([] { return !CreditsWidget::instance || CreditsWidget::instance->HasEnded; });
     }},
    {"WaitForInput",
     "Finishes when the button of an input action goes down.",
     {"InputCode", Unread("player")},
     [](ScriptAction& action, Text name) {
       // The name is turned into a button once, and only the button is asked again while waiting.
       action.FinishWhen([button = engine::Action(name)] { return engine::Input::Player().WentDown(button); });
     }},
};
const ScriptTable kMessageTable(kMessages, kAction, kMessageRows);

const ScriptCall kTipRows[] = {
    {"IsTipUnlocked",
     "Branches on whether a tutorial was seen.",
     {"popupId", "popupLocked", "popupUnlocked"},
     [](ScriptAction& action, Text id, Event locked, Event unlocked) {
       // A blank id finishes without raising either event.
       if (action.WarnIfBlank(id, "popupId")) return action.Finish();
       action.Finish(Core::TutorialManager->IsTutorialUnlocked(id) ? unlocked : locked);
     }},
    {"IsSkinUnlock",
     "Branches on whether a palette is unlocked.",
     {"skinId", "onSuccess", "onFailure"},
     [](Text skin) { return Core::ColorPaletteManager->IsColorPaletteUnlocked(skin); }},
};
const ScriptTable kTipTable(kMessages, kCondition, kTipRows);

const ScriptCall kTutorialSwitchRows[] = {
    {"TutorialsEnabled",
     "Branches on the option; needs both events. Never finishes.",
     {"tutorialsEnabledEvent", "tutorialsDisabledEvent"},
     [](ScriptAction& action, Event enabled, Event disabled) {
       // Both are checked before the option is read, so with one event missing the other is not
       // raised either. Search the log for IsTutorialEnabled, the name used in this warning.
       if (!enabled || !disabled) return engine::Warn("IsTutorialEnabled: Events are not defined");
       if (!Core::TutorialManager) return engine::Error("Can't find TutorialManager.");
       action.Raise(Core::TutorialManager->TutorialsEnabled ? enabled : disabled);
     }},
};
const ScriptTable kTutorialSwitchTable(kMessages, "", kTutorialSwitchRows);

}  // namespace
}  // namespace actions
