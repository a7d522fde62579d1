#pragma once
#include "core/Trait.h"
#include "engine/content/Assets.h"

class BloodVFXTable;

// Takes a random blood effect of the wanted size from its pool.
class BloodSpawner : public Trait {
  COMPONENT(BloodSpawner, Trait)
  enum class BLOOD_FX_TYPES { SMALL, MEDIUM, BIG };
  engine::Ref<BloodVFXTable> bloodVFXTable;  // authored

  void UseTable(BloodVFXTable& table);
  engine::Object* GetBloodFX(BLOOD_FX_TYPES bloodType);  // null if the table has none of that size

 protected:
  void OnAwake() override;
};

struct BloodFXTableElement {
  RECORD(BloodFXTableElement)
  engine::Ref<engine::Object> effectTemplate;
  BloodSpawner::BLOOD_FX_TYPES type = BloodSpawner::BLOOD_FX_TYPES::SMALL;
  int poolSize = 3;
};

class BloodVFXTable : public engine::DataAsset {
  DESCRIBED(BloodVFXTable, engine::DataAsset)
  std::vector<BloodFXTableElement> bloodVFXList;
  const BloodFXTableElement* GetRandomElementOfType(BloodSpawner::BLOOD_FX_TYPES type) const;
};
