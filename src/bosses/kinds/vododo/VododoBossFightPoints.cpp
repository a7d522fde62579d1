/*
 * Draws places of the arena at random and looks up what belongs to them. Draw first sifts a list
 * by its active flag and the allowed sides and returns just the object, which the caller then
 * passes to Find, with the same list, for its details.
 */
#include "bosses/kinds/vododo/VododoBossFightPoints.h"

#include <algorithm>

#include "engine/math/Random.h"

DESCRIBE(VododoBossFightPoints, FIELDS(wallSwordMask, ceilingHangPoints, startDashPoint, teleportPlungePoints,
                                       spiralPoint, spiralPointInfo, roomCenter, swordWallPoint))

static engine::Object* AnyOf(const std::vector<engine::Ref<engine::Object>>& points, const std::string& list) {
  // An empty list ends in a warning and null, so callers must test the result.
  if (!points.empty()) return engine::Random::Pick(points);
  engine::Warn("Vododo's arena has no " + list);
  return nullptr;
}

engine::Object* VododoBossFightPoints::Draw(const std::vector<SplinePointInfo>& points, const Sides& valid) {
  // With LEFT allowed, an active left point stays in, while an inactive left one and an active
  // right one drop out.
  std::vector<engine::Ref<engine::Object>> fitting;
  for (const SplinePointInfo& info : points)
    if (info.active && std::ranges::count(valid, info.fightSide)) fitting.push_back(info.point);
  return AnyOf(fitting, "active point on an allowed side");
}

SplinePointInfo VododoBossFightPoints::Find(const std::vector<SplinePointInfo>& points, const engine::Object* t) {
  const auto found = std::ranges::find_if(points, [t](const SplinePointInfo& info) { return info.point.Get() == t; });
  // Objects are compared by identity. One that is not listed gives a default entry, not an error.
  return found == points.end() ? SplinePointInfo() : *found;
}

std::optional<glm::vec3> VododoBossFightPoints::GetTossPoint() const {
  if (const engine::Object* point = AnyOf(spiralPoint, "spiralPoint")) return point->Position();
  return {};
}

engine::Object* VododoBossFightPoints::GetTeleportPlungeTransform() const {
  return AnyOf(teleportPlungePoints, "teleportPlungePoints");
}
