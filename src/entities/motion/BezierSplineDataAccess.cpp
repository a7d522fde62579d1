/*
 * Keeps spline shapes by kind and copies them to and from a live spline. Lookups take the first
 * entry of a kind; saving overwrites that entry or appends one, so it never adds a second of the
 * same kind.
 */
#include "entities/motion/BezierSplineDataAccess.h"

#include <algorithm>

DESCRIBE(BezierSplineData, FIELDS(points, loop))
DESCRIBE(BezierSplineConfig, FIELDS(spline, type))
DESCRIBE(BezierSplineScriptableDatabase, FIELDS(splines))
DESCRIBE(BezierSplineDataAccess, FIELDS(spline, database, splineReference) CALLS(LoadSpline, SaveSpline))

const BezierSplineData* BezierSplineScriptableDatabase::LoadSpline(SPLINE_TYPES type) const {
  const auto found = std::ranges::find(splines, type, &BezierSplineConfig::type);
  return found != splines.end() ? &found->spline : nullptr;
}

void BezierSplineScriptableDatabase::SaveSpline(const engine::Spline& s, SPLINE_TYPES type) {
  const auto found = std::ranges::find(splines, type, &BezierSplineConfig::type);
  // Appending may move the entries, which invalidates pointers that LoadSpline returned before.
  BezierSplineConfig& entry = found != splines.end() ? *found : splines.emplace_back();
  entry = {{s.points, s.loop}, type};
}

void BezierSplineDataAccess::LoadSpline() {
  const BezierSplineData* shape = database->LoadSpline(splineReference);
  if (!shape) return;
  spline->points = shape->points;
  spline->loop = shape->loop;
}
