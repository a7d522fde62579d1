#pragma once
#include "engine/scene/Component.h"

namespace engine {

// A component that takes its turn among the animators, parents before children.
class Animated : public Component {
  COMPONENT(Animated, Component)

 protected:
  void OnEnable() override;
  void OnDisable() override;
  virtual void Advance() = 0;

 private:
  friend class Animators;
  int _depth = 0;  // how many parents its object has
};

}  // namespace engine
