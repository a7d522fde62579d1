/*
 * Maps 2D points by weighting two axis vectors with the point's coordinates and adding an origin,
 * and chains such maps by multiplication.
 */
#pragma once
#include <glm/common.hpp>
#include <glm/mat4x4.hpp>
#include <glm/trigonometric.hpp>
#include <glm/vec2.hpp>

#include "engine/math/Rect.h"

namespace engine {

// A 2D transform: two axes and an origin.
struct Affine {
  glm::vec2 right{1, 0}, up{0, 1}, origin{0};

  Affine() = default;
  Affine(glm::vec2 itsRight, glm::vec2 itsUp, glm::vec2 itsOrigin) : right(itsRight), up(itsUp), origin(itsOrigin) {}
  // Takes the x and y of the matrix's columns, so depth is dropped.
  explicit Affine(const glm::mat4& matrix) : right(matrix[0]), up(matrix[1]), origin(matrix[3]) {}
  static Affine Of(glm::vec2 origin, float degrees, glm::vec2 scale = {1, 1}) {
    if (degrees == 0) return {{scale.x, 0}, {0, scale.y}, origin};
    const float angle = glm::radians(degrees), sine = glm::sin(angle), cosine = glm::cos(angle);
    return {glm::vec2(cosine, sine) * scale.x, glm::vec2(-sine, cosine) * scale.y, origin};
  }

  glm::vec2 operator*(glm::vec2 point) const { return right * point.x + up * point.y + origin; }
  // The axis-aligned bounds of the transformed rectangle.
  Rect Around(const Rect& rect) const {
    const glm::vec2 half = rect.Size() / 2.f;
    // Absolute axis parts add up to the half extents: a 2 by 2 square turned by 45 degrees gets 2
    // × (0.707 + 0.707), about 2.83, a side.
    return Rect::Around(*this * rect.Centre(), (glm::abs(right * half.x) + glm::abs(up * half.y)) * 2.f);
  }
  // The inner transform applies first.
  Affine operator*(const Affine& inner) const {
    return {right * inner.right.x + up * inner.right.y, right * inner.up.x + up * inner.up.y, *this * inner.origin};
  }
};

}  // namespace engine
