/*
 * Keeps the camera's effect list in step with the chosen material. Every change goes through
 * SetEffect, which rebuilds the end of the list; timed effects run as a sequence that clears the
 * choice when time is up or a pause begins.
 */
#include "screen/ScreenMaterialEffectsManager.h"

#include "core/LogicManager.h"
#include "engine/scene/Time.h"

DESCRIBE(ScreenMaterialEffectsManager,
         FIELDS(bwMat, backlitMat, thunderMat, shockwaveMat) CALLS(ScreenModeBW, ScreenModeThunder, SetDefault))

void ScreenMaterialEffectsManager::Wake() {
  // SetDefault edits this camera's list, so the camera must be found first.
  _camera = Get<engine::Camera>();
  SetDefault();
}

void ScreenMaterialEffectsManager::SetDefault() { SetEffect(nullptr); }

// The camera's other effects are drawn before these two.
void ScreenMaterialEffectsManager::SetEffect(engine::Material* material) {
  auto& effects = _camera->effects;
  std::erase_if(effects, [&](const auto& one) { return one == screenEffect || one == shockwaveMat; });
  screenEffect = material;
  if (shockwaveMat) effects.push_back(shockwaveMat);
  // The choice is remembered even while left out, so LeaveOut(false) can put it back.
  if (screenEffect && !_leftOut) effects.push_back(screenEffect);
}

void ScreenMaterialEffectsManager::LeaveOut(bool on) {
  _leftOut = on;
  SetEffect(screenEffect);
}

void ScreenMaterialEffectsManager::SetEffect(SCREEN_EFFECTS e) {
  if (e == SCREEN_EFFECTS::NONE) SetDefault();
  if (e == SCREEN_EFFECTS::BACKLIT) SetEffect(backlitMat);
}

void ScreenMaterialEffectsManager::ScreenModeBW(float duration) { Swap(bwMat, duration); }
void ScreenMaterialEffectsManager::ScreenModeThunder(float duration) { Swap(thunderMat, duration); }

void ScreenMaterialEffectsManager::ResetIfNeeded() {
  // Without a swap since the last reset nothing happens, and an effect set by other means stays.
  if (!std::exchange(_swapped, false)) return;
  swapSequence.Stop();
  SetDefault();
}

void ScreenMaterialEffectsManager::Swap(engine::Material* material, float duration) {
  // The earlier sequence must be stopped, or its end would clear the new effect too soon.
  ResetIfNeeded();
  _swapped = true;
  Start(Show(material, duration), swapSequence);
}

engine::Sequence ScreenMaterialEffectsManager::Show(engine::Ref<engine::Material> material, float duration) {
  SetEffect(material);
  const double end = engine::Time::clock + duration - engine::Time::kSlack;
  // A pause ends it, or a flash of lightning would stand behind the menu for as long as that is open.
  co_await engine::Until([end] { return engine::Time::clock >= end || (Core::Logic && Core::Logic->IsPaused()); });
  // This leaves no effect, even if another was set before the swap.
  SetDefault();
}
