#pragma once
#include "engine/picture/Camera.h"
#include "screen/ScreenColorPaletteData.h"

// While it is enabled, a camera draws its picture through a material, after the effects that it already has.
// ScreenMaterialEffectsManager has the game camera's own effects, which change during play.
class CustomImageEffect : public engine::Component {
  COMPONENT(CustomImageEffect, engine::Component)
  // Authored.
  engine::Ref<engine::Camera> camera;  // none: the one on its object
  engine::Ref<engine::Material> material;

 protected:
  void OnEnable() override { AddEffect(); }
  void OnDisable() override { RemoveEffect(); }
  void AddEffect();
  void RemoveEffect();
};

// The shader "Custom/CRT" with its usual values.
class CRT : public CustomImageEffect {
  COMPONENT(CRT, CustomImageEffect)
 protected:
  void Wake() override;

 private:
  static constexpr const char* kShader = "Custom/CRT";
  engine::Material _own{kShader};
};

// The settings of one CRT filter that the player can choose in the options.
struct TelevisionPreset {
  RECORD(TelevisionPreset)
  std::string name;  // shown as it is in every language
  engine::Ref<engine::Material> material;
};

// The CRT filter of the options. Its camera is the one that fills the window, so that its lines are finer than the art.
class TelevisionFilter : public CustomImageEffect {
  COMPONENT(TelevisionFilter, CustomImageEffect)
  std::vector<TelevisionPreset> presets;  // authored

  void Load(const TelevisionPreset& preset);  // also enables it
};

// Reduces a camera's picture to the colours of one palette. Unused so far.
class ScreenColorPalette : public CustomImageEffect {
  COMPONENT(ScreenColorPalette, CustomImageEffect)
  // Authored. Without a material it takes "Effects_Nostalgia".
  bool dithering = false;
  engine::Ref<ScreenColorPaletteData> currentPalette;  // none: all colours

 protected:
  void Wake() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  void BeforeDraw();

  engine::Ref<ScreenColorPaletteData> lastInjectedPalette;
};
