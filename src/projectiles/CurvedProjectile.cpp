/*
 * Throws a shot along an arc made of tweens, then lets it fall. Init sets up one horizontal and
 * two vertical tweens. While they run, OnUpdate derives the velocity from the movement, which
 * gives the fall its starting velocity.
 */
#include "projectiles/CurvedProjectile.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "engine/math/Random.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"

using engine::Ease;
using engine::Tween;

DESCRIBE(CurvedProjectile, FIELDS(xDisplacementAtTarget, yDisplacementAtPeak, faceVelocityDirection))

void CurvedProjectile::Init(const glm::vec3& origin, const glm::vec3& target, float itsSpeed) {
  speed = itsSpeed;
  const glm::vec2 landing{target.x + engine::Random::Range(xDisplacementAtTarget.x, xDisplacementAtTarget.y), target.y};
  const glm::vec2 peak{(origin.x + landing.x) / 2, yDisplacementAtPeak + std::max(target.y, Position().y)};

  Tween::Kill(Host());
  velocity = glm::vec2(0);
  lastPos = Position();
  CleanTrail();
  // Without speed there is no arc and no division by zero; the velocity stays zero, since the fall
  // merely multiplies it.
  if (speed <= 0) return;
  // The two straight legs stand in for the arc's length: from (0, 0) over (3, 4) to (6, 0) they
  // are 5 each, so speed 5 takes 2 seconds.
  const float seconds = (glm::distance(glm::vec2(origin), peak) + glm::distance(peak, landing)) / speed;
  _arc = Tween::MoveX(Host(), landing.x, seconds, {.ease = Ease::Linear});
  Tween::MoveY(Host(), peak.y, seconds / 2, {.ease = Ease::OutQuad});
  Tween::MoveY(Host(), landing.y, seconds / 2, {.ease = Ease::InQuad, .delay = seconds / 2});
}

void CurvedProjectile::OnUpdate() {
  if (engine::Time::delta == 0) return;  // a frozen frame must not zero the velocity
  UpdateOrientation();
  const bool inArc = _arc.Running();
  if (inArc) {
    velocity = Unit(glm::vec2(Position()) - lastPos) * speed;
    lastPos = Position();
  }
  if (faceVelocityDirection) FaceVelocity();
  if (!inArc) Fall();
  CountDown();
}

void CurvedProjectile::Fall() {
  Move();
  // A shot faster than kMaxFallSpeed keeps its own speed as the limit, so the fall does not brake
  // it.
  const float limit = std::max(kMaxFallSpeed, speed);
  // The exponent makes the growth independent of the frame rate: a frame of 1/30 s gives 1.1
  // squared, or 1.21.
  velocity.y = std::clamp(velocity.y * std::pow(kFallGrowth, engine::Time::delta * 60), -limit, limit);
}

// Tweens outlive a deactivated object, and would move it in its next flight.
void CurvedProjectile::OnDisable() { Tween::Kill(Host()); }
