#pragma once
#include "core/EntityStatus.h"
#include "engine/picture/CameraRig.h"
#include "engine/scene/Layers.h"
#include "levels/TriggerZone.h"

class Zerizazu;

namespace engine {
class Renderer;
}

// Lets the camera look ahead of the player. A quick turn in a fight doesn't swing the view: the new side must hold for
// a moment first.
class CameraPlayerOffset : public engine::Component {
  COMPONENT(CameraPlayerOffset, engine::Component)
  // Authored.
  float ElapsedTime = 1;            // seconds of the swing to the other side
  float XOffset = 1.5f;             // how far it looks ahead
  float XOffsetRecoverTime = 0.5f;  // for so long a new side must hold

  engine::RigTarget* PlayerTarget() const;
  glm::vec2 DefaultTargetOffset{0};  // the rig's offset right after the last level load
  bool RestoredXOffset = false;      // executions clear it; it comes back with the next run or turn

  void UpdateNewParams();  // in a new level, after the rig got its target
  void SetCameraTarget(std::span<const std::unique_ptr<engine::RigTarget>> targets);  // finds the player among them
  void SetCameraXOffset(EntityOrientation orientation, float elapsedTime);            // once he was found
  bool IsCameraForwardBlocked() const;
  static void StopCameraTween();

 protected:
  void Wake() override;
  void Tick() override;
  void LateTick() override;

 private:
  engine::Ref<engine::CameraRig> _cameraRig;
  engine::Ref<engine::RigWalls> _geometryBoundaries;
  engine::Ref<Zerizazu> _zerizazu;
  engine::Ref<engine::RigTarget> _playerTarget;
  bool _playerTargetKnown = false;  // also while a new level has taken it from the rig
  EntityOrientation _playerLastOrientation = EntityOrientation::Right;  // the side that it looks to
  EntityOrientation _playerCurrentOrientation = EntityOrientation::Right;
  float _deltaXOffsetRecoverTime = 0;
};

// Adds an offset to the camera while something of its layers is inside the trigger. It glides there and back.
class CameraOffsetTrigger : public TriggerZone {
  COMPONENT(CameraOffsetTrigger, TriggerZone)
  // Authored.
  glm::vec2 offset{0};
  engine::LayerMask triggerMask;

 protected:
  void Tick() override;
  bool Counts(const engine::Collider& other) const override;

 private:
  float _share = 0;  // of the offset
};

// Lets level scripts switch the camera's following of the player on and off.
class CameraPlayerFollower : public engine::Component {
  COMPONENT(CameraPlayerFollower, engine::Component)
  void FollowPlayer(bool follow);

 protected:
  void Wake() override { cameraRig = Get<engine::CameraRig>(); }

 private:
  engine::Ref<engine::CameraRig> cameraRig;
};

// Tests whether a renderer is inside a camera's view.
struct RendererExtensions {
  static bool IsVisibleFrom(const engine::Renderer& renderer, const engine::Camera& camera);
};
