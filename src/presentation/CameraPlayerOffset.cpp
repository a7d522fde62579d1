/*
 * Shifts the camera rig sideways according to the way the player faces. UpdateNewParams has to run
 * first, as it fetches the player; until then both ticks return at once. LateTick accepts a turn
 * only after it has lasted for XOffsetRecoverTime and then starts a tween of the rig's offset, and
 * Tick can start the same tween when the player begins to run. The tweens share one id, by which a
 * running one is stopped before the next starts. Two small components push the rig from a trigger
 * area and switch its following.
 */
#include "presentation/CameraPlayerOffset.h"

#include "core/GameplayUtils.h"
#include "core/LogicManager.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "player/Zerizazu.h"
#include "presentation/CameraManager.h"

DESCRIBE(CameraPlayerOffset, FIELDS(ElapsedTime, XOffset, XOffsetRecoverTime))
DESCRIBE(CameraOffsetTrigger, FIELDS(offset, triggerMask))
DESCRIBE(CameraPlayerFollower, CALLS(FollowPlayer))

static const engine::NameId ForwardFocusTween("ForwardFocus");

void CameraPlayerOffset::Wake() { _cameraRig = Get<engine::CameraRig>(); }

engine::RigTarget* CameraPlayerOffset::PlayerTarget() const { return _playerTarget; }

void CameraPlayerOffset::UpdateNewParams() {
  _zerizazu = Core::Logic->Zerizazu;
  _playerLastOrientation = _playerCurrentOrientation = _zerizazu->Status.Orientation;
  SetCameraXOffset(_playerCurrentOrientation, 0);
  RestoredXOffset = true;
  _playerTarget = _cameraRig->TargetOf(_zerizazu->Host());
  if (_playerTarget)
    _playerTarget->offset = {0, 0};
  else
    Log::Error("NO Player Target Found!");
  DefaultTargetOffset = _cameraRig->offset;
}

void CameraPlayerOffset::SetCameraXOffset(EntityOrientation orientation, float elapsedTime) {
  StopCameraTween();
  engine::CameraRig* rig = _cameraRig;
  // Starts from the offset as it is now, so a tween that was stopped halfway goes on from there
  // without a jump.
  engine::Tween::Value(
      rig, [rig] { return rig->offset.x; }, [rig](float x) { rig->offset.x = x; }, SignOf(orientation) * XOffset,
      elapsedTime, {.ease = engine::Ease::OutSine, .id = ForwardFocusTween});
}

void CameraPlayerOffset::StopCameraTween() { engine::Tween::Kill(ForwardFocusTween); }

bool CameraPlayerOffset::IsCameraForwardBlocked() const {
  return _playerCurrentOrientation == EntityOrientation::Left ? _cameraRig->AtLeft() : _cameraRig->AtRight();
}

void CameraPlayerOffset::Tick() {
  // Once RestoredXOffset is false, the first frame of "Run Start" brings the offset back and sets
  // the flag, so the tween isn't started anew in each frame of that animation.
  if (RestoredXOffset || !_zerizazu || !_zerizazu->Animator || !_zerizazu->Animator->IsName("Run Start")) return;
  RestoredXOffset = true;
  SetCameraXOffset(_playerCurrentOrientation, ElapsedTime);
}

void CameraPlayerOffset::LateTick() {
  if (!_zerizazu) return;
  _playerCurrentOrientation = _zerizazu->Status.Orientation;
  if (_playerCurrentOrientation == _playerLastOrientation) {
    // Turning back in time sets the count to zero, so quick turns to and fro don't add up to a
    // shift.
    _deltaXOffsetRecoverTime = 0;
  } else {
    // Holds the camera still during the wait, instead of letting it drift on toward the old side.
    StopCameraTween();
    _deltaXOffsetRecoverTime += engine::Time::delta;
    if (_deltaXOffsetRecoverTime >= XOffsetRecoverTime - engine::Time::kSlack) {
      _playerLastOrientation = _playerCurrentOrientation;
      SetCameraXOffset(_playerCurrentOrientation, ElapsedTime);
      _deltaXOffsetRecoverTime = 0;
      RestoredXOffset = true;
    }
  }
  // Stands last, so that it also stops a tween that was started just above when the rig is already
  // at the edge ahead.
  if (IsCameraForwardBlocked()) StopCameraTween();
}

// ---- CameraOffsetTrigger

void CameraOffsetTrigger::ContactStay(engine::Collider& other) {
  if (triggerMask.Has(other.Host().Layer())) influenceOn = true;
}
void CameraOffsetTrigger::ContactExit(engine::Collider& other) {
  if (triggerMask.Has(other.Host().Layer())) influenceOn = false;
}
void CameraOffsetTrigger::Tick() {
  // The push is given anew in each frame for as long as the flag holds.
  if (influenceOn && CameraManager::Instance) CameraManager::Instance->CameraRig->Influence(offset);
}

// ---- CameraPlayerFollower

void CameraPlayerFollower::FollowPlayer(bool follow) {
  auto* rig = Get<engine::CameraRig>();
  rig->followX = rig->followY = follow;
}
