#pragma once
#include "core/Core.h"
#include "core/Trait.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Layers.h"
#include "entities/combat/Hit.h"

class Attack;

// Damages whoever touches the entity's body, once for each contact, through the attack's ContactAttack. It does nothing
// while the entity's HurtsByContact is false.
class ContactDamage : public Trait {
  COMPONENT(ContactDamage, Trait)
  engine::LayerMask DamageableLayers;  // authored

  Core::GenericEvent OnContactDamage;  // with the one that was hurt
  engine::Ref<engine::Collider> ContactDamageCollider;
  engine::Ref<Attack> EntityAttack;
  bool IsTargetOverlapped = false;

  void EntityContactDamage(IDamageable& damageable);

 protected:
  void OnAwake() override;
  void OnStart() override;
  void OnTraitDisable() override { IsTargetOverlapped = false; }  // no ContactExit comes
  void ContactEnter(engine::Collider& other) override;
  void ContactExit(engine::Collider& other) override;
  engine::LayerMask ContactLayers() const override { return DamageableLayers; }
};
