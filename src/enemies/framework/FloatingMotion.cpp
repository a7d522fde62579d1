/*
 * Sways an object around a centre, and measures how long the player has stayed in a trigger. The
 * two classes share no state: one computes each place from its own clock, the other adds up frame
 * times between contacts.
 */
#include "enemies/framework/FloatingMotion.h"

#include <cmath>

#include "engine/math/Motion.h"
#include "engine/physics/Collider.h"
#include "entities/Entity.h"

DESCRIBE(BellGhostFloatingMotion, FIELDS(amplitudeX, amplitudeY, speedX, speedY, UseSlerp, Offset, IsFloating))
DESCRIBE(BellGhostChasingArea, FIELDS(alertTime, playerLayer, ChasingPlayer))

void BellGhostFloatingMotion::OnUpdate() {
  if (IsFloating && Entity::IsVisibleFrom(EntityOwner->SpriteRenderer)) Floating();
}

void BellGhostFloatingMotion::Floating() {
  // The clock stops along with the sway, so the loop resumes where it left off.
  index += engine::Time::delta;
  const glm::vec2 sway(amplitudeX * std::cos(index * speedX), amplitudeY * std::sin(index * speedY));
  const glm::vec3 place(Offset + sway, 0);
  Host().SetLocalPosition(UseSlerp ? engine::Slerp(Host().LocalPosition(), place, engine::Time::delta) : place);
}

void BellGhostChasingArea::Tick() {
  // Leaving resets the count: with an alertTime of 2, two visits of 1.5 seconds raise no alert.
  deltaAlertTime = playerEnterInChasingArea ? deltaAlertTime + engine::Time::delta : 0;
  ChasingPlayer = playerEnterInChasingArea && deltaAlertTime >= alertTime;
}

void BellGhostChasingArea::ContactEnter(engine::Collider& other) {
  if (playerLayer.Has(other.Host().Layer())) playerEnterInChasingArea = true;
}

void BellGhostChasingArea::ContactExit(engine::Collider& other) {
  if (playerLayer.Has(other.Host().Layer())) playerEnterInChasingArea = false;
}
