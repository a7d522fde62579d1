#pragma once
#include "core/Core.h"
#include "core/Trait.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Layers.h"
#include "entities/combat/Hit.h"

class Attack;

// Lets an entity's body hurt whoever walks into it, once for each time. What it does to them is said by the entity's
// attack (ContactAttack), and whether it hurts at this moment by the entity (HurtsByContact).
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
  void ContactEnter(engine::Collider& other) override;
  void ContactExit(engine::Collider& other) override;
};
