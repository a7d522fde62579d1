#pragma once
#include "engine/scene/Component.h"

// In a scene that has it, the Escape key fades out and leads to the main menu.
class Escape : public engine::Component {
  COMPONENT(Escape, engine::Component)
 protected:
  void Tick() override;

 private:
  engine::Sequence Leave();
  bool pressed = false;
};
