/*
 * Leaves objects along a movement. A mover reports its progress to PlaceDue, which hands the
 * entries that have come due to Place, and that takes the object from a pool or copies it. What
 * was placed is remembered until Restart, so a mover has to call that before each new movement.
 * Pool claims, damage and hits concern the templates, not what has been placed.
 */
#include "enemies/attacks/MomentPlacer.h"

#include <algorithm>

#include "core/PoolManager.h"
#include "enemies/attacks/AreaAttacks.h"
#include "engine/content/Copy.h"
#include "engine/math/Motion.h"

DESCRIBE(DashAttackInstantiations, FIELDS(dashMoment, templateToInstantiate, keepRotation, offset))

bool DashAttackInstantiations::operator==(const DashAttackInstantiations& other) const {
  // Templates are compared by identity. Two entries alike in all four fields count as one for
  // PlaceDue and leave a single object.
  return dashMoment == other.dashMoment && templateToInstantiate.Get() == other.templateToInstantiate.Get() &&
         keepRotation == other.keepRotation && offset == other.offset;
}

template <class T>
static T* OnTemplateOf(const DashAttackInstantiations& entry) {
  return entry.templateToInstantiate ? entry.templateToInstantiate->Get<T>() : nullptr;
}

void MomentPlacer::PlaceDue(Entries entries, float progress, const engine::Object& moved, std::optional<glm::vec2> way,
                            Entity* owner) {
  for (const DashAttackInstantiations& entry : entries) {
    // One long step may bring several entries due: going from 0.2 to 0.6 places those at 0.3 and
    // 0.5 together.
    if (progress < entry.dashMoment || std::ranges::count(alreadyInstantiated, entry)) continue;
    // Noted before placing, so an entry whose placement fails is not tried again at the next step.
    alreadyInstantiated.push_back(entry);
    Place(entry, moved.Position() + glm::vec3(entry.offset, 0), way, owner);
  }
}

engine::Object* MomentPlacer::Place(const DashAttackInstantiations& entry, const glm::vec3& point,
                                    std::optional<glm::vec2> way, Entity* owner) {
  engine::Object* prefab = entry.templateToInstantiate;
  if (!prefab) return nullptr;
  engine::Object* placed = prefab->Get<PoolObject>() ? TakeFromPool(prefab, point) : &engine::Copy(*prefab, point);
  if (!placed) return nullptr;
  if (way && !entry.keepRotation) placed->SetTurn(engine::AngleOf(*way));
  BossSpawnedAreaAttack::Adopt(*placed, *prefab, owner);
  return placed;
}

void MomentPlacer::PlaceCopy(engine::Object* prefab, const glm::vec3& point, Entity* owner) {
  if (prefab) BossSpawnedAreaAttack::Adopt(engine::Copy(*prefab, point), *prefab, owner);
}

std::list<PoolClaim> MomentPlacer::ClaimPools(Entries entries, int size) {
  std::list<PoolClaim> claims;
  for (const DashAttackInstantiations& entry : entries)
    if (OnTemplateOf<PoolObject>(entry)) claims.emplace_back().Claim(entry.templateToInstantiate, size);
  return claims;
}

void MomentPlacer::SetDamage(Entries entries, int damage) {
  for (const DashAttackInstantiations& entry : entries)
    if (auto* attack = OnTemplateOf<IDirectAttack>(entry)) attack->SetDamage(damage);
  // The hits are built from the damage, so they are renewed after it has changed.
  CreateHits(entries);
}

void MomentPlacer::CreateHits(Entries entries) {
  for (const DashAttackInstantiations& entry : entries)
    if (auto* attack = OnTemplateOf<IDirectAttack>(entry)) attack->CreateHit();
}
