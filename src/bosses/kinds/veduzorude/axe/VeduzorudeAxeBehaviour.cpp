/*
 * Shows, hides and steers a single axe, and flies it along a spline. Three switches work side by
 * side: visibility turns the picture and the state machine on or off, reposition mode takes away
 * the collider and the effects, and seeking decides whether the axe steers itself or waits for an
 * action. A flight eases the axe to the start of the spline, hands it to the follower and lasts
 * until the follower is done.
 */
#include "bosses/kinds/veduzorude/axe/VeduzorudeAxeBehaviour.h"

#include "effects/ResetTrailRendererOnEnable.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Particles.h"
#include "engine/picture/Strip.h"
#include "projectiles/PathFollowingProjectile.h"
#include "projectiles/SplineFollowingProjectile.h"

DESCRIBE(VeduzorudeAxeBehaviour, FIELDS(splineFollower))

void VeduzorudeAxeBehaviour::OnAwake() {
  agent = Get<Tolvan::SteeringBehaviors::AutonomousAgent>();
  seek = Get<Tolvan::SteeringBehaviors::Seek>();
  pathFollowingProjectile = Get<PathFollowingProjectile>();
  // The parts fetched below are used without a test, except for the trail cleaner, which may be
  // missing.
  animator = Host().GetBelow<engine::Animator>();
  boxCollider = Host().GetBelow<engine::BoxCollider>();
  trailRenderer = Host().GetBelow<engine::TrailRenderer>();
  particleSystem = Host().GetBelow<engine::Particles>();
  trailCleaner = Host().GetBelow<ResetTrailRendererOnEnable>();
}

void VeduzorudeAxeBehaviour::OnUpdate() {
  // A hidden axe skips this, so the point it seeks is not refreshed until it is shown again.
  if (active) fsm.DoUpdate();
}

void VeduzorudeAxeBehaviour::Unsupported(const std::string& operation) {
  engine::Error("VeduzorudeAxeBehaviour::" + operation + " is not implemented");
}

void VeduzorudeAxeBehaviour::InitDamageData(const Hit& h) {
  pathFollowingProjectile->SetHit(h);
  pathFollowingProjectile->SetDamage(h.DamageAmount);
}

void VeduzorudeAxeBehaviour::SetSeek(bool free) {
  // The two states are different types, so one branch is cast to their common base to give the
  // conditional a single type.
  fsm.ChangeState(free ? static_cast<State&>(stSeekTarget) : stControlled);
}

void VeduzorudeAxeBehaviour::SetVisible(bool v) {
  // Only the object below is switched off, and the collider, trail and particles go with it. The
  // axe itself stays active and can still be placed while hidden.
  animator->Host().SetActive(v);
  active = pathFollowingProjectile->leaveSparks = v;
}

void VeduzorudeAxeBehaviour::SetRepositionMode(bool isInReposition) {
  boxCollider->SetEnabled(!isInReposition);
  // Testing active keeps a hidden axe from leaving sparks when the mode ends.
  pathFollowingProjectile->leaveSparks = active && !isInReposition;
  isInReposition ? Hide() : Show();
}

void VeduzorudeAxeBehaviour::Show() {
  // The old trail is wiped before the renderer comes on, or it could draw a streak from where the
  // axe faded out.
  if (trailCleaner) trailCleaner->Clean();
  trailRenderer->SetEnabled(true);
  particleSystem->Play();
  animator->Set("HIDE", false);
}

void VeduzorudeAxeBehaviour::Hide() {
  trailRenderer->SetEnabled(false);
  particleSystem->Stop();
  animator->Set("HIDE", true);
}

// ---- its flight

EnemyAction& VeduzorudeAxeBehaviour::SplineFollowingProjectile_FollowSpline_EnemyAction::StartAction(
    VeduzorudeAxeBehaviour& axe, const SplineThrowData& throwData) {
  StopAction();  // an axe is thrown again just before its last flight ends
  follower = axe.splineFollower;
  // Kept as a member because the coroutine reads it over many frames. The spline it refers to must
  // last as long as the flight.
  _path = throwData;
  return EnemyAction::StartAction(axe);
}

EnemyAction& VeduzorudeAxeBehaviour::SplineFollowingProjectile_FollowSpline_EnemyAction::StartAction(
    VeduzorudeAxeBehaviour& axe, glm::vec2 end, const SplineThrowData& throwData) {
  constexpr int endPointIndex = 3;
  engine::Spline& spline = *throwData.spline;
  // The spline has to move first, because ToLocal depends on where it stands. With an unscaled,
  // unrotated spline at (2, 1), an end of (5, 1) becomes the local point (3, 0).
  spline.SetPosition(axe.Position());
  spline.SetControlPoint(endPointIndex, spline.Host().ToLocal(glm::vec3(end, 0)));
  return StartAction(axe, throwData);
}

engine::Sequence VeduzorudeAxeBehaviour::SplineFollowingProjectile_FollowSpline_EnemyAction::BaseCoroutine() {
  const glm::vec3 origin = _path.spline->PointAt(0);
  // The short glide brings the axe to the start of the spline, so that it does not jump there when
  // the follower takes over.
  co_await ACT_MOVE.StartAction(*owner, glm::vec2(origin), 0.1f, engine::Ease::InOutCubic).waitForCompletion;
  follower->Init(origin, *_path.spline, _path.duration, _path.curve);
  while (follower->IsFollowing()) co_await engine::NextFrame();
  FinishAction();
}

void VeduzorudeAxeBehaviour::SplineFollowingProjectile_FollowSpline_EnemyAction::DoOnStop() { follower->Stop(); }
