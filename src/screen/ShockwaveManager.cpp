#include "screen/ShockwaveManager.h"

#include "core/util/GameplayUtils.h"
#include "engine/math/Motion.h"

DESCRIBE(ShockwaveManager, FIELDS(curve, shockWaveMaterial))

static constexpr float kNoWave = -0.2f;

void ShockwaveManager::Begin() { shockWaveMaterial->Set("_Radius", kNoWave); }

void ShockwaveManager::SetCenter(const glm::vec3& worldpos) {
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
  shockWaveMaterial->Set("_Radius", kNoWave);
}

void ShockwaveManager::Grow(float share) {
  shockWaveMaterial->Set("_Radius", engine::Lerp(_minRadius, _maxRadius, std::clamp(share, 0.f, 1.f)));
  SetCenter(lastWorldPos);  // the camera moves on
}
