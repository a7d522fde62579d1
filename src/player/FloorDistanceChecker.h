#pragma once
#include "core/Core.h"
#include "core/EntityStatus.h"
#include "core/Trait.h"
#include "engine/physics/Physics.h"
#include "entities/senses/CollisionEmitter.h"

namespace engine {
class CameraRig;
}

class SmartPlatformCollider;
struct SmartCollision2D;
class Zerizazu;

// Probes the ground below the player and what is before and behind him, and sets his flags "FRONT_BLOCKED" and
// "SIDE_BLOCKED". It tells LevelManager each safe position where he stands.
class FloorDistanceChecker : public Trait, public ICollisionEmitter {
  COMPONENT(FloorDistanceChecker, Trait)
  static Core::GenericEvent OnStepLadder;  // raised with the ladder's collider

  // Authored.
  engine::LayerMask layerGroundedCollision, layerSearchSafeCollision, layerEnemyCollision, oneWayDownLayers;
  engine::LayerMask LayerFloor;
  float rayLength = 0.5f;  // units, of the probes to the front and the back

  bool IsOnFloorPlatform = false;  // he touches a solid floor, not a one-way platform
  bool OnMovingPlatform = false;   // written by the moving platforms
  bool IsGrounded = false, IsSideBlocked = false;
  glm::vec2 BottonNormalCollision() const { return bottomNormalCollision; }
  bool OneWayDownCollision() const { return oneWayDownCollision; }
  bool StepOnLadder() const { return _stepsOnLadder; }  // his feet touch one

  void CheckBlock();
  bool IsFrontBlocked(const engine::Hit& hit) const;   // hit is the result of a probe to the front
  bool CheckPositionToBeSafe(float x, float y) const;  // whether the ground below is fit for a respawn
  void IncreaseSkinWidth(bool increase);

 protected:
  void OnStart() override;
  void OnUpdate() override;
  void OnTraitDisable() override;
  void ContactEnter(engine::Collider& other) override;
  void ContactStay(engine::Collider& other) override;
  void ContactExit(engine::Collider& other) override;

 private:
  static constexpr float kSkinOffset = 0.1f;  // how far inside the collider the rays to the floor start, as a share

  void player_OnSideCollision(const SmartCollision2D& collision, engine::Object& other);
  void LeaveLadder();
  void ProbeFeet(EntityOrientation facing);
  void ProbeSides(glm::vec2 middle, EntityOrientation facing);
  bool StandsStill() const;
  bool IsSafeOnBothSides() const;
  void RememberSafePosition();

  engine::Ref<Zerizazu> _zerizazu;
  engine::Ref<engine::Collider> playerBoxCollider;  // the hurt box
  engine::Ref<SmartPlatformCollider> playerSmartCollider;
  glm::vec2 playerSmartColliderDefaultSize{0}, playerSmartColliderReducedSize{0};
  engine::Ref<engine::CameraRig> _camera;
  int _ladderLayer = -1, _enemyLayer = -1;
  float halfWidth = 0;  // a quarter of the hurt box's width
  engine::Hit _ground;  // the last ground found below the feet
  bool isFrontBlocked = false;
  glm::vec2 bottomNormalCollision{0};
  bool oneWayDownCollision = false, _stepsOnLadder = false;
};
