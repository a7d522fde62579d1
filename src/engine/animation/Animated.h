#pragma once
#include "engine/scene/Component.h"

namespace engine {

// The base of Animator and Timeline. Advance is called once a frame, on parents before their children.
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
