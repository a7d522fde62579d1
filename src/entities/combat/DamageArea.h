#pragma once
#include "core/Trait.h"
#include "engine/physics/Collider.h"
#include "engine/scene/BoundEvent.h"
#include "engine/scene/Layers.h"
#include "entities/combat/Hit.h"

// The victim's hurt box. Its kinds decide what a hit does to the entity.
class DamageArea : public engine::Component {
  COMPONENT(DamageArea, engine::Component)
  using DamageType = ::DamageType;
  using DamageElement = ::DamageElement;

  // Files can bind calls to it, too: "onTakeDamage": {"calls": ["MasterShaderEffects.TriggerColorFlash"]}
  struct TakeDamageEvent : engine::Event<const Hit&> {
    RECORD(TakeDamageEvent)
    std::vector<engine::BoundCall> calls;
    void operator()(const Hit& hit) const;
  };

  // Authored.
  TakeDamageEvent onTakeDamage;
  engine::LayerMask enemyAttackAreaLayer;
  float RecoverTime = 0.5f;                          // seconds; see TakeDamage
  engine::Ref<engine::Collider> damageAreaCollider;  // if empty, the one on its object

  engine::Ref<Entity> OwnerEntity;
  float DeltaRecoverTime = 0;  // since the last accepted hit
  Hit LastHit;

  // With `force`, subclasses skip some of their checks. The player takes no other hit within RecoverTime; an enemy
  // takes every hit, but is set to EntityStates::Hurt only once in that time.
  virtual void TakeDamage(Hit hit, bool force = false);
  engine::Collider* DamageAreaCollider() const { return damageAreaCollider; }
  float DamageAreaLenght() const;  // its height
  glm::vec3 Center() const;
  glm::vec3 TopCenter() const;

 protected:
  virtual void OnAwake() {}
  virtual void OnStart() {}
  virtual void OnUpdate() {}

  void Wake() final;
  void Begin() final { OnStart(); }
  void Tick() final { OnUpdate(); }
};

// Mirrors its object, in which the hurt box lies, with the way the entity faces. Unused so far.
class DamageAreaSwapper : public Trait {
  COMPONENT(DamageAreaSwapper, Trait)
 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  engine::Ref<engine::Collider> _collider;
};

// Pools an entity's own damage and blood effects and spawns them on request.
class CustomDamageEffectsTrait : public Trait {
  COMPONENT(CustomDamageEffectsTrait, Trait)
  engine::Ref<engine::Object> fx, bloodFx;  // authored templates

  void SpawnDamageEffect(glm::vec3 position, bool right);
  void SpawnBloodEffect(glm::vec3 position, bool right);

 protected:
  void OnStart() override;
};
