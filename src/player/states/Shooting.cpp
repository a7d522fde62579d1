/*
 * Halts the player for a ranged attack: on the ground by cutting his horizontal speed, in the air
 * by also removing gravity and keeping his horizontal velocity aside until Exit.
 */
#include "player/states/Shooting.h"

#include "entities/motion/PlatformCharacterController.h"
#include "player/AnimatorInyector.h"
#include "player/shots/RangeAttack.h"
#include "player/sword/ZerizazuAttack.h"

DESCRIBE(GroundRangeAttackBehaviour)
DESCRIBE(MidAirRangeAttackBehaviour)

static PlatformCharacterPhysics& PhysicsOf(const Zerizazu& player) {
  return player.PlatformCharacterController->PlatformCharacterPhysics();
}

void GroundRangeAttackBehaviour::Enter() {
  PhysicsOf(*_zerizazu).SetHSpeed(0);
  _blocker.Hold();
}

void GroundRangeAttackBehaviour::Exit() {
  _blocker.Release();
  if (_zerizazu->RangeAttack) _zerizazu->RangeAttack->StopCastRangeAttack();
}

void MidAirRangeAttackBehaviour::Enter() {
  PlatformCharacterPhysics& physics = PhysicsOf(*_zerizazu);
  // Has to be read before the base Enter sets the horizontal speed to 0. A velocity of (4, -7, 0)
  // is kept as (4, 0, 0), so he starts falling afresh afterwards.
  _accumulatedVelocity = physics.Velocity() * glm::vec3(1, 0, 1);
  GroundRangeAttackBehaviour::Enter();
  physics.SetGravity({});
  physics.SetVSpeed(0);
  _zerizazu->AnimatorInyector->ResetStuntByFall();
}

void MidAirRangeAttackBehaviour::Update(float) { PhysicsOf(*_zerizazu).SetVelocity({}); }

void MidAirRangeAttackBehaviour::Exit() {
  PhysicsOf(*_zerizazu).SetGravity({0, -9.8f, 0});
  PhysicsOf(*_zerizazu).SetVelocity(_accumulatedVelocity);
  GroundRangeAttackBehaviour::Exit();
}
