// What the rest of the game asks the hub to show and hide.
#include <limits>

#include "bosses/framework/PlayerHold.h"
#include "core/LogicManager.h"
#include "engine/texts/Texts.h"
#include "entities/Entity.h"
#include "input/InputManager.h"
#include "inventory/InventoryManager.h"
#include "levels/LevelInitializer.h"
#include "localization/LocalizationManager.h"
#include "progression/AchievementsManager.h"
#include "progression/DemakeManager.h"
#include "progression/TutorialManager.h"
#include "ui/UIController.h"
#include "ui/bossrush/BossRushRankWidget.h"
#include "ui/chapel/AlmsWidget.h"
#include "ui/chapel/PenitenceWidgets.h"
#include "ui/chapel/UpgradeFlasksWidget.h"
#include "ui/extras/ExtrasMenuWidget.h"
#include "ui/extras/PatchNotesWidget.h"
#include "ui/hud/BossHealth.h"
#include "ui/hud/GameplayWidget.h"
#include "ui/map/TeleportWidget.h"
#include "ui/menus/PauseWidget.h"
#include "ui/menus/title/NewMainMenu.h"
#include "ui/overlays/ConfirmationWidget.h"
#include "ui/overlays/DialogWidget.h"
#include "ui/overlays/FadeWidget.h"
#include "ui/overlays/FullMessageWidget.h"
#include "ui/overlays/GlowWidget.h"
#include "ui/overlays/IntroDemakeWidget.h"
#include "ui/overlays/PopUpWidget.h"
#include "ui/overlays/PopupAchievementWidget.h"
#include "ui/overlays/QuoteWidget.h"
#include "ui/overlays/SubtitleWidget.h"
#include "ui/overlays/UnlockWidget.h"

// The smallest positive float is the bound, so a time scale of exactly zero counts as paused and
// 0.01 does not. With no level loaded the answer is false.
bool UIController::Paused() const {
  const LevelInitializer* level = Core::Logic->CurrentLevelConfig;
  return level && std::abs(level->TimeScaleReal) < std::numeric_limits<float>::denorm_min();
}

// Shows or hides the load screen that fits the running game, the demake's or the normal one, in
// the colour asked for, or black if none is given. The other screen is turned off on both paths,
// so the two can't be left on together.
void UIController::ShowLoad(bool show, LevelManager::Background background) {
  constexpr float kFadeSeconds = 0.2f;
  const engine::Colour colour = background.value_or(engine::Colour::Black());
  const bool arcade = DemakeManager::IsRunning();
  engine::Object& screen = arcade ? *loadWidgetDemake : *loadWidget;
  // The colour goes in before the screen is turned on, so it can't appear in the one used last
  // time.
  screen.Need<engine::Image>().colour = colour;
  screen.SetActive(show);
  (arcade ? loadWidget : loadWidgetDemake)->SetActive(false);
  if (!show) fadeWidget->FinishClearing();  // or it would go on in front of the level, which has a fade of its own
  if (!show || !fadeWidget->IsActive()) return;
  // The fade takes the colour of the load screen before it starts to clear, so the change from one
  // to the other doesn't show. ResetToBlack runs when the clearing ends, or later fades would keep
  // this colour.
  fadeWidget->SetOnColor(colour);
  fadeWidget->Fade(false, kFadeSeconds, 0, {fadeWidget.Get(), &FadeWidget::ResetToBlack});
}

// ---- pop-ups and messages

void UIController::ShowPopUp(const std::string& message, const std::string& eventSound, float timeToWait,
                             bool blockPlayer) {
  popUpWidget->ShowPopUp(message, eventSound, timeToWait, blockPlayer);
}

void UIController::ShowCherubPopUp(const std::string& message, const std::string& eventSound, float timeToWait,
                                   bool blockPlayer) {
  popUpWidget->ShowCherubPopUp(message, eventSound, timeToWait, blockPlayer);
}

// The localized pattern has a parameter named object_caption, which is filled with itemName. An
// empty eventSound is passed on as it is, unlike in ShowPopUpObjectUse.
void UIController::ShowPopUpObjectNeeded(const std::string& itemName, const std::string& eventSound) {
  const std::string pattern = Core::Localization->Get("UI_Inventory/TEXT_DOOR_NEED_OBJECT");
  ShowPopUp(Core::Localization->GetValueWithParam(pattern, "object_caption", itemName), eventSound);
}

void UIController::ShowPopUpObjectUse(const std::string& itemName, const std::string& eventSound) {
  const std::string pattern = Core::Localization->Get("UI_Inventory/TEXT_DOOR_USE_OBJECT");
  const std::string message = Core::Localization->GetValueWithParam(pattern, "object_caption", itemName);
  // An empty eventSound stands for the usual sound of using a quest item.
  ShowPopUp(message, eventSound.empty() ? "event:/Key Event/UseQuestItem" : eventSound);
}

void UIController::ShowObjectPopUp(PopupItemAction action, const std::string& itemName, engine::Sprite* image,
                                   ItemType objType, float timeToWait, bool blockPlayer, const std::string& effect) {
  // The title stays empty for an action that is neither of the two below.
  std::string title;
  if (action == PopupItemAction::GetObejct) title = Core::Localization->Get("UI_Inventory/TEXT_ITEM_FOUND");
  if (action == PopupItemAction::GiveObject) title = Core::Localization->Get("UI_Inventory/TEXT_ITEM_GIVE");
  popUpWidget->ShowItemGet(title, itemName, image, objType, timeToWait, blockPlayer, effect);
}

void UIController::ShowAreaPopUp(const std::string& area, float timeToWait, bool blockPlayer) {
  _areaDue.Stop();  // he has turned back at once, and is no longer there
  // The handle is kept in _areaDue so that the next call can stop this sequence while it is still
  // waiting. A quick walk through two areas therefore announces the second one.
  Start(ShowPopUpDelayed(area, waitTimeToShowZone, timeToWait, blockPlayer), _areaDue);
}

// Announces an area after a delay, and then not before the player has finished with the pop-up on
// screen. The name is taken by value because the sequence goes on after its caller has returned,
// when a reference could be dangling.
engine::Sequence UIController::ShowPopUpDelayed(std::string area, float timeToShow, float timeToWait,
                                                bool blockPlayer) {
  // Raised before the first wait, so the flag already tells of the coming area while nothing is on
  // screen yet.
  popUpWidget->WaitingToShowArea = true;
  co_await engine::Seconds(timeToShow);
  while (popUpWidget->IsBeingRead()) co_await engine::NextFrame();
  popUpWidget->ShowAreaPopUp(area, timeToWait, blockPlayer);
}

bool UIController::IsShowingPopUp() const { return popUpWidget->IsShowing; }

void UIController::ShowPopupAchievement(const Achievement& achievement) {
  // The setting is read at the moment of the unlock. With it off, the achievement is not announced
  // and nothing is queued for later.
  if (Core::AchievementsManager->ShowPopUp) popupAchievementWidget->ShowPopup(achievement);
}

void UIController::ShowFullMessage(FullMensages message, float totalTime, float fadeInTime, float fadeOutTime) {
  fullMessages->Show(message, totalTime, fadeInTime, fadeOutTime);
}

// The same message as ShowFullMessage, for callers that have to wait: it keeps the handle that
// Show returns and ends when that sequence does.
engine::Sequence UIController::ShowFullMessageCourrutine(FullMensages message, float totalTime, float fadeInTime,
                                                         float fadeOutTime) {
  engine::SequenceHandle shown = fullMessages->Show(message, totalTime, fadeInTime, fadeOutTime);
  co_await shown;
}

// ---- kneeling

void UIController::ShowKneelMenu(KneelPopUpWidget::Modes mode) {
  kneelMenuWidget->ShowPopUp(mode);
  // Kneeling is what allows sword hearts to be changed. HideKneelMenu takes the permission back.
  _canEquipSwordHearts = true;
}

void UIController::HideKneelMenu() {
  kneelMenuWidget->HidePopUp();
  _canEquipSwordHearts = false;
}

// Hides the menu but leaves _canEquipSwordHearts alone, which is the difference from
// HideKneelMenu. Use this one when the player stays on his knees while another screen covers the
// menu.
void UIController::MakeKneelMenuInvisible() { kneelMenuWidget->HidePopUp(); }

// Ends when the alms widget is no longer active, so a caller can await the whole visit. The first
// test comes right after FadeShow, which must have made the widget active by then or the wait is
// over at once.
engine::Sequence UIController::ShowAlmsWidgetCourrutine() {
  almsWidget->FadeShow(false);
  while (almsWidget->IsActive()) co_await engine::NextFrame();
}

// ---- the inventory

bool UIController::IsShowingInventory() const { return NewInventoryWidget::currentlyActive(); }

// Show receives the answer to "is it closed?", so a closed inventory opens and an open one closes.
// The canvas is enabled first because the menu can't be used while its group refuses input.
void UIController::ToggleInventoryMenu() {
  EnableCanvas(newInventoryMenu->Host(), true);
  newInventoryMenu->Show(IsInventoryClosed());
}

// The test lets HideAllNotInGameUI call this at any time without sending a closed inventory
// through its closing steps.
void UIController::HideInventory() {
  if (IsShowingInventory()) newInventoryMenu->Show(false);
}

// Opens the inventory on its skills page. If the inventory is open already it is left on the page
// it shows.
void UIController::ShowUnlockSKill() {
  if (IsShowingInventory()) return;
  CloseConsole();
  EnableCanvas(newInventoryMenu->Host(), true);
  newInventoryMenu->ShowSkills(true);
}

// Waits for the inventory to close. If it was open before the call, ShowUnlockSKill does nothing
// and the wait is for that open inventory instead.
engine::Sequence UIController::ShowUnlockSKillCourrutine() {
  ShowUnlockSKill();
  while (IsShowingInventory()) co_await engine::NextFrame();
}

// ---- the main menu

void UIController::ShowMainMenu(const std::string& newInitialScene) {
  // The menu's object is turned on before ShowMenu is called on it. HideMainMenu turns the same
  // object off.
  mainMenuWidget->Host().SetActive(true);
  gameplayWidget->RestoreDefaultPanelsStatus();
  AllowSwordHearts(false);  // he may come from the boss rush's hub
  mainMenuWidget->ShowMenu(newInitialScene);
}

engine::Sequence UIController::ShowMainMenuToChooseBackground() {
  // Lets the current frame finish before the menu is turned on, so the menu appears from the next
  // frame.
  co_await engine::EndOfFrame();
  mainMenuWidget->Host().SetActive(true);
  mainMenuWidget->ShowChooseBackground();
}

void UIController::HideMainMenu() { mainMenuWidget->Host().SetActive(false); }

void UIController::ShowExtras() { extrasMenu->ShowExtras(); }

void UIController::HideExtras() {
  if (extrasMenu->currentlyActive()) extrasMenu->Close();
}

// ---- the pause menu and the teleport list

bool UIController::IsPauseMenuActive() const { return pauseWidget->IsActive(); }

void UIController::HidePauseMenu() {
  pauseWidget->FadeHide();
  MakeKneelMenuInvisible();  // sword hearts stay free at the altar, and in the boss rush's hub
}

// Opens the pause menu straight on the map in teleport mode and ends when the menu is closed. Both
// Initial fields are set before FadeShow, so they are in place when the menu opens.
engine::Sequence UIController::ShowMapTeleport() {
  pauseWidget->InitialWidget = PauseWidget::ChildWidgets::MAP;
  pauseWidget->InitialMapMode = PauseWidget::MapModes::TELEPORT;
  pauseWidget->FadeShow(false);
  while (IsPauseMenuActive()) co_await engine::NextFrame();
}

engine::Sequence UIController::ShowOptions() {
  pauseWidget->InitialWidget = PauseWidget::ChildWidgets::OPTIONS;
  // The options can be opened from the title screen, so the pause menu is given the main menu
  // before it is shown.
  pauseWidget->PopulateMainMenu(mainMenuWidget);
  pauseWidget->FadeShow(false);
  while (IsPauseMenuActive()) co_await engine::NextFrame();
}

void UIController::ShowTeleportUI() {
  if (IsShowingInventory()) return;
  CloseConsole();
  teleportWidget->FadeShow(false);
}

// Clears the way for play. HidePauseMenu also takes the kneel menu off the screen, but the
// permission to equip sword hearts survives this call. Blocking widgets come last, after the
// screens that have a hiding method of their own.
void UIController::HideAllNotInGameUI() {
  HideInventory();
  HideBossHealth();
  HideMainMenu();
  HidePauseMenu();
  FadeHideBlockingWidgets();
}

// Changes whether the widget reacts to keys and touches, and not whether it is visible. The two
// flags are set together so that one kind of input can't work without the other.
void UIController::EnableCanvas(engine::Object& widget, bool enabled) {
  engine::Group& group = widget.Need<engine::Group>();
  group.interactable = group.touchable = enabled;
}

// ---- screens that open over the game

void UIController::ShowConfirmationWidget(const std::string& infoMessage, Callback onAccept, Callback onBack) {
  confirmationWidget->Open(infoMessage, onAccept, onBack);
}

void UIController::ShowConfirmationWidget(const std::string& infoMessage, const std::string& acceptMessage,
                                          const std::string& dissentMessage, Callback onAccept, Callback onBack) {
  confirmationWidget->Open(infoMessage, acceptMessage, dissentMessage, onAccept, onBack);
}

void UIController::ShowQuoteWidget(float fadeInTime, float timeActive, float fadeOutTime, Callback onFinish) {
  quoteWidget->Open(fadeInTime, timeActive, fadeOutTime, onFinish);
}

void UIController::ShowUpgradeFlasksWidget(float price, Callback onUpgradeFlask, Callback onContinueWithoutUpgrading) {
  upgradeFlasksWidget->Open(price, onUpgradeFlask, onContinueWithoutUpgrading);
}

void UIController::ShowChoosePenitenceWidget(Callback onChoosingPenitence,
                                             Callback onContinueWithoutChoosingPenitence) {
  choosePenitenceWidget->Open(onChoosingPenitence, onContinueWithoutChoosingPenitence);
}

// The widget's touchChoosePenitence flag serves as the sign that it is open.
// isAbandonPenitenceWidgetOpen does the same with the flag of its own widget.
bool UIController::isChoosePenitenceWidgetOpen() const { return choosePenitenceWidget->touchChoosePenitence; }

void UIController::ShowAbandonPenitenceWidget(Callback onAbandoningPenitence,
                                              Callback onContinueWithoutAbandoningPenitence) {
  abandonPenitenceWidget->Open(onAbandoningPenitence, onContinueWithoutAbandoningPenitence);
}

bool UIController::isAbandonPenitenceWidgetOpen() const { return abandonPenitenceWidget->touchAbandonPenitence; }

void UIController::ShowPatchNotes() { patchNotesWidget->Open(); }

bool UIController::IsPatchNotesShowing() const { return patchNotesWidget->isOpen; }

void UIController::ShowIntroDemakeWidget(Callback onAccept) { introDemakeWidget->Open(std::move(onAccept)); }

void UIController::HideIntroDemakeWidget() { introDemakeWidget->Close(); }

void UIController::ShowModeUnlockedWidget(ModeUnlockedWidget::ModesToUnlock modeUnlocked) {
  modeUnlockedWidget->Open(modeUnlocked);
}

void UIController::HideModeUnlockedWidget() { modeUnlockedWidget->Close(); }

bool UIController::IsModeUnlockedShowing() const { return modeUnlockedWidget->Showing(); }

// ---- unlocks and tutorials

engine::Object* UIController::GetUnlockRoot() const { return unlockWidget ? &unlockWidget->Host() : nullptr; }

// Returns at once while the pop-up runs as a sequence of its own, with the player blocked. Without
// an unlock widget the request is dropped.
void UIController::ShowUnlockPopup(const std::string& unlockId) {
  if (GetUnlockRoot()) Start(ShowUnlock(unlockId, true));
}

// Shows one unlock from fade-in to fade-out, waiting first for any other to finish. The id is a
// copy because that wait can outlast the caller's string. With blockPlayer false, neither input
// nor the game's clock is touched.
engine::Sequence UIController::ShowUnlock(std::string unlockId, bool blockPlayer) {
  constexpr float kFadeSeconds = 1, kControlBackAfter = 0.5f;
  while (IsUnlockActive()) co_await engine::NextFrame();  // one after the other
  // Taken after the wait above, so that two queued unlocks don't both hold the same UNLOCK
  // blocker: the first to finish would release it for the second.
  if (blockPlayer) {
    Core::Input->SetBlocker("UNLOCK", true);
    Core::Logic->PauseGame();
  }
  unlockWidget->Configurate(unlockId);
  unlockWidget->ShowInGame();
  const engine::Ref<engine::Group> group = GetUnlockRoot()->GetBelow<engine::Group>(engine::Search::All);
  engine::Tween::Kill(*group);  // the window of the last unlock may still be fading out
  // Made transparent before the root is turned on, or the window would flash at full strength for
  // a frame.
  group->alpha = 0;
  GetUnlockRoot()->SetActive(true);
  // The game may be paused here, and tweens that follow game time would stand still. The setting
  // is static, so it has to be put back at the end.
  engine::Tween::byRealTime = true;
  engine::Tween::Alpha(*group, 1, kFadeSeconds);
  while (!unlockWidget->WantToExit) co_await engine::NextFrame();

  // The player can leave before the one-second fade-in is over. Two tweens would then pull the
  // alpha in opposite directions.
  engine::Tween::Kill(*group);
  engine::Tween::Alpha(*group, 0, kFadeSeconds);
  // Control returns 0.5 seconds into a fade-out of 1 second, so the player doesn't wait for the
  // whole of it. Real seconds are needed because the game is still paused.
  co_await engine::RealSeconds(kControlBackAfter);
  // Undoes exactly what was done at the start, under the same condition. A resume without a pause
  // of its own could end somebody else's.
  if (blockPlayer) {
    Core::Input->SetBlocker("UNLOCK", false);
    Core::Logic->ResumeGame();
  }
  GetUnlockRoot()->SetActive(false);
  engine::Tween::byRealTime = false;
  // One more frame passes before the sequence ends, so whoever awaits it goes on after the root
  // has been turned off.
  co_await engine::NextFrame();
}

void UIController::CheckPrayerTutorial() {
  TutorialManager& tutorials = *Core::TutorialManager;
  // Slot 0 is the one looked at. Once the tutorial is unlocked, further calls do nothing, so this
  // can be called whenever the slot may have changed.
  if (Core::InventoryManager->GetPrayerInSlot(0) && !tutorials.IsTutorialUnlocked(TutorialPrayer))
    Start(tutorials.Teach(TutorialPrayer));
}

// ---- boss rush

engine::Sequence UIController::ShowBossRushRanksAndWait(const BossRushHighScore& score, bool pauseGame, bool complete,
                                                        bool unlockHard) {
  // Celebrates a won run, shows its rank and ends when the rank is closed. The score is a
  // reference that is read after several waits, so the caller must keep it alive while this
  // sequence runs. A lost run goes straight to the rank.
  constexpr float kMessageSeconds = 4, kFadeSeconds = 1, kFadeBackSeconds = 0.5f;
  if (complete) {
    // The hold lasts until the end of this block, so it is gone before the rank opens.
    const PlayerHold hold("BOSS_RUSH_WON", {.shielded = true});  // or the rank could open over a menu or a death
    PlayBossRushRankAudio(true);
    co_await ShowFullMessageCourrutine(FullMensages::EndBossDefeated, kMessageSeconds, 1, -1);
    fadeWidget->Fade(true, kFadeSeconds);
    // Waits as long as the fade takes, so the message is removed behind a covered screen and not
    // in view.
    co_await engine::RealSeconds(kFadeSeconds);
    fullMessages->Hide();
  }
  while (IsUnlockActive()) co_await engine::NextFrame();  // both pause the game, and both close on back
  bossRushRankWidget->ShowHighScore(score, pauseGame, complete, unlockHard);
  while (bossRushRankWidget->IsFading) co_await engine::NextFrame();
  // The rank has finished fading in by now, so the cover can go. The test is on the blocker and
  // not on complete, so it can also pass after a lost run.
  if (Core::Input->HasBlocker("FADE")) fadeWidget->Fade(false, kFadeBackSeconds);
  while (bossRushRankWidget->IsActive()) co_await engine::NextFrame();
  // Read after the rank has closed, when its RetryPressed is final. Callers look at this copy once
  // they have awaited the sequence.
  BossRushRetryPressed = bossRushRankWidget->RetryPressed;
}

// Starts the music as a sequence of its own and returns, so the message and the rank don't wait
// for it.
void UIController::PlayBossRushRankAudio(bool complete) { Start(bossRushRankWidget->PlayBossRushRankAudio(complete)); }

void UIController::ShowBossRushTimer() { gameplayWidget->ShowBossRushTimer(); }
void UIController::HideBossRushTimer() { gameplayWidget->HideBossRushTimer(); }

// ---- the in-game display

void UIController::ShowBossHealth(Entity& entity) {
  // Turned on before it is filled, and filled before Show, so the bar can't appear with the last
  // boss's name.
  bossHealth->Host().SetActive(true);
  bossHealth->SetTarget(entity.Host());
  const std::string& term = entity.displayName;
  // displayName is a localization term and not the text itself. An empty one isn't looked up: a
  // fixed notice takes its place on the bar.
  bossHealth->SetName(term.empty() ? "NAME NOT SET, PLEASE FIX SCENE" : Core::Localization->Get(term));
  bossHealth->Show();
}

// The reverse order of ShowBossHealth: the bar is hidden while its object is still on, and then
// the object is turned off.
void UIController::HideBossHealth() {
  bossHealth->Hide();
  bossHealth->Host().SetActive(false);
}

void UIController::ShowPurgePoints() { gameplayWidget->ShowPurgePoints(); }
void UIController::HidePurgePoints() { gameplayWidget->HidePurgePoints(); }
void UIController::UpdatePurgePoints() { gameplayWidget->UpdatePurgePoints(); }
void UIController::UpdateGuiltLevel(bool whenDead) { gameplayWidget->UpdateGuiltLevel(whenDead); }
void UIController::NotEnoughFervour() { gameplayWidget->NotEnoughFervour(); }
void UIController::ShowGameplayLeftPart() { gameplayWidget->ShowLeftPart(); }
void UIController::HideGameplayLeftPart() { gameplayWidget->HideLeftPart(); }
void UIController::ShowGameplayRightPart() { gameplayWidget->ShowRightPart(); }
void UIController::HideGameplayRightPart() { gameplayWidget->HideRightPart(); }
void UIController::ShowVevidaTimer() { gameplayWidget->ShowVevidaTimer(); }
void UIController::HideVevidaTimer() { gameplayWidget->HideVevidaTimer(); }
void UIController::SetVevidaTimerTargetTime(float targetTime) { gameplayWidget->SetVevidaTimerTargetTime(targetTime); }
void UIController::StartVevidaTimer() { gameplayWidget->StartVevidaTimer(); }
void UIController::StopVevidaTimer() { gameplayWidget->StopVevidaTimer(); }

void UIController::ShowGlow(engine::Colour haloColor, float haloDuration) {
  // Set before Show, so the glow starts in the new colour.
  glowWidget->color = haloColor;
  glowWidget->Show(haloDuration, 1);
}

GlowWidget* UIController::GetGlow() const { return glowWidget; }
DialogWidget* UIController::GetDialog() const { return &*dialogWidget; }
SubtitleWidget* UIController::GetSubtitleWidget() const { return subtitleWidget; }
