#pragma once
#include "entities/motion/PlatformCharacterController.h"

// Holds a character while something else moves it: a ledge, a ladder's end, a cutscene.
class PhysicsSwitcher : public engine::Component {
  COMPONENT(PhysicsSwitcher, engine::Component)
  engine::Ref<SmartPlatformCollider> Collider;

  void EnablePhysics(bool enable);      // whether it walks and falls
  void EnableColliders(bool enable);    // whether anything keeps it out of walls; off, it forgets its platform
  void Enable2DCollision(bool enable);  // whether walls exist for it

 protected:
  void Wake() override;

 private:
  engine::Ref<PlatformCharacterController> _playerController;
};
