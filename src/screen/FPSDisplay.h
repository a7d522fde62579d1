#pragma once
#include "engine/scene/Component.h"

// Shows how long a frame takes, in debug builds. Unused so far.
class FPSDisplay : public engine::Component {
  COMPONENT(FPSDisplay, engine::Component)
 protected:
  void Wake() override;
  void Tick() override;

 private:
  float _deltaTime = 0;  // smoothed
};
