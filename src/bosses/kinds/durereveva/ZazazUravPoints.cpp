/*
 * Chooses among the worm's paths, sets a follower going along one, and tells the brain when its
 * head touches a shooting point.
 */
#include "bosses/kinds/durereveva/ZazazUravPoints.h"

#include <algorithm>

#include "bosses/kinds/durereveva/DurereVevaBehaviour.h"
#include "engine/math/Random.h"
#include "entities/motion/SplineFollower.h"

DESCRIBE(DurereVevaPathConfig, FIELDS(pathName, curve, duration, spline, side))
DESCRIBE(ZazazUravPoints, FIELDS(multiAttackPointsRight, multiAttackPointsLeft, paths))
DESCRIBE(DurereVevaShootPoints)

void DurereVevaPathConfig::SendAlong(SplineFollower& follower) const {
  follower.SetData({.duration = duration, .curve = curve, .spline = spline});
  follower.StartFollowing(false);
}

const DurereVevaPathConfig* ZazazUravPoints::GetPathConfig(WURM_PATHS name) const {
  // Draws how many paths of this name to pass over: with three of them and a draw of 2, the loop
  // skips two and returns the third. With none, the loop finds nothing and the result is null,
  // which callers must expect.
  int skipped = engine::Random::Range(0, int(std::ranges::count(paths, name, &DurereVevaPathConfig::pathName)));
  for (const DurereVevaPathConfig& path : paths)
    if (path.pathName == name && skipped-- == 0) return &path;
  engine::Error("The worm has no path " + std::string(engine::NameOf(name)));
  return nullptr;
}

void DurereVevaShootPoints::ContactEnter(engine::Collider& other) {
  if (auto* worm = other.Get<DurereVevaBehaviour>()) worm->OnShootPointTouched();
}
