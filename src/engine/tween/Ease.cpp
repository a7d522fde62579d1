#include "engine/tween/Ease.h"

#include <cmath>
#include <numbers>

#include "engine/math/Curve.h"

namespace engine {

// Each family is defined by its In ease. Out is the same backwards, InOut half of In followed by half of Out.
enum class Family { Sine, Quad, Cubic, Quart, Quint, Expo, Circ, Back, Elastic, Bounce };

static float Bounce(float left) {
  // Each bounce is a parabola half as long as the one before.
  constexpr float kBounces[][2] = {{1.f / 11, 1.f / 64}, {3.f / 11, 1.f / 16}, {7.f / 11, 1.f / 4}};
  float from = 0;
  for (const auto& [end, height] : kBounces) {
    if (left < end) {
      const float middle = (from + end) / 2, half = (end - from) / 2;
      return height * (1 - (left - middle) * (left - middle) / (half * half));
    }
    from = end;
  }
  const float falling = (1 - left) * 11 / 4;
  return 1 - falling * falling;
}

static float In(Family family, float share, float overshoot) {
  constexpr float kPi = std::numbers::pi_v<float>;
  switch (family) {
    case Family::Sine:
      return 1 - std::cos(share * kPi / 2);
    case Family::Quad:
      return share * share;
    case Family::Cubic:
      return share * share * share;
    case Family::Quart:
      return share * share * share * share;
    case Family::Quint:
      return share * share * share * share * share;
    case Family::Expo:
      return (std::exp2(10 * share) - 1) / 1023;
    case Family::Circ:
      return 1 - std::sqrt(1 - share * share);
    case Family::Back:
      return share * share * ((overshoot + 1) * share - overshoot);
    case Family::Elastic: {
      constexpr float kPeriod = 0.3f;
      const float swing = std::fmax(overshoot, 1.f);
      const float shift = kPeriod / (2 * kPi) * std::asin(1 / swing);
      return -swing * std::exp2(10 * (share - 1)) * std::sin((share - 1 - shift) * 2 * kPi / kPeriod);
    }
    case Family::Bounce:
      return Bounce(share);
  }
  return share;
}

float Easing::At(float share) const {
  if (curve) return curve->At(share);
  if (share <= 0) return 0;
  if (share >= 1) return 1;
  if (ease == Ease::Linear) return share;
  const int number = int(ease) - 1;
  const auto family = Family(number / 3);
  const float swing = family == Family::Elastic && overshoot == kUsualOvershoot ? 1 : overshoot;
  switch (number % 3) {
    case 0:
      return In(family, share, swing);
    case 1:
      return 1 - In(family, 1 - share, swing);
    default:
      // Each half has only half the time, so its overshoot must be larger to look the same.
      const float wide = family == Family::Back ? swing * 1.525f : swing;
      return share < 0.5f ? In(family, share * 2, wide) / 2 : 1 - In(family, 2 - share * 2, wide) / 2;
  }
}

}  // namespace engine
