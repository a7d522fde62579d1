/*
 * Turns touching the entity's body into an attack. ContactEnter filters by layer, notes the
 * overlap and, if the owner hurts by contact, looks for an IDamageable above the collider;
 * EntityContactDamage then strikes through the owner's attack and raises OnContactDamage.
 */
#include "entities/combat/ContactDamage.h"

#include "entities/Entity.h"
#include "entities/combat/Attack.h"

DESCRIBE(ContactDamage, FIELDS(DamageableLayers))

void ContactDamage::OnAwake() { ContactDamageCollider = Get<engine::Collider>(); }

void ContactDamage::OnStart() {
  EntityAttack = EntityOwner->EntityAttack;
  // Centred on the body, whichever way it faces.
  if (ContactDamageCollider) ContactDamageCollider->SetOffset({0, ContactDamageCollider->Offset().y});
}

void ContactDamage::ContactEnter(engine::Collider& other) {
  if (!DamageableLayers.Has(other.Host().Layer())) return;
  // Noted before the HurtsByContact test, so the overlap is known even when no damage follows.
  IsTargetOverlapped = true;
  if (!EntityOwner || !EntityOwner->HurtsByContact()) return;
  if (auto* damageable = other.Host().GetAbove<IDamageable>()) EntityContactDamage(*damageable);
}

void ContactDamage::ContactExit(engine::Collider& other) {
  if (DamageableLayers.Has(other.Host().Layer())) IsTargetOverlapped = false;
}

void ContactDamage::EntityContactDamage(IDamageable& damageable) {
  if (!EntityAttack) return;
  // Taken before the blow, which may remove the victim, so that nothing is cast from it
  // afterwards.
  const engine::Ref<engine::Referable> hurt = dynamic_cast<engine::Referable*>(&damageable);
  EntityAttack->ContactAttack(damageable);
  OnContactDamage(hurt);
}
