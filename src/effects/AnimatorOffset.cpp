#include "engine/animation/Animator.h"
#include "engine/math/Random.h"

// Gives the animator on its object a speed of its own, so that copies of one thing run out of step.
class AnimatorOffset : public engine::Component {
  COMPONENT(AnimatorOffset, engine::Component)
  float minOffset = -0.2f, maxOffset = 0.1f;  // authored: added to a speed of 1

 protected:
  void Wake() override {
    if (auto* animator = Get<engine::Animator>()) animator->speed = 1 + engine::Random::Range(minOffset, maxOffset);
  }
};

DESCRIBE(AnimatorOffset, FIELDS(minOffset, maxOffset))
