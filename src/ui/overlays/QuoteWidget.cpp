/*
 * Runs a quotation through its fade in, its wait and its fade out: Stay ends the wait by calling
 * Close, and OnClose reports the end to the caller's callback.
 */
#include "ui/overlays/QuoteWidget.h"

DESCRIBE(QuoteWidget)

void QuoteWidget::Open(float fadeIn, float active, float fadeOut, engine::Callback<> finish) {
  fadeInTime = fadeIn;
  timeActive = active;
  fadeOutTime = fadeOut;
  onFinish = finish;
  Open();
}

void QuoteWidget::Open() {
  // A wait left from an earlier opening would close the new quote too soon.
  _stay.Stop();
  IsOpen = true;
  IsClosing = false;
  canvasGroup().alpha = 0;
  FadeIn(fadeInTime);
}

engine::Sequence QuoteWidget::Stay() {
  co_await engine::Seconds(timeActive);
  Close();
}

void QuoteWidget::Close() {
  // Both the player and Stay can ask to close; only the first request starts the fade.
  if (!std::exchange(IsClosing, true)) FadeOut(fadeOutTime);
}

void QuoteWidget::OnClose() {
  IsOpen = IsClosing = false;
  Host().SetActive(false);
  const engine::Callback<> finish = onFinish;  // it may open the quote again
  finish();
}
