/*
 * Reacts to a camera's events with four separate components. A starting shake makes the pad
 * rumble, and a finished picture is partly copied into a texture. The palette and the television
 * filter both work by putting a material into the camera's list of effects, and each takes its own
 * out again when it is disabled or changed.
 */
#include "camera/CameraEffects.h"

#include <algorithm>
#include <cmath>

#include "core/Core.h"
#include "engine/picture/CameraRig.h"
#include "engine/picture/Painter.h"
#include "engine/scene/Time.h"
#include "input/InputManager.h"

DESCRIBE(CameraRumbler, FIELDS(ShortRumble, NormalRumble, LongRumble))
DESCRIBE(ScreenColorPalette, FIELDS(dithering, currentPalette, material))
DESCRIBE(CameraTextureHolder, FIELDS(_renderTexture, distanceFactor))
DESCRIBE(TelevisionPreset, FIELDS(name, material))
DESCRIBE(TelevisionFilter, FIELDS(camera, presets))

// ---- CameraRumbler

void CameraRumbler::Begin() { Get<engine::CameraRig>()->OnShakeStarted.Add(this, &CameraRumbler::OnShakeStarted); }
void CameraRumbler::Tick() { RumbleCoolDown -= engine::Time::delta; }

void CameraRumbler::OnShakeStarted(float duration) {
  // A shake during the cooldown is dropped, not kept for later.
  if (RumbleCoolDown > 0) return;
  const std::pair<const char*, RumbleData*> presets[] = {
      {"ShortRumble", ShortRumble}, {"NormalRumble", NormalRumble}, {"LongRumble", LongRumble}};
  for (const auto& [name, rumble] : presets) {
    if (!rumble) return engine::Error("CameraRumbler::OnShakeStarted: " + std::string(name) + " is null!");
    // Goes from short to long. With presets of 0.2, 0.5 and 1 second, a shake of 0.3 skips the
    // first and takes the second, and one of 3 seconds takes the last because that is never
    // skipped.
    if (duration > rumble->duration && rumble != LongRumble) continue;
    // A rumble that is already running wins, and the cooldown stays as it was, so the next shake
    // may try again.
    if (!Core::Input->AppliedRumbles().empty()) return;
    Core::Input->ApplyRumble(rumble);
    RumbleCoolDown = rumble->duration;
    return;
  }
}

// ---- ScreenColorPalette

void ScreenColorPalette::OnEnable() {
  if (!material) material = engine::Assets::Get<engine::Material>("Effects_Nostalgia");
  Get<engine::Camera>()->BeforeDraw.Add(this, &ScreenColorPalette::BeforeDraw);
}

void ScreenColorPalette::OnDisable() {
  engine::Camera& camera = *Get<engine::Camera>();
  camera.BeforeDraw.Remove(this, &ScreenColorPalette::BeforeDraw);
  std::erase(camera.effects, material);
  // Forgetting the palette makes BeforeDraw inject it again after the component is enabled;
  // otherwise the two would compare equal and the material would stay out of the list.
  lastInjectedPalette = nullptr;
}

// A new palette goes to the end of the effects.
void ScreenColorPalette::BeforeDraw() {
  if (currentPalette == lastInjectedPalette) return;
  auto& effects = Get<engine::Camera>()->effects;
  std::erase(effects, material);
  // Noted before the check below, so that having no palette also counts as handled and isn't
  // worked through before every picture.
  lastInjectedPalette = currentPalette;
  if (!currentPalette || !material) return;
  currentPalette->Inject(*material, dithering);
  effects.push_back(material);
}

// ---- CameraTextureHolder

void CameraTextureHolder::Wake() {
  _camera = Get<engine::Camera>();
  _camera->AfterDraw.Add(this, &CameraTextureHolder::AfterDraw);
}

void CameraTextureHolder::AfterDraw() {
  engine::RenderTexture* picture = _camera->target;
  if (!Enabled() || !picture || !_renderTexture) return;
  const glm::vec2 size = picture->size;
  const float first = std::clamp(std::nearbyint(distanceFactor * size.y), 0.f, size.y);
  // With 3 rows and a factor of 0.5 both shares are 1.5 and round to 2; the limit of 3 - 2 leaves
  // 1 row, so the part ends at the picture's edge.
  const float rows = std::min(std::nearbyint((1 - distanceFactor) * size.y), size.y - first);  // both may round up
  if (rows <= 0) return;
  const engine::Rect part{{0, first / size.y}, {1, (first + rows) / size.y}};
  engine::Painter::Begin(_renderTexture, {{0, 0}, _renderTexture->size});
  engine::Painter::Quad({picture, part}, {{0, 0}, {size.x, rows}});
  engine::Painter::End();
}

// ---- TelevisionFilter

void TelevisionFilter::Load(const TelevisionPreset& preset) {
  // The former preset goes first, so that this filter has one material at most in the list.
  Remove();
  SetEnabled(true);
  _shown = preset.material;
  camera->effects.push_back(_shown);
}

void TelevisionFilter::Remove() {
  // Empties _shown while erasing, so a second call finds nothing to do.
  if (camera && _shown) std::erase(camera->effects, std::exchange(_shown, nullptr).Get());
}
