#include "projectiles/CurvedProjectile.h"

#include <algorithm>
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
  const float seconds = (glm::distance(glm::vec2(origin), peak) + glm::distance(peak, landing)) / speed;

  Tween::Kill(Host());
  Tween::MoveX(Host(), landing.x, seconds, {.ease = Ease::Linear});
  Tween::MoveY(Host(), peak.y, seconds / 2, {.ease = Ease::OutQuad});
  Tween::MoveY(Host(), landing.y, seconds / 2, {.ease = Ease::InQuad, .delay = seconds / 2});
  lastPos = Position();
  CleanTrail();
}

void CurvedProjectile::OnUpdate() {
  if (engine::Time::delta == 0) return;  // while the game stands still it neither loses its way nor gathers speed
  UpdateOrientation();
  const bool inArc = Tween::Moves(Host());
  if (inArc) {
    velocity = Unit(glm::vec2(Position()) - lastPos) * speed;
    lastPos = Position();
  }
  if (faceVelocityDirection) FaceVelocity();
  if (!inArc) {
    Move();
    velocity.y *= kSteeper;
  }
  CountDown();
}

// The rest of a broken arc must not carry it through its next flight.
void CurvedProjectile::OnDisable() { Tween::Kill(Host()); }
