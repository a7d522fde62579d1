/*
 * Puts materials into a camera's list of effects and takes them out again as components are
 * switched on and off. The palette variant waits for the camera's next draw before it does so.
 */
#include "camera/CustomImageEffect.h"

DESCRIBE(CustomImageEffect, FIELDS(camera, material))
DESCRIBE(CRT)
DESCRIBE(TelevisionPreset, FIELDS(name, material))
DESCRIBE(TelevisionFilter, FIELDS(presets))
DESCRIBE(ScreenColorPalette, FIELDS(dithering, currentPalette))

void CustomImageEffect::AddEffect() {
  if (!camera) camera = Get<engine::Camera>();
  if (camera && material) camera->effects.push_back(material);
}

void CustomImageEffect::RemoveEffect() {
  if (camera && material) std::erase(camera->effects, material);
}

void CRT::Wake() {
  engine::Note(kShader);
  material = &_own;
}

void TelevisionFilter::Load(const TelevisionPreset& preset) {
  // RemoveEffect finds its entry by the current material, so the old one must be taken out before
  // the field changes.
  SetEnabled(false);
  material = preset.material;
  SetEnabled(true);
}

// ---- ScreenColorPalette

void ScreenColorPalette::Wake() {
  if (!camera) camera = Get<engine::Camera>();
  if (!material) material = engine::Assets::Get<engine::Material>("Effects_Nostalgia");
}

void ScreenColorPalette::OnEnable() { camera->BeforeDraw.Add(this, &ScreenColorPalette::BeforeDraw); }

void ScreenColorPalette::OnDisable() {
  camera->BeforeDraw.Remove(this, &ScreenColorPalette::BeforeDraw);
  RemoveEffect();
  // Forgetting the palette makes the next draw after enabling inject it and add the effect again.
  lastInjectedPalette = nullptr;
}

// The effect is there only while it has a palette.
void ScreenColorPalette::BeforeDraw() {
  if (currentPalette == lastInjectedPalette) return;
  RemoveEffect();
  lastInjectedPalette = currentPalette;
  if (!currentPalette || !material) return;
  currentPalette->Inject(*material, dithering);
  AddEffect();
}
