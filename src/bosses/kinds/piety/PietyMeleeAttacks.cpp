/*
 * Deals the giant's claw, stomp and smash, and judges whether the player is within reach of its
 * feet. PietyFeetAttackArea counts the player's colliders into TargetOnRange, and PietyStompAttack
 * turns the time spent there into ReadyToAttack, which the behaviour tree asks for.
 */
#include "bosses/kinds/piety/PietyMeleeAttacks.h"

#include "bosses/kinds/piety/PietyMonsterBehaviour.h"
#include "engine/scene/Time.h"
#include "entities/combat/DamageArea.h"

DESCRIBE(PietyMeleeAttack, FIELDS(DamageAmount))
DESCRIBE(PietyClawAttack, FIELDS(Unavoidable))
DESCRIBE(PietyStompAttack,
         FIELDS(PietyMonsterBehaviour, SafeTimeOnStompAttackArea, AttackDamageAreaOffset, AttackDamageAreaSize))
DESCRIBE(PietySmashAttack)
DESCRIBE(PietyFeetAttackArea, FIELDS(TargetLayerMask, PietyMonsterBehaviour))

Hit PietyMeleeAttack::WeaponHit() const { return WeaponHitFields().BuildHit(&EntityOwner->Host(), DamageAmount); }

Hit PietyClawAttack::WeaponHit() const {
  Hit hit = PietyMeleeAttack::WeaponHit();
  hit.Unnavoidable = Unavoidable;
  return hit;
}

void PietyStompAttack::OnStart() {
  PietyMeleeAttack::OnStart();
  _hurtBox = EntityOwner->EntityDamageArea->Get<engine::BoxCollider>();
  // Saved before a clip resizes the box, as SetDefaultDamageArea restores exactly these values.
  DefaultDamageAreaOffset = _hurtBox->Offset();
  DefaultDamageAreaSize = _hurtBox->Size();
}

void PietyStompAttack::CheckTargetOnRange() {
  if (!PietyMonsterBehaviour->TargetOnRange) {
    // Leaving the feet also ends Attacking, so that Attack accepts a new order when the player
    // returns.
    PietyMonsterBehaviour->ReadyToAttack = PietyMonsterBehaviour->Attacking = false;
    _remainSafeTimeOnStompAttackArea = SafeTimeOnStompAttackArea;
    return;
  }
  // With 0.5 seconds and frames of 0.1, the player is safe for about five frames. One frame out of
  // range refills the whole time.
  _remainSafeTimeOnStompAttackArea -= engine::Time::delta;
  if (_remainSafeTimeOnStompAttackArea > 0) return;
  _remainSafeTimeOnStompAttackArea = SafeTimeOnStompAttackArea;
  PietyMonsterBehaviour->ReadyToAttack = true;
}

engine::Rect PietySmashAttack::Reach() const {
  // The weapon needs at least one attack area, since front() on an empty list is undefined.
  return CurrentEnemyWeapon->AttackAreas.front()->WeaponCollider->WorldBounds();
}

void PietyFeetAttackArea::Count(const engine::Collider& other, int change) {
  if (!TargetLayerMask.Has(other.Host().Layer())) return;
  // Held at 0, so that an exit without a matching enter can't swallow the next enter. Two
  // colliders inside give 2, then 1, and only at 0 is the player out of range.
  _collidersInside = std::max(0, _collidersInside + change);
  PietyMonsterBehaviour->TargetOnRange = _collidersInside > 0;
}
