#pragma once
#include "engine/math/Curve.h"
#include "engine/picture/Camera.h"

// Distorts the picture with a ring that spreads from a world position.
class ShockwaveManager : public engine::Component {
  COMPONENT(ShockwaveManager, engine::Component)
  // Authored.
  engine::Curve curve = engine::Curve::Linear();
  engine::Ref<engine::Material> shockWaveMaterial;

  // Radii are shares of the screen's height.
  void Shockwave(const glm::vec3& worldpos, float maxSeconds, float minScreenRadius, float maxScreenRadius);
  void SetCenter(const glm::vec3& worldpos);

 protected:
  void Begin() override;

 private:
  engine::Sequence ShockWaveEffect(float seconds);
  void Grow(float share);
  void SetRadius(float radius);  // a share of the screen's height

  glm::vec3 lastWorldPos{0};
  float _minRadius = 0, _maxRadius = 0;
  engine::SequenceHandle _wave;
};
