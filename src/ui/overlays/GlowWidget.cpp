/*
 * Pulses a full-screen image from clear to a colour and back.
 */
#include "ui/overlays/GlowWidget.h"

#include "engine/tween/Tween.h"

DESCRIBE(GlowWidget)

void GlowWidget::Show(float duration, int loops) {
  engine::Tween::Kill(*this);
  image->colour = engine::Colour::Clear();
  // A yoyo counts each way as a loop, so 3 pulses take 6 loops and end on clear.
  engine::Tween::Value(
      this, [this] { return image->colour; }, [this](engine::Colour colour) { image->colour = colour; }, color,
      duration, {.loops = 2 * loops, .loopType = engine::LoopType::Yoyo, .onComplete = {this, &GlowWidget::Ended}});
}
