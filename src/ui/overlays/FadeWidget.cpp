#include "ui/overlays/FadeWidget.h"

#include "core/EventManager.h"
#include "engine/scene/Time.h"
#include "input/InputManager.h"

DESCRIBE(UIWidget)
DESCRIBE(FadeWidget)

Core::SimpleEvent FadeWidget::OnFadeShowStart;
Core::SimpleEvent FadeWidget::OnFadeShowEnd;
Core::SimpleEvent FadeWidget::OnFadeHidedStart;
Core::SimpleEvent FadeWidget::OnFadeHidedEnd;

void FadeWidget::Wake() {
  black = Get<engine::Image>();
  black->colour = ON_COLOR;
  instance = this;
}

void FadeWidget::Started(bool toBlack) {
  if (toBlack) Core::Input->SetBlocker("FADE", true);
  FadingIn = !toBlack;
  FadingOut = toBlack;
  (toBlack ? OnFadeShowStart : OnFadeHidedStart)();
}

void FadeWidget::Ended(bool toBlack) {
  if (!toBlack) Core::Input->SetBlocker("FADE", false);
  FadingIn = FadingOut = false;
  (toBlack ? OnFadeShowEnd : OnFadeHidedEnd)();
}

// ---- from the standing colours

engine::Colour FadeWidget::PaintStart(bool toBlack) {
  currentTween.Kill();
  _run.Stop();
  Started(toBlack);
  black->colour = toBlack ? OFF_COLOR : ON_COLOR;
  return toBlack ? ON_COLOR : OFF_COLOR;
}

void FadeWidget::Fade(bool toBlack, float duration, float delay, engine::Callback<> callback) {
  const engine::Colour target = PaintStart(toBlack);
  _current = {toBlack, target, callback};
  Start(Run(toBlack, target, duration, delay), _run);
}

engine::Sequence FadeWidget::FadeCoroutine(bool toBlack, float duration, float delay) {
  const engine::Colour target = PaintStart(toBlack);
  _current = {toBlack, target, {}};
  co_await Run(toBlack, target, duration, delay);
}

engine::Sequence FadeWidget::Run(bool toBlack, engine::Colour target, float duration, float delay) {
  if (delay > 0) co_await engine::Seconds(delay);
  engine::TweenOptions options;
  options.ease = engine::Ease::Linear;
  options.onComplete = {this, &FadeWidget::TweenEnded};
  currentTween = engine::Tween::Value(
      this, [this] { return black->colour; }, [this](engine::Colour colour) { black->colour = colour; }, target,
      duration, options);
  co_await engine::NextFrame();
  Log::Trace("Fade", std::string("Called fade function. Active: ") + (toBlack ? "True" : "False"));
}

void FadeWidget::TweenEnded() {
  currentTween = {};
  const Current ended = _current;
  black->colour = ended.target;
  ON_COLOR = ON_COLOR_BASE;
  Ended(ended.toBlack);
  ended.callback();
}

// ---- there and back

void FadeWidget::FadeInOut(float duration, float delay, engine::Callback<> outEnd, engine::Callback<> inEnd) {
  Core::Input->SetBlocker("FADE", true);
  currentTween.Kill();
  const auto to = [&](engine::Colour target) {
    return engine::TweenPart::Value(
        this, [this] { return black->colour; }, [this](engine::Colour colour) { black->colour = colour; }, target,
        duration);
  };
  engine::TweenSequence thereAndBack(this);
  thereAndBack.Wait(delay);
  thereAndBack.Then(to(ON_COLOR));
  thereAndBack.Call(outEnd);
  thereAndBack.Call({this, &FadeWidget::RestoreOnColor});
  thereAndBack.Then(to(OFF_COLOR));
  thereAndBack.Call(inEnd);
  thereAndBack.Call({this, &FadeWidget::InOutEnded});
  thereAndBack.Start();
}

// A player whom the cherub brings back stays still until it has put him down.
void FadeWidget::InOutEnded() {
  if (!Core::Events->GetFlag("CHERUB_RESPAWN")) Core::Input->SetBlocker("FADE", false);
}

// ---- between two given colours

void FadeWidget::StartEasyFade(engine::Colour originColor, engine::Colour targetColor, float seconds, bool toBlack) {
  Started(toBlack);
  if (seconds > 0) {
    Start(Blend(originColor, targetColor, seconds, toBlack));
    return;
  }
  black->colour = targetColor;
  Ended(toBlack);
}

engine::Sequence FadeWidget::Blend(engine::Colour from, engine::Colour to, float seconds, bool toBlack) {
  for (float counter = 0; counter < seconds; counter += engine::Time::delta) {
    black->colour = engine::Mix(from, to, counter / seconds);
    co_await engine::NextFrame();
  }
  black->colour = to;
  Ended(toBlack);
}
