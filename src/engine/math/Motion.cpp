/*
 * Moves values towards targets, blends them and converts between directions and angles. SmoothDamp
 * for floats and vectors shares the template Damp, which keeps no state: the caller has to pass
 * the same speed variable from call to call. The blends clamp their share to 0..1, and angles are
 * passed in and out as degrees.
 */
#include "engine/math/Motion.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

namespace engine {

template <class T>
static float Length(const T& value) {
  if constexpr (std::is_same_v<T, float>)
    return std::abs(value);
  else
    return glm::length(value);
}

template <class T>
static float Dot(const T& one, const T& other) {
  if constexpr (std::is_same_v<T, float>)
    return one * other;
  else
    return glm::dot(one, other);
}

template <class T>
static T Damp(T current, T target, T& speed, float smoothTime, float maxSpeed, float delta) {
  // With no time passed, both the value and the speed stay as they are.
  if (delta <= 0) return current;
  const float omega = 2 / std::max(smoothTime, 0.0001f), x = omega * delta;
  const float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);  // close to e^-x
  const T goal = target;
  T change = current - target;
  // The farthest distance that counts. With a maxSpeed of 10 and a smoothTime of 0.5 it is 5, so a
  // target 20 away pulls as if 5 away; an infinite speed sets no limit.
  const float most = maxSpeed * std::max(smoothTime, 0.0001f), length = Length(change);
  if (length > most) change *= most / length;
  target = current - change;
  const T push = (speed + omega * change) * delta;
  speed = (speed - omega * push) * decay;
  T result = target + (change + push) * decay;
  // Compares with the real goal, since target may have been pulled nearer. From 0 to 10, a result
  // of 10.2 gives 10 × 0.2, above 0, so it is set back to 10.
  if (Dot(goal - current, result - goal) > 0) {  // past the goal
    result = goal;
    speed = T(0);
  }
  return result;
}

float SmoothDamp(float current, float target, float& speed, float smoothTime, float maxSpeed, float delta) {
  return Damp(current, target, speed, smoothTime, maxSpeed, delta);
}
glm::vec3 SmoothDamp(glm::vec3 current, glm::vec3 target, glm::vec3& speed, float smoothTime, float maxSpeed,
                     float delta) {
  return Damp(current, target, speed, smoothTime, maxSpeed, delta);
}

float MoveTowards(float current, float target, float most) {
  return std::abs(target - current) <= most ? target : current + std::copysign(most, target - current);
}

float Lerp(float from, float to, float share) { return from + (to - from) * std::clamp(share, 0.f, 1.f); }
glm::vec2 Lerp(const glm::vec2& from, const glm::vec2& to, float share) {
  return from + (to - from) * std::clamp(share, 0.f, 1.f);
}
glm::vec3 Lerp(const glm::vec3& from, const glm::vec3& to, float share) {
  return from + (to - from) * std::clamp(share, 0.f, 1.f);
}
float InverseLerp(float from, float to, float value) {
  // Also works downwards: from 10 to 0, the value 7.5 gives 0.25.
  return from == to ? 0 : std::clamp((value - from) / (to - from), 0.f, 1.f);
}

glm::vec3 Slerp(const glm::vec3& from, const glm::vec3& to, float share) {
  share = std::clamp(share, 0.f, 1.f);
  const float fromLength = glm::length(from), toLength = glm::length(to);
  if (fromLength < 1e-6f || toLength < 1e-6f) return Lerp(from, to, share);
  const glm::vec3 one = from / fromLength, other = to / toLength;
  const float cosine = std::clamp(glm::dot(one, other), -1.f, 1.f);
  // The part of other at right angles to one; the result turns from one towards it.
  glm::vec3 aside = other - one * cosine;
  const float angle = std::atan2(glm::length(aside), cosine) * share;  // acos would lose the small angles of far places
  if (glm::length(aside) < 1e-6f) aside = cosine > 0 ? glm::vec3(0) : glm::vec3(-one.y, one.x, 0);  // opposite
  const float length = glm::length(aside);
  if (length > 0) aside /= length;
  return (one * std::cos(angle) + aside * std::sin(angle)) * Lerp(fromLength, toLength, share);
}

float AngleOf(glm::vec2 direction) { return glm::degrees(std::atan2(direction.y, direction.x)); }
glm::vec2 DirectionOf(float degrees) { return {std::cos(glm::radians(degrees)), std::sin(glm::radians(degrees))}; }
// Takes off the nearest number of full turns: from 350 to 10, -340 becomes 20.
float DeltaAngle(float from, float to) { return std::remainder(to - from, 360.f); }
float SignedAngle(glm::vec2 from, glm::vec2 to) { return DeltaAngle(AngleOf(from), AngleOf(to)); }

}  // namespace engine
