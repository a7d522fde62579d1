#pragma once
#include "engine/picture/Camera.h"
#include "input/RumbleSystem.h"
#include "screen/ScreenColorPaletteData.h"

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

// Reduces a camera's picture to the colours of one palette.
class ScreenColorPalette : public engine::Component {
  COMPONENT(ScreenColorPalette, engine::Component)
  // Authored.
  bool dithering = false;
  engine::Ref<ScreenColorPaletteData> currentPalette;  // none: all colours
  engine::Ref<engine::Material> material;              // none: "Effects_Nostalgia"

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  void BeforeDraw();

  engine::Ref<ScreenColorPaletteData> lastInjectedPalette;
};

// Copies the upper part of each picture into a texture for water reflections. It is off until something needs it.
class CameraTextureHolder : public engine::Component {
  COMPONENT(CameraTextureHolder, engine::Component)
  // Authored.
  engine::Ref<engine::RenderTexture> _renderTexture;  // takes it at its lower edge
  float distanceFactor = 0.5f;                        // the share of the picture's height below that part

 protected:
  void Wake() override;

 private:
  void AfterDraw();
  engine::Ref<engine::Camera> _camera;
};

// The settings of one CRT filter that the player can choose in the options.
struct TelevisionPreset {
  RECORD(TelevisionPreset)
  std::string name;
  engine::Ref<engine::Material> material;
};

// Draws the game through a CRT filter. Loading a preset switches it on.
class TelevisionFilter : public engine::Component {
  COMPONENT(TelevisionFilter, engine::Component)
  // Authored.
  engine::Ref<engine::Camera> camera;  // the one that fills the window, so that its lines are finer than the art
  std::vector<TelevisionPreset> presets;

  void Load(const TelevisionPreset& preset);

 protected:
  void OnDisable() override { Remove(); }

 private:
  void Remove();
  engine::Ref<engine::Material> _shown;
};
