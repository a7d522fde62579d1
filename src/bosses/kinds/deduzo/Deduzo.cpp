/*
 * Drives Deduzo, a boss who waits until the player is close and then fights with dashes and
 * plunges from the air. Tick starts his behaviour tree once, and the attacks registered in OnAwake
 * run as coroutines. The single and repeated forms share their steps: both dashes go through
 * DashAtTarget, and both teleports end in a plunge. The body deals with hits and the animator can
 * swap his figure for a broken one.
 */
#include "bosses/kinds/deduzo/Deduzo.h"

#include "enemies/attacks/MovingAttacks.h"
#include "enemies/framework/EntityMotionChecker.h"
#include "engine/scene/Time.h"

DESCRIBE(Deduzo)
DESCRIBE(DeduzoBehaviour,
         FIELDS(ActivationDistance, AttackCoolDown, quickMove) CALLS(GetDeduzoState, SetDeduzoState, Reposition))
DESCRIBE(DeduzoAnimatorInyector, FIELDS(brokenFigure) CALLS(BreakBlade))

// ---- the body

void Deduzo::OnStart() {
  BossBody::OnStart();
  engine::Note("Boomerang HOLA");
}

void Deduzo::OnUpdate() { Status.IsGrounded = MotionChecker->HitsFloor; }

void Deduzo::TakeHit(const Hit& hit) {
  // An ignored hit leaves no reaction, flash, wound or pause.
  if (Ignores(hit)) return;
  React(hit);
  ShowFlash();
  TakeWound(hit);
  SleepTimeByHit(hit);
}

void DeduzoAnimatorInyector::BreakBlade() { OwnerEntity->SpriteRenderer->figure = brokenFigure; }

// ---- the behaviour

void DeduzoBehaviour::OnAwake() {
  SwordBossBrain::OnAwake();
  AddAttack(DASH, &DeduzoBehaviour::DashAttack);
  AddAttack(MULTIDASH, &DeduzoBehaviour::NDashAttack);
  AddAttack(TELEPORT, &DeduzoBehaviour::TeleportAttack);
  AddAttack(MULTI_TELEPORT, &DeduzoBehaviour::MultiTeleportAttack);
}

void DeduzoBehaviour::Tick() {
  // The lapse grows while he is not attacking, so the length of an attack does not count towards
  // the cool-down.
  if (!IsAttacking()) _currentAttackLapse += engine::Time::delta;
  // Awaken is set below and not cleared here, so a player who walks out of range again does not
  // put him back to sleep.
  if (Awaken || IsDead() || BehaviourTree->Running() || DistanceToTarget() > ActivationDistance) return;
  Awaken = true;
  engine::Note("Deduzo: STARTING BEHAVIOR TREE");
  StartBehaviour();
}

bool DeduzoBehaviour::Excludes(Deduzo_ATTACKS atk) const {
  // Toss and recovery may not directly follow one another, in either order. This test does not
  // stop one of them from following itself.
  return (atk == SWORD_TOSS && lastAttack == int(SWORD_RECOVERY)) ||
         (atk == SWORD_RECOVERY && lastAttack == int(SWORD_TOSS));
}

void DeduzoBehaviour::Idle() {
  engine::Note("Deduzo: IDLE");
  StopMovement();
}

void DeduzoBehaviour::Attack() {
  if (IsAttacking()) return;
  StopMovement();
  FaceTarget();
  // A lapse equal to the cool-down already counts as enough.
  if (_currentAttackLapse >= AttackCoolDown) ResetCoolDown();
}

void DeduzoBehaviour::StopMovement() {
  // He may have no input, in which case there is no stick to release.
  if (Entity->Input) ReleaseStick();
}

void DeduzoBehaviour::Death() {
  StopMovement();
  SwordBossBrain::Death();
}

void DeduzoBehaviour::Reposition(glm::vec3 point) {
  StartAttackAction();
  LookAtTarget(point);
  engine::Note("Deduzo: REPOSITION");
  // The move runs as a coroutine, so Reposition returns before he has arrived. The end is
  // announced by OnRepositionFinished.
  Start(MoveQuickly(point));
}

engine::Sequence DeduzoBehaviour::MoveQuickly(glm::vec3 point) {
  Driver().Dash(true);
  quickMove->DashToPoint(Host(), point, 0);
  while (quickMove->IsMoving()) co_await engine::NextFrame();
  Driver().Dash(false);
  OnRepositionFinished();
}

// ---- his attacks

engine::Sequence DeduzoBehaviour::DashAttack() {
  Driver().BigDashPreparation();
  FaceTarget();
  co_await engine::Seconds(GetAttackConfig(DASH).preparationSeconds);
  engine::Note("Deduzo: DASH ATTACK");
  // He faced the target before the wait, but DashAtTarget measures the way anew, so he goes the
  // right way even if the player has crossed to his other side.
  co_await DashAtTarget(dashAttack);
}

engine::Sequence DeduzoBehaviour::NDashAttack() {
  dashRemainings = GetAttackConfig(MULTIDASH).multiAttackTimes;
  // The count is lowered after each dash: 3 gives three dashes, and both 0 and 1 give one. Each
  // has its own preparation.
  do co_await PreparingMultiDash();
  while (--dashRemainings >= 1);
}

engine::Sequence DeduzoBehaviour::PreparingMultiDash() {
  Driver().BigDashPreparation();
  co_await engine::Seconds(GetAttackConfig(MULTIDASH).preparationSeconds);
  engine::Note("Deduzo: NDASH ATTACK");
  co_await DashAtTarget(multiDashAttack);
}

// He stops short of the wall: a dash that began in it would not move him.
engine::Sequence DeduzoBehaviour::DashAtTarget(engine::Ref<BossDashAttack> dash) {
  // Read once and used for both the turn and the dash, so that the two agree.
  const float way = WayToTarget();
  LookAtTarget(Position() + glm::vec3(way, 0, 0));
  co_await Dash(dash, way, kDashDistance, wallGap);
}

engine::Sequence DeduzoBehaviour::TeleportAttack() {
  engine::Note("Deduzo: Teleport OUT");
  Driver().TeleportOut();
  // He reappears above the target, and TeleportIn is not set until the teleport has ended.
  co_await Teleport(teleportAttack, Entity->Target, kPlungeHeight);
  Driver().TeleportIn();
  co_await PlungeAttack();
}

// A plunge starts at once; its curve holds him up there while the player gets away.
engine::Sequence DeduzoBehaviour::PlungeAttack() {
  engine::Note("Deduzo: PLUNGE ATTACK");
  co_await Plunge(plungeAttack);
}

engine::Sequence DeduzoBehaviour::MultiTeleportAttack() {
  multiTeleportAttackNumber = GetAttackConfig(MULTI_TELEPORT).multiAttackTimes;
  do {
    co_await PreparingMultiTeleport();
    // Each round teleports over the target again before it plunges, so he follows a player who
    // moves between plunges. The rounds are counted like the dashes of NDashAttack.
    co_await MultiPlungeAttack();
  } while (--multiTeleportAttackNumber >= 1);
}

engine::Sequence DeduzoBehaviour::PreparingMultiTeleport() {
  engine::Note("Deduzo: MULTI Teleport OUT");
  Driver().TeleportOut();
  // Uses a teleport component of its own, but the same height as the single attack.
  co_await Teleport(multiTeleportAttack, Entity->Target, kPlungeHeight);
  engine::Note("Deduzo: MULTI Teleport IN");
  Driver().TeleportIn();
}

engine::Sequence DeduzoBehaviour::MultiPlungeAttack() {
  engine::Note("Deduzo: MULTI PLUNGE ATTACK");
  co_await Plunge(plungeAttack);
  // The number counts down, because it is lowered after this line: three rounds log 3, 2 and 1.
  engine::Note("Deduzo: PLUNGE ATTACK FINISHED NUMBER:" + std::to_string(multiTeleportAttackNumber));
}
