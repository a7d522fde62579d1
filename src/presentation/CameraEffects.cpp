/*
 * Turns camera shakes into pad rumbles and keeps a palette effect among a camera's effects. Both
 * parts hang on events of components beside them: the rumbler on the start of a shake, the palette
 * on the moment before drawing. There a change of palette is noticed by comparing it with the one
 * injected last.
 */
#include "presentation/CameraEffects.h"

#include <algorithm>

#include "core/Core.h"
#include "engine/picture/CameraRig.h"
#include "engine/scene/Time.h"
#include "input/InputManager.h"

DESCRIBE(CameraRumbler, FIELDS(ShortRumble, NormalRumble, LongRumble))
DESCRIBE(ScreenColorPalette, FIELDS(dithering, currentPalette))

// ---- CameraRumbler

void CameraRumbler::Begin() { Get<engine::CameraRig>()->OnShakeStarted.Add(this, &CameraRumbler::OnShakeStarted); }
void CameraRumbler::Tick() { RumbleCoolDown -= engine::Time::delta; }

void CameraRumbler::OnShakeStarted(float duration) {
  if (RumbleCoolDown > 0) return;
  const std::pair<const char*, RumbleData*> presets[] = {
      {"ShortRumble", ShortRumble}, {"NormalRumble", NormalRumble}, {"LongRumble", LongRumble}};
  for (const auto& [name, rumble] : presets) {
    if (!rumble) return engine::Error("CameraRumbler::OnShakeStarted: " + std::string(name) + " is null!");
    // With presets of 0.2, 0.5 and 1 second, a shake of 0.4 passes over the short one and takes
    // the normal one; a shake of 3 ends at the long one.
    if (duration > rumble->duration && rumble != LongRumble) continue;
    if (!Core::Input->AppliedRumbles().empty()) return;
    Core::Input->ApplyRumble(rumble);
    RumbleCoolDown = rumble->duration;
    return;
  }
}

// ---- ScreenColorPalette

void ScreenColorPalette::OnEnable() { Get<engine::Camera>()->BeforeDraw.Add(this, &ScreenColorPalette::BeforeDraw); }

void ScreenColorPalette::OnDisable() {
  engine::Camera& camera = *Get<engine::Camera>();
  camera.BeforeDraw.Remove(this, &ScreenColorPalette::BeforeDraw);
  std::erase(camera.effects, &material);
  // Forgotten, so that the first draw after enabling again puts the effect back into the list.
  lastInjectedPalette = nullptr;
}

// After all other effects.
void ScreenColorPalette::BeforeDraw() {
  if (currentPalette == lastInjectedPalette) return;
  auto& effects = Get<engine::Camera>()->effects;
  std::erase(effects, &material);
  lastInjectedPalette = currentPalette;
  if (!currentPalette) return;
  currentPalette->Inject(material, dithering);
  effects.emplace_back(&material);
}
