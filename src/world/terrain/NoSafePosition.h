#pragma once
#include "engine/scene/Component.h"

// Ground that carries one of these can give way: nobody is put back on it after a death.
class INoSafePosition {
 public:
  virtual ~INoSafePosition() = default;
};

class NoSafePosition : public engine::Component, public INoSafePosition {
  COMPONENT(NoSafePosition, engine::Component)
};
