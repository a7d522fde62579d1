/*
 * Runs an ability's cooldown: Use starts it, and Tick counts it down and calls the hooks.
 */
#include "player/earlier/LegacyAbility.h"

#include "engine/scene/Time.h"
#include "entities/Entity.h"

DESCRIBE(LegacyAbility, FIELDS(abilityID, cooldownBase) CALLS(Use))

void LegacyAbility::Begin() { entity = Host().GetAbove<Entity>(engine::Search::All); }

void LegacyAbility::Use() {
  if (HasCooldown()) return;
  StartCooldown();
  OnAbilityStart();
}

void LegacyAbility::UpdateCooldown() {
  if (cooldownCount > 0) {
    cooldownCount -= engine::Time::delta;
    OnAbilityUpdate();
  } else if (cooldownCount < 0) {
    // Zero fits neither branch, so the next Tick does nothing.
    cooldownCount = 0;
    OnAbilityEnd();
  }
}
