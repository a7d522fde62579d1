#pragma once
#include <vector>

#include "engine/math/Curve.h"
#include "engine/math/Spline.h"

enum class VODODO_FIGHT_SIDES { LEFT, RIGHT };

// A place in an arena, with the path that starts there.
struct SplinePointInfo {
  RECORD(SplinePointInfo)
  engine::Ref<engine::Object> point;
  VODODO_FIGHT_SIDES fightSide = VODODO_FIGHT_SIDES::LEFT;
  std::vector<VODODO_FIGHT_SIDES> nextValidPoints;  // the sides on which the boss's next point may lie
  engine::Ref<engine::Spline> spline;
  engine::Curve speedCurve;  // the share of the spline over the share of the time
  float time = 0;            // seconds
  bool active = false;       // only active points are drawn
};
