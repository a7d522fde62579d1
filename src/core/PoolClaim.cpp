/*
 * Counts for each template the copies that existing claims ask for and those made on their behalf,
 * and adds only the shortfall to the pool.
 */
#include "core/PoolClaim.h"

#include "core/PoolManager.h"

void PoolClaim::Claim(engine::Object* prefab, int copies) {
  static std::unordered_map<int, std::shared_ptr<Demand>> demands;  // by the template's Id()
  Drop();
  PoolManager* pools = PoolManager::Instance();
  if (!prefab || !pools || copies <= 0) return;
  auto& demand = demands[prefab->Id()];
  // When the template has no pool, the count starts anew, since copies counted before are not in
  // it. Older claims keep their own Demand and lower that one when dropped.
  if (!demand || !pools->HasPool(*prefab)) demand = std::make_shared<Demand>();
  _demand = demand;
  _copies = copies;
  _demand->claimed += copies;
  // Claims of 3 and 2 make 5 copies. If the 3 is dropped and another 2 claimed, 4 are claimed and
  // 5 made, so nothing is added.
  const int missing = _demand->claimed - _demand->made;
  if (missing <= 0) return;
  _demand->made += missing;
  pools->CreatePool(*prefab, missing);
}

void PoolClaim::Drop() {
  if (_demand) _demand->claimed -= _copies;
  _demand.reset();
}
