#pragma once
#include "engine/scene/Component.h"

// The flash when one move cuts another short: what others ask of it.
class ZerizazuCancelEffect : public engine::Component {
 public:
  virtual void PlayCancelEffect() = 0;
};
