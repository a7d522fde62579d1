#pragma once
#include "engine/scene/Component.h"

// Ground with such a component is never recorded as the player's last safe position, since it may move or give way.
class INoSafePosition {
 public:
  virtual ~INoSafePosition() = default;
};

class NoSafePosition : public engine::Component, public INoSafePosition {
  COMPONENT(NoSafePosition, engine::Component)
};
