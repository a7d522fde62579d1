/*
 * Collects what overlaps a weapon's areas into one shared list and then deals a hit to that list.
 * The collecting methods append without clearing, so targets stay listed until
 * AttackDamageableEntities or ClearDamageableEntities empties it. Wake runs OnAwake last, so a
 * subclass can already use the areas and the owner there.
 */
#include "entities/combat/Weapon.h"

#include <algorithm>

DESCRIBE(Weapon)

void Weapon::Wake() {
  // Search::All, since clips activate some areas only for the length of a blow.
  for (AttackArea* area : Host().GetAllBelow<AttackArea>(engine::Search::All)) AttackAreas.push_back(area);
  if (auto* owner = Host().GetAbove<Entity>(engine::Search::All)) WeaponOwner = owner;
  constexpr int kUsualTargets = 4;
  DamageableEntities.reserve(kUsualTargets);  // so that the first blow allocates nothing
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
  // Returned in place of the member list when the area is empty, so that targets collected earlier
  // aren't reported as inside it.
  static const std::vector<engine::Ref<IDamageable>> kNobody;
  const std::vector<engine::Object*> inside = area.OverlappedEntities();
  if (inside.empty()) return kNobody;
  for (engine::Object* object : inside) {
    auto* target = object->GetAbove<IDamageable>();
    const auto known = [&](const engine::Ref<IDamageable>& one) { return one == target; };
    if (target && std::ranges::none_of(DamageableEntities, known)) DamageableEntities.push_back(target);
  }
  return DamageableEntities;
}

// Keeps the first entry of each target, in order. From A, B, A, C, B the pass for A leaves A, B,
// C, B and the pass for B leaves A, B, C.
void Weapon::ListEachOnce() {
  auto end = DamageableEntities.end();
  for (auto kept = DamageableEntities.begin(); kept != end; ++kept)
    end = std::remove_if(kept + 1, end, [&](const auto& other) { return other.Get() == kept->Get(); });
  DamageableEntities.erase(end, DamageableEntities.end());
}

static bool IsGone(const IDamageable* target) {
  const auto* component = dynamic_cast<const engine::Component*>(target);
  return !target || (component && component->Host().Destroyed());
}

void Weapon::AttackDamageableEntities(Hit weaponHit) {
  // This also holds for an empty list, so OnHit isn't called for a blow that meets nobody.
  if (std::ranges::all_of(DamageableEntities, IsGone)) return ClearDamageableEntities();
  OnHit(weaponHit);
  // A target's damage may kill the next one, or the weapon strike again from inside.
  for (size_t i = 0; i < DamageableEntities.size(); ++i)
    if (IDamageable* target = DamageableEntities[i]; !IsGone(target)) target->Damage(weaponHit);
  DamageableEntities.clear();
}
