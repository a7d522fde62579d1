/*
 * Grows the light from initialRadius to maxRadius, then hands over to an endless tween that
 * shrinks it and back.
 */
#include "world/scenery/RarazodMaskLight.h"

#include "engine/tween/Tween.h"

DESCRIBE(RarazodMaskLight, FIELDS(initialRadius, timeToMaxRadius, maxRadius, fluctuation, fluctuationTime))

void RarazodMaskLight::OnEnable() {
  // Scales are diameters, so each radius is doubled: 3 becomes 6.
  Host().SetLocalScale(glm::vec3(2 * initialRadius));
  engine::Tween::Scale(Host(), 2 * maxRadius, timeToMaxRadius,
                       {.ease = engine::Ease::OutQuad, .onComplete = {this, &RarazodMaskLight::Breathe}});
}

void RarazodMaskLight::Breathe() {
  engine::Tween::Scale(
      Host(), 2 * (maxRadius - fluctuation), fluctuationTime,
      {.ease = engine::Ease::InOutQuad, .delay = 0.6f, .loops = engine::kEndless, .loopType = engine::LoopType::Yoyo});
}

// The breathing never ends by itself, and would otherwise run on beside the next swelling.
void RarazodMaskLight::OnDisable() { engine::Tween::Kill(Host()); }
