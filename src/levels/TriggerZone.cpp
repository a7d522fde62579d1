#include "levels/TriggerZone.h"

#include "engine/physics/Collider.h"

DESCRIBE(TriggerZone)

bool TriggerZone::Counts(const engine::Collider& other) const { return other.Host().tag == "Zerizazu"; }

void TriggerZone::ContactEnter(engine::Collider& other) {
  if (!Counts(other)) return;
  _inside = true;
  Entered(other);
}

// ContactExit clears _inside even if another collider is still in the zone; this sets it again.
void TriggerZone::ContactStay(engine::Collider& other) {
  if (!Counts(other)) return;
  _inside = true;
  Stays(other);
}

void TriggerZone::ContactExit(engine::Collider& other) {
  if (!Counts(other)) return;
  _inside = false;
  Left(&other);
}

void TriggerZone::OnDisable() {
  if (std::exchange(_inside, false)) Left(nullptr);
}
