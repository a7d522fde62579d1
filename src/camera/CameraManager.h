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

// Gives access to the game's camera and its components: following the player, shakes, zoom and effects over the
// picture.
class CameraManager : public engine::Component {
  COMPONENT(CameraManager, engine::Component)
  static constexpr float HorizontalFollowSmoothness = 0.1f, VerticalFollowSmoothness = 0.1f;

  // Authored: they show on the window what this camera and the interface's draw.
  engine::Ref<engine::QuadRenderer> gameQuadRenderer, uiQuadRenderer;

  static inline engine::Ref<CameraManager> Instance;

  // The other components of the camera's object; a reference is empty if that one is missing.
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
  void ReleaseLimits();  // drops the old level's boundaries
  void FollowPlayerInNewLevel();
  void UpdateNewCameraParams();  // puts the camera on the player, without smoothing until the level has settled
  static bool LevelHasGeometryBoundaries();

  void EnableCameraPan(bool enable);  // whether the player looks around
  bool PanningRequired() const;       // true while he pushes the right stick and panning is allowed

 protected:
  void Wake() override;
  void Tick() override;

 private:
  static void ApplyLevelLimits();
  engine::Sequence EnableSmoothness();
  engine::SequenceHandle _settling;
};
