#pragma once
#include "world/interactables/Interactable.h"

// The portal to a challenge, in an ordinary level. The player spawns here when he returns.
class VevidaPortal : public Interactable {
  COMPONENT(VevidaPortal, Interactable)
  EntityOrientation Orientation() const { return orientation; }
  bool IsIgnoringPersistence() const override { return true; }
};

// Marks where the player spawns in a challenge level.
class VevidaStart : public Interactable {
  COMPONENT(VevidaStart, Interactable)
  EntityOrientation spawnOrientation = EntityOrientation::Right;  // authored
  bool IsIgnoringPersistence() const override { return true; }
};
