#pragma once

namespace engine {
class Curve;

// The easing functions. Files use these names.
enum class Ease {
  Linear,
  InSine,
  OutSine,
  InOutSine,
  InQuad,
  OutQuad,
  InOutQuad,
  InCubic,
  OutCubic,
  InOutCubic,
  InQuart,
  OutQuart,
  InOutQuart,
  InQuint,
  OutQuint,
  InOutQuint,
  InExpo,
  OutExpo,
  InOutExpo,
  InCirc,
  OutCirc,
  InOutCirc,
  InBack,
  OutBack,
  InOutBack,
  InElastic,
  OutElastic,
  InOutElastic,
  InBounce,
  OutBounce,
  InOutBounce
};

// A named ease, or an authored curve from 0 to 1. The curve is copied when the tween starts.
struct Easing {
  static constexpr float kUsualOvershoot = 1.70158f;

  Ease ease = Ease::OutQuad;
  float overshoot = kUsualOvershoot;  // of the Back eases; of the Elastic ones how far they swing, at least 1
  const Curve* curve = nullptr;

  constexpr Easing() = default;
  constexpr Easing(Ease named, float itsOvershoot = kUsualOvershoot) : ease(named), overshoot(itsOvershoot) {}
  constexpr Easing(const Curve& authored) : curve(&authored) {}

  float At(float share) const;  // 0 at 0, 1 at 1
};

}  // namespace engine
