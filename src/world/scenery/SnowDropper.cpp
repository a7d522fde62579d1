/*
 * Looks for the player again in LateTick if Begin found none. Once he is dead, the object stays
 * where it last followed him.
 */
#include "world/scenery/SnowDropper.h"

#include "core/LogicManager.h"
#include "player/Zerizazu.h"

DESCRIBE(SnowDropper, FIELDS(isAtPlayerPosition, maxHeight))

void SnowDropper::Begin() {
  _zerizazu = Core::Logic->Zerizazu;
  if (_zerizazu && !isAtPlayerPosition) keepPosition(_zerizazu->Position());
}

void SnowDropper::LateTick() {
  if (!_zerizazu) _zerizazu = Core::Logic->Zerizazu;
  if (_zerizazu && !_zerizazu->Status.Dead) keepPosition(_zerizazu->Position());
}
