/*
 * Asks the physics on each update whether the player filter finds anything in each region, and
 * keeps the answers for AreaContainsPlayer.
 */
#include "bosses/framework/BossPlayerAwareness.h"

#include <algorithm>

DESCRIBE(BossAwarenessArea, FIELDS(id, area))
DESCRIBE(BossPlayerAwareness, FIELDS(awarenessAreas, playerFilter) CALLS(AreaContainsPlayer))

bool BossPlayerAwareness::AreaContainsPlayer(const std::string& id) const {
  const auto found = std::ranges::find(awarenessAreas, id, &BossAwarenessArea::id);
  return found != awarenessAreas.end() && found->containsPlayer;
}

void BossPlayerAwareness::Tick() {
  // Room for one is enough, since only none or some matters.
  engine::Ref<engine::Collider> results[1];
  for (BossAwarenessArea& region : awarenessAreas)
    region.containsPlayer = region.area && engine::Physics::Overlap(*region.area, playerFilter, results) > 0;
}
