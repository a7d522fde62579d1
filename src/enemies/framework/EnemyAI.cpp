/*
 * Moves an enemy between wandering, idling, chasing, attacking and being hurt on one shared clock,
 * _stateTime. The sensors' events set playerSeen and playerHeard, and Tick reads them to choose
 * the state. PhysicsStep probes the floor and the way ahead, and calls off a chase through the
 * same flags and clock. Begin has to measure the box first, since the probes start from its size.
 */
#include "enemies/framework/EnemyAI.h"

#include <array>

#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "enemies/framework/Enemy.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Time.h"
#include "entities/combat/Attack.h"
#include "entities/senses/CollisionSensor.h"
#include "player/Zerizazu.h"

DESCRIBE(EnemyAI, FIELDS(walkTimeLimit, idleTimeLimit, timeChasing, attackTime, hurtTime, hearingSensor, visualSensor,
                         enemyLayerMask, rangeBlockDectection, rangeGroundDetection, maxRangeGroundDetection,
                         allowEntityOrientation) CALLS(ResetStateTime))

static bool IsPlayerAlive() { return Core::Logic->Zerizazu && !Core::Logic->Zerizazu->Status.Dead; }

static bool ReachesTarget(const Enemy& enemy) { return enemy.EntityAttack && enemy.EntityAttack->IsEnemyHit; }

void EnemyAI::Wake() { _enemy = Host().GetAbove<Enemy>(engine::Search::All); }

void EnemyAI::Begin() {
  if (const auto* box = Host().GetBelow<engine::BoxCollider>()) {
    myWidth = box->WorldBounds().Size().x / 2;
    myHeight = box->WorldBounds().Size().y / 2;
  }
  _stateLimit = walkTimeLimit;
  currentGroundDetection = rangeGroundDetection;
  const auto listen = [this](CollisionSensor* sensor, bool* senses) {
    if (!sensor) return;
    sensor->OnEntityEnter.Add(this, [senses](Entity&) { *senses = true; });
    sensor->OnEntityExit.Add(this, [senses](Entity&) { *senses = false; });
  };
  listen(hearingSensor, &playerHeard);
  listen(visualSensor, &playerSeen);
}

void EnemyAI::Tick() {
  // The flags are cleared before the switch, whose states read them. Afterwards a flag comes back
  // only with its sensor's next enter event.
  _sinceTrap = trapDetected ? 0 : _sinceTrap + engine::Time::delta;
  if (_sinceTrap <= kHeedlessSeconds) playerSeen = playerHeard = false;
  switch (_enemy->entityCurrentState) {
    case EntityStates::Wander:
      return Patrol(EntityStates::Idle, idleTimeLimit);
    case EntityStates::Idle:
      return Patrol(EntityStates::Wander, walkTimeLimit);
    case EntityStates::Chasing:
      return Chase();
    case EntityStates::Attack:
      return Attack();
    case EntityStates::Hurt:
      if (TimeIsUp(hurtTime)) Become(EntityStates::Chasing, timeChasing);
  }
}

// Adds this frame to the clock, so a second call in the same frame would count it twice. The
// excess is dropped: with a limit of 5, a clock of 5.02 restarts at 0.
bool EnemyAI::TimeIsUp(float limit) {
  _stateTime += engine::Time::delta;
  if (_stateTime < limit) return false;
  _stateTime = 0;
  return true;
}

// Leaves _stateTime alone: unless it has just been zeroed, the time spent in the old state counts
// on in the new one.
void EnemyAI::Become(EntityStates state, float limit) {
  _enemy->entityCurrentState = state;
  _stateLimit = limit;
}

void EnemyAI::Patrol(EntityStates next, float nextLimit) {
  const bool wandered = _enemy->entityCurrentState == EntityStates::Wander;
  if (TimeIsUp(_stateLimit)) Become(next, nextLimit);
  if ((playerSeen || playerHeard) && IsPlayerAlive())
    Become(EntityStates::Chasing, wandered ? timeChasing : _stateLimit);
}

void EnemyAI::Chase() {
  constexpr float kTooNearToTurn = 1;
  if (!IsPlayerAlive()) return Become(EntityStates::Idle, idleTimeLimit);
  currentGroundDetection = maxRangeGroundDetection;
  const float x = _enemy->Position().x, playerX = Core::Logic->Zerizazu->Position().x;
  if (!_enemy->Status.Dead && std::abs(playerX - x) >= kTooNearToTurn)
    _enemy->SetOrientation(FacingTowards(x, playerX));
  if (ReachesTarget(*_enemy)) {
    // The check below still runs after this. The zeroed clock keeps it from turning Attack into
    // Wander in the same frame: 0 plus a frame of 0.02 stays below a timeChasing of 1.
    _stateTime = 0;
    Become(EntityStates::Attack, idleTimeLimit);
  }
  // The clock runs only while neither sense has the player, because TimeIsUp is skipped otherwise.
  if (playerSeen || playerHeard || !TimeIsUp(timeChasing)) return;
  currentGroundDetection = rangeGroundDetection;
  Become(EntityStates::Wander, walkTimeLimit);
}

void EnemyAI::Attack() {
  if (Core::Logic->Zerizazu && !IsPlayerAlive()) return Become(EntityStates::Idle, idleTimeLimit);
  _attackTime = ReachesTarget(*_enemy) ? 0 : _attackTime + engine::Time::delta;
  if (_attackTime < attackTime) return;
  _attackTime = 0;
  Become(EntityStates::Chasing, timeChasing);
}

void EnemyAI::PhysicsStep() {
  const glm::vec2 ahead = glm::vec2(Host().Right()) * SignOf(_enemy->Status.Orientation);
  // For a box 2 wide and 3 high the halves are 1 and 1.5, so both rays start 1.5 ahead of the
  // position and 3 below it.
  const glm::vec2 probe = glm::vec2(Position()) + ahead * 1.5f * myWidth - glm::vec2(0, 2 * myHeight);
  std::array<engine::Hit, 2> floors;
  GroundSensorHitsFloor = engine::Physics::Ray(probe, {0, -1}, currentGroundDetection, enemyLayerMask, floors) > 0;
  isBlocked = bool(engine::Physics::Ray(probe, ahead, rangeBlockDectection, enemyLayerMask));
  trapDetected = EnemyBehaviour::DetectTrap(floors);
  if (trapDetected) {
    // Has to come before the state is set to Idle, since StopChasing does nothing outside Chasing.
    StopChasing();
    _enemy->entityCurrentState = EntityStates::Idle;
    TurnAround();
  }
  if ((GroundSensorHitsFloor && !isBlocked) || _enemy->Status.IsHurt) return;
  if (allowEntityOrientation) TurnAround();
  StopChasing();
}

void EnemyAI::StopChasing() {
  if (_enemy->entityCurrentState != EntityStates::Chasing) return;
  playerSeen = playerHeard = false;
  // Fills the clock, so that the next Chase without a sensed player gives up on its first call of
  // TimeIsUp.
  _stateTime = timeChasing;
  currentGroundDetection = rangeGroundDetection;
}

void EnemyAI::TurnAround() { _enemy->SetOrientation(Opposite(_enemy->Status.Orientation)); }
