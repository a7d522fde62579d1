/*
 * Fades the chosen message in, holds it and fades it out; Show always resets through Hide before
 * it starts Run.
 */
#include "ui/overlays/FullMessageWidget.h"

#include "engine/tween/Tween.h"

DESCRIBE(FullMessageWidget, FIELDS(fullMessagesConfig))

engine::SequenceHandle FullMessageWidget::Show(UIController::FullMensages message, float totalTime, float fadeInTime,
                                               float fadeOutTime) {
  // Hiding first brings alpha back to 0, so the new message fades in from nothing.
  Hide();
  for (const auto& [kind, words] : fullMessagesConfig) words->SetActive(kind == message);
  Host().SetActive(true);
  return Start(Run(totalTime, fadeInTime, fadeOutTime));
}

engine::Sequence FullMessageWidget::Run(float totalTime, float fadeInTime, float fadeOutTime) {
  const engine::Tween in = engine::Tween::Alpha(fullMessageCanvas(), 1, fadeInTime);
  co_await in;
  // The hold starts after the fade in: times of 3, 0.5 and 1 make 4.5 seconds in all.
  co_await engine::Seconds(totalTime);
  if (fadeOutTime < 0) co_return;
  const engine::Tween out = engine::Tween::Alpha(fullMessageCanvas(), 0, fadeOutTime);
  co_await out;
  Hide();
}

void FullMessageWidget::Hide() {
  engine::Tween::Kill(fullMessageCanvas());
  fullMessageCanvas().alpha = 0;
  Host().SetActive(false);
}
