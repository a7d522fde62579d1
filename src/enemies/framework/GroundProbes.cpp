/*
 * Casts one segment down and one ahead, writes both results into the behaviour, and keeps the hits
 * so that FoundTrap can look through those of the floor.
 */
#include "enemies/framework/GroundProbes.h"

#include "core/util/GameplayUtils.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyBehaviour.h"

void GroundProbes::Cast(EnemyBehaviour& behaviour, glm::vec2 origin, float floorRange, float wallRange) {
  // The orientation decides the sign, so the wall probe follows the facing.
  const glm::vec2 ahead = glm::vec2(behaviour.Host().Right()) * SignOf(behaviour.Entity->Status.Orientation);
  const engine::LayerMask solid = behaviour.BlockLayerMask;
  behaviour.SensorHitsFloor = engine::Physics::Segment(origin, origin - glm::vec2(0, floorRange), solid, _bottomHits);
  behaviour.isBlocked = engine::Physics::Segment(origin, origin + ahead * wallRange, solid, _forwardsHits);
}

bool GroundProbes::FoundTrap() const { return EnemyBehaviour::DetectTrap(_bottomHits); }
