#pragma once
#include "engine/content/Assets.h"
#include "entities/Ability.h"

// Switches the listed abilities of the player off and on; the arcade uses it.
class AbilityDeactivator : public engine::DataAsset {
  DESCRIBED(AbilityDeactivator, engine::DataAsset)
  std::vector<std::string> deactivableAbilities;  // the names of their classes

  void EnableAbilities(bool enableAbility) const;
  void SetUp() const { EnableAbilities(false); }
};
