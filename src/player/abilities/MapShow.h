#pragma once
#include "core/Trait.h"

class Level;

// Reveals the map cell that the player is in, whenever he has moved far enough.
class MapShow : public Trait {
  COMPONENT(MapShow, Trait)
  // Authored.
  float updateTime = 0.2f;     // seconds between two checks
  float minMovementToDig = 5;  // units

 protected:
  void OnAwake() override;
  void OnUpdate() override;

 private:
  void OnLevelLoaded(Level*, Level*) { forceUpdate = true; }

  bool forceUpdate = true;
  float currentWaitTime = 0;
  glm::vec3 lastDigPos{0};
};
