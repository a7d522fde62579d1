/*
 * Gathers targets from attack areas, then strikes them. Both Get methods add to the same
 * DamageableEntities list, which is cleared by AttackDamageableEntities, so targets gathered
 * earlier remain until a strike.
 */
#include "entities/Weapon.h"

#include <algorithm>

DESCRIBE(Weapon)

void Weapon::Wake() {
  for (AttackArea* area : Host().GetAllBelow<AttackArea>(engine::Search::All)) AttackAreas.push_back(area);
  if (auto* owner = Host().GetAbove<Entity>(engine::Search::All)) WeaponOwner = owner;
  OnAwake();
}

const std::vector<engine::Ref<IDamageable>>& Weapon::GetDamageableEntities() {
  for (const auto& area : AttackAreas)
    if (area)
      for (engine::Object* object : area->OverlappedEntities())
        if (auto* target = object->GetAbove<IDamageable>()) DamageableEntities.push_back(target);
  return DamageableEntities;
}

const std::vector<engine::Ref<IDamageable>>& Weapon::GetDamageableEntitiesWithCircleArea(const CircleAttackArea& area) {
  for (engine::Object* object : area.OverlappedEntities()) {
    auto* target = object->GetAbove<IDamageable>();
    const auto known = [&](const engine::Ref<IDamageable>& one) { return one == target; };
    // A target with several objects in the circle is added once, and one already gathered is not
    // added again.
    if (target && std::ranges::none_of(DamageableEntities, known)) DamageableEntities.push_back(target);
  }
  return DamageableEntities;
}

// OnHit runs once per strike, not per target, and not without targets. If a nested strike clears
// the list, the outer loop ends at its next size check.
void Weapon::AttackDamageableEntities(const Hit& weaponHit) {
  if (DamageableEntities.empty()) return;
  OnHit(weaponHit);
  // A target's damage may kill the next one, or the weapon strike again from inside.
  for (size_t i = 0; i < DamageableEntities.size(); ++i)
    if (const engine::Ref<IDamageable> target = DamageableEntities[i]) target->Damage(weaponHit);
  DamageableEntities.clear();
}
