/*
 * Colours one full-screen image in three ways: a tween between the ON and OFF colours, a blend
 * stepped frame by frame, and a tween sequence there and back. Each start takes a new number
 * through CancelPending, and a coroutine that wakes with an older number gives up. For a tweened
 * fade, Prepare sets the state, Run starts the tween after the delay and TweenEnded finishes it.
 */
#include "ui/overlays/FadeWidget.h"

#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "engine/scene/Time.h"
#include "input/InputManager.h"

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

// The blocker goes on as a fade to black begins and comes off when a fade back ends, so it also
// covers the dark time between the two.
void FadeWidget::Started(bool toBlack) {
  if (toBlack) Core::Input->SetBlocker("FADE", true);
  FadingIn = !toBlack;
  FadingOut = toBlack;
  (toBlack ? OnFadeShowStart : OnFadeHidedStart)();
}

void FadeWidget::OnEasyFadeComplete(bool toBlack) { Ended(toBlack); }

void FadeWidget::Ended(bool toBlack) {
  if (!toBlack) Core::Input->SetBlocker("FADE", false);
  FadingIn = FadingOut = false;
  (toBlack ? OnFadeShowEnd : OnFadeHidedEnd)();
}

// Makes _latest a new number. Run and Blend compare theirs with it after each wait, and stop if it has changed.
int FadeWidget::CancelPending() {
  // A fade cancelled during its delay or blend does not reach Ended, so the flags it set are
  // cleared here.
  if (!currentTween) FadingIn = FadingOut = false;
  return ++_latest;
}

// ---- between ON_COLOR and OFF_COLOR

int FadeWidget::Prepare(bool toBlack, engine::Callback<> callback) {
  currentTween.Kill();
  // The number must be taken before Started raises its event. If this fade is 5 and a listener
  // begins 6, the check below leaves the colour and _current to 6, and Run(5) stops at its own
  // check.
  const int fade = CancelPending();
  Started(toBlack);
  if (fade != _latest) return fade;  // a listener of Started has begun another fade
  // The image jumps to the opposite colour now, so that is what shows during the delay.
  black->colour = toBlack ? OFF_COLOR : ON_COLOR;
  _current = {toBlack, toBlack ? ON_COLOR : OFF_COLOR, callback};
  return fade;
}

void FadeWidget::Fade(bool toBlack, float duration, float delay, engine::Callback<> callback) {
  Start(Run(Prepare(toBlack, callback), duration, delay));
}

engine::Sequence FadeWidget::FadeCoroutine(bool toBlack, float duration, float delay) {
  const int fade = Prepare(toBlack, {});
  co_await Run(fade, duration, delay);
}

engine::Sequence FadeWidget::Run(int fade, float duration, float delay) {
  if (delay > 0) co_await engine::Seconds(delay);
  if (fade != _latest) co_return;
  const bool toBlack = _current.toBlack;
  engine::TweenOptions options;
  options.ease = engine::Ease::Linear;
  options.onComplete = {this, &FadeWidget::TweenEnded};
  const engine::Tween tween = engine::Tween::Colour(*black, _current.target, duration, options);
  if (tween) currentTween = tween;  // empty after 0 seconds; the callback may have set the next
  co_await engine::NextFrame();
  Log::Trace("Fade", std::string("Called fade function. Active: ") + (toBlack ? "True" : "False"));
}

void FadeWidget::FinishClearing() {
  if (!_current.toBlack) currentTween.Complete();
}

// The tween is dropped and _current copied first, because a listener of Ended may begin another
// fade, which overwrites both. The copy still holds this fade's own callback.
void FadeWidget::TweenEnded() {
  currentTween = {};
  const Current ended = _current;
  black->colour = ended.target;
  ON_COLOR = ON_COLOR_BASE;
  Ended(ended.toBlack);
  ended.callback();
}

// ---- FadeInOut

void FadeWidget::FadeInOut(float duration, float delay, engine::Callback<> outEnd, engine::Callback<> inEnd) {
  Core::Input->SetBlocker("FADE", true);
  currentTween.Kill();
  CancelPending();
  engine::TweenSequence thereAndBack(this);
  thereAndBack.Wait(delay);
  // With a delay of 1 and a duration of 2, outEnd runs at 3 seconds, behind the full ON colour,
  // and inEnd at 5, just before the blocker is dealt with.
  thereAndBack.Then(engine::TweenPart::Colour(*black, ON_COLOR, duration));
  thereAndBack.Call(outEnd);
  thereAndBack.Call({this, &FadeWidget::RestoreOnColor});
  thereAndBack.Then(engine::TweenPart::Colour(*black, OFF_COLOR, duration));
  thereAndBack.Call(inEnd);
  thereAndBack.Call({this, &FadeWidget::InOutEnded});
  thereAndBack.Start();
}

// With that flag, the player's CherubRespawn blocks him until the cherub has put him down.
void FadeWidget::InOutEnded() {
  if (!Core::Events->GetFlag("CHERUB_RESPAWN")) Core::Input->SetBlocker("FADE", false);
}

// ---- between two given colours

void FadeWidget::StartEasyFade(engine::Colour originColor, engine::Colour targetColor, float seconds, bool toBlack) {
  const int fade = CancelPending();
  Started(toBlack);
  Start(Blend(fade, originColor, targetColor, seconds, toBlack, {this, &FadeWidget::OnEasyFadeComplete}));
}

engine::Sequence FadeWidget::FadeCoroutine(engine::Colour originColor, engine::Colour targetColor, float seconds,
                                           bool toBlack, engine::Callback<bool> callback) {
  const int fade = CancelPending();
  co_await Blend(fade, originColor, targetColor, seconds, toBlack, callback);
}

// The screen goes on clearing while a menu has stopped the game, or it would cover the menu.
static float Passed(bool toBlack) {
  return !toBlack && Core::Logic->IsPaused() ? engine::Time::unscaledDelta : engine::Time::delta;
}

engine::Sequence FadeWidget::Blend(int fade, engine::Colour from, engine::Colour to, float seconds, bool toBlack,
                                   engine::Callback<bool> callback) {
  // With 0 seconds the loop is skipped, so nothing is divided by zero, and the target colour and
  // the callback follow at once. The last step usually falls short of the target, hence the
  // assignment after the loop.
  for (float counter = 0; counter < seconds && fade == _latest; counter += Passed(toBlack)) {
    black->colour = engine::Mix(from, to, counter / seconds);
    co_await engine::NextFrame();
  }
  if (fade != _latest) co_return;
  black->colour = to;
  callback(toBlack);
}
