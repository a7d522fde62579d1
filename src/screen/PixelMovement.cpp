/*
 * Both components snap in LateTick, so that movement made earlier in the frame is included in the
 * rounded position.
 */
#include "screen/PixelMovement.h"

#include "core/util/GameplayUtils.h"

DESCRIBE(PixelMovement)
DESCRIBE(PixelPivotMovement, FIELDS(target))

void PixelMovement::LateTick() { GOUtil::PixelPerfectPosition(Host()); }

void PixelPivotMovement::LateTick() {
  if (target) return GOUtil::PixelPerfectPosition(Host());
  for (engine::Object* child : Host().Children()) GOUtil::PixelPerfectPosition(*child);
}
