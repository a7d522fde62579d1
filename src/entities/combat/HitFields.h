#pragma once
#include "entities/combat/Hit.h"

// The authored values from which attacks and weapons build their hits. A weapon derives from it and lists in FIELDS
// those that files may set; an attack fills one in:
//
//   HitFields fields = WeaponHitFields();
//   fields.unavoidable = unavoidable;
//   _hit = fields.BuildHit(&EntityOwner->Host(), damage * _hitStrength);
struct HitFields {
  std::string hitSound{};
  ::DamageType damageType = ::DamageType::Normal;
  ::DamageElement damageElement = ::DamageElement::Normal;
  float force = 0;
  bool unavoidable = false, unparryable = false, unblockable = false, forceGuardslide = false;

  Hit BuildHit(engine::Object* attacker, float amount) const {
    return {.HitSoundId = hitSound,
            .AttackingEntity = attacker,
            .DamageType = damageType,
            .DamageElement = damageElement,
            .Unnavoidable = unavoidable,
            .Unparriable = unparryable,
            .Unblockable = unblockable,
            .forceGuardslide = forceGuardslide,
            .DamageAmount = amount,
            .Force = force};
  }
};
