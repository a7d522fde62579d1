#include "player/abilities/SoftLanding.h"

#include "entities/AttackArea.h"
#include "input/InputManager.h"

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
  EnableVerticalAttackCollider(true);
  AttackDamageableEntities(GetHardLandingHit());
  Core::Input->SetBlocker("PLAYER_LOGIC", true);
}

void SoftLanding::OnCastEnd(float castingTime) {
  Ability::OnCastEnd(castingTime);
  EnableVerticalAttackCollider(false);
  Core::Input->SetBlocker("PLAYER_LOGIC", false);
}

void SoftLanding::EnableVerticalAttackCollider(bool enable) {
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

void SoftLanding::AttackDamageableEntities(const Hit& hit) {
  if (!HardLandingAttackArea) return;
  std::vector<IDamageable*> struck;
  for (const engine::Object* object : HardLandingAttackArea->OverlappedEntities())
    if (auto* target = object->GetAbove<IDamageable>(); target && !std::ranges::count(struck, target))
      struck.push_back(target);
  for (IDamageable* target : struck) target->Damage(hit);
}
