#pragma once
#include "effects/SimpleVFX.h"

// The player as it stood a moment ago: it swells a little and is gone.
class ZerizazuStillFrameEffect : public SimpleVFX {
  COMPONENT(ZerizazuStillFrameEffect, SimpleVFX)
  float duration = 0.3f;  // authored
  void OnObjectReuse() override;
};
