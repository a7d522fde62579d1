/*
 * Turns elapsed time into a travelled fraction and moves the object by the change since the last
 * frame. With a distance of 10, going from 0.25 to 0.5 of the way adds 2.5 units, on top of
 * whatever else moved the object.
 */
#include "entities/motion/MotionLerper.h"

#include <algorithm>

#include "core/util/GameplayUtils.h"

DESCRIBE(MotionLerper, FIELDS(motionObject, TimeTakenDuringLerp, distanceToMove, speedCurve) CALLS(StopLerping))

void MotionLerper::Wake() {
  if (!motionObject) motionObject = &Host();
}

void MotionLerper::StartLerping(const glm::vec3& dir) {
  // Raised before the distance is read, so a listener can still change distanceToMove for this
  // move.
  OnLerpStart();
  timeStartedLerping = engine::Time::clock;
  _way = dir * distanceToMove;
  _travelled = 0;
  _isLerping = true;
}

void MotionLerper::StartLerping(EntityOrientation way, float distance) {
  distanceToMove = distance;
  StartLerping({SignOf(way), 0, 0});
}

void MotionLerper::StopIfLerping() {
  if (_isLerping) StopLerping();
}

void MotionLerper::StopLerping() {
  // Cleared before the event, so that a listener can start the next move at once.
  _isLerping = false;
  OnLerpStop();
}

void MotionLerper::Tick() {
  if (!_isLerping || !motionObject) return;
  const auto elapsed = float(engine::Time::clock - timeStartedLerping);
  const bool over = elapsed >= TimeTakenDuringLerp - engine::Time::kSlack;
  const float share = over ? 1 : elapsed / TimeTakenDuringLerp;
  const float travelled = std::clamp(speedCurve.At(share), 0.f, 1.f);
  motionObject->SetPosition(motionObject->Position() + _way * (travelled - std::exchange(_travelled, travelled)));
  if (over) StopLerping();
}
