#pragma once
#include "engine/picture/Camera.h"
#include "input/RumbleSystem.h"
#include "presentation/ScreenColorPaletteData.h"

// On the camera: whenever it shakes, the pad does.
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

// On a camera: leaves its picture the colours of one palette.
class ScreenColorPalette : public engine::Component {
  COMPONENT(ScreenColorPalette, engine::Component)
  // Authored.
  bool dithering = false;
  engine::Ref<ScreenColorPaletteData> currentPalette;  // none: all colours

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  void BeforeDraw();

  engine::Material material{"effects/palette"};
  engine::Ref<ScreenColorPaletteData> lastInjectedPalette;
};
