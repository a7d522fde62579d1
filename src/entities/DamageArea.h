#pragma once
#include "entities/Hit.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Layers.h"

class Entity;

// The victim's hurt box. Its kinds decide what a hit does to the entity.
class DamageArea : public engine::Component {
  COMPONENT(DamageArea, engine::Component)
  using DamageType = ::DamageType;
  using DamageElement = ::DamageElement;

  // Authored.
  engine::LayerMask enemyAttackAreaLayer;
  float RecoverTime = 0.5f;  // the least time between two accepted hits
  engine::Ref<engine::Collider> damageAreaCollider;

  engine::Event<const Hit&> onTakeDamage;
  engine::Ref<Entity> OwnerEntity;
  float DeltaRecoverTime = 0;  // since the last accepted hit
  Hit LastHit;

  virtual void TakeDamage(Hit hit, bool force = false);  // force: kinds skip some of their conditions
  engine::Collider* DamageAreaCollider() const { return damageAreaCollider; }
  float DamageAreaLenght() const;  // its height
  glm::vec3 Center() const;
  glm::vec3 TopCenter() const;

 protected:
  virtual void OnAwake() {}
  virtual void OnStart() {}
  virtual void OnUpdate() {}

  void Wake() override;
  void Begin() override { OnStart(); }
  void Tick() override { OnUpdate(); }
};
