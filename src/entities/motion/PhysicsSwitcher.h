#pragma once
#include "entities/motion/PlatformCharacterController.h"

// Turns a character's controller and collisions off while something else moves it: a ledge, a ladder, a cutscene.
class PhysicsSwitcher : public engine::Component {
  COMPONENT(PhysicsSwitcher, engine::Component)
  engine::Ref<SmartPlatformCollider> Collider;

  void EnablePhysics(bool enable);      // the PlatformCharacterController
  void EnableColliders(bool enable);    // the smart collider; disabling drops its moving platform
  void Enable2DCollision(bool enable);  // the smart collider's EnableCollision2D

 protected:
  void Wake() override;

 private:
  engine::Ref<PlatformCharacterController> _playerController;
};
