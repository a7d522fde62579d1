#pragma once
#include "engine/picture/Particles.h"

// Knows where the drops of the particles beside it have landed last.
class BloodParticleFixer : public engine::Component {
  COMPONENT(BloodParticleFixer, engine::Component)
  std::vector<engine::Hit> collisionEvents;

 protected:
  void Wake() override;
};
