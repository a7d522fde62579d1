#pragma once
#include "engine/scene/Component.h"

// Moves the selection by the arrow keys and the left stick, whatever is bound to them. A held direction repeats.
// Unused so far.
class CustomEventInput : public engine::Component {
  COMPONENT(CustomEventInput, engine::Component)
  // Authored.
  float timeBetweenInputs = 0.15f;  // seconds between two looks at the axes
  float deadZone = 0.15f;           // of the horizontal axis

 protected:
  void Tick() override;

 private:
  float timer = 0;
};
