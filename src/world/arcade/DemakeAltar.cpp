/*
 * Runs an altar that sells a go at the arcade game. Using it walks the player to his place, makes
 * him kneel and asks for the price; a yes with enough tears leads to InsertCoin, which takes them,
 * saves and starts a fade to black. From there callbacks carry on: the end of the fade opens the
 * intro, and the intro's callback starts the run. The machine's music starts when the object is
 * enabled and stops when it is disabled or a coin goes in.
 */
#include "world/arcade/DemakeAltar.h"

#include "audio/AmbientMusicSettings.h"
#include "audio/FMODAudioManager.h"
#include "core/EventManager.h"
#include "persistence/PersistentManager.h"
#include "player/Zerizazu.h"
#include "progression/DemakeManager.h"
#include "ui/UIController.h"
#include "ui/overlays/FadeWidget.h"

DESCRIBE(DemakeAltar, FIELDS(Price, insertCoinEvent, OnAltarUse))

void DemakeAltar::ObjectEnable() {
  KneelingPlace::ObjectEnable();
  Core::Audio->PlayEventNoCatalog(arcadeEventInstance, DemakeManager::ARCADE_MUSIC_EVENT, Position());
}

void DemakeAltar::ObjectDisable() {
  KneelingPlace::ObjectDisable();
  FMODAudioManager::StopEvent(arcadeEventInstance);
}

engine::Sequence DemakeAltar::ActivationLogic() {
  co_await WalkToWaypoint();
  KneelDown();
  Core::Events->LaunchEvent(OnAltarUse, Host().name);
  co_await DemakeAltarCourrutine();
}

engine::Sequence DemakeAltar::DemakeAltarCourrutine() {
  constexpr float kSecondsToRise = 0.5f;
  co_await StartConversationAndWait("DLG_QT_ALTARDEMAKE", int(Price));
  if (DialogResponse == kYes) {
    // Having exactly the price is enough: at the default price, 2500 tears leave 0.
    if (Player()->Stats.Purge.Current() >= Price) {
      co_await InsertCoin();
      co_return;  // he stays on his knees while he plays
    }
    co_await StartConversationAndWait("DLG_CONFESSOR_NOTENOUGHPURGE");
    co_await engine::Seconds(kSecondsToRise);
  }
  // Reached after a refusal and after too few tears; a paid coin has returned above.
  StandUp();
}

engine::Sequence DemakeAltar::InsertCoin() {
  constexpr float kCoinSeconds = 1.5f, kFadeSeconds = 1;
  VariableAttribute& tears = Player()->Stats.Purge;
  Core::Audio->PlaySfx(insertCoinEvent);
  tears.SetCurrent(tears.Current() - Price);
  // Comes after the tears are taken, so that the save already holds the payment.
  Core::Persistence->SaveGame(false);
  co_await engine::Seconds(kCoinSeconds);
  Core::Audio->Ambient->StopCurrent();
  FMODAudioManager::StopEvent(arcadeEventInstance);
  Core::Audio->PlayNamedSound(DemakeManager::INTRO_DEMAKE_EVENT, DemakeManager::INTRO_DEMAKE_ID);
  // Subscribed before the fade starts, so that its end can't be missed.
  FadeWidget::OnFadeShowEnd.Add(this, &DemakeAltar::OnFadeShowEnd);
  FadeWidget::instance->StartEasyFade(engine::Colour::Clear(), engine::Colour::Black(), kFadeSeconds, true);
}

void DemakeAltar::OnFadeShowEnd() {
  // The event belongs to FadeWidget as a whole and not to this one fade, so a handler left on it
  // would open the intro again after a later fade.
  FadeWidget::OnFadeShowEnd.Remove(this, &DemakeAltar::OnFadeShowEnd);
  UIController::instance->ShowIntroDemakeWidget({this, [] { OnPressStart(); }});
}

void DemakeAltar::OnPressStart() { Core::DemakeManager->StartDemakeRun(); }
