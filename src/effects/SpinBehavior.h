#pragma once
#include "engine/scene/Component.h"

// Turns its object without end.
class SpinBehavior : public engine::Component {
  COMPONENT(SpinBehavior, engine::Component)
  float angularSpeed = 0;  // authored: degrees a second, counter-clockwise

 protected:
  void Tick() override;
};
