#pragma once
#include "engine/math/Curve.h"
#include "engine/picture/CameraRig.h"
#include "engine/scene/Layers.h"
#include "engine/tween/Tween.h"
#include "levels/TriggerZone.h"

class CameraManager;
class CameraPlayerOffset;
class Level;
namespace engine {
class CircleCollider;
}

// Lets the player look around with the right stick. It sits on the camera; CameraManager enables it while the stick is
// pushed.
class CameraPan : public engine::Component {
  COMPONENT(CameraPan, engine::Component)
  // Authored.
  bool EnableCameraPan = false;
  bool AllowXPanning = false, AllowYPanning = false;
  glm::vec2 PanSmooth{0};                            // seconds that the camera lags behind meanwhile
  engine::Ref<engine::RigPanAndZoom> RigPanAndZoom;  // owns the pan target, which the rig follows beside the player
  engine::Ref<::CameraPlayerOffset> CameraPlayerOffset;
  float UpWardCameraPanOffset = 3, DownWardCameraPanOffset = 3;

  bool CameraPanReady = false;  // the first fade from black has ended

  void AddCameraPanToTargets();
  void RemoveCameraPanFromTargets();
  void SetCameraPan(float x, float y, float z, float offset);  // moves the pan target that far in that direction
  void ResetCameraPan();
  void SetPanCameraSmoothness() { CameraRig->smoothness = PanSmooth; }
  void SetDefaultRigFollowSmoothness() { CameraRig->smoothness = _defaultCameraSmooth; }
  void EnableLimitDistance(bool enable);
  void RestoreVerticalLimit();

  // The screen's edge is within a unit of that boundary.
  bool IsLeftBounded() const;
  bool IsRightBounded() const;
  bool IsTopBounded() const;
  bool IsBottomBounded() const;
  glm::vec3 GetPanningDirectionConstraints(glm::vec3 position) const;  // the player's place on an axis that may not pan
  glm::vec2 ResolvePaningValueConstraints(float x, float y) const;     // the stick, less what points at a near boundary

 protected:
  void Wake() override;
  void LateTick() override;

 private:
  static constexpr float HorizontalOffset = 1, VerticalOffset = 1;
  static constexpr float MinDistanceToHorizontalBoundaries = 15, MinDistanceToVerticalBoundaries = 7.5f;
  static constexpr float VerticalLimitRestoreLapse = 1;  // seconds

  void OnFadeHidedEnd() { CameraPanReady = true; }
  engine::Rect Screen() const;

  engine::Ref<engine::CameraRig> CameraRig;
  engine::Ref<engine::RigLimitDistance> LimitDistance;
  engine::Ref<engine::Object> _panTarget;
  glm::vec2 _defaultCameraSmooth{0};
  float _currentVeticalLimitRestoreLapse = 0;
};

// Shifts the camera up, down or ahead while the player is near this object.
class CameraAssistedPan : public TriggerZone {
  COMPONENT(CameraAssistedPan, TriggerZone)
  enum class InfluenceDirection { Up, Down, Left, Right };

  // Authored.
  engine::Ref<engine::CircleCollider> Collider;  // its trigger, as large as ExternalRadius
  engine::LayerMask TargetLayer;
  engine::Curve InfluenceCurve;  // from the full shift (0) at the inner circle back to the usual view (1)
  bool EnabledAssistedPan = false;
  float CameraPanValue = 5;  // the rig's offset at the full shift, instead of the usual one
  InfluenceDirection PanDirection = InfluenceDirection::Up;
  float ExternalRadius = 4, InternalRadius = 2;

  engine::Ref<engine::Object> Target;  // empty: the player

  engine::Object* GetTarget() const;
  float DistanceToInternalCircle() const { return DistanceBeyond(InternalRadius); }
  float DistanceToExternalCircle() const { return DistanceBeyond(ExternalRadius); }
  glm::vec2 AssistedPanValue(glm::vec2 defaultOffset) const;
  void SetCameraPanValue();
  void CameraPanTransition(float scale);
  void SetDefaultCameraTargetOffset(float duration);
  void SetDefaultCameraTargetOffsetInstant();
  void KillTweens();

 protected:
  void Wake() override;
  void LateTick() override;
  void OnDisable() override;
  bool Counts(const engine::Collider& other) const override;
  void Entered(engine::Collider&) override { SetCameraPanValue(); }
  void Left(engine::Collider*) override { SetDefaultCameraTargetOffset(1); }

 private:
  bool Vertical() const { return PanDirection <= InfluenceDirection::Down; }
  float DistanceBeyond(float radius) const;
  void OnLevelLoaded(Level*, Level*);
  void FindCamera();

  engine::Ref<CameraManager> _cameraManager;
  engine::Ref<engine::CameraRig> _cameraRig;
  engine::Ref<CameraPlayerOffset> _cameraPlayerOffset;
  glm::vec2 _assistedPanValue{0};  // the rig's offset at the full shift
  engine::Tween currentTweenX, currentTweenY;
};
