/*
 * Steers the camera rig in two ways. CameraPan moves an extra rig target with the right stick:
 * LateTick reads the stick and either places that target beside the player or sends it back to
 * him. CameraAssistedPan leaves the targets alone and writes one axis of the rig's offset by the
 * player's distance from its centre. The two share the rig. CameraPan changes its smoothness and
 * vertical distance limits while panning, so each of its pans has to end in a reset.
 */
#include "camera/CameraPan.h"

#include <cmath>

#include "camera/CameraManager.h"
#include "camera/CameraPlayerOffset.h"
#include "core/LogicManager.h"
#include "engine/math/Motion.h"
#include "engine/physics/Collider.h"
#include "engine/picture/RigParts.h"
#include "input/InputManager.h"
#include "levels/LevelManager.h"
#include "player/PlatformCharacterInput.h"
#include "player/Zerizazu.h"
#include "ui/overlays/FadeWidget.h"

DESCRIBE(CameraPan, FIELDS(EnableCameraPan, AllowXPanning, AllowYPanning, PanSmooth, RigPanAndZoom, CameraPlayerOffset,
                           UpWardCameraPanOffset, DownWardCameraPanOffset))
DESCRIBE(CameraAssistedPan, FIELDS(Collider, TargetLayer, InfluenceCurve, EnabledAssistedPan, CameraPanValue,
                                   PanDirection, ExternalRadius, InternalRadius))

// ---- CameraPan

void CameraPan::Wake() {
  CameraRig = Get<engine::CameraRig>();
  if (RigPanAndZoom) {
    _panTarget = &RigPanAndZoom->PanTarget();
    // Read once, before SetPanCameraSmoothness can overwrite it. Each reset writes this value
    // back, so a smoothness that other code gives the rig later lasts only until the next reset.
    _defaultCameraSmooth = CameraRig->smoothness;
    LimitDistance = Get<engine::RigLimitDistance>();
  } else {
    engine::Error("A Camera Pan Target is Required");
  }
  if (!CameraPlayerOffset) engine::Error("A Camera Player Offset Component is Required");
  FadeWidget::OnFadeHidedEnd.Add(this, &CameraPan::OnFadeHidedEnd);
  FadeWidget::OnFadeShowEnd.Add(this, &CameraPan::RemoveCameraPanFromTargets);
  SetEnabled(false);
}

void CameraPan::AddCameraPanToTargets() {
  if (!_panTarget || !Core::Logic->Zerizazu) return;
  // The target is placed on the player before it joins the rig, or the view would be drawn towards
  // wherever the last pan left it.
  _panTarget->SetPosition(Core::Logic->Zerizazu->Position());
  if (!CameraRig->TargetOf(*_panTarget)) CameraRig->AddTarget(*_panTarget);
}

// No reset follows once the stick is let go, so the pan's own smoothness ends here.
void CameraPan::RemoveCameraPanFromTargets() {
  if (!_panTarget || !CameraRig->TargetOf(*_panTarget)) return;
  CameraRig->RemoveTarget(*_panTarget);
  SetDefaultRigFollowSmoothness();
}

void CameraPan::LateTick() {
  if (!Core::Logic->Zerizazu) return;
  // Until the first fade has ended the stick is ignored and the target is held at the player.
  if (!CameraPanReady) return ResetCameraPan();
  // The pan still listens when input is blocked, provided that PlayerInputBlocker is among the
  // blockers.
  const bool listens =
      !Core::Input->InputBlocked() || Core::Input->HasBlocker(PlatformCharacterInput::PlayerInputBlocker);
  // Returning here skips the reset as well, so the target stays where the last pan put it.
  if (!listens || Core::Logic->Zerizazu->Status.Dead || !EnableCameraPan) return;
  const engine::InputPlayer& player = engine::Input::Player();
  const float x = player.Axis(InputActions::Move_RHorizontal), y = player.Axis(InputActions::Move_RVertical);
  // A purely horizontal push has y = 0 and so takes the upward distance.
  SetCameraPan(x, y, 0, y < 0 ? DownWardCameraPanOffset : UpWardCameraPanOffset);
}

void CameraPan::SetCameraPan(float x, float y, float z, float offset) {
  constexpr float kNothing = 0.00001f;
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (!_panTarget || !CameraPlayerOffset || !player) return;
  // A stick at rest counts as a request to go back, so callers may pass zeros instead of resetting
  // themselves.
  if (glm::length(glm::vec3(x, y, z)) <= kNothing || !EnableCameraPan) return ResetCameraPan();

  SetPanCameraSmoothness();
  EnableLimitDistance(false);
  // Restarts the wait in RestoreVerticalLimit, so the vertical limits return only after a full
  // lapse without panning.
  _currentVeticalLimitRestoreLapse = 0;
  const engine::RigTarget* target = CameraPlayerOffset->PlayerTarget();
  const glm::vec2 from = target ? target->Place() : glm::vec2(player->Position());
  const glm::vec2 stick = ResolvePaningValueConstraints(x, y);
  // Only the stick's direction matters, not how far it is pushed: (0.3, 0.4) becomes (0.6, 0.8),
  // which with an offset of 3 moves the target by (1.8, 2.4). When the boundaries have cancelled
  // both axes there is no direction to normalize, and the target stays at the starting place.
  const glm::vec2 direction = glm::length(stick) > kNothing ? glm::normalize(stick) : glm::vec2(0);
  _panTarget->SetPosition(GetPanningDirectionConstraints({from + direction * offset, 0}));
}

glm::vec3 CameraPan::GetPanningDirectionConstraints(glm::vec3 position) const {
  const glm::vec3 player = Core::Logic->Zerizazu->Position();
  return {AllowXPanning ? position.x : player.x, AllowYPanning ? position.y : player.y, 0};
}

glm::vec2 CameraPan::ResolvePaningValueConstraints(float x, float y) const {
  const engine::RigLimits& limits = CameraRig->limits;
  if (!limits.use) return {x, y};
  const glm::vec2 player = Core::Logic->Zerizazu->Position();
  const auto near = [](bool used, float limit, float place, float distance) {
    return used && std::abs(limit - place) < distance;
  };
  // Either side boundary cancels horizontal panning both ways: with the left limit at 0 and the
  // player at 14, 14 < 15 makes x zero even for a push to the right. Vertically, only the boundary
  // on the stick's side is tested.
  if (near(limits.useLeft, limits.left, player.x, MinDistanceToHorizontalBoundaries) ||
      near(limits.useRight, limits.right, player.x, MinDistanceToHorizontalBoundaries))
    x = 0;
  if (y > 0 ? near(limits.useTop, limits.top, player.y, MinDistanceToVerticalBoundaries)
            : near(limits.useBottom, limits.bottom, player.y, MinDistanceToVerticalBoundaries))
    y = 0;
  return {x, y};
}

engine::Rect CameraPan::Screen() const { return engine::Rect::Around(Position(), CameraRig->ScreenSize()); }

bool CameraPan::IsLeftBounded() const {
  const engine::RigLimits& limits = CameraRig->limits;
  // With the limit at 0 this becomes true once the screen's left edge is below 1, so slightly
  // before the edges meet.
  return limits.use && limits.useLeft && Screen().low.x < limits.left + HorizontalOffset;
}
bool CameraPan::IsRightBounded() const {
  const engine::RigLimits& limits = CameraRig->limits;
  return limits.use && limits.useRight && Screen().high.x > limits.right - HorizontalOffset;
}
bool CameraPan::IsBottomBounded() const {
  const engine::RigLimits& limits = CameraRig->limits;
  return limits.use && limits.useBottom && Screen().low.y < limits.bottom + VerticalOffset;
}
bool CameraPan::IsTopBounded() const {
  const engine::RigLimits& limits = CameraRig->limits;
  return limits.use && limits.useTop && Screen().high.y > limits.top - VerticalOffset;
}

// The pan target goes back to the player. An axis on which a boundary holds the camera stays, unless both do.
void CameraPan::ResetCameraPan() {
  if (!_panTarget) return;
  const bool x = IsLeftBounded() || IsRightBounded(), y = IsBottomBounded() || IsTopBounded();
  glm::vec3 to = Core::Logic->Zerizazu->Position();
  // At the left boundary alone, the target keeps its x and only y returns to the player. In a
  // corner neither condition holds, and both axes return.
  if (x && !y) to.x = _panTarget->Position().x;
  if (y && !x) to.y = _panTarget->Position().y;
  if (x || y) to.z = 0;
  _panTarget->SetPosition(to);
  SetDefaultRigFollowSmoothness();
  RestoreVerticalLimit();
}

void CameraPan::EnableLimitDistance(bool enable) {
  if (LimitDistance) LimitDistance->limitsTop = LimitDistance->limitsBottom = enable;
}

void CameraPan::RestoreVerticalLimit() {
  // Time is counted per call, so this relies on ResetCameraPan running every frame while the stick
  // rests. The slack accepts a sum of frame times that falls just short of the lapse.
  _currentVeticalLimitRestoreLapse += engine::Time::delta;
  EnableLimitDistance(_currentVeticalLimitRestoreLapse >= VerticalLimitRestoreLapse - engine::Time::kSlack);
}

// ---- CameraAssistedPan

void CameraAssistedPan::Wake() { LevelManager::OnLevelLoaded.Add(this, &CameraAssistedPan::OnLevelLoaded); }

void CameraAssistedPan::OnLevelLoaded(Level*, Level*) {
  // One level load is enough to find the camera, so the handler takes itself off the event.
  LevelManager::OnLevelLoaded.Remove(this, &CameraAssistedPan::OnLevelLoaded);
  FindCamera();
}

void CameraAssistedPan::FindCamera() {
  _cameraManager = CameraManager::Instance;
  if (!_cameraManager) return;
  _cameraRig = _cameraManager->CameraRig;
  _cameraPlayerOffset = _cameraManager->CameraPlayerOffset;
  SetCameraPanValue();
}

bool CameraAssistedPan::Counts(const engine::Collider& other) const { return TargetLayer.Has(other.Host().Layer()); }

engine::Object* CameraAssistedPan::GetTarget() const {
  if (Target) return Target;
  return Core::Logic->Zerizazu ? &Core::Logic->Zerizazu->Host() : nullptr;
}

float CameraAssistedPan::DistanceBeyond(float radius) const {
  // Needs a target, which LateTick checks before it asks for a distance. With a radius of 2, a
  // target 3.5 away gives 1.5, and one inside the circle gives 0.
  return std::max(glm::distance(glm::vec2(GetTarget()->Position()), glm::vec2(Position())) - radius, 0.f);
}

glm::vec2 CameraAssistedPan::AssistedPanValue(glm::vec2 defaultOffset) const {
  const bool back = PanDirection == InfluenceDirection::Down || PanDirection == InfluenceDirection::Left;
  // Vertical() serves as the index, 1 for y and 0 for x, so the other axis keeps its usual offset.
  // Down with a value of 5 turns (1.5, 2) into (1.5, -5).
  defaultOffset[Vertical()] = back ? -CameraPanValue : CameraPanValue;
  return defaultOffset;
}

void CameraAssistedPan::SetCameraPanValue() {
  // Worked out again at each entry, because CameraPlayerOffset replaces DefaultTargetOffset when a
  // level is loaded.
  if (_cameraPlayerOffset) _assistedPanValue = AssistedPanValue(_cameraPlayerOffset->DefaultTargetOffset);
}

void CameraAssistedPan::LateTick() {
  if (!EnabledAssistedPan || !_cameraManager || _cameraManager->ZoomActive || !GetTarget()) return;
  if (DistanceToExternalCircle() > 0) return;
  const float radius = Collider ? Collider->Radius() : ExternalRadius;
  // The distance beyond the inner circle is divided by the whole outer radius, not by the width of
  // the ring. With radii of 4 and 2, a player 3 away gives 1 / 4 = 0.25, and one on the rim gives
  // 0.5, the highest value at which the curve is then read.
  CameraPanTransition(radius > 0 ? std::min(DistanceToInternalCircle() / radius, 1.f) : 0);
}

void CameraAssistedPan::CameraPanTransition(float scale) {
  if (!_cameraPlayerOffset) return;
  // The scale is rounded to hundredths, and the clamp keeps a curve that overshoots from pushing
  // the offset past either end. For a full shift of 5 and a usual offset of 1, a weight of 0.25
  // gives 4.
  const float weight = std::clamp(InfluenceCurve.At(std::nearbyint(scale * 100) / 100), 0.f, 1.f);
  const int axis = Vertical();
  _cameraRig->offset[axis] =
      engine::Lerp(_assistedPanValue[axis], _cameraPlayerOffset->DefaultTargetOffset[axis], weight);
}

void CameraAssistedPan::KillTweens() {
  currentTweenX.Kill();
  currentTweenY.Kill();
}

void CameraAssistedPan::SetDefaultCameraTargetOffset(float duration) {
  // An earlier return still under way would write the same offset as the new one.
  KillTweens();
  if (!_cameraPlayerOffset) FindCamera();
  if (!_cameraPlayerOffset) return;
  engine::CameraRig* rig = _cameraRig;
  const int axis = Vertical();
  (Vertical() ? currentTweenY : currentTweenX) = engine::Tween::Value(
      rig, [rig, axis] { return rig->offset[axis]; }, [rig, axis](float now) { rig->offset[axis] = now; },
      _cameraPlayerOffset->DefaultTargetOffset[axis], duration, {.ease = engine::Ease::InSine});
}

void CameraAssistedPan::SetDefaultCameraTargetOffsetInstant() {
  if (_cameraPlayerOffset && _cameraRig) _cameraRig->offset = _cameraPlayerOffset->DefaultTargetOffset;
}

// Most sections are only switched off when their level is left.
void CameraAssistedPan::OnDisable() {
  TriggerZone::OnDisable();
  Target = nullptr;
  // The tweens must end before the offset is set, or one still running would overwrite it.
  KillTweens();
  SetDefaultCameraTargetOffsetInstant();
}
