/*
 * Finds the relic on waking, before OnAwake, which may need it.
 */
#include "inventory/RelicEffect.h"

DESCRIBE(RelicEffect)

void RelicEffect::Wake() {
  Relic = Get<::Relic>();
  OnAwake();
}
