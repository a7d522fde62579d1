/*
 * Moves an object along a spline by a clock: each tick places it where the counter stands and then
 * advances the counter, so the start is shown too. SetData doesn't rewind; StartFollowing does.
 */
#include "entities/motion/SplineFollower.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Time.h"

DESCRIBE(SplineThrowData, FIELDS(duration, curve, spline))
DESCRIBE(SplineFollower, FIELDS(spline, currentCounter, duration, movementCurve, followActivated, loop)
                             CALLS(StartFollowing, HasFinished))

void SplineFollower::SetData(const SplineThrowData& data) {
  spline = data.spline;
  movementCurve = data.curve;
  duration = data.duration;
}

void SplineFollower::StartFollowing(bool looping) {
  currentCounter = 0;
  loop = looping;
  followActivated = true;
}

void SplineFollower::Tick() {
  if (!followActivated || !spline) return;
  const glm::vec3 point = spline->PointAt(Parameter());
  BeforeMoving(point);
  SetPosition(point);
  if (!loop && HasFinished()) {
    followActivated = false;
    return OnMovementCompleted();
  }
  const float elapsed = currentCounter + engine::Time::delta;
  // The clamp lands exactly on duration, which HasFinished compares for equality; a loop wraps, so
  // 10.1 of 10 becomes 0.1.
  currentCounter = loop && duration > 0 ? std::fmod(elapsed, duration) : std::min(elapsed, duration);
}
