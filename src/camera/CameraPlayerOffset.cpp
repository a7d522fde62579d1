/*
 * Keeps the rig's horizontal offset on the side that the player faces. UpdateNewParams must run
 * first in a level, since it fetches the player and his rig target and records the default offset
 * that the assisted pans return to. After that, LateTick watches for turns and Tick brings the
 * offset back after it was given up, both through SetCameraXOffset. The smaller components here
 * add a passing offset or switch following on and off.
 */
#include "camera/CameraPlayerOffset.h"

#include "camera/CameraManager.h"
#include "core/LogicManager.h"
#include "core/util/GameplayUtils.h"
#include "engine/math/Motion.h"
#include "engine/physics/Collider.h"
#include "engine/picture/RigParts.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "player/Zerizazu.h"

DESCRIBE(CameraPlayerOffset, FIELDS(ElapsedTime, XOffset, XOffsetRecoverTime))
DESCRIBE(CameraOffsetTrigger, FIELDS(offset, triggerMask))
DESCRIBE(CameraPlayerFollower, CALLS(FollowPlayer))

static const engine::NameId ForwardFocusTween("ForwardFocus");

void CameraPlayerOffset::Wake() {
  _cameraRig = Get<engine::CameraRig>();
  _geometryBoundaries = Get<engine::RigWalls>();
}

engine::RigTarget* CameraPlayerOffset::PlayerTarget() const { return _playerTarget; }

void CameraPlayerOffset::UpdateNewParams() {
  _zerizazu = Core::Logic->Zerizazu;
  // The player must already exist here. Setting both orientations alike keeps LateTick from taking
  // the new level's first facing for a turn.
  _playerLastOrientation = _playerCurrentOrientation = _zerizazu->Status.Orientation;
  // This has to use the old default before it is replaced below; otherwise a leftover shift would
  // be recorded as the new default.
  if (_playerTargetKnown) _cameraRig->offset.y = DefaultTargetOffset.y;  // a CameraAssistedPan may have shifted it
  SetCameraXOffset(_playerCurrentOrientation, 0);
  RestoredXOffset = true;
  SetCameraTarget(_cameraRig->Targets());
  DefaultTargetOffset = _cameraRig->offset;
}

void CameraPlayerOffset::SetCameraTarget(std::span<const std::unique_ptr<engine::RigTarget>> targets) {
  const auto found = std::ranges::find_if(
      targets, [](const auto& target) { return target->object && target->object->tag == "Zerizazu"; });
  // Without a match the function returns before it changes anything, so an earlier target stays on
  // record.
  if (found == targets.end()) return Log::Error("NO Player Target Found!");
  _playerTarget = found->get();
  _playerTargetKnown = true;
  _playerTarget->offset = {0, 0};
}

void CameraPlayerOffset::SetCameraXOffset(EntityOrientation orientation, float elapsedTime) {
  if (!_playerTargetKnown) return;
  // Both swings share one id, so the old one is ended before another begins to drive offset.x.
  StopCameraTween();
  engine::CameraRig* rig = _cameraRig;
  engine::Tween::Value(
      rig, [rig] { return rig->offset.x; }, [rig](float x) { rig->offset.x = x; }, SignOf(orientation) * XOffset,
      elapsedTime, {.ease = engine::Ease::OutSine, .id = ForwardFocusTween});
}

void CameraPlayerOffset::StopCameraTween() { engine::Tween::Kill(ForwardFocusTween); }

bool CameraPlayerOffset::IsCameraForwardBlocked() const {
  const bool left = _playerCurrentOrientation == EntityOrientation::Left;
  if (left ? _cameraRig->AtLeft() : _cameraRig->AtRight()) return true;
  return _geometryBoundaries && (left ? _geometryBoundaries->HitTopLeft() : _geometryBoundaries->HitTopRight());
}

void CameraPlayerOffset::Tick() {
  // While RestoredXOffset is cleared, the swing waits for the running animation to start.
  if (RestoredXOffset || !_zerizazu || !_zerizazu->Animator || !_zerizazu->Animator->IsName("Run Start")) return;
  RestoredXOffset = true;
  SetCameraXOffset(_playerCurrentOrientation, ElapsedTime);
}

void CameraPlayerOffset::LateTick() {
  if (!_zerizazu) return;
  _playerCurrentOrientation = _zerizazu->Status.Orientation;
  if (_playerCurrentOrientation == _playerLastOrientation) {
    _deltaXOffsetRecoverTime = 0;
  } else {
    // The view freezes while the new side is unproven. With a recover time of 0.5 and frames of
    // 0.1 seconds, the fifth frame accepts the turn; turning back earlier clears the count, and
    // the offset stays where it stopped.
    StopCameraTween();
    _deltaXOffsetRecoverTime += engine::Time::delta;
    if (_deltaXOffsetRecoverTime >= XOffsetRecoverTime - engine::Time::kSlack) {
      _playerLastOrientation = _playerCurrentOrientation;
      SetCameraXOffset(_playerCurrentOrientation, ElapsedTime);
      _deltaXOffsetRecoverTime = 0;
      RestoredXOffset = true;
    }
  }
  // Tested last, so that a swing begun in this same call is also stopped at an edge or wall.
  if (IsCameraForwardBlocked()) StopCameraTween();
}

// ---- CameraOffsetTrigger

bool CameraOffsetTrigger::Counts(const engine::Collider& other) const { return triggerMask.Has(other.Host().Layer()); }

void CameraOffsetTrigger::Tick() {
  constexpr float kGlideSeconds = 0.8f;
  // The share moves linearly and is eased only when applied: 0.2 seconds after entry it is 0.25,
  // which smoothstep turns into about 0.16 of the offset. Leaving midway glides back from the
  // share reached so far.
  _share = engine::MoveTowards(_share, Inside() ? 1.f : 0.f, engine::Time::delta / kGlideSeconds);
  if (_share > 0 && CameraManager::Instance)
    CameraManager::Instance->CameraRig->Influence(offset * glm::smoothstep(0.f, 1.f, _share));
}

// ---- CameraPlayerFollower

void CameraPlayerFollower::FollowPlayer(bool follow) { cameraRig->followX = cameraRig->followY = follow; }

// ---- RendererExtensions

bool RendererExtensions::IsVisibleFrom(const engine::Renderer& renderer, const engine::Camera& camera) {
  return renderer.VisibleFrom(camera);
}
