#pragma once
#include "engine/scene/Component.h"

// Catches a ledge that the player falls past: what others ask of it.
class GrabCliffLede : public engine::Component {
 public:
  virtual void ReleaseCliffLede() = 0;
};
