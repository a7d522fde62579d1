#pragma once
#include <glm/gtc/quaternion.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <limits>

#include "engine/scene/Time.h"

namespace engine {

// Follows a target like a critically damped spring and never overshoots it. The speed is kept by the caller.
float SmoothDamp(float current, float target, float& speed, float smoothTime,
                 float maxSpeed = std::numeric_limits<float>::infinity(), float delta = Time::delta);
glm::vec3 SmoothDamp(glm::vec3 current, glm::vec3 target, glm::vec3& speed, float smoothTime,
                     float maxSpeed = std::numeric_limits<float>::infinity(), float delta = Time::delta);

float MoveTowards(float current, float target, float most);
float Lerp(float from, float to, float share);  // the share is clamped to 0..1
glm::vec2 Lerp(const glm::vec2& from, const glm::vec2& to, float share);
glm::vec3 Lerp(const glm::vec3& from, const glm::vec3& to, float share);
float InverseLerp(float from, float to, float value);  // 0 if both ends are equal
// Turns from one direction into another while the length changes evenly.
glm::vec3 Slerp(const glm::vec3& from, const glm::vec3& to, float share);

float AngleOf(glm::vec2 direction);               // degrees, counter-clockwise from the x axis
glm::vec2 DirectionOf(float degrees);             // a length of 1
float DeltaAngle(float from, float to);           // the shorter way, -180 to 180 degrees
float SignedAngle(glm::vec2 from, glm::vec2 to);  // degrees

}  // namespace engine
