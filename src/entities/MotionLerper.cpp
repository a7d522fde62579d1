/*
 * Moves an object along a direction in a set time, shaped by speedCurve. StartLerping fixes both
 * ends and Tick reads the clock, so slow frames do not lengthen the move.
 */
#include "entities/MotionLerper.h"

#include "engine/math/Motion.h"

DESCRIBE(MotionLerper, FIELDS(motionObject, TimeTakenDuringLerp, distanceToMove, speedCurve) CALLS(StopLerping))

void MotionLerper::Wake() {
  if (!motionObject) motionObject = &Host();
}

void MotionLerper::StartLerping(const glm::vec3& dir) {
  OnLerpStart();
  timeStartedLerping = engine::Time::clock;
  startPosition = motionObject->Position();
  // The length of dir counts: (2,0,0) with distanceToMove 3 moves 6.
  endPosition = startPosition + dir * distanceToMove;
  _isLerping = true;
}

void MotionLerper::StopLerping() {
  _isLerping = false;
  OnLerpStop();
}

void MotionLerper::Tick() {
  if (!_isLerping || !motionObject) return;
  const auto elapsed = float(engine::Time::clock - timeStartedLerping);
  const bool over = elapsed >= TimeTakenDuringLerp - engine::Time::kSlack;
  // After 0.5 of 2 seconds the share is 0.25. A duration of 0 is over at once, without a division.
  const float share = over ? 1 : elapsed / TimeTakenDuringLerp;
  motionObject->SetPosition(engine::Lerp(startPosition, endPosition, speedCurve.At(share)));
  if (over) StopLerping();
}
