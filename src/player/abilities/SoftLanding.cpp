/*
 * Strikes once at each hard landing. OnUpdate compares the animator's state with the cast:
 * entering "HardLanding" starts it, leaving stops it. The attack area is on only in between.
 */
#include "player/abilities/SoftLanding.h"

#include "entities/combat/AttackArea.h"

DESCRIBE(SoftLanding, FIELDS(HardLandingAttackArea))

void SoftLanding::OnStart() {
  Ability::OnStart();
  EnableVerticalAttackCollider(false);
}

void SoftLanding::OnUpdate() {
  const bool lands = Animator->IsName("HardLanding");
  if (lands && !Casting()) Cast();
  if (!lands && Casting()) StopCast();
}

void SoftLanding::OnCastStart() {
  Ability::OnCastStart();
  // The area is switched on before its overlaps are read. The targets are then found, hit and
  // forgotten in this one call, so whoever walks in later takes no damage.
  EnableVerticalAttackCollider(true);
  GetDamageableEntities();
  AttackDamageableEntities(GetHardLandingHit());
}

void SoftLanding::OnCastEnd(float castingTime) {
  Ability::OnCastEnd(castingTime);
  EnableVerticalAttackCollider(false);
}

void SoftLanding::EnableVerticalAttackCollider(bool enable) {
  // Without an authored area the cast still runs, but finds no targets.
  if (!HardLandingAttackArea) return;
  HardLandingAttackArea->SetEnabled(enable);
  if (HardLandingAttackArea->WeaponCollider) HardLandingAttackArea->WeaponCollider->SetEnabled(enable);
}

Hit SoftLanding::GetHardLandingHit() const {
  Hit hit;
  hit.AttackingEntity = &EntityOwner->Host();
  hit.DamageAmount = EntityOwner->Stats.Strength.Final();
  return hit;
}

// Adds each target once, even if several of its colliders are in the area.
void SoftLanding::GetDamageableEntities() {
  if (!HardLandingAttackArea) return;
  for (const engine::Object* object : HardLandingAttackArea->OverlappedEntities()) {
    IDamageable* target = object->GetAbove<IDamageable>();
    if (target && !std::ranges::count(_damageableEntities, target, &engine::Ref<IDamageable>::Get))
      _damageableEntities.push_back(target);
  }
}

void SoftLanding::AttackDamageableEntities(const Hit& hit) {
  for (IDamageable* target : _damageableEntities)
    if (target) target->Damage(hit);
  _damageableEntities.clear();
}
