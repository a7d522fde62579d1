/*
 * Moves the boss in two ways: along a curve to a given place, or at an offset from the player for
 * some seconds. The dodge reshapes a shared spline in the world, lets the follower run it, and
 * hands the spline back on finish and on stop. The trailing sets a new target for the steering
 * agent at short steps and switches floating off at the end.
 */
#include "bosses/kinds/veduzorude/actions/Movement.h"

#include "engine/math/Random.h"

namespace VeduzorudeActions {

// ---- the dodge

engine::Sequence MoveUsingSpline_EnemyAction::BaseCoroutine() {
  ShapeSpline();
  SpinPose(false);
  Mind().splineFollower->SetData(throwData);
  Mind().splineFollower->StartFollowing(false);
  Mind().SmallDistortion();
  co_await Wait(throwData.duration);
  Mind().DoSpinAnimation(false, false);
  co_await UntilIdle();
  co_await ACT_LOOK.StartAction(*owner).waitForCompletion;
  Mind().SmallDistortion();
  LeaveSpline();
  FinishAction();
}

// The path keeps its horizontal mirroring from one dodge to the next, and is mirrored again from there.
void MoveUsingSpline_EnemyAction::ShapeSpline() {
  engine::Object& path = throwData.spline->Host();
  oldParent = path.Parent();
  // Bends the curve upwards or downwards with about equal chance.
  const float upOrDown = engine::Random::Range(-1.f, 1.f) >= 0 ? 1 : -1;
  path.SetLocalScale({path.LocalScale().x * Mind().GetDirFromOrientation(), upOrDown, 1});
  // Detached so that the path stays put while its old parent moves. This and the scale come before
  // ToLocal, which has to convert with the final transform. Only the end points 0 and 3 are set; 1
  // and 2 keep their shape.
  path.SetParent(nullptr);
  throwData.spline->SetControlPoint(0, path.ToLocal(glm::vec3(Here(), 0)));
  throwData.spline->SetControlPoint(3, path.ToLocal(glm::vec3(endPoint, 0)));
}

void MoveUsingSpline_EnemyAction::LeaveSpline() const {
  Animator().SetWeaponVisible(true);
  Mind().splineFollower->followActivated = false;
  throwData.spline->Host().SetParent(oldParent);
}

void MoveUsingSpline_EnemyAction::DoOnStop() {
  LeaveSpline();
  Mind().DoSpinAnimation(false, false);
}

// ---- keeping its distance

EnemyAction& KeepDistanceFromZerizazuUsingAgent_EnemyAction::StartAction(EnemyBehaviour& e, float _seconds,
                                                                         bool driftHoriontally, bool driftVertically,
                                                                         bool clampHorizontally, float minHorizontalPos,
                                                                         float maxHorizontalPos, bool clampVertically,
                                                                         float minVerticalPos, float maxVerticalPos) {
  // The offsets are not known yet: with forceOffset false, the coroutine measures them when it
  // starts.
  seconds = _seconds;
  forceOffset = false;
  _axes[0] = {driftHoriontally, clampHorizontally, minHorizontalPos, maxHorizontalPos};
  _axes[1] = {driftVertically, clampVertically, minVerticalPos, maxVerticalPos};
  return EnemyAction::StartAction(e);
}

EnemyAction& KeepDistanceFromZerizazuUsingAgent_EnemyAction::StartAction(EnemyBehaviour& e, float _seconds,
                                                                         bool driftHoriontally, bool driftVertically,
                                                                         float horizontalOffset, float verticalOffset) {
  seconds = _seconds;
  forceOffset = true;
  // The limits are left out, so `clamped` stays false and the target can lie anywhere.
  _axes[0] = {.drifts = driftHoriontally, .offset = horizontalOffset};
  _axes[1] = {.drifts = driftVertically, .offset = verticalOffset};
  return EnemyAction::StartAction(e);
}

engine::Sequence KeepDistanceFromZerizazuUsingAgent_EnemyAction::BaseCoroutine() {
  if (!forceOffset)
    for (const int i : {0, 1}) _axes[i].offset = Here()[i] - Player().GetPosition()[i];
  Mind().agent->SetEnabled(true);
  Mind().agent->SetConfig(Mind().keepDistanceConfig);
  // Counts steps and not measured time: 2 seconds are about 60 steps, and 0 seconds give none.
  for (float counter = 0; counter < seconds; counter += kKeepDistanceStep) {
    Steer();
    co_await engine::Seconds(kKeepDistanceStep);
  }
  Mind().ActivateFloating(false);
  FinishAction();
}

void KeepDistanceFromZerizazuUsingAgent_EnemyAction::Steer() const {
  // An axis that doesn't drift keeps the boss's own position as its target, so nothing pulls it
  // that way, and its clamp is ignored.
  glm::vec2 place = Here(), target = place;
  for (const int i : {0, 1}) {
    const Axis& axis = _axes[i];
    if (!axis.drifts) continue;
    target[i] = Player().GetPosition()[i] + axis.offset;
    if (!axis.clamped) continue;
    // The boss itself is clamped as well as its target. With the player at 4, an offset of 3 and a
    // maximum of 6, the target 7 becomes 6, and a boss at 6.5 is put back to 6 at once.
    place[i] = glm::clamp(place[i], axis.min, axis.max);
    target[i] = glm::clamp(target[i], axis.min, axis.max);
  }
  PlaceAt(place);
  Mind().ChangeFloatingPoint(target);
}

}  // namespace VeduzorudeActions
