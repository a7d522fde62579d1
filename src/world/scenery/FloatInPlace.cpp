#include "engine/tween/Tween.h"

// Lets its object sink and rise again without end.
class FloatInPlace : public engine::Component {
  COMPONENT(FloatInPlace, engine::Component)
  // Authored.
  float loopDuration = 0;         // seconds, one way
  float oscillationDistance = 0;  // units

 protected:
  void Begin() override {
    if (loopDuration <= 0) return;
    swayTween = engine::Tween::MoveLocalY(
        Host(), Host().LocalPosition().y - oscillationDistance, loopDuration,
        {.ease = engine::Ease::InOutQuad, .loops = engine::kEndless, .loopType = engine::LoopType::Yoyo});
  }

 private:
  engine::Tween swayTween;
};

DESCRIBE(FloatInPlace, FIELDS(loopDuration, oscillationDistance))
