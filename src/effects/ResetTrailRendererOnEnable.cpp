/*
 * Empties the trail at both enable and disable, if there is one.
 */
#include "effects/ResetTrailRendererOnEnable.h"

#include "engine/picture/Strip.h"

DESCRIBE(ResetTrailRendererOnEnable)

void ResetTrailRendererOnEnable::Clean() {
  if (auto* trail = Get<engine::TrailRenderer>()) trail->Clear();
}
