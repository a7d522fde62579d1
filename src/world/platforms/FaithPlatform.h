#pragma once
#include "world/platforms/AppearingPlatform.h"
#include "world/terrain/NoSafePosition.h"

// A step of a hidden path. The player's feet on it show it and its targets, which fade again after he has left. The
// path's first platform is shown by the flag REVEAL_FAITH_PLATFORMS.
class FaithPlatform : public AppearingPlatform, public INoSafePosition {
  COMPONENT(FaithPlatform, AppearingPlatform)
  // Authored.
  float swichTime = 1;                               // seconds of the change of colour
  float activationDelay = 0, deactivationDelay = 0;  // seconds after the feet come and go
  engine::Colour activeColor, disabledColor;

  void Use() override { Show(activationDelay); }
  void Show(float delay);  // each cancels the other's pending call
  void Hide(float delay);
  void ShowNextPlatform(float delay);
  void HideNextPlatform(float delay);
  void ShowAction() override;
  void HideAction() override;

 protected:
  void Wake() override;
  void Begin() override;

 private:
  static constexpr std::string_view kRevealFlag = "REVEAL_FAITH_PLATFORMS", kFeetTag = "ZerizazuFeet";

  void OnFlagChanged(const std::string& flag, bool active);
  void OnFeetEnter(engine::Collider& other);
  void OnFeetExit(engine::Collider& other);
  void FadeTo(const engine::Colour& colour);
};
