#pragma once
#include "enemies/framework/EnemyBehaviour.h"

class BellCarrier;
class BellCarrierAnimatorInyector;

// Keeps his timers and looks ahead. The tree "enemies/bellcarrier" decides; the states of his graph start the run and
// complete a turn.
class BellCarrierBehaviour : public EnemyBehaviour {
  COMPONENT(BellCarrierBehaviour, EnemyBehaviour)
  // Authored.
  float MaxSpeed = 3.5f;                   // units a second
  float AccelerationFactor = 2.5f;         // he has his full speed after 1 / this many seconds
  float IdleTimeUntilSleep = 10;           // seconds
  float MaxHearingTimeUntilDetection = 2;  // seconds of hearing the player that set WatchBack
  float MaxTimeChasing = 4;                // seconds that he goes on without hearing or seeing the player
  engine::LayerMask RaycastTarget;         // what his look ahead meets

  // ---- asked by the tree
  bool IsAwaken = false, Rising = false, IsAwaiting = false;
  bool IsChasingAfterSeen = false, stopWhileChasing = false;
  bool WatchBack = false;     // he has heard the player for a while, or an edge lies ahead
  bool WallHit = false;       // until he has turned
  bool TargetInLine = false;  // the player is the first thing ahead
  bool IsTurning() const { return TurningAround; }
  bool ChasingAfterSeen();  // counts down: ask it once a frame

  // ---- ordered by the tree
  void Awaken();
  void EnableSensorColliders();
  void Idle() override;
  void Chase(engine::Object*) override;  // the way he faces
  void StopChase();
  void StopWhileChasing();
  void ResetTimeChasing();
  using EnemyBehaviour::LookAtTarget;
  void LookAtTarget(engine::Object* target);
  void TurnAround();
  void Block();  // a run ends at the wall
  void CheckBlocked() {}
  void Attack() override {}
  void Wander() override {}

  void StartMovement();
  void StopMovement() override;
  void SetMovementSpeed(float newSpeed);
  void Damage() override { SetIsHurt(true); }

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  static constexpr float kSight = 15, kBlockedWithin = 1.5f;  // units
  static constexpr float kSightHeight = 0.4f;                 // above the floor, so that it meets one who crouches
  static constexpr float kBraking = 0.3f;                     // speed that he loses in each frame

  BellCarrier& Body() const;
  BellCarrierAnimatorInyector& Driver() const;
  void LookAhead();
  void CountIdleTime();
  void Listen();
  engine::Sequence Accelerate();
  engine::Sequence SlowDown();
  void BellCarrierOnEntityDie();

  float _currentHearingTime = 0, _currentIdleTime = 0;
  float _currentTimeChasing = 0;  // seconds left
  bool _startRun = false;         // a run is under way
};
