#pragma once
#include <concepts>

#include "core/Core.h"

// Plays the camera's shake presets, for hits and landings, and raises an event for each.
class CameraShakeManager : public engine::Referable {
 public:
  static Core::SimpleEvent OnCameraShake, OnCameraShakeOverthrow;  // the second: strong enough to knock somebody over

  void Shake(std::string_view preset, bool shakeOverthrow = false);  // one of the camera's shakes, such as "SimpleHit"
  template <std::same_as<bool> Bool>                                 // keeps a string literal from converting to bool
  void Shake(Bool ignoreTimeScale) {
    ShakeInRealTime(ignoreTimeScale);
  }

 private:
  static void ShakeInRealTime(bool realTime);
};
