#pragma once
#include "engine/math/Motion.h"
#include "engine/scene/Object.h"

// How a companion flies after something: like a damped spring, with a limit to its speed.
struct SmoothChase {
  glm::vec3 offset{0};    // from what it chases
  glm::vec3 velocity{0};  // units a second

  // Call it once a frame.
  void Step(engine::Object& flier, const glm::vec3& target, float smoothSeconds, float maxSpeed) {
    flier.SetPosition(engine::SmoothDamp(flier.Position(), target + offset, velocity, smoothSeconds, maxSpeed));
  }
};
