/*
 * Animates three unrelated kinds of scenery: bushes that sway at the player's touch, a snow
 * emitter that follows him, and dropped items that fade in. In Bush and ItemSprite the contact
 * callbacks only set a flag, and Tick does the work.
 */
#include "world/Scenery.h"

#include <algorithm>

#include "core/LogicManager.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Time.h"
#include "player/Zerizazu.h"

DESCRIBE(Vegetation)
DESCRIBE(Bush, FIELDS(timeShakingEntityPassing))
DESCRIBE(SnowDropper, FIELDS(isAtPlayerPosition))
DESCRIBE(ItemSprite)

// ---- bushes

void Bush::Wake() {
  plantAnimator = Get<engine::Animator>();
  plantCollider = Get<engine::BoxCollider>();
}

void Bush::Begin() {
  // Speed 0 holds the animation still until Shaking sets it to 1.
  if (plantAnimator) plantAnimator->speed = 0;
}

void Bush::Touch(const engine::Collider& other) {
  if (other.Host().Layer() == engine::Layers::Find("Zerizazu")) isShaking = true;
}

void Bush::Tick() {
  if (isShaking) Shaking(timeShakingEntityPassing);
}

void Bush::Shaking(float timeShaking) {
  // A touch during the sway does not restart the time: with 1 second, a second touch at 0.6 adds
  // nothing. A touch after the end begins again from 0.
  deltaPlayTime += engine::Time::delta;
  isShaking = deltaPlayTime <= timeShaking;
  if (!isShaking) deltaPlayTime = 0;
  if (plantAnimator) plantAnimator->speed = isShaking ? 1 : 0;
}

// ---- snow

void SnowDropper::Begin() {
  _zerizazu = Core::Logic->Zerizazu;
  if (_zerizazu && !isAtPlayerPosition) keepPosition(_zerizazu->Position());
}

void SnowDropper::LateTick() {
  // Begin may have run before there was a player, so the search goes on until one is found.
  if (!_zerizazu) _zerizazu = Core::Logic->Zerizazu;
  if (_zerizazu && !_zerizazu->Status.Dead) keepPosition(_zerizazu->Position());
}

// ---- dropped things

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
  // Each frame adds a share of what is still missing, so the fade slows down towards the end: from
  // 0.5 with a delta of 0.1, alpha becomes 0.5 + 0.5 * 0.2 = 0.6. The min keeps a long frame from
  // overshooting 1.
  if (show && colour.a < 1)
    colour = engine::Colour(1, 1, 1, colour.a + (1 - colour.a) * std::min(1.f, 2 * engine::Time::delta));
  else if (trigger)
    trigger->SetEnabled(true);
  // Zero velocity alone would not do: a thing thrown straight up has it for a moment at the top,
  // before it has touched a floor.
  if (touched && rb->Velocity() == glm::vec2(0)) show = true;
}
