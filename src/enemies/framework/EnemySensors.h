#pragma once
#include <array>

#include "core/Core.h"
#include "core/EntityStatus.h"
#include "engine/physics/Physics.h"
#include "entities/senses/CollisionEmitter.h"

class Enemy;
class PlatformCharacterController;
class SmartPlatformCollider;
class Zerizazu;
struct SmartCollision2D;

// Sits on the box collider of an enemy's feet. Its rays look for floor under both sides and for a wall behind the
// enemy, so that a push can stop in time.
class EnemyFloorChecker : public engine::Component, public ICollisionEmitter {
  COMPONENT(EnemyFloorChecker, engine::Component)
  // Authored.
  engine::LayerMask FloorLayerMasks;
  float CurrentGroundDetection = 0.15f, CurrentSideRangeDetection = 0.5f;

  Core::SimpleEvent OnTrapFall;  // the feet touched a spike trap

  bool IsGrounded = false;  // both sides have floor
  bool IsSideBlocked = false;
  glm::vec3 EnemyFloorCollisionNormal{0};

 protected:
  void Wake() override;
  void Begin() override;
  void Tick() override;
  void ContactEnter(engine::Collider& other) override;
  void ContactStay(engine::Collider& other) override { OnTriggerStay2DNotify(other); }
  void ContactExit(engine::Collider& other) override { OnTriggerExit2DNotify(other); }
  engine::LayerMask ContactLayers() const override { return FloorLayerMasks | engine::LayerMask::Named("Trap"); }

 private:
  void OnSideCollision(const SmartCollision2D& collision, engine::Object& touched);
  bool StandsOnFloor() const;
  bool HasWallBehind() const;

  engine::Ref<Enemy> _enemy;
  engine::Ref<SmartPlatformCollider> _enemySmartPlatformCollider;
  engine::Ref<engine::BoxCollider> _feetBoxCollider;
  glm::vec2 _half{0};  // of the feet's box
};

// Pushes a standing enemy out of the player, so that they never stand inside each other.
class EnemyBumper : public engine::Component {
  COMPONENT(EnemyBumper, engine::Component)
  // Authored.
  engine::Ref<engine::BoxCollider> _enemyBoxCollider;  // the enemy's body
  engine::LayerMask enemyLayer;                        // the layers that it is pushed out of
  float bumperForce = 0;                               // units a second

  bool EnemyBumperIsActive = false;  // true from its first frame on

  // Switches the collider that detects the player. Its object isn't on the layer "Enemy", or weapons would strike it.
  void IncludeEnemyLayer(bool include = true);
  bool HasRoom(float way) const;  // neither a wall nor an edge is next to the enemy on that side

 protected:
  void Wake() override;
  void Begin() override;
  void Tick() override;
  void ContactStay(engine::Collider& other) override;
  engine::LayerMask ContactLayers() const override { return enemyLayer; }

 private:
  static constexpr float kReach = 1.25f;  // times the distance at which the two touch
  bool PlayerStands() const;
  bool EnemyStands() const;
  float PlayerDistance() const;
  engine::Sequence Push(float limit);

  engine::Ref<Enemy> enemy;
  engine::Ref<PlatformCharacterController> _enemyController;
  engine::Ref<Zerizazu> _zerizazu;
  engine::SequenceHandle _push;
  float widthCollider = 0;  // half of the enemy's body
};

// Looks to both sides for the marker colliders that levels put at cliff edges, and sets "NEARBY_CLIFF" and
// IsOnCliffLede.
class CliffSensor : public engine::Component {
  COMPONENT(CliffSensor, engine::Component)
  // Authored.
  engine::LayerMask targetLayer;
  float cliffScopeDetection = 0;     // how far it looks to either side
  float vanishingPointDistance = 0;  // within this distance of the edge, IsOnCliffLede is set

  bool IsFacingCliffLede() const;

 protected:
  void Wake() override;
  void PhysicsStep() override;
  void Tick() override;

 private:
  bool Probe();

  engine::Ref<Entity> entity;
  std::array<engine::Hit, 2> rayCasts;  // to the right and to the left
  EntityOrientation hitSide = EntityOrientation::Right;
  float currentDistanceToCliffLede = 0;  // unused so far
};

// Turns its object, with the sensor on it, to the side that the entity faces.
class EnemySensor : public engine::Component {
  COMPONENT(EnemySensor, engine::Component)
 protected:
  virtual void InheritedStart() {}
  virtual void InheritedUpdate() {}
  void Begin() final;
  void Tick() final;

 private:
  void Follow();
  engine::Ref<Entity> entity;
  bool reversePos = false;
};
SUBCLASS(VisualSensor, EnemySensor)
SUBCLASS(AudioSensor, EnemySensor)
