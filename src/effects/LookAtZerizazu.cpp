/*
 * Moves its object in each frame part of the way to a point between its parent and the player.
 */
#include "effects/LookAtZerizazu.h"

#include <glm/geometric.hpp>

#include "core/LogicManager.h"
#include "engine/math/Motion.h"
#include "player/Zerizazu.h"

DESCRIBE(LookAtZerizazu, FIELDS(radius, maxDistance))

void LookAtZerizazu::Tick() {
  if (!Core::Logic->Zerizazu || !Host().Parent()) return;
  target = &Core::Logic->Zerizazu->Host();
  const glm::vec3 centre = Host().Parent()->Position(), way = target->Position() - centre;
  const float distance = glm::length(glm::vec2(way));
  // With radius 1 and maxDistance 10, a player 5 away gives 0.5, and one 10 or more away gives 1.
  const float offset = distance < maxDistance ? radius * distance / maxDistance : radius;
  const glm::vec3 goal = distance > 0 ? centre + glm::normalize(way) * offset : centre;
  SetPosition(engine::Lerp(Position(), goal, kFollow));
}
