#include "ui/controls/BaseMenuScreen.h"

#include "engine/tween/Tween.h"
#include "input/InputManager.h"

DESCRIBE(BaseMenuScreen, CALLS(Close))
DESCRIBE(QuestionScreen, CALLS(GoBack, GoSubmit))

void BaseMenuScreen::FadeIn(float seconds) {
  Host().SetActive(true);
  engine::Tween::Kill(canvasGroup());
  engine::Tween::Alpha(canvasGroup(), 1, seconds, {.onComplete = {this, &BaseMenuScreen::OnOpen}});
}

void BaseMenuScreen::FadeOut(float seconds) {
  engine::Tween::Kill(canvasGroup());
  engine::Tween::Alpha(canvasGroup(), 0, seconds, {.onComplete = {this, &BaseMenuScreen::OnClose}});
}

void QuestionScreen::Open() {
  touchBack = touchSubmit = false;  // a touch during the last fade out must not answer this question
  isClosing = false;
  Core::Input->SetBlocker(Blocker(), true);
  FadeIn(kFadeSeconds);
}

void QuestionScreen::Tick() {
  if (!isOpen) return;
  const engine::InputPlayer& player = engine::Input::Player();
  if (std::exchange(touchBack, false) || player.WentDown(InputActions::UI_Back)) return OnBack();
  if (std::exchange(touchSubmit, false) || player.WentDown(InputActions::UI_Submit)) OnSubmit();
}

void QuestionScreen::Close() {
  isOpen = false;
  isClosing = true;
  FadeOut(kFadeSeconds);
}

void QuestionScreen::OnClose() {
  isClosing = false;
  Core::Input->SetBlocker(Blocker(), false);
  Host().SetActive(false);
}
