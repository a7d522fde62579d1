/*
 * Registers Attack's authored fields and two CurrentWeaponAttack overloads, distinguished by
 * signature.
 */
#include "entities/combat/Attack.h"

DESCRIBE(Attack, FIELDS(DamageType, DamageElement) CALL(CurrentWeaponAttack, void())
                     CALL(CurrentWeaponAttack, void(::DamageType)))
