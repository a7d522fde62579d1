#pragma once
#include <cmath>

#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"

// The loops that a flier's picture draws around its body. The owner asks for the next place in each frame.
struct Hover {
  glm::vec2 amplitude{0};  // units to each side
  float index = 0;         // seconds of hovering

  // Lets the amplitude grow over a second. The Hover must be a member of `owner`.
  void Widen(engine::Component& owner, glm::vec2 to) {
    engine::Tween::Value(
        &owner, [this] { return amplitude; }, [this](glm::vec2 now) { amplitude = now; }, to, 1);
  }

  // The speed is in radians a second.
  glm::vec3 Next(glm::vec2 speed, bool clockwise) {
    index += engine::Time::delta;
    const glm::vec2 angle = speed * index;
    return {amplitude * (clockwise ? glm::vec2(std::sin(angle.x), std::cos(angle.y))
                                   : glm::vec2(std::cos(angle.x), std::sin(angle.y))),
            0};
  }
};
