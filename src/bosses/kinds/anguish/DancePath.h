#pragma once
#include <cmath>

#include "engine/math/Curve.h"
#include "engine/math/Spline.h"

// The point of a looping path after so many seconds. Without a path, or with a loop of 0 seconds, it is `place`.
inline glm::vec3 PointOfDance(const engine::Spline* path, const engine::Curve& curve, float secondsToFullLoop,
                              float seconds, const glm::vec3& place) {
  if (!path || secondsToFullLoop <= 0) return place;
  return path->PointAt(curve.At(std::fmod(seconds, secondsToFullLoop) / secondsToFullLoop));
}
