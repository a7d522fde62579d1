#pragma once
#include "engine/scene/Component.h"

// A platform for trying things: it goes up and down between the heights 0 and 4, one unit a second. Unused so far.
class PlatformTest : public engine::Component {
  COMPONENT(PlatformTest, engine::Component)
 protected:
  void PhysicsStep() override;
};
