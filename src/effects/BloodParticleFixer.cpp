/*
 * Keeps a copy of the latest batch of landings that the particles on its object report.
 */
#include "effects/BloodParticleFixer.h"

DESCRIBE(BloodParticleFixer)

void BloodParticleFixer::Wake() {
  auto* drops = Get<engine::Particles>();
  if (!drops) return;
  drops->OnLanded.Add(this, [this](std::span<const engine::Hit> landings) {
    collisionEvents.assign(landings.begin(), landings.end());
  });
}
