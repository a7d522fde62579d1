#pragma once
#include "core/GameSystem.h"

// The game system that shows the camera's debug display on demand.
class CamerasManager : public GameSystem {
 public:
  void OnGUI() override;
};
