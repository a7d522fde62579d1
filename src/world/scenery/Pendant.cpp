/*
 * Turns each touch into one push of torque, whose sign comes from the player, not from what
 * touched.
 */
#include "world/scenery/Pendant.h"

#include "core/LogicManager.h"
#include "player/Zerizazu.h"

DESCRIBE(Pendant, FIELDS(force))

void Pendant::ContactEnter(engine::Collider&) {
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (player && rigidBody) rigidBody->AddTorque(player->Status.Orientation == EntityOrientation::Left ? -force : force);
}
