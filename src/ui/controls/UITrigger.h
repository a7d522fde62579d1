#pragma once
#include "engine/scene/Component.h"

// Remembers that an on-screen button was pressed, for code that polls it like input.
class UITrigger : public engine::Component {
  COMPONENT(UITrigger, engine::Component)
  void Trigger() { state = true; }
  bool Value() { return std::exchange(state, false); }  // reading clears it

 private:
  bool state = false;
};
