#pragma once
#include "engine/scene/Component.h"
#include "input/RumbleSystem.h"

// Rumbles the pad whenever the camera shakes. It sits on the camera.
class CameraRumbler : public engine::Component {
  COMPONENT(CameraRumbler, engine::Component)
  // Authored. The first one that lasts as long as the shake is taken, else the last.
  engine::Ref<RumbleData> ShortRumble, NormalRumble, LongRumble;
  float RumbleCoolDown = 0;  // seconds until the next one may begin

  void OnShakeStarted(float duration);

 protected:
  void Begin() override;
  void Tick() override;
};
