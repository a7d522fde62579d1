#include "ui/UIController.h"

#include <limits>

#include "core/LevelInitializer.h"
#include "core/LogicManager.h"
#include "input/InputManager.h"
#include "ui/DialogWidget.h"
#include "ui/FadeWidget.h"
#include "ui/GameplayWidget.h"
#include "ui/SubtitleWidget.h"

DESCRIBE(UIController, FIELDS(content, loadWidget, gameplayWidget, dialogWidget, subtitleWidget))

void UIController::Wake() {
  instance = this;
  if (!content) return;
  for (engine::Object* widget : content->Children())
    if (widget->name != "UNUSED") widget->SetActive(true);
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

// ---- the in-game display

void UIController::ShowPurgePoints() { gameplayWidget->ShowPurgePoints(); }
void UIController::HidePurgePoints() { gameplayWidget->HidePurgePoints(); }
void UIController::UpdatePurgePoints() { gameplayWidget->UpdatePurgePoints(); }
void UIController::UpdateGuiltLevel(bool whenDead) { gameplayWidget->UpdateGuiltLevel(whenDead); }
void UIController::ShowGameplayLeftPart() { gameplayWidget->ShowLeftPart(); }
void UIController::HideGameplayLeftPart() { gameplayWidget->HideLeftPart(); }
void UIController::ShowGameplayRightPart() { gameplayWidget->ShowRightPart(); }
void UIController::HideGameplayRightPart() { gameplayWidget->HideRightPart(); }
