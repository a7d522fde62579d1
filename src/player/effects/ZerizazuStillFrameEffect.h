#pragma once
#include "effects/SimpleVFX.h"

// A translucent copy of the player's current picture that swells and fades.
class ZerizazuStillFrameEffect : public SimpleVFX {
  COMPONENT(ZerizazuStillFrameEffect, SimpleVFX)
  float duration = 0.3f;  // authored
  void OnObjectReuse() override;
};
