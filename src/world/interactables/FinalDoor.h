#pragma once
#include "engine/scene/Component.h"

// A trigger that fades out and loads the attract scene when the player holds up inside it. Unused so far.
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
