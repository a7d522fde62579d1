#pragma once
#include "engine/picture/Particles.h"

// Stores the latest collisions of the Particles on its object. Unused so far.
class BloodParticleFixer : public engine::Component {
  COMPONENT(BloodParticleFixer, engine::Component)
  std::vector<engine::Hit> collisionEvents;

 protected:
  void Wake() override;
};
