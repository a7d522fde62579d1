/*
 * Keeps a dropped sprite transparent until its body has touched floor and then stands still, and
 * fades it in from there.
 */
#include "world/scenery/ItemSprite.h"

#include <algorithm>

#include "engine/scene/Layers.h"
#include "engine/scene/Time.h"

DESCRIBE(ItemSprite)

void ItemSprite::Begin() {
  rb = Host().GetAbove<engine::Body>();
  spriteRenderer = Get<engine::SpriteRenderer>();
  if (spriteRenderer) spriteRenderer->colour = engine::Colour(1, 1, 1, 0);
  if (rb) trigger = rb->Get<engine::Collider>();
  if (trigger) trigger->SetEnabled(false);
}

void ItemSprite::Touch(const engine::Collider& other) {
  const int layer = other.Host().Layer();
  if (layer == engine::Layers::Find("Floor") || layer == engine::Layers::Find("OneWayDown")) touched = true;
}

void ItemSprite::Tick() {
  if (!spriteRenderer || !rb) return;
  engine::Colour& colour = spriteRenderer->colour;
  // Each frame covers a share of what is left: at 0.1 s, alpha goes 0, 0.2, 0.36. The min keeps a
  // long frame from overshooting 1.
  if (show && colour.a < 1)
    colour = engine::Colour(1, 1, 1, colour.a + (1 - colour.a) * std::min(1.f, 2 * engine::Time::delta));
  else if (trigger)
    trigger->SetEnabled(true);
  if (touched && rb->Velocity() == glm::vec2(0)) show = true;
}
