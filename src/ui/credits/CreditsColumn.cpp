/*
 * Works out how long a column takes to scroll, and moves it by tweening a value that is written to
 * the scrollbar. Prepare has to succeed first; MeasureAndWait then sets the time and the end of
 * the ease-in, on which later tweens depend. CreditScroller runs these in that order, gives way to
 * a finger, and resumes from the scrollbar's value.
 */
#include "ui/credits/CreditsColumn.h"

#include <algorithm>

#include "engine/interface/Column.h"

DESCRIBE(CreditsColumn, FIELDS(uguiScrollView, uguiScrollRect, uguiContent, uguiScrollbar, scrollSpeed, initialDelay))
DESCRIBE(CreditScroller)

bool CreditsColumn::Prepare() {
  tweenFloat = 1;
  if (uguiScrollView && uguiScrollRect && uguiContent && uguiScrollbar) return true;
  engine::Error(
      "Interactive Credits cannot function until you have filled in the required fields on the script component in the "
      "inspector.");
  SetEnabled(false);
  return false;
}

// Ends by switching the column's layout off, so that hiding a line doesn't move the others.
engine::Sequence CreditsColumn::MeasureAndWait() {
  constexpr float kSecondsToLayOut = 0.1f;
  co_await engine::Seconds(kSecondsToLayOut);
  const float travel = uguiContent->Size().y - uguiScrollView->Size().y;
  time = travel > 0 && scrollSpeed > 0 ? travel / scrollSpeed : 0;
  // InQuad ends at twice its mean speed, so half a second's worth of travel makes it meet the
  // linear scroll without a jolt. A column of 2500 points in a window of 500 at speed 50 gives a
  // time of 40 and (40 - 0.5) / 40 = 0.9875.
  easeInA = time > 0 ? std::max((time - kEaseInSeconds / 2) / time, 0.f) : 0;
  if (auto* layout = uguiContent->Get<engine::Column>()) layout->SetEnabled(false);
  co_await engine::Seconds(initialDelay);
}

void CreditsColumn::ScrollTo(float value, float seconds, engine::TweenOptions options) {
  scrollbarTween.Kill();
  scrollbarTween = engine::Tween::Value(
      this, [this] { return tweenFloat; }, [this](float now) { tweenFloat = now; }, value, seconds, options);
}

void CreditsColumn::OnDisable() {
  StopSequences();
  scrollbarTween.Kill();
  isAutoScrolling = false;
  if (uguiContent) uguiContent->SetAt({uguiContent->At().x, 0});
}

// ---- the column that can be dragged

void CreditScroller::OnEnable() {
  letsGo = false;
  if (!Prepare()) return;
  isAutoScrolling = true;
  Start(Roll());
}

engine::Sequence CreditScroller::Roll() {
  co_await MeasureAndWait();
  // A finger put down during the wait has cleared the flag; the start is then left to Tick.
  if (isAutoScrolling) EaseInFrom(1);
}

void CreditScroller::EaseInFrom(float value) {
  tweenFloat = value;
  isAutoScrolling = true;
  if (value <= 0 || time <= 0) return;
  const engine::Callback<> rollOn(this, [this, value] {
    ScrollTo(
        0, value * time,
        {.ease = engine::Ease::Linear, .id = "ScrollPro", .onComplete = {this, [this] { isAutoScrolling = false; }}});
  });
  ScrollTo(std::max(value - (1 - easeInA), 0.f), kEaseInSeconds,
           {.ease = engine::Ease::InQuad, .id = "ScrollPro", .onComplete = rollOn});
}

void CreditScroller::OnPointerDown(engine::PointerEvent*) {
  scrollbarTween.Kill();
  isAutoScrolling = letsGo = false;
}

void CreditScroller::OnPointerUp(engine::PointerEvent*) { letsGo = true; }

void CreditScroller::Tick() {
  constexpr float kAtRest = 0.1f;  // points a second
  // Waits until the glide has died down, since writing the scrollbar earlier would cut it short.
  if (letsGo && std::abs(uguiScrollRect->velocity.y) <= kAtRest) {
    letsGo = false;
    EaseInFrom(uguiScrollbar->Value());
  }
  if (isAutoScrolling) uguiScrollbar->SetValue(tweenFloat);
}
