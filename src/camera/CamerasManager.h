#pragma once
#include <concepts>

#include "core/Core.h"

// Shakes the camera for those who stress a blow.
class CameraShakeManager : public engine::Referable {
 public:
  static Core::SimpleEvent OnCameraShake, OnCameraShakeOverthrow;  // the second: strong enough to knock somebody over

  void Shake(std::string_view preset, bool shakeOverthrow = false);  // one of the camera's shakes, such as "SimpleHit"
  template <std::same_as<bool> Bool>                                 // a text must not end here
  void Shake(Bool ignoreTimeScale) {
    ShakeInRealTime(ignoreTimeScale);
  }

 private:
  static void ShakeInRealTime(bool realTime);
};

// Shows on demand what the camera does.
class CamerasManager : public GameSystem {
 public:
  void OnGUI() override;
};
