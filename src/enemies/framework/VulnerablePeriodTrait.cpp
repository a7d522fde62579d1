/*
 * Raises a flag on an enemy and lowers it again from a coroutine once the authored time has
 * passed.
 */
#include "enemies/framework/VulnerablePeriodTrait.h"

#include "enemies/framework/Enemy.h"

DESCRIBE(VulnerablePeriodTrait, FIELDS(vulnerablePeriodDuration))

void VulnerablePeriodTrait::StartVulnerablePeriod(Enemy& enemy) { Start(Period(&enemy)); }

engine::Sequence VulnerablePeriodTrait::Period(engine::Ref<Enemy> enemy) {
  enemy->IsVulnerable = true;
  co_await engine::Seconds(vulnerablePeriodDuration);
  // The enemy may be gone by the end of the wait.
  if (enemy) enemy->IsVulnerable = false;
}
