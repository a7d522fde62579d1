/*
 * Drives a flying enemy that hovers until it sees its target, then keeps a place beside and above
 * it, swoops down along a spline and ends with a level charge. The attack state's Update picks
 * following or swooping, while the swoop itself runs as a sequence over many frames. The two share
 * IsRepositioning and PathOrigin: TargetReposition sets them, and the state's dash handler clears
 * the flag when the charge is over.
 */
#include "enemies/kinds/lanceangel/LanceAngelBehaviour.h"

#include <algorithm>
#include <cmath>

#include "core/util/GameplayUtils.h"
#include "effects/GhostTrailGenerator.h"
#include "enemies/attacks/MovingAttacks.h"
#include "enemies/framework/LivingTarget.h"
#include "enemies/kinds/lanceangel/LanceAngel.h"
#include "engine/math/Motion.h"
#include "engine/math/Random.h"
#include "engine/math/Spline.h"
#include "entities/motion/MotionLerper.h"

DESCRIBE(LanceAngelBehaviour, FIELDS(StartHeightPosition, AmplitudeX, AmplitudeY, SpeedX, SpeedY, ChasingElongation,
                                     ChasingSpeed, TargetOffset, RandomTargetOffset, targetFloorMask, DistanceAttack,
                                     AttackCooldown, RepositionTime, RepositionCurve, AttackSpeed, IsRepositioning))

static LanceAngelAnimatorInjector& DriverOf(const Enemy& angel) {
  return static_cast<LanceAngelAnimatorInjector&>(*angel.AnimatorInyector);
}

void LanceAngelBehaviour::OnStart() {
  LanceAngel = &BodyAs<::LanceAngel>();
  // Drawn once at the start: an offset of 3 with a random part of 1 ends between 2 and 4, so
  // angels spread out beside one player.
  TargetOffset.x += engine::Random::Range(-RandomTargetOffset.x, RandomTargetOffset.x);
  LanceAngel->DashAttack->SetDamage(int(Entity->Stats.Strength.Final()));
  _hover.Widen(*this, {AmplitudeX, AmplitudeY});
  Entity->StateMachine->SwitchState<LanceAngelIdleState>();
  LanceAngel->MotionLerper->OnLerpStart.Add(this, [this] { ShowTrail(true); });
  LanceAngel->MotionLerper->OnLerpStop.Add(this, [this] { ShowTrail(false); });
  LanceAngel->DashAttack->OnDashAdvancedEvent.Add(this, [this](float) { Entity->IsAttacking = true; });
  LanceAngel->DashAttack->OnDashFinishedEvent.Add(this, [this] { Entity->IsAttacking = false; });
  Entity->OnDeath.Add(this, &LanceAngelBehaviour::OnDeath);
}

void LanceAngelBehaviour::ShowTrail(bool shown) { LanceAngel->GhostSprites->EnableGhostTrail = shown; }

// ---- following

void LanceAngelBehaviour::Floating() {
  Entity->SpriteRenderer->Host().SetLocalPosition(_hover.Next({SpeedX, SpeedY}, true));
}

// With the player at x 10 over a floor at y 0, an offset of 3 and an orientation sign of 1, the
// goal is (7, 4) and aside is -3. The other side, x 13, is taken only if it has room for a swoop
// and the first has not; with room on neither, the first stays.
void LanceAngelBehaviour::Chasing(glm::vec3 targetPosition) {
  const glm::vec2 goal = glm::vec2(GetChasingTargetPosition(targetPosition)) + glm::vec2(0, StartHeightPosition);
  const glm::vec2 above(targetPosition.x, goal.y);
  const float aside = goal.x - above.x, side = HasRoomToSwoop(above, aside) || !HasRoomToSwoop(above, -aside) ? 1 : -1;
  const glm::vec3 place(ShortOfWall(above, above + glm::vec2(side * aside, 0)), 0);
  SetPosition(engine::SmoothDamp(Position(), place, _velocity, ChasingElongation, ChasingSpeed / 2));
}

// The swoop leads some way back before it comes down. A wall or a step there would end it above the player's head.
bool LanceAngelBehaviour::HasRoomToSwoop(glm::vec2 above, float aside) const {
  constexpr float kReach = 10, kLowStep = 0.5f;
  // Taken from the spline point farthest to the left: x -6 gives a width of 6, the run the path
  // needs behind its start.
  const float width = -std::ranges::min(LanceAngel->Spline->points, {}, &glm::vec3::x).x;
  // copysign leads away from the player: above.x 10, aside -3 and width 6 make start 7 and back 1.
  const glm::vec2 start = above + glm::vec2(aside, 0), back = start + glm::vec2(std::copysign(width, aside), 0);
  if (ShortOfWall(above, back) != back) return false;
  const auto isLevel = [&](glm::vec2 point) {
    const engine::Hit floor = ProbeGround(point, kReach, BlockLayerMask);
    // With a height of 4 the floor must lie more than 3.5 units down and within the reach of 10,
    // so a step up of half a unit fails, and so does a pit.
    return floor && floor.distance > StartHeightPosition - kLowStep;
  };
  return isLevel(start) && isLevel((start + back) / 2.f) && isLevel(back);
}

// The offset goes against the way it faces, so an angel facing the player stays on its own side of
// him. If he has no floor within 3 units below, his own height counts.
glm::vec3 LanceAngelBehaviour::GetChasingTargetPosition(glm::vec3 targetPosition) const {
  constexpr float kReach = 3;
  const glm::vec2 floor = GetPointBelow(targetPosition, kReach);
  return {floor.x - SignOf(Entity->Status.Orientation) * TargetOffset.x, floor.y, 0};
}

glm::vec2 LanceAngelBehaviour::GetPointBelow(glm::vec2 p, float maxDistance) const {
  const engine::Hit floor = ProbeGround(p, maxDistance, targetFloorMask);
  return floor ? floor.point : p;
}

void LanceAngelBehaviour::LookAtTarget(glm::vec3 targetPos) {
  if (!IsAttacking()) TurnAtOnce(targetPos);
}

// ---- the swoop and the charge

void LanceAngelBehaviour::Swoop() {
  constexpr float kCallBefore = 0.9f;
  DriverOf(*Entity).AttackReady();
  ShowTrail(true);
  Start(TargetReposition({&DriverOf(*Entity), &LanceAngelAnimatorInjector::AttackStart}, kCallBefore), _swoop);
}

// The callback comes twice: at the first step, and at the end.
engine::Sequence LanceAngelBehaviour::TargetReposition(engine::Callback<> callBack, float callbackPercentage) {
  // Stays true when this sequence ends; OnDashFinished clears it after the charge.
  IsRepositioning = true;
  PathOrigin = LanceAngel->Spline->Position();
  SetRepositionDirection();
  bool called = false;
  // Ends when the time is up or the floor is within _minHeight. GetHeight gives 0 without a floor
  // in reach, which ends the loop too, even before its first step; then only the last callback
  // comes.
  for (float elapsed = 0; elapsed <= RepositionTime && GetHeight() > _minHeight; elapsed += engine::Time::delta) {
    const float share = elapsed / RepositionTime;
    LanceAngel->Spline->SetPosition(PathOrigin);  // following or a knock-back may have moved it in this frame
    SetPosition(LanceAngel->Spline->PointAt(RepositionCurve.At(share)));
    // exchange lets one call through, at share 0. With 1.5 seconds and 0.9 the first condition
    // alone would hold until 1.35 seconds.
    if (share < callbackPercentage && !std::exchange(called, true)) callBack();
    co_await engine::NextFrame();
  }
  callBack();
}

void LanceAngelBehaviour::SetRepositionDirection() { MirrorX(LanceAngel->Spline->Host(), Entity->Status.Orientation); }

float LanceAngelBehaviour::GetHeight() const {
  constexpr float kReach = 10;
  const engine::Hit floor = ProbeGround(Position(), kReach, BlockLayerMask);
  return floor ? floor.distance : 0;
}

void LanceAngelBehaviour::Dash() {
  if (IsDead()) return;
  // Turns speed into time: 7 units at 7 units a second take 1 second, so AttackSpeed must be above
  // 0.
  LanceAngel->DashAttack->dashDuration = kDashLength / AttackSpeed;
  LanceAngel->DashAttack->Dash(Host(), GetAttackDirection(), kDashLength);
}

glm::vec2 LanceAngelBehaviour::GetAttackDirection() {
  // Without a target, or with one straight above or below, it charges left.
  return {HasTarget() && GetTarget()->Position().x > Position().x ? 1 : -1, 0};
}

// ---- what happens to it

void LanceAngelBehaviour::HurtDisplacement() {
  LanceAngel->MotionLerper->StartLerping({-SignOf(Entity->Status.Orientation), 0, 0});
}

void LanceAngelBehaviour::Damage() {
  if (!IsRepositioning) HurtDisplacement();
}

void LanceAngelBehaviour::Parry() {
  LanceAngel->DashAttack->StopDash(&Host());
  OnParry();
}

void LanceAngelBehaviour::OnDeath() {
  Entity->StateMachine->SetEnabled(false);
  _swoop.Stop();
  ShowTrail(false);
  LanceAngel->Spline->Host().SetLocalPosition({0, 0, 0});  // or it would jump there if it is revived
}

// ---- its states

void LanceAngelIdleState::Update() {
  Mind->Floating();
  if (Mind->CanSeeTarget()) Machine->SwitchState<LanceAngelAttackState>();
}

void LanceAngelAttackState::OnStateInitialize(StateMachine& machine) {
  MindState::OnStateInitialize(machine);
  LanceAngel& angel = *Mind->LanceAngel;
  angel.DashAttack->OnDashFinishedEvent.Add(this, &LanceAngelAttackState::OnDashFinished);
  // Replaces whatever was left, longer or shorter, so that it does not start a swoop before the
  // knock-back time has passed.
  angel.OnDamaged.Add(this, [this] { _cooldownCounter = Mind->LanceAngel->MotionLerper->TimeTakenDuringLerp; });
  Mind->OnParry.Add(this, [this] { Machine->SwitchState<LanceAngelParryState>(); });
}

// Keeps a longer wait that is already running: 0.5 left becomes 2, but 3 left stays 3.
void LanceAngelAttackState::ResetCooldown() { _cooldownCounter = std::max(_cooldownCounter, Mind->AttackCooldown); }

void LanceAngelAttackState::Update() {
  _cooldownCounter -= engine::Time::delta;
  Mind->Floating();
  if (!HasLivingTarget(*Mind->Entity)) return;
  Mind->FaceTarget();
  // During a swoop it may still follow here if the target is out of range; TargetReposition then
  // puts the body back on its path.
  if (Mind->DistanceToTarget() > Mind->DistanceAttack || _cooldownCounter > 0)
    Mind->Chasing(Mind->GetTarget()->Position());
  else if (!Mind->IsRepositioning)
    Mind->Swoop();
}

void LanceAngelAttackState::LateUpdate() {
  // The spline moves with the body, so it is pinned again after the frame's movement.
  if (Mind->IsRepositioning) Mind->LanceAngel->Spline->SetPosition(Mind->PathOrigin);
}

void LanceAngelAttackState::OnDashFinished() {
  Mind->IsRepositioning = false;
  Mind->ShowTrail(false);
  // Back onto the body, since the next swoop reads its PathOrigin from there. The flag has to be
  // down by now, or LateUpdate would pin the spline again.
  Mind->LanceAngel->Spline->Host().SetLocalPosition({0, 0, 0});
  DriverOf(*Mind->Entity).StopAttack();
  ResetCooldown();
}

void LanceAngelParryState::OnStateInitialize(StateMachine& machine) {
  MindState::OnStateInitialize(machine);
  _defaultDisplacement = Mind->LanceAngel->MotionLerper->distanceToMove;
  _defaultLapse = Mind->LanceAngel->MotionLerper->TimeTakenDuringLerp;
  Mind->Entity->OnDamaged.Add(this, [this] { Machine->SwitchState<LanceAngelAttackState>(); });
}

void LanceAngelParryState::OnStateEnter() {
  constexpr float kDistance = 0.25f, kSeconds = 0.5f;
  // Must precede HurtDisplacement, which starts the slide with these values.
  SetKnockBack(kDistance, kSeconds);
  Mind->HurtDisplacement();
}

void LanceAngelParryState::SetKnockBack(float distance, float seconds) {
  Mind->LanceAngel->MotionLerper->distanceToMove = distance;
  Mind->LanceAngel->MotionLerper->TimeTakenDuringLerp = seconds;
}
