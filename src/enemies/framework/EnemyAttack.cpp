/*
 * Builds the hits that an enemy deals, by touch and by weapon. The contact hit is put together
 * once in OnStart and reused for each touch, while MakeHit completes a weapon's hit on demand.
 */
#include "enemies/framework/EnemyAttack.h"

#include <algorithm>

#include "entities/Entity.h"

DESCRIBE(EnemyAttack, FIELDS(Force, HitSound, HitSoundByContact, ContactDamageType, ContactDamageAmount,
                             ContactAttackForce) CALLS(SetContactDamageType, SetContactDamage))
DESCRIBE(ContactDamageDummyAttack)

DESCRIBE(EnemyWeapon)

void EnemyWeapon::Attack(Hit weapondHit) {
  GetDamageableEntities();
  AttackDamageableEntities(weapondHit);
}

void EnemyAttack::OnStart() {
  ContactHit = {.HitSoundId = HitSoundByContact,
                .AttackingEntity = &EntityOwner->Host(),
                .DamageType = ContactDamageType,
                .DamageElement = ::DamageElement::Contact,
                .Unparriable = true,
                .DamageAmount = ContactDamageAmount,
                .Force = ContactAttackForce};
}

void EnemyAttack::ContactAttack(IDamageable& damageable) { damageable.Damage(ContactHit); }

// Changes the prepared hit, not the authored ContactDamageAmount, so a call before OnStart is
// overwritten there. Negative amounts become 0.
void EnemyAttack::SetContactDamage(float amount) { ContactHit.DamageAmount = std::max(amount, 0.f); }

Hit EnemyAttack::MakeHit(Hit stated) const {
  stated.AttackingEntity = &EntityOwner->Host();
  // Zero means "not stated": with a final strength of 12, an amount of 0 becomes 12 and an amount
  // of 5 stays.
  if (!stated.DamageAmount) stated.DamageAmount = EntityOwner->Stats.Strength.Final();
  if (!stated.Force) stated.Force = Force;
  if (stated.HitSoundId.empty()) stated.HitSoundId = HitSound;
  return stated;
}
