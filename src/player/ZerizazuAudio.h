#pragma once
#include "engine/scene/Component.h"

// The player's sounds: what others ask of it.
class ZerizazuAudio : public engine::Component {
 public:
  virtual void PlayLandingForward() = 0;
  virtual void PlaySimpleHitToEnemy() = 0;
};
