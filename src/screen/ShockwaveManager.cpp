/*
 * Drives a ring of distortion through the parameters of one material. Shockwave() starts a timed
 * sequence that calls Grow(), which sets the radius and places the centre again. At the end the
 * radius drops below zero, which marks the material idle.
 */
#include "screen/ShockwaveManager.h"

#include "core/util/GameplayUtils.h"
#include "engine/math/Motion.h"

DESCRIBE(ShockwaveManager, FIELDS(curve, shockWaveMaterial))

static constexpr float kNoWave = -0.2f;

void ShockwaveManager::Begin() { SetRadius(kNoWave); }

void ShockwaveManager::SetRadius(float radius) {
  shockWaveMaterial->Set("_Radius", radius);
  shockWaveMaterial->idle = radius <= 0;
}

void ShockwaveManager::SetCenter(const glm::vec3& worldpos) {
  // Kept even without a camera, so that Grow() can try again.
  lastWorldPos = worldpos;
  const engine::Camera* camera = Get<engine::Camera>();
  if (!camera) return;
  const glm::vec2 center = camera->ToView(worldpos);
  shockWaveMaterial->Set("_CenterX", center.x);
  shockWaveMaterial->Set("_CenterY", center.y);
}

void ShockwaveManager::Shockwave(const glm::vec3& worldpos, float maxSeconds, float minScreenRadius,
                                 float maxScreenRadius) {
  _minRadius = minScreenRadius, _maxRadius = maxScreenRadius;
  SetCenter(worldpos);
  _wave.Stop();
  Start(ShockWaveEffect(maxSeconds), _wave);
}

engine::Sequence ShockwaveManager::ShockWaveEffect(float seconds) {
  const engine::Callback<float> grow(this, &ShockwaveManager::Grow);
  co_await GameplayUtils::LerpOver(seconds, curve, grow);
  SetRadius(kNoWave);
}

void ShockwaveManager::Grow(float share) {
  // With bounds of 0.1 and 0.5, a share of 0.25 gives a radius of 0.2; the clamp holds a share
  // outside 0 to 1 at the nearer bound.
  SetRadius(engine::Lerp(_minRadius, _maxRadius, std::clamp(share, 0.f, 1.f)));
  SetCenter(lastWorldPos);  // the camera moves on
}
