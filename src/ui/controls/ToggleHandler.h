#pragma once
#include "engine/interface/Controls.h"

// Lets a bound call flip the Toggle of its object. Unused so far.
class ToggleHandler : public engine::Component {
  COMPONENT(ToggleHandler, engine::Component)
  void Toggle() { toggle->Set(!toggle->On()); }

 protected:
  void Wake() override { toggle = Get<engine::Toggle>(); }

 private:
  engine::Ref<engine::Toggle> toggle;
};
