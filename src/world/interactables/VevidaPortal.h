#pragma once
#include "world/interactables/Interactable.h"

// Stands in an ordinary level. Who comes back from a challenge arrives at it.
class VevidaPortal : public Interactable {
  COMPONENT(VevidaPortal, Interactable)
  EntityOrientation Orientation() const { return orientation; }
  bool IsIgnoringPersistence() const override { return true; }
};

// Where a challenge level begins.
class VevidaStart : public Interactable {
  COMPONENT(VevidaStart, Interactable)
  EntityOrientation spawnOrientation = EntityOrientation::Right;  // authored
  bool IsIgnoringPersistence() const override { return true; }
};
