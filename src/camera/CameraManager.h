#pragma once
#include "engine/picture/Camera.h"
#include "engine/picture/CameraRig.h"
#include "engine/picture/QuadRenderer.h"

class CameraPan;
class CameraPlayerOffset;
class CameraRumbler;
class CameraTextureHolder;
class ParallaxController;
class ScreenMaterialEffectsManager;
class ShockwaveManager;
class TelevisionFilter;

namespace engine {
class InputPlayer;
class RigPixelPerfect;
}  // namespace engine

// The game's camera and all that hangs on it. It follows the player, and the rest of the game shakes it and puts
// effects over its picture through here.
class CameraManager : public engine::Component {
  COMPONENT(CameraManager, engine::Component)
  static constexpr float HorizontalFollowSmoothness = 0.1f, VerticalFollowSmoothness = 0.1f;

  // Authored: they show on the window what this camera and the interface's draw.
  engine::Ref<engine::QuadRenderer> gameQuadRenderer, uiQuadRenderer;

  static inline engine::Ref<CameraManager> Instance;

  // What stands beside it on the camera. One that doesn't is empty.
  engine::Ref<engine::Camera> GameCamera;
  engine::Ref<engine::CameraRig> CameraRig;
  engine::Ref<engine::RigShaker> RigShake;
  engine::Ref<engine::RigWalls> RigGeometryBoundaries;
  engine::Ref<engine::RigRails> CameraRails;
  engine::Ref<engine::RigPanAndZoom> PanAndZoom;
  engine::Ref<engine::RigPixelPerfect> RigPixelPerfect;
  engine::Ref<ParallaxController> RigParallax;  // for a background that all levels share
  engine::Ref<::CameraPlayerOffset> CameraPlayerOffset;
  engine::Ref<CameraPan> CustomCameraPan;
  engine::Ref<::ShockwaveManager> ShockwaveManager;
  engine::Ref<ScreenMaterialEffectsManager> ScreenEffectsManager;
  engine::Ref<::CameraRumbler> CameraRumbler;
  engine::Ref<CameraTextureHolder> TextureHolder;
  engine::Ref<TelevisionFilter> CrtFilter;
  engine::RigLimits& RigNumericBoundaries() const { return CameraRig->limits; }

  engine::Ref<engine::InputPlayer> InputPlayer;  // from the first level on
  bool ZoomActive = false;                       // an execution zooms

  // ---- around a level change
  void ReleaseLimits();  // those of the old level
  void FollowPlayerInNewLevel();
  void UpdateNewCameraParams();  // onto the player, without lag until the level has settled
  static bool LevelHasGeometryBoundaries();

  void EnableCameraPan(bool enable);  // whether the player looks around
  bool PanningRequired() const;       // he pushes the right stick, and may

 protected:
  void Wake() override;
  void Tick() override;

 private:
  static void ApplyLevelLimits();
  engine::Sequence EnableSmoothness();
  engine::SequenceHandle _settling;
};
