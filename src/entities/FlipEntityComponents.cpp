/*
 * Compares the owner's facing with the last one handled at each update and rescales the objects
 * only after a change, so the authored scale stands until the first turn.
 */
#include "entities/FlipEntityComponents.h"

#include "core/util/GameplayUtils.h"
#include "entities/Entity.h"

DESCRIBE(FlipEntityComponents, FIELDS(EntityComponents))

void FlipEntityComponents::OnAwake() { _prevOrientation = EntityOwner->Status.Orientation; }

void FlipEntityComponents::OnUpdate() {
  _currentOrientation = EntityOwner->Status.Orientation;
  if (_currentOrientation != _prevOrientation) FlipComponents();
}

void FlipEntityComponents::FlipComponents() {
  SetXRotateScale(SignOf(_currentOrientation));
  _prevOrientation = _currentOrientation;
}

void FlipEntityComponents::SetXRotateScale(float xRotateScale) {
  // Replaces the whole scale, so authored sizes are not kept.
  for (engine::Object* object : EntityComponents)
    if (object) object->SetLocalScale({xRotateScale, 1, 0});
}
