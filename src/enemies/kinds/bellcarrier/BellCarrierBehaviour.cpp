/*
 * Carries out the orders of the behaviour tree and keeps the senses and timers it asks about. Each
 * frame OnUpdate looks ahead, counts idle time and listens; hearing or seeing the player refills
 * the chase time and clears the idle time. An order to chase or turn mostly sets flags and
 * animator parameters, and the state classes at the end complete it: the start-run state begins
 * the movement, and leaving the turn state reverses him. _startRun marks a run under way and pairs
 * each StartMovement with one StopMovement, while isBlocked keeps runs from starting at a wall.
 */
#include "enemies/kinds/bellcarrier/BellCarrierBehaviour.h"

#include <algorithm>

#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "enemies/framework/BossBodyBarrier.h"
#include "enemies/framework/EnemyStates.h"
#include "enemies/framework/EntityMotionChecker.h"
#include "enemies/kinds/bellcarrier/BellCarrier.h"
#include "engine/scene/Time.h"
#include "entities/motion/MotionLerper.h"
#include "player/Zerizazu.h"

DESCRIBE(BellCarrierBehaviour,
         FIELDS(MaxSpeed, AccelerationFactor, IdleTimeUntilSleep, MaxHearingTimeUntilDetection, MaxTimeChasing,
                RaycastTarget, IsAwaken, Rising, IsAwaiting, IsChasingAfterSeen, stopWhileChasing, WatchBack, WallHit,
                TargetInLine) CALL(LookAtTarget, void(engine::Object*))
             CALLS(IsTurning, ChasingAfterSeen, Awaken, EnableSensorColliders, StopChase, StopWhileChasing,
                   ResetTimeChasing, TurnAround, Block, CheckBlocked, StartMovement, SetMovementSpeed))

BellCarrier& BellCarrierBehaviour::Body() const { return BodyAs<BellCarrier>(); }
BellCarrierAnimatorInyector& BellCarrierBehaviour::Driver() const { return Body().Driver(); }

void BellCarrierBehaviour::OnStart() {
  Entity->OnDeath.Add(this, &BellCarrierBehaviour::BellCarrierOnEntityDie);
  ResetTimeChasing();
}

void BellCarrierBehaviour::OnUpdate() {
  // Comes before the test for death because SlowDown may still be braking a dead body and reads
  // isBlocked.
  LookAhead();
  if (IsDead()) return;
  CountIdleTime();
  // Repeated each frame until StartMovement clears the hurt flag, so a blow sets him running even
  // if he has not sensed the player.
  if (IsHurt()) Driver().Chasing();
  Listen();
  if (!PlayerHeard && !PlayerSeen) return;
  _currentIdleTime = 0;
  ResetTimeChasing();
}

void BellCarrierBehaviour::BellCarrierOnEntityDie() {
  StopMovement();
  Death();
  Body().DisableDamageArea();
  Entity->Sound("PlayDeath");
}

// ---- senses

void BellCarrierBehaviour::LookAhead() {
  const glm::vec2 eye = glm::vec2(Position()) + glm::vec2(0, kSightHeight);
  const EntityOrientation facing = Entity->Status.Orientation;
  const engine::Hit first = ProbeAhead(eye, facing, kSight, RaycastTarget);
  const Zerizazu* player = Core::Logic->Zerizazu;
  // True only if the nearest thing met belongs to the player; a wall between them makes it false.
  TargetInLine = first && player && first.collider->Host().IsWithin(player->Host());
  // A second, shorter probe meets only layers found in both masks, so a player standing before a
  // wall does not hide it.
  const engine::LayerMask walls(RaycastTarget.bits & BlockLayerMask.bits);
  const engine::Hit wall = ProbeAhead(eye, facing, kBlockedWithin, walls);
  isBlocked = wall && wall.distance < kBlockedWithin;
}

void BellCarrierBehaviour::Listen() {
  if (PlayerHeard) {
    _currentHearingTime += engine::Time::delta;
    // Once set, it stays set for as long as the player is heard. The edge is tested only when he
    // is not heard.
    WatchBack |= _currentHearingTime >= MaxHearingTimeUntilDetection;
    return;
  }
  WatchBack = !Entity->MotionChecker->HitsFloor;
  // At an edge the hearing time is kept, so hearing the player again carries on from the old
  // count.
  if (!WatchBack) _currentHearingTime = 0;
}

void BellCarrierBehaviour::EnableSensorColliders() {
  GetVisualSensor()->SetEnabled(true);
  GetHearingSensor()->SetEnabled(true);
}

// ---- waking and sleeping

void BellCarrierBehaviour::Awaken() {
  // Repeated orders do nothing until CountIdleTime has put him to sleep again.
  if (std::exchange(IsAwaken, true)) return;
  Rising = true;
  Driver().Awaken();
  // Sight stays off while he rises, until EnableSensorColliders or Idle turns it on.
  GetVisualSensor()->SetEnabled(false);
}

void BellCarrierBehaviour::Idle() {
  StopMovement();
  GetVisualSensor()->SetEnabled(true);
  // Lets CountIdleTime run; Chase clears it.
  IsAwaiting = true;
  Driver().Stop();
}

void BellCarrierBehaviour::CountIdleTime() {
  if (!IsAwaiting || !IsAwaken) return;
  _currentIdleTime += engine::Time::delta;
  if (_currentIdleTime < IdleTimeUntilSleep) return;
  _currentIdleTime = 0;
  // Stops this count and lets Awaken work once more.
  IsAwaken = false;
  Driver().PlayBellHidden();
  StopMovement();
}

// ---- the chase

void BellCarrierBehaviour::Chase(engine::Object*) {
  SetIsChasing(true);
  TurningAround = IsAwaiting = Rising = false;
  Driver().Chasing();
}

void BellCarrierBehaviour::StopChase() {
  // Only a chase that really ends clears the idle time, so repeated orders do not keep him from
  // falling asleep.
  if (std::exchange(Entity->IsChasing, false)) _currentIdleTime = 0;
  StopMovement();
  Driver().Stop();
}

void BellCarrierBehaviour::StopWhileChasing() {
  // An order given during a turn is ignored without setting the flag, so it can be repeated later.
  // Once set, the flag blocks further orders until the running state clears it.
  if (Driver().Shows("TurnAround") || std::exchange(stopWhileChasing, true)) return;
  StopMovement();
  Driver().PlayStopAnimation();
}

bool BellCarrierBehaviour::ChasingAfterSeen() {
  _currentTimeChasing -= engine::Time::delta;
  // Assigns and returns the same answer. With 4 seconds and frames of 0.02 seconds, it holds for
  // about 200 calls.
  return IsChasingAfterSeen = _currentTimeChasing > 0;
}

void BellCarrierBehaviour::ResetTimeChasing() {
  IsChasingAfterSeen = false;
  _currentTimeChasing = MaxTimeChasing;
}

void BellCarrierBehaviour::LookAtTarget(engine::Object* target) {
  if (!target || Driver().Shows("StopRun")) return;
  // At a wall he does not take up the chase, but he may still turn towards the target below.
  if (!isBlocked) {
    Driver().Chasing();
    SetIsChasing(true);
  }
  if (!TurningAround && FacingTowards(Position().x, target->Position().x) != Entity->Status.Orientation) TurnAround();
}

// Only orders the turn; his orientation changes when the animation state is left.
void BellCarrierBehaviour::TurnAround() {
  StopMovement();
  TurningAround = true;
  Driver().TurnAround();
}

void BellCarrierBehaviour::Block() {
  // Needs a run under way. StopMovement below ends that run, so further calls at the same wall do
  // nothing.
  if (Driver().IsInWallCrashAnim() || !_startRun) return;
  Driver().PlayWallCrushAnimation();
  ResetTimeChasing();
  StopMovement();
}

// ---- his speed

void BellCarrierBehaviour::SetMovementSpeed(float newSpeed) { Body().SetMovementSpeed(newSpeed); }

void BellCarrierBehaviour::StartMovement() {
  // The start-run state calls this on every update, and a second Accelerate must not start beside
  // the first.
  if (std::exchange(_startRun, true)) return;
  _currentIdleTime = 0;
  Start(Accelerate());
  SetIsHurt(false);
  PushStick();
}

// Closes a growing share of the gap to MaxSpeed. With the defaults and frames of 0.02 seconds, the
// share is 0.05 and then 0.1, and the speed 0.175 and then about 0.51. AccelerationFactor must be
// above zero, or the loop never ends.
engine::Sequence BellCarrierBehaviour::Accelerate() {
  float share = 0, speed = 0;
  do {
    share += engine::Time::delta * AccelerationFactor;
    speed += (MaxSpeed - speed) * std::clamp(share, 0.f, 1.f);
    SetMovementSpeed(speed);
    co_await engine::NextFrame();
  } while (share <= 1);
  SetMovementSpeed(MaxSpeed);
}

void BellCarrierBehaviour::StopMovement() {
  if (std::exchange(_startRun, false)) Start(SlowDown());
}

engine::Sequence BellCarrierBehaviour::SlowDown() {
  for (float speed = MaxSpeed; speed > 0;) {
    speed = isBlocked ? 0 : speed - kBraking;
    SetMovementSpeed(speed);
    co_await engine::NextFrame();
  }
  SetMovementSpeed(0);
  Halt();
}

// ---- the states of his graph

class BellCarrierState : public EnemyStateBehaviour {
  DESCRIBED(BellCarrierState, EnemyStateBehaviour)
 protected:
  BellCarrier& Carrier(engine::Animator& animator) { return BodyAs<BellCarrier>(animator); }
  BellCarrierBehaviour& Mind(engine::Animator& animator) { return BehaviourAs<BellCarrierBehaviour>(animator); }
};
DESCRIBE(BellCarrierState)

class BellCarrierIdleBehaviour : public BellCarrierState {
  DESCRIBED(BellCarrierIdleBehaviour, BellCarrierState)
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) override {
    // The chase is on but the player is not ahead, so the turn is played directly, without
    // TurnAround().
    if (!Mind(animator).TargetInLine && animator.Flag(BellCarrierAnimatorInyector::kChasing))
      animator.Play("TurnAround");
  }
};
DESCRIBE(BellCarrierIdleBehaviour)

class BellCarrierStartRunBehaviour : public BellCarrierState {
  DESCRIBED(BellCarrierStartRunBehaviour, BellCarrierState)
  float NormalizedTimeBeforeRunning = 0;  // authored

  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) override {
    BellCarrierBehaviour& mind = Mind(animator);
    if (state.time >= NormalizedTimeBeforeRunning && mind.IsChasing() && !mind.isBlocked) mind.StartMovement();
  }
};
DESCRIBE(BellCarrierStartRunBehaviour, FIELDS(NormalizedTimeBeforeRunning))

class BellCarrierRunningBehaviour : public BellCarrierState {
  DESCRIBED(BellCarrierRunningBehaviour, BellCarrierState)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override {
    Carrier(animator).BodyBarrier->DisableCollider();
  }
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) override {
    BellCarrierBehaviour& mind = Mind(animator);
    // Running again proves that the turn or stop is over, so both can be ordered anew.
    mind.TurningAround = mind.stopWhileChasing = false;
    mind.PushStick();
  }
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override {
    if (!Mind(animator).IsDead()) Carrier(animator).BodyBarrier->EnableCollider();
  }
};
DESCRIBE(BellCarrierRunningBehaviour)

// The idle state plays it without an order, so it sets TurningAround itself. He faces the other way only at its end.
class BellCarrierTurnAroundBehaviour : public BellCarrierState {
  DESCRIBED(BellCarrierTurnAroundBehaviour, BellCarrierState)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override {
    // Clears the order now that it is being carried out, so that it does not call for another
    // turn.
    Carrier(animator).Driver().ResetTurnAround();
    Mind(animator).TurningAround = true;
  }
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override {
    BellCarrierBehaviour& mind = Mind(animator);
    // A dead body keeps the way it was facing.
    if (mind.IsDead()) return;
    mind.ReverseOrientation();
    mind.TurningAround = mind.WallHit = false;
    if (mind.IsChasing()) mind.ResetTimeChasing();
  }
};
DESCRIBE(BellCarrierTurnAroundBehaviour)

class BellCarrierWallCrushBehaviour : public BellCarrierState {
  DESCRIBED(BellCarrierWallCrushBehaviour, BellCarrierState)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override {
    BellCarrier& carrier = Carrier(animator);
    // Throws him against the way he faces: facing right gives -1 on x.
    carrier.MotionLerper->StartLerping({-SignOf(carrier.Status.Orientation), 0, 0});
    // Stays set until the next turn ends.
    Mind(animator).WallHit = true;
    animator.ResetTrigger("WALL_CRUSH");
  }
};
DESCRIBE(BellCarrierWallCrushBehaviour)

class BellCarrierDeathBehaviour : public GenericDeathDestructionBehaviour {
  DESCRIBED(BellCarrierDeathBehaviour, GenericDeathDestructionBehaviour)
  BellCarrierDeathBehaviour() { removedAt = 0.9f; }
};
DESCRIBE(BellCarrierDeathBehaviour)
