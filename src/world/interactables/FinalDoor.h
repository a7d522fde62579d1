#pragma once
#include "engine/scene/Component.h"

// The door at the end of everything. Who looks up before it leaves the game's world.
class FinalDoor : public engine::Component {
  COMPONENT(FinalDoor, engine::Component)
 protected:
  void ContactEnter(engine::Collider& other) override;
  void ContactExit(engine::Collider& other) override;
  void Tick() override;

 private:
  engine::Sequence Leave();
  bool used = false, inside = false;
};
