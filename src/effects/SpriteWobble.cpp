/*
 * Notes place and time as the cast starts, adds a sideways step each update, and returns the
 * object when the cast ends.
 */
#include "effects/SpriteWobble.h"

#include <cmath>

#include "engine/scene/Time.h"

DESCRIBE(SpriteWobble, FIELDS(SpriteRenderer, Amplitude, Speed, TimeWobbling))

void SpriteWobble::OnAwake() {
  if (!SpriteRenderer) engine::Error("This component needs a sprite renderer component");
}

void SpriteWobble::OnCastStart() {
  Ability::OnCastStart();
  _currentTimeWobbling = TimeWobbling;
  _startPosition = {Position().x, Position().y, 0};
}

void SpriteWobble::OnUpdate() {
  if (!Casting()) return;
  _currentTimeWobbling -= engine::Time::delta;
  if (_currentTimeWobbling <= 0) return StopCast();
  // Amplitude is a top speed, not a distance: 1.75 gives at most 0.035 in a frame of 0.02 s.
  const float step = Amplitude * engine::Time::delta * float(std::sin(engine::Time::clock * Speed));
  SetPosition(Position() + glm::vec3(step, 0, 0));
}

void SpriteWobble::OnCastEnd(float castingTime) {
  Ability::OnCastEnd(castingTime);
  SetPosition(_startPosition);
}
