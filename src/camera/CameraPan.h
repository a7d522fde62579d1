#pragma once
#include "engine/math/Curve.h"
#include "engine/picture/CameraRig.h"
#include "engine/scene/Layers.h"
#include "engine/tween/Tween.h"

class CameraPlayerOffset;
class Level;

// On the camera: lets the player look around with the right stick. It is on only while that is pushed.
class CameraPan : public engine::Component {
  COMPONENT(CameraPan, engine::Component)
  // Authored.
  bool EnableCameraPan = false;
  bool AllowXPanning = false, AllowYPanning = false;
  glm::vec2 PanSmooth{0};  // seconds that the camera lags behind meanwhile
  float UpWardCameraPanOffset = 3, DownWardCameraPanOffset = 3;

  void AddCameraPanToTargets();
  void RemoveCameraPanFromTargets();

 protected:
  void Wake() override;
  void LateTick() override;

 private:
  static constexpr float MinDistanceToHorizontalBoundaries = 15, MinDistanceToVerticalBoundaries = 7.5f;

  void SetCameraPan(glm::vec2 stick, float offset);
  glm::vec2 ResolvePaningValueConstraints(glm::vec2 stick) const;
  void ResetCameraPan();
  void OnFadeHidedEnd() { CameraPanReady = true; }

  engine::Ref<engine::CameraRig> CameraRig;
  engine::Ref<engine::Object> _panTarget;  // what the camera looks at beside the player
  bool CameraPanReady = false;             // the first level is to be seen
};

// Pans the camera up, down or ahead while the player is near this object.
class CameraAssistedPan : public engine::Component {
  COMPONENT(CameraAssistedPan, engine::Component)
  enum class InfluenceDirection { Up, Down, Left, Right };

  // Authored.
  engine::LayerMask TargetLayer;
  engine::Curve InfluenceCurve;  // of the way back to the usual view, from the inner circle to the outer one
  bool EnabledAssistedPan = false;
  float CameraPanValue = 5;
  InfluenceDirection PanDirection = InfluenceDirection::Up;
  float ExternalRadius = 4, InternalRadius = 2;  // its trigger is as large as the outer one

  void SetDefaultCameraTargetOffset(float duration);

 protected:
  void LateTick() override;
  void Gone() override;
  void ContactExit(engine::Collider& other) override;

 private:
  bool Vertical() const { return PanDirection <= InfluenceDirection::Down; }
  engine::Tween currentTween;
};
