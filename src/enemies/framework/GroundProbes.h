#pragma once
#include <array>

#include "engine/physics/Physics.h"

class EnemyBehaviour;

// A pair of line casts from one point, down for the floor and ahead for a wall, for kinds without an
// EntityMotionChecker.
class GroundProbes {
 public:
  // Sets the behaviour's SensorHitsFloor and isBlocked.
  void Cast(EnemyBehaviour& behaviour, glm::vec2 origin, float floorRange, float wallRange);
  // A cast overwrites only as many entries as it has hits, so a trap of an earlier cast may still count.
  bool FoundTrap() const;

 private:
  static constexpr int _maxHitsAllocated = 2;
  std::array<engine::Hit, _maxHitsAllocated> _bottomHits, _forwardsHits;
};
