#pragma once
#include <string>
#include <vector>

#include "core/EntityStatus.h"
#include "engine/base/Event.h"
#include "entities/stats/EntityStats.h"

// Two samples of how little an actor needs. The game's own actors build on Entity instead.

struct EntityAttributes {
  float health = 0, energy = 0;
  float healthRegen = 0, energyRegen = 0;
  float currentHealth = 0, currentEnergy = 0;
  float movementSpeed = 0;
};

class EntityExample {
 public:
  EntityStats Stats;
  EntityStatus Status;
  engine::Event<const std::string&, bool> OnFlagChanged;  // only when a flag comes or goes

  void SetFlag(const std::string& flag, bool active);
  bool HasFlag(const std::string& key) const;

 private:
  std::vector<std::string> _flags;
};
