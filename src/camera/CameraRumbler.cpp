/*
 * Answers each shake of the camera rig with a pad rumble chosen by the shake's length, unless an
 * earlier one is still cooling down.
 */
#include "camera/CameraRumbler.h"

#include "core/Core.h"
#include "engine/picture/CameraRig.h"
#include "engine/scene/Time.h"
#include "input/InputManager.h"

DESCRIBE(CameraRumbler, FIELDS(ShortRumble, NormalRumble, LongRumble))

void CameraRumbler::Begin() { Need<engine::CameraRig>().OnShakeStarted.Add(this, &CameraRumbler::OnShakeStarted); }
void CameraRumbler::Tick() { RumbleCoolDown -= engine::Time::delta; }

void CameraRumbler::OnShakeStarted(float duration) {
  if (RumbleCoolDown > 0) return;
  const std::pair<const char*, RumbleData*> presets[] = {
      {"ShortRumble", ShortRumble}, {"NormalRumble", NormalRumble}, {"LongRumble", LongRumble}};
  for (const auto& [name, rumble] : presets) {
    if (!rumble) return engine::Error("CameraRumbler::OnShakeStarted: " + std::string(name) + " is null!");
    // With presets of 0.2, 0.5 and 1 seconds, a shake of 0.3 takes the second, and one of 3 falls
    // to the last.
    if (duration > rumble->duration && rumble != LongRumble) continue;
    if (Core::Input->IsRumbling()) return;
    Core::Input->ApplyRumble(rumble);
    RumbleCoolDown = rumble->duration;
    return;
  }
}
