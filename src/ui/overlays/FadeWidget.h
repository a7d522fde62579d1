#pragma once
#include "core/Core.h"
#include "engine/interface/Graphic.h"
#include "engine/tween/Tween.h"
#include "ui/UIWidget.h"

// The colour that covers the whole screen before a level change, a door or a cutscene, and clears afterwards. The game
// starts behind it. While the screen is dark the blocker "FADE" keeps the player still.
class FadeWidget : public UIWidget {
  COMPONENT(FadeWidget, UIWidget)
  static Core::SimpleEvent OnFadeShowStart, OnFadeShowEnd;    // of a fade to the ON colour
  static Core::SimpleEvent OnFadeHidedStart, OnFadeHidedEnd;  // of a fade back to the OFF colour
  static inline engine::Ref<FadeWidget> instance;

  bool FadingIn = false, FadingOut = false;
  bool IsActive() const { return black && black->Running() && black->colour.a > 0; }
  bool Fading() const { return bool(currentTween); }

  void Fade(bool toBlack, float duration = 1.5f, float delay = 0, engine::Callback<> callback = {});
  // The same for a sequence to wait on: it ends one frame after the colour began to change.
  engine::Sequence FadeCoroutine(bool toBlack, float duration = 1.5f, float delay = 0);
  // Only blends the colour: no event is raised and no blocker set. It ends when the colour has arrived.
  engine::Sequence FadeCoroutine(engine::Colour originColor, engine::Colour targetColor, float seconds, bool toBlack,
                                 engine::Callback<bool> callback);
  // Blends between two colours, with the events and the blocker. Fading() stays false.
  void StartEasyFade(engine::Colour originColor, engine::Colour targetColor, float seconds, bool toBlack);
  // Fades out and straight back in, without raising the four events.
  void FadeInOut(float duration, float delay, engine::Callback<> outEnd = {}, engine::Callback<> inEnd = {});
  void ClearFade() { black->colour = OFF_COLOR; }
  void FinishClearing();  // ends a Fade back from black at once

  void SetOnColor(engine::Colour color) { ON_COLOR = ON_COLOR_BASE = color; }
  void SetOffColor(engine::Colour color) { OFF_COLOR = color; }
  void ResetToBlack() { SetOnColor(engine::Colour::Black()); }

 protected:
  void Wake() override;

 private:
  // Fades are numbered; these two answer with the number of the one that begins.
  int CancelPending();
  int Prepare(bool toBlack, engine::Callback<> callback);
  engine::Sequence Run(int fade, float duration, float delay);
  engine::Sequence Blend(int fade, engine::Colour from, engine::Colour to, float seconds, bool toBlack,
                         engine::Callback<bool> callback);
  void OnEasyFadeComplete(bool toBlack);
  void Started(bool toBlack);
  void Ended(bool toBlack);
  void TweenEnded();
  void RestoreOnColor() { ON_COLOR = ON_COLOR_BASE; }
  void InOutEnded();

  engine::Ref<engine::Image> black;
  engine::Colour ON_COLOR_BASE = engine::Colour::Black(), ON_COLOR = engine::Colour::Black();
  engine::Colour OFF_COLOR = engine::Colour::Clear();
  int _latest = 0;  // the number of the newest fade
  engine::Tween currentTween;
  struct Current {
    bool toBlack = false;
    engine::Colour target;
    engine::Callback<> callback;
  } _current;
};
