#include "ui/UIController.h"

#include <limits>

#include "core/LogicManager.h"
#include "engine/texts/Texts.h"
#include "entities/Entity.h"
#include "input/InputManager.h"
#include "inventory/InventoryManager.h"
#include "levels/LevelInitializer.h"
#include "localization/LocalizationManager.h"
#include "progression/TutorialManager.h"
#include "ui/hud/BossHealth.h"
#include "ui/hud/GameplayWidget.h"
#include "ui/hud/VevidaTimer.h"
#include "ui/overlays/DialogWidget.h"
#include "ui/overlays/FadeWidget.h"
#include "ui/overlays/PopUpWidget.h"
#include "ui/overlays/SubtitleWidget.h"

DESCRIBE(UIController, FIELDS(content, loadWidget, bossHealth, gameplayWidget, dialogWidget, subtitleWidget,
                              popUpWidget, tutorialWidget, TutorialPrayer))

void UIController::Wake() {
  instance = this;
  if (!content) return;
  for (engine::Object* widget : content->Children())
    if (widget->name != "UNUSED") widget->SetActive(true);
  if (tutorialWidget) tutorialWidget->SetActive(false);
  ShowPurgePoints();
}

void UIController::Begin() { LevelManager::OnLevelLoaded.Add(this, &UIController::OnLevelLoaded); }

// Leads the menu buttons to the screen that they are for.
void UIController::Tick() {
  if (dialogWidget && dialogWidget->IsShowingDialog() && engine::Input::Player().WentDown(InputActions::Dialog_Skip))
    dialogWidget->DialogButtonPressed();
}

void UIController::OnLevelLoaded(Level*, Level*) {
  if (!std::exchange(firstRun, false)) return;
  if (OptionsWidget* options = GetOptionsWidget()) options->ReadRenderModeSettings();
  engine::Warn("<color=yellow>Removing initial input block</color>");
  Core::Input->SetBlocker("InitialBlocker", false);
}

bool UIController::Paused() const {
  const LevelInitializer* level = Core::Logic->CurrentLevelConfig;
  return level && std::abs(level->TimeScaleReal) < std::numeric_limits<float>::denorm_min();
}

void UIController::ShowLoad(bool show, LevelManager::Background background) {
  const engine::Colour colour = background.value_or(engine::Colour::Black());
  if (loadWidget) {
    if (auto* image = loadWidget->Get<engine::Image>()) image->colour = colour;
    loadWidget->SetActive(show);
  }
  FadeWidget* fade = FadeWidget::instance;
  if (!show || !fade || !fade->IsActive()) return;
  fade->SetOnColor(colour);
  fade->Fade(false, 0.2f, 0, {fade, &FadeWidget::ResetToBlack});
}

// ---- what has just happened

void UIController::ShowPopUp(const std::string& message, const std::string& eventSound, float timeToWait,
                             bool blockPlayer) {
  popUpWidget->ShowPopUp(message, eventSound, timeToWait, blockPlayer);
}

void UIController::ShowCherubPopUp(const std::string& message, const std::string& eventSound, float timeToWait,
                                   bool blockPlayer) {
  popUpWidget->ShowCherubPopUp(message, eventSound, timeToWait, blockPlayer);
}

void UIController::ShowPopUpObjectUse(const std::string& itemName, const std::string& eventSound) {
  const std::string message = Core::Localization->GetValueWithParam(
      Core::Localization->Get("UI_Inventory/TEXT_DOOR_USE_OBJECT"), "object_caption", itemName);
  ShowPopUp(message, eventSound.empty() ? "event:/Key Event/UseQuestItem" : eventSound);
}

void UIController::ShowObjectPopUp(PopupItemAction action, const std::string& itemName, engine::Sprite* image,
                                   ItemType objType, float timeToWait, bool blockPlayer) {
  const bool found = action == PopupItemAction::GetObejct;
  const std::string title =
      Core::Localization->Get(found ? "UI_Inventory/TEXT_ITEM_FOUND" : "UI_Inventory/TEXT_ITEM_GIVE");
  popUpWidget->ShowItemGet(title, itemName, image, objType, timeToWait, blockPlayer);
}

bool UIController::IsShowingPopUp() const { return popUpWidget && popUpWidget->IsShowing; }

// ---- tutorials

void UIController::CheckPrayerTutorial() {
  TutorialManager& tutorials = *Core::TutorialManager;
  if (Core::InventoryManager->GetPrayerInSlot(0) && !tutorials.IsTutorialUnlocked(TutorialPrayer))
    Start(tutorials.ShowTutorial(TutorialPrayer, true));
}

// ---- the in-game display

void UIController::ShowPurgePoints() { gameplayWidget->ShowPurgePoints(); }
void UIController::HidePurgePoints() { gameplayWidget->HidePurgePoints(); }
void UIController::UpdatePurgePoints() { gameplayWidget->UpdatePurgePoints(); }
void UIController::UpdateGuiltLevel(bool whenDead) { gameplayWidget->UpdateGuiltLevel(whenDead); }
void UIController::ShowGameplayLeftPart() { gameplayWidget->ShowLeftPart(); }
void UIController::HideGameplayLeftPart() { gameplayWidget->HideLeftPart(); }
void UIController::ShowGameplayRightPart() { gameplayWidget->ShowRightPart(); }
void UIController::HideGameplayRightPart() { gameplayWidget->HideRightPart(); }

void UIController::ShowVevidaTimer() { gameplayWidget->vevidaTimer->Show(); }
void UIController::HideVevidaTimer() { gameplayWidget->vevidaTimer->Hide(); }
void UIController::SetVevidaTimerTargetTime(float targetTime) {
  gameplayWidget->vevidaTimer->SetTargetTime(targetTime);
}
void UIController::StartVevidaTimer() { gameplayWidget->vevidaTimer->StartTimer(); }
void UIController::StopVevidaTimer() { gameplayWidget->vevidaTimer->StopTimer(true); }

// ---- the boss's life

void UIController::ShowBossHealth(Entity& entity) {
  bossHealth->Host().SetActive(true);
  bossHealth->SetTarget(entity.Host());
  const bool named = !entity.displayName.empty() && engine::Texts::Find(entity.displayName);
  bossHealth->SetName(named ? Core::Localization->Get(entity.displayName) : "NAME NOT SET, PLEASE FIX SCENE");
  bossHealth->Show();
}

void UIController::HideBossHealth() {
  bossHealth->Hide();
  bossHealth->Host().SetActive(false);
}
