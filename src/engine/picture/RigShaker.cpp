#include "engine/picture/RigShaker.h"

#include "engine/math/Affine.h"
#include "engine/math/Motion.h"
#include "engine/math/Random.h"
#include "engine/picture/Camera.h"
#include "engine/scene/Time.h"

namespace engine {

DESCRIBE(RigShake, FIELDS(seconds, strength, vibrato, randomness, angle, rotation, smoothness, realTime))

// How far the picture moves at most, in units. Where light and dark stand side by side, each wider swing is a flash;
// shakes of a second or more have so many that they can harm, and so have many short ones in a row.
constexpr float kFarthest = 0.3f, kFarthestOfLong = 0.05f;
static float Farthest(const RigShake& shake) { return shake.seconds < 1 ? kFarthest : kFarthestOfLong; }

// After some shaking, the next shakes are narrower. One that runs already stays as wide as it began.
constexpr float kUntilTired = 0.25f;  // seconds of shaking
constexpr float kUntilRested = 1.2f;  // seconds without any

static glm::vec2 Within(float farthest, glm::vec2 way) {
  const float length = glm::length(way);
  return length > farthest ? way * (farthest / length) : way;
}

void RigShaker::Shake(std::string_view preset) {
  const auto found = shakes.find(std::string(preset));
  if (found == shakes.end()) return WarnOnce("the camera has no shake \"" + std::string(preset) + '"');
  Shake(found->second);
}

void RigShaker::Shake(const RigShake& shake) {
  if (!_shakesEnabled || shake.seconds <= 0) return;
  _shakings.push_back({shake, std::min(Farthest(shake), glm::mix(kFarthest, kFarthestOfLong, _tired))});
  OnShakeStarted(shake.seconds);
}

void RigShaker::StopShaking() {
  _shakings.clear();
  _tired = 0;
  if (_shaken) _shaken->shakeOffset = {}, _shaken->shakeRotation = 0;
}

void RigShaker::SetShakesEnabled(bool on) {
  _shakesEnabled = on;
  if (!on) StopShaking();
}

// Back and forth, each swing weaker than the one before.
void RigShaker::Swing(Shaking& shaking) {
  const RigShake& shake = shaking.shake;
  const float left = 1 - shaking.time / shake.seconds, way = shaking.swings++ % 2 ? -left : left;
  const float angle = shake.angle + Random::Range(-180.f, 180.f) * shake.randomness;
  const glm::vec2 turned = Affine::Of({}, angle) * shake.strength;
  shaking.swing = glm::vec3(turned, shake.rotation) * way;
}

void RigShaker::AdvanceShakes(Camera& camera) {
  if (_shakings.empty()) {
    _tired = std::max(_tired - Time::unscaledDelta / kUntilRested, 0.f);
    return;
  }
  _shaken = &camera;
  glm::vec3 all(0);
  float farthest = kFarthest, widest = 0;
  float shaken = 0;  // seconds; none in a pause
  for (Shaking& shaking : _shakings) {
    const RigShake& shake = shaking.shake;
    farthest = std::min(farthest, Farthest(shake));
    const float left = 1 - shaking.time / shake.seconds;
    const float delta = shake.realTime || shakesInRealTime ? Time::unscaledDelta : Time::delta;
    while (float(shaking.swings) <= shaking.time / shake.seconds * float(shake.vibrato)) Swing(shaking);
    shaking.time += delta;
    shaken = std::max(shaken, delta);
    if (shake.smoothness > 0)
      shaking.lag = SmoothDamp(shaking.lag, shaking.swing, shaking.speed, shake.smoothness,
                               std::numeric_limits<float>::infinity(), delta);
    else
      shaking.lag = shaking.swing;
    const glm::vec2 one = Within(shaking.farthest * left, shaking.lag);  // the widest fade, too
    widest = std::max(widest, glm::length(one));
    all += glm::vec3(one, shaking.lag.z);
  }
  _tired = std::min(_tired + shaken / kUntilTired, 1.f);
  std::erase_if(_shakings, [](const Shaking& one) { return one.time >= one.shake.seconds - Time::kSlack; });
  _shaken->shakeOffset = _shakings.empty() ? glm::vec2(0) : Within(std::min(farthest, widest), all);
  _shaken->shakeRotation = _shakings.empty() ? 0 : all.z;
}

}  // namespace engine
