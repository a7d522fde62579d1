/*
 * Eases the picture down to the ground probed below the entity, and back up once it leaves the
 * slope.
 */
#include "player/effects/SlopeFooting.h"

#include <algorithm>

#include "core/util/GameplayUtils.h"
#include "engine/scene/Time.h"
#include "entities/Entity.h"

DESCRIBE(SlopeFooting, FIELDS(Ground))

void SlopeFooting::OnUpdate() {
  const bool onSlope = EntityOwner->Status.IsGrounded && std::abs(EntityOwner->SlopeAngle) > 1;
  if (!onSlope && _depth == 0) return;
  const engine::Hit below = onSlope ? ProbeGround(EntityOwner->Position(), kDeepest, Ground) : engine::Hit();
  const float step = kSpeed * engine::Time::delta;
  // At 60 frames a second a step is about 0.067 units, so the full 0.45 takes seven frames.
  _depth += std::clamp((below ? below.distance : 0) - _depth, -step, step);
  Host().SetLocalPosition({0, -SnapToGrid(_depth), 0});
}
