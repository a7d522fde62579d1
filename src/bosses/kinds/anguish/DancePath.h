#pragma once
#include <cmath>

#include "engine/math/Curve.h"
#include "engine/math/Spline.h"

// Where the master or a body is on its loop after so many seconds. One whose loop takes no time stays at `place`.
inline glm::vec3 PointOfDance(const engine::Spline* path, const engine::Curve& curve, float secondsToFullLoop,
                              float seconds, const glm::vec3& place) {
  if (!path || secondsToFullLoop <= 0) return place;
  return path->PointAt(curve.At(std::fmod(seconds, secondsToFullLoop) / secondsToFullLoop));
}
