/*
 * Sets the enabled state of those abilities below the player whose class name is in the authored
 * list; without a player it does nothing, and names that match none have no effect.
 */
#include "player/abilities/AbilityDeactivator.h"

#include <algorithm>

#include "core/LogicManager.h"
#include "player/Zerizazu.h"

DESCRIBE(AbilityDeactivator, FIELDS(deactivableAbilities) CALLS(SetUp))

void AbilityDeactivator::EnableAbilities(bool enableAbility) const {
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (!player) return;
  for (Ability* ability : player->Host().GetAllBelow<Ability>(engine::Search::All))
    if (std::ranges::find(deactivableAbilities, ability->Class().name) != deactivableAbilities.end())
      ability->SetEnabled(enableAbility);
}
