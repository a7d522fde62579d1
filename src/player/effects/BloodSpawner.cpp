/*
 * Picks a random blood effect of a given size from a table and takes it from its pool. UseTable
 * prepares those pools, on waking or whenever another table is set.
 */
#include "player/effects/BloodSpawner.h"

#include <algorithm>

#include "core/PoolManager.h"
#include "engine/math/Random.h"

DESCRIBE(BloodSpawner, FIELDS(bloodVFXTable))
DESCRIBE(BloodFXTableElement, FIELDS(effectTemplate, type, poolSize))
DESCRIBE(BloodVFXTable, FIELDS(bloodVFXList))

const BloodFXTableElement* BloodVFXTable::GetRandomElementOfType(BloodSpawner::BLOOD_FX_TYPES type) const {
  const auto fitting = std::ranges::count(bloodVFXList, type, &BloodFXTableElement::type);
  int wanted = fitting ? engine::Random::Range(0, int(fitting)) : 0;
  // Elements of other sizes do not lower wanted. If it is 1, the first fitting element brings it
  // to 0 and the second is returned.
  for (const BloodFXTableElement& element : bloodVFXList)
    if (element.type == type && wanted-- == 0) return &element;
  return nullptr;
}

void BloodSpawner::OnAwake() {
  if (bloodVFXTable) UseTable(*bloodVFXTable);
}

void BloodSpawner::UseTable(BloodVFXTable& table) {
  bloodVFXTable = &table;
  for (const BloodFXTableElement& blood : table.bloodVFXList) PreparePoolOnce(blood.effectTemplate, blood.poolSize);
}

engine::Object* BloodSpawner::GetBloodFX(BLOOD_FX_TYPES bloodType) {
  const BloodFXTableElement* blood = bloodVFXTable ? bloodVFXTable->GetRandomElementOfType(bloodType) : nullptr;
  return blood ? TakeFromPool(blood->effectTemplate, Position(), Host().Rotation(), blood->poolSize) : nullptr;
}
