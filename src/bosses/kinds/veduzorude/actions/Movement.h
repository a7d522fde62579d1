#pragma once
#include "bosses/kinds/veduzorude/actions/Toolkit.h"
#include "entities/motion/SplineFollower.h"

// Ways of moving that several attacks share.
namespace VeduzorudeActions {

inline constexpr float kKeepDistanceStep = 1.f / 30;  // seconds between two new targets

struct MoveUsingSpline {
  glm::vec2 endPoint{0};
  SplineThrowData throwData;
};

// A dodge: it spins along a curve of four points to a place, and turns to the player.
class MoveUsingSpline_EnemyAction : public ActionWith<MoveUsingSpline, VeduzorudeAction> {
  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override;
  void ShapeSpline();
  void LeaveSpline() const;

  engine::Ref<engine::Object> oldParent;
  LookAtZerizazu_EnemyAction& ACT_LOOK = SubAction<LookAtZerizazu_EnemyAction>();
};

// It trails the player at a fixed offset, on the axes on which it drifts.
class KeepDistanceFromZerizazuUsingAgent_EnemyAction : public VeduzorudeAction {
 public:
  // Keeps the offset that it has now. A clamp is a hard limit, in world units.
  EnemyAction& StartAction(EnemyBehaviour& e, float _seconds, bool driftHoriontally, bool driftVertically,
                           bool clampHorizontally, float minHorizontalPos, float maxHorizontalPos, bool clampVertically,
                           float minVerticalPos, float maxVerticalPos);
  EnemyAction& StartAction(EnemyBehaviour& e, float _seconds, bool driftHoriontally, bool driftVertically,
                           float horizontalOffset, float verticalOffset);

 private:
  struct Axis {
    bool drifts = false, clamped = false;
    float min = 0, max = 0, offset = 0;
  };

  engine::Sequence BaseCoroutine() override;
  void DoOnStop() override { Mind().ActivateFloating(false); }
  void Steer() const;

  float seconds = 0;
  bool forceOffset = false;
  Axis _axes[2];  // x and y
};

}  // namespace VeduzorudeActions
