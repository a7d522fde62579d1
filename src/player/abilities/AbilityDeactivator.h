#pragma once
#include "engine/content/Assets.h"
#include "entities/Ability.h"

// Takes some of the player's abilities away, as the arcade does.
class AbilityDeactivator : public engine::DataAsset {
  DESCRIBED(AbilityDeactivator, engine::DataAsset)
  std::vector<std::string> deactivableAbilities;  // the names of their classes

  void EnableAbilities(bool enableAbility) const;
  void SetUp() const { EnableAbilities(false); }
};
