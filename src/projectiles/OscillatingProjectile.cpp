/*
 * Lets the straight flight move the shot and then replaces its height with a sine; Init must run
 * after the object is placed, since it records the centre of the swing.
 */
#include "projectiles/OscillatingProjectile.h"

#include <cmath>

#include "engine/math/Random.h"
#include "engine/scene/Time.h"

DESCRIBE(OscillatingProjectile, FIELDS(minAmplitude, maxAmplitude, minFrequency, maxFrequency))

void OscillatingProjectile::OnEnable() {
  amplitude = engine::Random::Range(minAmplitude, maxAmplitude);
  frequency = engine::Random::Range(minFrequency, maxFrequency);
}

void OscillatingProjectile::Init(const glm::vec3& direction, float speed) {
  StraightProjectile::Init(direction, speed);
  origin = Position();
}

void OscillatingProjectile::OnUpdate() {
  StraightProjectile::OnUpdate();
  // The phase comes from the shared clock, not from the launch, so a shot may start anywhere in
  // its swing. The vertical part of the velocity has no effect.
  SetPosition({Position().x, origin.y + amplitude * float(std::sin(engine::Time::clock * frequency)), 0});
}
