#pragma once
#include "projectiles/Projectile.h"

// Flies sideways while its height swings on a sine around the height of its launch.
class OscillatingProjectile : public StraightProjectile {
  COMPONENT(OscillatingProjectile, StraightProjectile)
  // Authored; each launch draws its values from these ranges.
  float minAmplitude = 0, maxAmplitude = 1;  // units
  float minFrequency = 0, maxFrequency = 1;  // radians a second

  using StraightProjectile::Init;
  void Init(const glm::vec3& direction, float speed) override;

 protected:
  void OnEnable() override;
  void OnUpdate() override;

 private:
  float amplitude = 1, frequency = 1;
  glm::vec2 origin{0};
};
