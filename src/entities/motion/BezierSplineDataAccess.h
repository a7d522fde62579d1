#pragma once
#include "engine/content/Assets.h"
#include "engine/math/Spline.h"

enum class SPLINE_TYPES { CIRCLE, VERTICAL, HORIZONTAL, MEDUSA_HEAD_RIGHT };

// The shape of a spline, without an object.
struct BezierSplineData {
  RECORD(BezierSplineData)
  std::vector<glm::vec3> points;
  bool loop = false;
};

struct BezierSplineConfig {
  RECORD(BezierSplineConfig)
  BezierSplineData spline;
  SPLINE_TYPES type = SPLINE_TYPES::CIRCLE;
};

// Keeps one spline shape of each kind. Saving changes the loaded asset, not its file.
class BezierSplineScriptableDatabase : public engine::DataAsset {
  DESCRIBED(BezierSplineScriptableDatabase, engine::DataAsset)
  std::vector<BezierSplineConfig> splines;

  const BezierSplineData* LoadSpline(SPLINE_TYPES type) const;  // null for a kind that it lacks
  void SaveSpline(const engine::Spline& s, SPLINE_TYPES type);
};

// Copies a shape between a spline and the database. Unused so far.
class BezierSplineDataAccess : public engine::Component {
  COMPONENT(BezierSplineDataAccess, engine::Component)
  // Authored.
  engine::Ref<engine::Spline> spline;
  engine::Ref<BezierSplineScriptableDatabase> database;
  SPLINE_TYPES splineReference = SPLINE_TYPES::CIRCLE;

  void LoadSpline();  // leaves the spline as it is if the database lacks the kind
  void SaveSpline() { database->SaveSpline(*spline, splineReference); }
  void SetSpline(engine::Spline* newSpline) { spline = newSpline; }
};
