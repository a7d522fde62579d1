#pragma once
#include <span>

#include "core/Core.h"
#include "core/EntityStatus.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Physics.h"
#include "engine/trees/BehaviourTree.h"

class CollisionSensor;
class Enemy;
class Zerizazu;
struct SpawnBehaviourConfig;

// Decides what an enemy or a boss does; it sits on the same object as the Enemy. A kind implements the operations, and
// a behaviour tree, a state machine or its own OnUpdate calls them. Those that it leaves out throw NotImplemented.
class EnemyBehaviour : public engine::Component {
  COMPONENT(EnemyBehaviour, engine::Component)
  // Authored.
  engine::LayerMask BlockLayerMask;   // its floors and walls
  bool EnableBehaviourOnLoad = true;  // false: OnUpdate is not called and the tree is stopped
  // Least seconds between two turns towards the target. While LookAtTarget is called in every frame, their clock runs
  // twice as fast: 0.3 are 0.15 then.
  float targetTime = 0;
  engine::Ref<CollisionSensor> HearingSensor, VisualSensor;

  Core::SimpleEvent OnTurning;  // just before it turns

  engine::Ref<::Enemy> Entity;  // its body
  bool PlayerHeard = false, PlayerSeen = false;
  bool TurningAround = false;    // the animation of a turn plays
  bool SensorHitsFloor = false;  // this and the next two are set by kinds that probe for themselves
  bool isBlocked = false;
  bool TrapDetected = false;
  bool GotParry = false;  // it is reeling from a parry, and makes no decisions

  // ---- asked by trees
  bool IsDead() const;
  bool IsHurt() const;
  void SetIsHurt(bool hurt);
  bool IsChasing() const;
  void SetIsChasing(bool chasing);
  bool IsAttacking() const;
  bool IsGrounded() const { return SensorHitsFloor; }
  bool IsBlocked() const { return isBlocked; }
  bool IsTrapDetected() const { return TrapDetected; }
  bool IsPlayerHeard() const { return PlayerHeard; }
  bool IsPlayerSeen() const { return PlayerSeen; }
  bool IsTurningAround() const { return TurningAround; }
  engine::Object* GetTarget();  // the player, unless it has another target; logs an error while there is no player
  bool HasTarget();             // the same without the error: ask this first in OnUpdate
  float DistanceToTarget();     // in x and y, at this moment; the largest float without a target
  bool CanSeeTarget();          // by the VisionCone; false without one
  bool IsTargetWithin(float distance, float height);  // less than so far to either side, and within that height
  bool IsTargetWithinHeight(float height);            // at most so far above or below
  bool CanWalk() const;                               // the MotionChecker finds floor ahead and no wall
  engine::Collider* GetVisualSensor() const;
  engine::Collider* GetHearingSensor() const;
  static bool DetectTrap(std::span<const engine::Hit> hits);

  // ---- these do nothing without a tree
  void StartBehaviour();
  void PauseBehaviour();
  void StopBehaviour();

  // ---- what it can do
  virtual void ReverseOrientation();
  virtual void LookAtTarget(glm::vec3 targetPos);  // does not turn for a point within 1 unit
  virtual void Idle() { throw engine::NotImplemented(); }
  virtual void Wander() { throw engine::NotImplemented(); }
  virtual void Chase(engine::Object* /*targetPosition*/) { throw engine::NotImplemented(); }
  virtual void Attack() { throw engine::NotImplemented(); }
  virtual void Damage() { throw engine::NotImplemented(); }
  virtual void StopMovement() { throw engine::NotImplemented(); }

  // ---- what happens to it
  virtual void ReadSpawnerConfig(const SpawnBehaviourConfig&) {}  // from the EnemySpawnConfigurator
  virtual void Parry() {}                                         // the player parried its blow
  virtual void Execution();  // sets IsStunt; an executable kind also calls Entity->OfferExecution()
  virtual void Alive();      // a stun or a parry is over: clears IsStunt; that kind also calls Entity->ComeRound()
  virtual void Death();      // from Enemy::Die: stops the tree and calls the animator driver's Death

  // ---- for kinds and their states
  void FaceTarget();  // LookAtTarget with the target's position, if there is one
  void PushStick();   // HorizontalInput towards the side that the enemy faces
  void ReleaseStick();
  void Halt();  // releases the stick and zeroes the horizontal speed
  // Holds the jump button for some seconds, or until the enemy begins to fall: a button that is still held at the
  // landing begins another jump.
  engine::Sequence JumpPress(float seconds);
  void SetAnimator(engine::AnimatorId parameter, bool value);  // a flag or a trigger
  template <class T>
  T& BodyAs() const {
    return static_cast<T&>(*Entity);
  }

 protected:
  virtual void OnAwake() {}
  virtual void OnStart() {}
  virtual void OnUpdate() {}
  virtual void OnFixedUpdate() {}
  virtual void OnPlayerDead() {}  // also for a player who spawned after this enemy

  void Wake() final;
  void Begin() override;
  void Tick() override;  // a kind that overrides this instead of OnUpdate ignores EnableBehaviourOnLoad
  void PhysicsStep() final { OnFixedUpdate(); }

  void Turn(EntityOrientation facing);   // raises OnTurning
  void TurnAtOnce(glm::vec3 targetPos);  // without delay or dead zone; to the left at equal x
  void EnableColliders(bool enable);     // all on its object and its children

  engine::Ref<engine::BehaviourTree> BehaviourTree;
  float DeltaTargetTime = 0;  // the clock of targetTime

 private:
  void Watch(Zerizazu* player);
};
