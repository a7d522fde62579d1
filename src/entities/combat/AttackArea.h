#pragma once
#include <array>

#include "engine/physics/Physics.h"
#include "entities/Entity.h"
#include "entities/senses/CollisionEmitter.h"

// Base of AttackArea and CircleAttackArea. Raises enter, stay and exit for colliders on enemyLayerMask.
class AttackAreaBase : public engine::Component, public ICollisionEmitter {
  COMPONENT(AttackAreaBase, engine::Component)
  engine::LayerMask enemyLayerMask;  // authored: the layers that it hits; SetLayerMask changes them

  engine::Ref<::Entity> Entity;  // the attacker; projectiles and explosions set it when they are fired
  bool IsTargetHit = false;
  bool EnemyIsInAttackArea = false;
  glm::vec3 LocalPos{0};  // its local position at wake
  engine::Ref<engine::Collider> WeaponCollider;

  void SetLayerMask(engine::LayerMask mask);
  void SetOffset(glm::vec2 offset);
  void RenewContacts();  // everything inside it enters it anew

 protected:
  void Wake() override;
  void OnDisable() override { EnemyIsInAttackArea = false; }  // a disabled area gets no ContactExit
  void ContactEnter(engine::Collider& other) override;
  void ContactStay(engine::Collider& other) override;
  void ContactExit(engine::Collider& other) override;
  engine::LayerMask ContactLayers() const override { return enemyLayerMask; }
};

// The box in which an attack hits. It mirrors with its entity's orientation.
class AttackArea : public AttackAreaBase {
  COMPONENT(AttackArea, AttackAreaBase)
  // Authored.
  float entityScopeDetection = 2.5f;  // how far beyond its front edge the target rays reach
  bool ChangesColliderOrientation = true;
  bool EnableTargetRayCast = false;

  glm::vec2 RayCastOrigin() const { return _bottomRayCastOrigin; }

  // The objects whose colliders overlap it, listed once for each collider.
  struct Overlapped {
    static constexpr int kMost = 10;
    std::array<engine::Object*, kMost> objects;
    int count = 0;
    engine::Object* const* begin() const { return objects.data(); }
    engine::Object* const* end() const { return begin() + count; }
  };
  Overlapped OverlappedEntities() const;
  IDamageable* OverlappedPlayer() const;  // null if he is not inside
  bool IsEnemyHit();                      // casts the target rays
  void SetLocalHeight(float y);
  void SetSize(glm::vec2 size);

 protected:
  void Tick() override;

 private:
  glm::vec2 _bottomRayCastOrigin{0}, _topRayCastOrigin{0};
};

// A round attack area. OverlappedEntities tests the circle's bounding square.
class CircleAttackArea : public AttackAreaBase {
  COMPONENT(CircleAttackArea, AttackAreaBase)
  std::vector<engine::Object*> OverlappedEntities() const;
  void SetRadius(float radius);
};
