/*
 * Makes an entity the owner of the ShockwaveArea on its object, if present.
 */
#include "enemies/attacks/AreaOwners.h"

#include "world/traps/ShockwaveArea.h"

DESCRIBE(AreaAttackDummyEntity)
DESCRIBE(ContactAreaDummyEnemy)

void AreaAttackDummyEntity::OnAwake() {
  mArea = Get<ShockwaveArea>();
  if (mArea) mArea->SetOwner(this);
}
