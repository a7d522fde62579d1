#pragma once
#include <span>

#include "core/Core.h"
#include "core/EntityStatus.h"
#include "engine/physics/Physics.h"
#include "engine/trees/BehaviourTree.h"

class CollisionSensor;
class Enemy;
class Zerizazu;
struct SpawnBehaviourConfig;

// The mind of an enemy or a boss, beside its body. Its kinds offer what the body can do; a behaviour tree, a state
// machine or their own update decides when. What a kind has no use for stays as it is here and fails when it is called.
class EnemyBehaviour : public engine::Component {
  COMPONENT(EnemyBehaviour, engine::Component)
  // Authored.
  engine::LayerMask BlockLayerMask;   // its floors and walls
  bool EnableBehaviourOnLoad = true;  // false: it does nothing, and its tree is held still
  float targetTime = 0;               // the least time between two turns towards the target
  engine::Ref<CollisionSensor> HearingSensor, VisualSensor;

  Core::SimpleEvent OnTurning;  // just before it turns

  engine::Ref<::Enemy> Entity;  // its body
  bool PlayerHeard = false, PlayerSeen = false;
  bool TurningAround = false;    // the animation of a turn plays
  bool SensorHitsFloor = false;  // its own probes found ground, a wall, a trap
  bool isBlocked = false;
  bool TrapDetected = false;
  bool GotParry = false;  // it suffers from a parry, and decides nothing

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
  engine::Object* GetTarget();  // the player, unless it has another one; nothing while there is no player
  float DistanceToTarget();     // endless without a target
  engine::Collider* GetVisualSensor() const;
  engine::Collider* GetHearingSensor() const;
  static bool DetectTrap(std::span<const engine::Hit> hits);

  // ---- its tree; harmless without one
  void StartBehaviour();
  void PauseBehaviour();
  void StopBehaviour();

  // ---- what it can do
  virtual void ReverseOrientation();
  virtual void LookAtTarget(glm::vec3 targetPos);  // unless that is less than a step away
  virtual void Idle() { throw engine::NotImplemented(); }
  virtual void Wander() { throw engine::NotImplemented(); }
  virtual void Chase(engine::Object* /*targetPosition*/) { throw engine::NotImplemented(); }
  virtual void Attack() { throw engine::NotImplemented(); }
  virtual void Damage() { throw engine::NotImplemented(); }
  virtual void StopMovement() { throw engine::NotImplemented(); }

  // ---- what happens to it
  virtual void ReadSpawnerConfig(const SpawnBehaviourConfig&) {}  // the wishes of its spawn point
  virtual void Parry() {}                                         // the player parried its blow
  virtual void Execution();                                       // it is stunned, and open to the finishing move
  virtual void Alive();                                           // it has come round from a stun or a parry

 protected:
  virtual void OnAwake() {}
  virtual void OnStart() {}
  virtual void OnUpdate() {}
  virtual void OnFixedUpdate() {}
  virtual void OnPlayerDead() {}

  void Wake() override;
  void Begin() override;
  void Tick() override;
  void PhysicsStep() override { OnFixedUpdate(); }

  void Turn(EntityOrientation facing);  // raises OnTurning
  void EnableColliders(bool enable);    // all of its body's

  engine::Ref<engine::BehaviourTree> BehaviourTree;
  float DeltaTargetTime = 0;  // since the last turn

 private:
  void Watch(Zerizazu* player);
};
