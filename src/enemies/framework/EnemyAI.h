#pragma once
#include "enemies/framework/EnemyBehaviour.h"
#include "entities/Entity.h"

// A patrol that needs no EnemyBehaviour. It only switches the enemy's entityCurrentState and turns it; the kind's own
// code moves and animates by that state. Unused so far.
class EnemyAI : public engine::Component {
  COMPONENT(EnemyAI, engine::Component)
  // Authored: seconds in each state.
  float walkTimeLimit = 10, idleTimeLimit = 5, timeChasing = 1, attackTime = 1, hurtTime = 2;

  // Authored: its senses.
  engine::Ref<CollisionSensor> hearingSensor, visualSensor;
  engine::LayerMask enemyLayerMask;  // floors and walls
  float rangeBlockDectection = 0.5f;
  float rangeGroundDetection = 2, maxRangeGroundDetection = 5;  // the second while it chases
  bool allowEntityOrientation = false;                          // it turns at edges and walls

  bool GroundSensorHitsFloor = false;

  float RangeGroundDetection() const { return rangeGroundDetection; }
  void SetRangeGroundDetection(float range) { rangeGroundDetection = range; }
  void ResetStateTime() { _stateTime = std::min(_stateTime, 0.f); }

 protected:
  void Wake() override;
  void Begin() override;
  void Tick() override;
  void PhysicsStep() override;

 private:
  static constexpr float kHeedlessSeconds = 1.5f;  // after its start and after a trap it ignores the player

  void Patrol(EntityStates next, float nextLimit);
  void Chase();
  void Attack();
  bool TimeIsUp(float limit);
  void Become(EntityStates state, float limit);
  void StopChasing();
  void TurnAround();

  engine::Ref<Enemy> _enemy;
  float myWidth = 0, myHeight = 0;  // halves
  bool playerSeen = false, playerHeard = false, isBlocked = false, trapDetected = false;
  float currentGroundDetection = 0;
  float _stateTime = 0, _stateLimit = 0, _attackTime = 0, _sinceTrap = 0;
};

// The behaviour of a ContactAreaDummyEnemy. It does nothing, and its operations throw NotImplemented. Unused so far.
SUBCLASS(ContactAreaDummyEnemyBehaviour, EnemyBehaviour)
