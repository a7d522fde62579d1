/*
 * Makes the collider found beside this component, if any, a trigger.
 */
#include "levels/Region.h"

DESCRIBE(Region)

void Region::Begin() {
  regionCollider = Get<engine::Collider>();
  if (regionCollider) regionCollider->SetTrigger(true);
}
