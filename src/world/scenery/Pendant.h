#pragma once
#include "engine/physics/Body.h"

// A hanging ornament. Whatever enters its trigger makes it swing, in the direction that the player faces.
class Pendant : public engine::Component {
  COMPONENT(Pendant, engine::Component)
  float force = 10;  // authored; the torque of one touch

 protected:
  void Begin() override { rigidBody = Get<engine::Body>(); }
  void ContactEnter(engine::Collider& other) override;

 private:
  engine::Ref<engine::Body> rigidBody;
};
