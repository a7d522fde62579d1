/*
 * Forwards three independent switches to the character's controller and smart collider, which Wake
 * looks up, so they may be called only after it.
 */
#include "entities/motion/PhysicsSwitcher.h"

DESCRIBE(PhysicsSwitcher, CALLS(EnablePhysics, EnableColliders, Enable2DCollision))

void PhysicsSwitcher::Wake() {
  Collider = Get<SmartPlatformCollider>();
  _playerController = Get<PlatformCharacterController>();
}

void PhysicsSwitcher::EnablePhysics(bool enable) { _playerController->SetEnabled(enable); }
void PhysicsSwitcher::EnableColliders(bool enable) { Collider->SetEnabled(enable); }
void PhysicsSwitcher::Enable2DCollision(bool enable) { Collider->EnableCollision2D = enable; }
