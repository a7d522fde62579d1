/*
 * Fades a full screen in and out and, if asked to, pauses the game and blocks input meanwhile.
 * PauseGame remembers what the current show asked for, so that hiding undoes just that. The game
 * resumes when the fade out starts, but the blocker stays until EndFadeHide.
 */
#include "ui/controls/BasicUIBlockingWidget.h"

#include "core/LogicManager.h"
#include "input/InputManager.h"
#include "player/PlatformCharacterInput.h"
#include "ui/overlays/FadeWidget.h"

DESCRIBE(BasicUIBlockingWidget, FIELDS(alphaDurantion) CALLS(FadeHide, Hide))

void BasicUIBlockingWidget::InitializeWidget() {
  IsFading = false;
  GetCanvas()->alpha = 0;
  Deactivate();
  OnWidgetInitialize();
}

bool BasicUIBlockingWidget::MayShow(bool checkInput, bool checkMainFade) const {
  if (IsActive() || IsFading) return false;
  if (checkMainFade && FadeWidget::instance->Fading()) return false;
  // Blocked input does not refuse the screen if PlayerInputBlocker is among the blockers.
  return !checkInput || !Core::Input->InputBlocked() ||
         Core::Input->HasBlocker(PlatformCharacterInput::PlayerInputBlocker);
}

void BasicUIBlockingWidget::FadeShow(bool checkInput, bool pauseGame, bool checkMainFade) {
  if (!MayShow(checkInput, checkMainFade)) return;
  IsFading = true;
  PauseGame = pauseGame;
  GetCanvas()->alpha = 0;
  Activate();
  if (PauseGame) {
    Core::Input->SetBlocker(BlockerName, true);
    Core::Logic->SetState(LogicStates::Unresponsive);
    Core::Logic->PauseGame();
    // Set before the fade below starts, which would otherwise stand still with the paused game
    // time.
    engine::Tween::byRealTime = true;
  }
  engine::Tween::Alpha(*GetCanvas(), 1, alphaDurantion, {.onComplete = {this, &BasicUIBlockingWidget::EndFadeShow}});
  OnWidgetShow();
}

void BasicUIBlockingWidget::FadeHide() {
  // A hide during the fade in is dropped, not queued; only Hide can cut a fade short.
  if (!IsActive() || IsFading) return;
  IsFading = true;
  GetCanvas()->alpha = 1;
  Resume();
  // Only this tween runs by real time: Tween::byRealTime would also apply to tweens that the level starts from now on.
  engine::Tween::Alpha(*GetCanvas(), 0, alphaDurantion,
                       {.realTime = true, .onComplete = {this, &BasicUIBlockingWidget::EndFadeHide}});
}

void BasicUIBlockingWidget::Hide() {
  if (!IsActive()) return;
  engine::Tween::Kill(*GetCanvas());  // it may be fading
  GetCanvas()->alpha = 0;
  Resume();
  EndFadeHide();
}

void BasicUIBlockingWidget::Resume() {
  if (!PauseGame) return;
  Core::Logic->ResumeGame();
  Core::Logic->SetState(LogicStates::Playing);
}

void BasicUIBlockingWidget::EndFadeHide() {
  // The subclass gets its call while the object is still active and, after a fade, while IsFading
  // still refuses a new show.
  OnWidgetHide();
  IsFading = false;
  Deactivate();
  if (PauseGame) Core::Input->SetBlocker(BlockerName, false);
}
