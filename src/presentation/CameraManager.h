#pragma once
#include "engine/picture/Camera.h"
#include "engine/picture/CameraRig.h"
#include "engine/picture/QuadRenderer.h"

class CameraPan;
class CameraPlayerOffset;
class ScreenMaterialEffectsManager;
class ShockwaveManager;

// The game's camera and all that hangs on it. It follows the player, and the rest of the game shakes it and puts
// effects over its picture through here.
class CameraManager : public engine::Component {
  COMPONENT(CameraManager, engine::Component)
  static constexpr float HorizontalFollowSmoothness = 0.1f, VerticalFollowSmoothness = 0.1f;

  // Authored: they show on the window what this camera and the interface's draw.
  engine::Ref<engine::QuadRenderer> gameQuadRenderer, uiQuadRenderer;

  static inline engine::Ref<CameraManager> Instance;

  engine::Ref<engine::CameraRig> CameraRig;  // with its limits, shakes and zoom
  engine::Ref<engine::Camera> GameCamera;
  engine::Ref<::CameraPlayerOffset> CameraPlayerOffset;
  engine::Ref<CameraPan> CustomCameraPan;
  engine::Ref<::ShockwaveManager> ShockwaveManager;
  engine::Ref<ScreenMaterialEffectsManager> ScreenEffectsManager;
  bool ZoomActive = false;  // an execution zooms

  // ---- around a level change
  void ReleaseLimits();  // those of the old level
  void FollowPlayerInNewLevel();
  void UpdateNewCameraParams();  // onto the player, without lag until the level has settled

  void EnableCameraPan(bool enable);  // whether the player looks around
  static bool PanningRequired();      // he pushes the right stick, and may

 protected:
  void Wake() override;
  void Tick() override;

 private:
  static void ApplyLevelLimits();
  engine::Sequence EnableSmoothness();
  engine::SequenceHandle _settling;
};
