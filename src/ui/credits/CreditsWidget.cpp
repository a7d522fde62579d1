/*
 * Rolls the credits with a tween whose playback speed and direction the player controls. After the
 * ease-in, InitialScroll starts a linear tween, and from then on Tick copies its value to the
 * scrollbar, reads skip and speed input and hides distant lines. Reaching the bottom and skipping
 * both lead to EndOfCredits, which acts once per showing. The input blocker set in OnEnable is
 * lifted in OnDisable.
 */
#include "ui/credits/CreditsWidget.h"

#include <algorithm>

#include "core/Core.h"
#include "engine/sound/Sounds.h"
#include "input/InputManager.h"

DESCRIBE(CreditsWidget,
         FIELDS(upArrow, downArrow, scrollSpeedIndicatorsRoot, scrollSpeedText, autoDisable, timeAtEndScrollToClose,
                delaySecondsForFastScroll, skippedFramesForSlowScroll, skippedFramesForFastScroll, axisThreshold,
                timeScaleLimit) CALLS(TouchCreditsExit, TouchCreditsAxis, ScrollFromAValue))

void CreditsWidget::OnEnable() {
  HasEnded = false;
  Core::Input->SetBlocker(kBlocker, true);
  if (!Prepare()) {
    HasEnded = true;  // the level's script waits for it
    return;
  }
  screenHeight = Host().NeedAbove<engine::Canvas>().size.y;
  creditsElements.clear();
  for (auto* rect : uguiContent->Host().GetAllBelow<engine::ScreenRect>(engine::Search::All))
    if (rect != uguiContent) creditsElements.push_back(rect);
  Start(Roll());
}

void CreditsWidget::OnDisable() {
  CreditsColumn::OnDisable();
  Core::Input->SetBlocker(kBlocker, false);
}

// ---- scrolling

engine::Sequence CreditsWidget::Roll() {
  co_await MeasureAndWait();
  // A column that fits into the window has nothing to scroll and goes straight to the closing
  // pause.
  if (time <= 0) {
    OnBottom();
    co_return;
  }
  ScrollTo(easeInA, kEaseInSeconds,
           {.ease = engine::Ease::InQuad, .id = "InitialScroll", .onComplete = {this, &CreditsWidget::InitialScroll}});
}

void CreditsWidget::InitialScroll() {
  isAutoScrolling = true;
  tweenFloat = easeInA;
  _speed = 1;
  ScrollLinearly(0, {this, &CreditsWidget::OnBottom}, {this, &CreditsWidget::InitialScroll});
}

void CreditsWidget::ScrollFromAValue(float value) {
  tweenFloat = value;
  _speed = 1;
  ScrollToEnd();
}

void CreditsWidget::ScrollToEnd() {
  ScrollLinearly(0, {this, &CreditsWidget::OnBottom}, {this, &CreditsWidget::ScrollToStart});
}

// Takes over when a tween that began partway down is rewound to its start. After
// ScrollFromAValue(0.6), reversing plays back to 0.6, and this goes on from there to 1. At either
// end it turns round.
void CreditsWidget::ScrollToStart() {
  const engine::Callback<> turnRound(this, &CreditsWidget::ScrollToEnd);
  ScrollLinearly(1, turnRound, turnRound);
}

void CreditsWidget::ScrollLinearly(float to, engine::Callback<> onEnd, engine::Callback<> onRewound) {
  constexpr float kShortest = 0.01f;  // a tween of no length would call back before it is stored
  isScrollingDown = to == 0;
  _backwards = false;
  // The duration follows the distance left, which keeps the pace the same from any value: with a
  // time of 40, going from 0.5 to 0 takes 20 seconds.
  ScrollTo(to, std::max(time * std::abs(to - tweenFloat), kShortest),
           {.ease = engine::Ease::Linear, .id = "ScrollPro", .onComplete = onEnd, .onRewound = onRewound});
  // ScrollTo has replaced the tween, so the current factor must be given to the new one.
  SetSpeed(_speed);
}

void CreditsWidget::Tick() {
  if (!isAutoScrolling) return;
  uguiScrollbar->SetValue(tweenFloat);
  if (std::exchange(TouchCredits, false) || engine::Input::Player().Held(InputActions::Dialog_Skip))
    return EndOfCredits();
  ReadSpeed();
  HideWhatIsOffScreen();
}

void CreditsWidget::HideWhatIsOffScreen() {
  for (const auto& element : creditsElements) {
    const engine::Rect area = element->World();
    // On a screen 1080 points high, a line shows while its top is above -32 and its bottom below
    // 1112.
    const bool seen = area.high.y > -VISIBILITY_OFFSET && area.low.y < screenHeight + VISIBILITY_OFFSET;
    if (seen != element->Host().ActiveSelf()) element->Host().SetActive(seen);
  }
}

// ---- the speed

void CreditsWidget::ReadSpeed() {
  const bool fast = _repeat.HeldSeconds() > delaySecondsForFastScroll;
  const float axis = engine::Input::Player().AxisRaw(InputActions::UI_Vertical);
  int step = _repeat.Step(axis, fast ? skippedFramesForFastScroll : skippedFramesForSlowScroll, axisThreshold);
  // A touch counts when the axis is at rest, and is used up by that one step.
  if (axis == 0) step = int(std::exchange(TouchAxis, 0));
  if (step != 0) StepSpeed(step < 0);
}

// Pressing along the direction of travel doubles the speed up to the limit; pressing against it
// brakes in stages. Rolling down at 4, repeated steps up give 1, then 0, then 1 upwards, then 2
// upwards.
void CreditsWidget::StepSpeed(bool down) {
  if (down == isScrollingDown) return SetSpeed(_speed == 0 ? 1 : std::min(2 * _speed, timeScaleLimit));
  if (_speed > 0) return SetSpeed(_speed > 1 ? 1 : 0);
  isScrollingDown = down;
  // This is relative to the tween, not the screen: a tween towards the top that is played
  // backwards moves down.
  _backwards = !_backwards;
  _backwards ? scrollbarTween.PlayBackwards() : scrollbarTween.PlayForward();
  SetSpeed(1);
}

void CreditsWidget::SetSpeed(float factor) {
  _speed = factor;
  scrollbarTween.SetSpeed(factor);
  for (const auto& indicator : {scrollSpeedIndicatorsRoot, upArrow, downArrow}) indicator->SetActive(true);
  scrollSpeedText->text = (isScrollingDown ? "x" : "-x") + std::to_string(int(factor));
}

// ---- the end

engine::Sequence CreditsWidget::EndAfterPause() {
  if (timeAtEndScrollToClose > 0) co_await engine::Seconds(timeAtEndScrollToClose);
  EndOfCredits();
}

void CreditsWidget::EndOfCredits() {
  // A skip during the closing pause gets here first; the pause's own call then finds the flag set
  // and does nothing.
  if (std::exchange(HasEnded, true)) return;
  engine::Sounds::FindBus("bus:/MUSIC").StopAll(engine::STOP_MODE::ALLOWFADEOUT);
  isAutoScrolling = false;
  if (autoDisable) Host().SetActive(false);
}
