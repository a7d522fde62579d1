#pragma once
#include <array>

#include "engine/physics/Physics.h"
#include "entities/Entity.h"
#include "entities/senses/CollisionEmitter.h"

// What both shapes of attack areas share: they tell who of the wanted layers is inside.
class AttackAreaBase : public engine::Component, public ICollisionEmitter {
  COMPONENT(AttackAreaBase, engine::Component)
  engine::LayerMask enemyLayerMask;  // authored: whom it wants

  engine::Ref<::Entity> Entity;  // the attacker; projectiles and explosions set it when they are fired
  bool IsTargetHit = false;
  bool EnemyIsInAttackArea = false;
  glm::vec3 LocalPos{0};  // where it rests
  engine::Ref<engine::Collider> WeaponCollider;

  void SetOffset(glm::vec2 offset);

 protected:
  void Wake() override;
  void ContactEnter(engine::Collider& other) override;
  void ContactStay(engine::Collider& other) override;
  void ContactExit(engine::Collider& other) override;
};

// The box in which an attack strikes. It looks the way its entity faces.
class AttackArea : public AttackAreaBase {
  COMPONENT(AttackArea, AttackAreaBase)
  // Authored.
  float entityScopeDetection = 2.5f;  // how far beyond its front edge the target rays reach
  bool ChangesColliderOrientation = true;
  bool EnableTargetRayCast = false;

  glm::vec2 RayCastOrigin() const { return _bottomRayCastOrigin; }

  // The objects whose colliders lie inside, at most ten; one that has two of them stands there twice.
  std::vector<engine::Object*> OverlappedEntities() const;
  bool IsEnemyHit();  // somebody is before it
  void SetLayerMask(engine::LayerMask mask) { enemyLayerMask = mask; }
  void SetLocalHeight(float y);
  void SetSize(glm::vec2 size);

 protected:
  void Tick() override;

 private:
  static constexpr int kMostTargets = 10;
  glm::vec2 _bottomRayCastOrigin{0}, _topRayCastOrigin{0};
};

// A round one. It takes in the whole square around its circle.
class CircleAttackArea : public AttackAreaBase {
  COMPONENT(CircleAttackArea, AttackAreaBase)
  std::vector<engine::Object*> OverlappedEntities() const;
  void SetRadius(float radius);
};
