/*
 * Rays against BlockLayerMask tell where the owner can walk. OnUpdate refreshes the three flags
 * for the place just ahead, on the side that the owner faces, and other code reads them
 * afterwards. The const queries use the same mask for any point and leave the flags alone. They
 * build on each other: HitsBlockInPosition casts the ray, HitsFloorInPosition points it downwards,
 * and the remaining ones ask that for floor.
 */
#include "enemies/framework/EntityMotionChecker.h"

#include <cmath>
#include <glm/geometric.hpp>

#include "core/UpdateOrder.h"
#include "core/util/GameplayUtils.h"
#include "enemies/framework/Enemy.h"
#include "entities/Entity.h"

using engine::Physics;

DESCRIBE(EntityMotionChecker, FIELDS(BlockLayerMask, PatrolBlockLayerMask, xOffset, yOffset,
                                     useDifferentOffsetForGroundSensors, xOffsetGround, yOffsetGround,
                                     RangeBlockDetection, RangeGroundDetection) UPDATES(UpdateOrder::WalkerProbes))

glm::vec2 EntityMotionChecker::ProbePoint(float x, float y) const {
  return glm::vec2(Position() + Host().Right() * x * SignOf(EntityOwner->Status.Orientation) + Host().Up() * y);
}

// Props that can be struck share the enemies' layer, but nobody has to stop at them.
static bool LimitsPatrols(const engine::Object& met) {
  static const int enemies = engine::Layers::Find("Enemy");
  // Whatever lies on other layers limits a patrol; on the enemies' layer only an object with an
  // Enemy above it does.
  return met.Layer() != enemies || met.GetAbove<Enemy>();
}

void EntityMotionChecker::OnUpdate() {
  const glm::quat turn = Host().Rotation();
  const glm::vec2 here = Position(), up = turn * glm::vec3(0, 1, 0);
  const glm::vec2 forward = turn * glm::vec3(SignOf(EntityOwner->Status.Orientation), 0, 0);
  const glm::vec2 ahead = here + forward * xOffset + up * yOffset;
  const glm::vec2 ground =
      useDifferentOffsetForGroundSensors ? here + forward * xOffsetGround + up * yOffsetGround : ahead;
  // An unrotated owner at x 10 that faces left, with an xOffset of 1 and the default range, looks
  // for walls from 9 to 8.5.
  const glm::vec2 front = ahead + forward * RangeBlockDetection;
  HitsFloor = bool(Physics::Segment(ground, ground - up * RangeGroundDetection, BlockLayerMask));
  HitsBlock = bool(Physics::Segment(ahead, front, BlockLayerMask));
  // An empty patrol mask skips the query and leaves the flag false.
  HitsPatrolBlock = PatrolBlockLayerMask &&
                    Physics::MeetsOther(EntityOwner->Host(), ahead, front, PatrolBlockLayerMask, &LimitsPatrols);
}

bool EntityMotionChecker::HitsBlockInPosition(glm::vec2 pos, glm::vec2 dir, float range, glm::vec2& hitPoint) const {
  const engine::Hit hit = Physics::Segment(pos, pos + dir * range, BlockLayerMask);
  // Written on a miss as well, so callers should use the point only if the result is true.
  hitPoint = hit.point;
  return bool(hit);
}

bool EntityMotionChecker::HitsFloorInPosition(glm::vec2 pos, float range, glm::vec2& hitPoint) const {
  return HitsBlockInPosition(pos, -Host().Up(), range, hitPoint);
}

bool EntityMotionChecker::HasFloorBeside(glm::vec2 feet, float aside) const {
  // The ray starts 0.5 above the feet and is 1 long, so it finds floor up to half a unit higher or
  // lower.
  constexpr float kKnee = 0.5f, kSlope = 0.5f;
  glm::vec2 met;
  return HitsFloorInPosition(feet + glm::vec2(aside, kKnee), kKnee + kSlope, met);
}

void EntityMotionChecker::SnapToGround(engine::Object& t, float distance, float skin) const {
  const glm::vec2 from = ProbePoint(xOffset, yOffset);
  glm::vec2 ground;
  // Moves the object by the way from the probe point to the ground: with the probe at height 3 and
  // ground at 1, it sinks by 2 and then rises by skin. Without ground in reach it stays.
  if (HitsFloorInPosition(from, distance, ground))
    t.SetPosition(t.Position() + glm::vec3(ground - from, 0) + Host().Up() * skin);
}

float EntityMotionChecker::FreeWay(glm::vec2 feet, float distance) const {
  // The start above the feet keeps the level floor from counting as a wall. The floor rays reach
  // 0.3 below the feet.
  constexpr float kAboveFeet = 0.2f, kFloorDepth = 0.5f;
  constexpr int kFloorProbes = 5;
  const glm::vec2 from = feet + glm::vec2(0, kAboveFeet);
  const float way = distance >= 0 ? 1 : -1;
  glm::vec2 met;
  // Rounded down to whole units: a wall 3.7 away leaves 3, and one 0.8 away leaves no movement.
  if (HitsBlockInPosition(from, {way, 0}, std::abs(distance), met)) return way * std::floor(glm::distance(from, met));
  for (int i = 0; i < kFloorProbes; ++i) {
    // For a distance of -5 the probes stand at 0, -1, -2, -3 and -4. If the first finds no floor,
    // the answer is 0.
    const float step = distance * i / kFloorProbes;
    if (!HitsFloorInPosition(from + glm::vec2(step, 0), kFloorDepth, met)) return step;
  }
  return distance;
}
