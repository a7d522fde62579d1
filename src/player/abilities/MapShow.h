#pragma once
#include "core/Trait.h"

class Level;

// The map grows with every few steps of the player.
class MapShow : public Trait {
  COMPONENT(MapShow, Trait)
  // Authored.
  float updateTime = 0.2f;     // between two looks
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
