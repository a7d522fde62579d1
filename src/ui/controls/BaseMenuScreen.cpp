#include "ui/controls/BaseMenuScreen.h"

#include "engine/tween/Tween.h"
#include "input/InputManager.h"

DESCRIBE(BaseMenuScreen, CALLS(Close))
DESCRIBE(QuestionScreen, CALLS(GoBack, GoSubmit))

void BaseMenuScreen::FadeIn(float seconds, std::optional<bool> realTime) {
  Host().SetActive(true);
  engine::Tween::Kill(canvasGroup());
  engine::Tween::Alpha(canvasGroup(), 1, seconds,
                       {.realTime = realTime, .onComplete = {this, &BaseMenuScreen::OnOpen}});
}

void BaseMenuScreen::FadeOut(float seconds, std::optional<bool> realTime) {
  engine::Tween::Kill(canvasGroup());
  engine::Tween::Alpha(canvasGroup(), 0, seconds,
                       {.realTime = realTime, .onComplete = {this, &BaseMenuScreen::OnClose}});
}

// A menu may have stopped game time. Since the question takes the buttons, it must open and close all the same.
static constexpr bool kByRealTime = true;

void QuestionScreen::Open() {
  touchBack = touchSubmit = false;  // a touch during the last fade out must not answer this question
  isClosing = false;
  Core::Input->SetBlocker(Blocker(), true);
  FadeIn(kFadeSeconds, kByRealTime);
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
  FadeOut(kFadeSeconds, kByRealTime);
}

void QuestionScreen::OnClose() {
  isClosing = false;
  Core::Input->SetBlocker(Blocker(), false);
  Host().SetActive(false);
}
