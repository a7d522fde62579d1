/*
 * Hands the authored threshold to the object's Image once, on waking.
 */
#include "ui/controls/TransparencyAware.h"

#include "engine/interface/Graphic.h"

DESCRIBE(TransparencyAware, FIELDS(threshold))

void TransparencyAware::Wake() {
  if (auto* image = Get<engine::Image>()) image->hitAlpha = threshold;
}
