/*
 * Runs a visit to the altar as one sequence of awaited steps: walk, kneel, choose, stand up.
 * ActivationLogic picks the offer by the alms tier: the confessor alone at the top tier, a menu of
 * confessor and alms from kLevelWithConfessor on, and the alms widget alone below that. The
 * confessor counts the drops of guilt and, if there are some, has OfferAbsolution ask for the
 * price and take it.
 */
#include "world/interactables/Altar.h"

#include "audio/FMODAudioManager.h"
#include "core/EventManager.h"
#include "player/Zerizazu.h"
#include "progression/AlmsManager.h"
#include "progression/GuiltManager.h"
#include "ui/UIController.h"

DESCRIBE(Altar::AltarPersistenceData, FIELDS(lighted) SAVED_AS("Tools.Level.Interactables.Altar+AltarPersistenceData"))
DESCRIBE(Altar, FIELDS(PurgeBasePrice, OnAltarUse, interactableAnimatorLevel1, interactableAnimatorLevel2,
                       interactableAnimatorLevel3, interactableAnimatorLevel4, interactableAnimatorLevel5,
                       interactableAnimatorLevel6, interactableAnimatorLevel7))

void Altar::OnPlayerReady() {
  ShowLook(
      {interactableAnimatorLevel1, interactableAnimatorLevel2, interactableAnimatorLevel3, interactableAnimatorLevel4,
       interactableAnimatorLevel5, interactableAnimatorLevel6, interactableAnimatorLevel7},
      Core::Alms->GetAltarLevel());
}

engine::Sequence Altar::ActivationLogic() {
  co_await WalkToWaypoint();
  KneelDown();
  Core::Events->LaunchEvent(OnAltarUse, Host().name);
  co_await WaitUntilKneeling();
  co_await engine::RealSeconds(Core::Alms->Config->InitialDelay);
  if (Core::Alms->IsMaxTier())
    co_await ConfessorCourrutine();
  else if (Core::Alms->GetAltarLevel() >= kLevelWithConfessor)
    co_await KneelMenu();
  else
    co_await UIController::instance->ShowAlmsWidgetCourrutine();
  OnPlayerReady();  // alms that reach a new tier are seen at once
  StandUp();
}

engine::Sequence Altar::KneelMenu() {
  UIController& interface = *UIController::instance;
  interface.ShowKneelMenu(KneelPopUpWidget::Modes::Altar);
  // Polls once a frame until a choice is finished, kneeling is stopped or the player is dead; each
  // of these ways out reaches the HideKneelMenu below, so the menu does not stay open.
  for (bool active = true; active && !Player()->Status.Dead;) {
    if (interface.IsInventoryMenuPressed()) {
      interface.MakeKneelMenuInvisible();
      co_await ConfessorCourrutine();
      active = false;
    }
    if (interface.IsTeleportMenuPressed()) {
      interface.HideKneelMenu();
      co_await interface.ShowAlmsWidgetCourrutine();
      active = false;
    }
    if (interface.IsStopKneelPressed()) active = false;
    co_await engine::NextFrame();
  }
  interface.HideKneelMenu();
}

// ---- the confession

float Altar::ConfessionPrice(int drops) const {
  if (Core::Alms->GetAltarLevel() >= kLevelOfFreeConfession) return 0;
  // Without the added 1 a sword of grade 0 would make absolution free. Grade 1, a base of 100 and
  // 3 drops cost (1 + 1) * 100 * 3 = 600 tears.
  return (Player()->Stats.SwordGrade.Final() + 1) * PurgeBasePrice * float(drops);
}

engine::Sequence Altar::ConfessorCourrutine() {
  constexpr float kMessageSeconds = 2.5f, kSecondsToRise = 0.5f;
  if (const int drops = Core::GuiltManager->GetDropsCount(); drops > 0)
    co_await OfferAbsolution(ConfessionPrice(drops));
  else
    co_await ShowMessage("MSG_CONFESSOR_NOGUILT", kMessageSeconds);
  co_await engine::Seconds(kSecondsToRise);
}

engine::Sequence Altar::OfferAbsolution(float price) {
  constexpr float kSilenceSeconds = 1.5f, kMessageSeconds = 3;
  co_await StartConversationAndWait(price > 0 ? "DLG_QT_CONFESSOR" : "DLG_QT_CONFESSOR_FREE", int(price));
  // Any answer but yes ends the talk with guilt and tears untouched.
  if (DialogResponse != kYes) co_return;
  VariableAttribute& tears = Player()->Stats.Purge;
  // At a price of 0 a player without tears passes too, as 0 < 0 is false.
  if (tears.Current() < price) {
    co_await StartConversationAndWait("DLG_CONFESSOR_NOTENOUGHPURGE");
    co_return;
  }
  Core::GuiltManager->ResetGuilt(true);
  tears.SetCurrent(tears.Current() - price);
  co_await engine::RealSeconds(kSilenceSeconds);
  Core::Audio->PlaySfx("event:/Key Event/GetGuilt");
  co_await ShowMessage("MSG_CONFESSOR_GUILTREMOVED", kMessageSeconds);
}

std::unique_ptr<PersistentData> Altar::GetCurrentPersistentState(const std::string&, bool) {
  return CreatePersistentData<AltarPersistenceData>();
}
