/*
 * Remembers the drift that each particle system starts with, and in each frame sets drift and
 * emission rate from the wind zone's horizontal force. When a disabled wind is to stop them, the
 * starting values are restored once.
 */
#include "world/scenery/WindAreaParticleEffector.h"

#include "engine/math/Motion.h"
#include "engine/tween/Tween.h"

DESCRIBE(WindAreaParticleEffector,
         FIELDS(psList, changeEmissionRate, maxRate, minRate, maxForce, stopIfWindDisabled, modifyXMultiplierRelatively,
                xMultiplierFactor, resetMultiplierSmoothly, lerpTime))

void WindAreaParticleEffector::Begin() {
  // An empty entry still takes a place, as Tick uses one index for both lists.
  for (const engine::Particles* particles : psList) startingXMultipliers.push_back(particles ? particles->wind.x : 0);
}

void WindAreaParticleEffector::Tick() {
  if (!_windZone) return;
  const bool follows = !stopIfWindDisabled || !_windZone->IsWindDisabled();
  // Lets one more frame through after the wind stops, for the Reset. Without this, a smooth reset
  // would start a new tween in every frame.
  if (!std::exchange(resetPending, follows) && !follows) return;
  for (size_t i = 0; i < psList.size(); ++i) {
    if (!psList[i]) continue;
    if (follows)
      Bend(*psList[i], startingXMultipliers[i], _windZone->GetWindForce().x);
    else
      Reset(*psList[i], startingXMultipliers[i]);
  }
}

void WindAreaParticleEffector::Bend(engine::Particles& particles, float startingDrift, float force) const {
  // The abs leaves the direction to the wind alone: a drift of -2 in a force of 10 becomes 2 * 10
  // * 0.2 = 4.
  particles.wind.x = modifyXMultiplierRelatively ? std::abs(startingDrift) * force * xMultiplierFactor : force;
  SetRate(particles, force);
}

void WindAreaParticleEffector::Reset(engine::Particles& particles, float startingDrift) const {
  if (modifyXMultiplierRelatively && resetMultiplierSmoothly) {
    engine::Particles* drifting = &particles;
    engine::Tween::Value(
        drifting, [drifting] { return drifting->wind.x; }, [drifting](float x) { drifting->wind.x = x; }, startingDrift,
        lerpTime);
  } else {
    particles.wind.x = startingDrift;
  }
  SetRate(particles, xMultiplierFactor != 0 ? 1 / xMultiplierFactor : 0);  // the force that gives their own drift
}

void WindAreaParticleEffector::SetRate(engine::Particles& particles, float force) const {
  // A force of 7.5 out of 15 is half, in either direction; stronger winds count as full.
  const float share = maxForce > 0 ? std::min(std::abs(force) / maxForce, 1.f) : 1;
  if (changeEmissionRate) particles.rate = engine::Lerp(minRate, maxRate, share);
}
