#include "camera/CameraPan.h"

#include <cmath>

#include "camera/CameraManager.h"
#include "camera/CameraPlayerOffset.h"
#include "core/LogicManager.h"
#include "engine/math/Motion.h"
#include "engine/physics/Collider.h"
#include "engine/picture/RigParts.h"
#include "input/InputManager.h"
#include "player/Zerizazu.h"
#include "ui/overlays/FadeWidget.h"

DESCRIBE(CameraPan, FIELDS(EnableCameraPan, AllowXPanning, AllowYPanning, PanSmooth, UpWardCameraPanOffset,
                           DownWardCameraPanOffset))
DESCRIBE(CameraAssistedPan, FIELDS(TargetLayer, InfluenceCurve, EnabledAssistedPan, CameraPanValue, PanDirection,
                                   ExternalRadius, InternalRadius))

// ---- CameraPan

void CameraPan::Wake() {
  CameraRig = Get<engine::CameraRig>();
  _panTarget = &Get<engine::RigPanAndZoom>()->PanTarget();
  FadeWidget::OnFadeHidedEnd.Add(this, &CameraPan::OnFadeHidedEnd);
  FadeWidget::OnFadeShowEnd.Add(this, &CameraPan::RemoveCameraPanFromTargets);
  SetEnabled(false);
}

void CameraPan::AddCameraPanToTargets() {
  _panTarget->SetPosition(Core::Logic->Zerizazu->Position());
  if (!CameraRig->TargetOf(*_panTarget)) CameraRig->AddTarget(*_panTarget);
}

void CameraPan::RemoveCameraPanFromTargets() {
  if (!CameraRig->TargetOf(*_panTarget)) return;
  CameraRig->RemoveTarget(*_panTarget);
  CameraRig->smoothness = {CameraManager::HorizontalFollowSmoothness, CameraManager::VerticalFollowSmoothness};
}

void CameraPan::LateTick() {
  if (!Core::Logic->Zerizazu) return;
  if (!CameraPanReady) return ResetCameraPan();
  const bool listens = !Core::Input->InputBlocked() || Core::Input->HasBlocker("PLAYER_LOGIC");
  if (!listens || Core::Logic->Zerizazu->Status.Dead || !EnableCameraPan) return;
  const engine::InputPlayer& player = engine::Input::Player();
  const glm::vec2 stick(player.Axis(InputActions::Move_RHorizontal), player.Axis(InputActions::Move_RVertical));
  SetCameraPan(stick, stick.y < 0 ? DownWardCameraPanOffset : UpWardCameraPanOffset);
}

static glm::vec2 DirectionOf(glm::vec2 stick) {
  constexpr float kNothing = 0.00001f;
  return glm::length(stick) > kNothing ? glm::normalize(stick) : glm::vec2(0);
}

void CameraPan::SetCameraPan(glm::vec2 stick, float offset) {
  if (DirectionOf(stick) == glm::vec2(0)) return ResetCameraPan();
  CameraRig->smoothness = PanSmooth;
  const Zerizazu& player = *Core::Logic->Zerizazu;
  const engine::RigTarget* target = CameraRig->TargetOf(player.Host());
  const glm::vec2 from = target ? target->Place() : glm::vec2(player.Position());
  glm::vec2 to = from + DirectionOf(ResolvePaningValueConstraints(stick)) * offset;
  if (!AllowXPanning) to.x = player.Position().x;
  if (!AllowYPanning) to.y = player.Position().y;
  _panTarget->SetPosition(glm::vec3(to, 0));
}

// Near a limit there is nothing to see beyond.
glm::vec2 CameraPan::ResolvePaningValueConstraints(glm::vec2 stick) const {
  const engine::RigLimits& limits = CameraRig->limits;
  if (!limits.use) return stick;
  const glm::vec2 player = Core::Logic->Zerizazu->Position();
  const auto near = [](bool used, float limit, float place, float distance) {
    return used && std::abs(limit - place) < distance;
  };
  if (near(limits.useLeft, limits.left, player.x, MinDistanceToHorizontalBoundaries) ||
      near(limits.useRight, limits.right, player.x, MinDistanceToHorizontalBoundaries))
    stick.x = 0;
  if (stick.y > 0 ? near(limits.useTop, limits.top, player.y, MinDistanceToVerticalBoundaries)
                  : near(limits.useBottom, limits.bottom, player.y, MinDistanceToVerticalBoundaries))
    stick.y = 0;
  return stick;
}

// An axis on which a limit holds the camera stays as it is, unless both do.
void CameraPan::ResetCameraPan() {
  const bool x = CameraRig->AtLeft() || CameraRig->AtRight(), y = CameraRig->AtBottom() || CameraRig->AtTop();
  glm::vec3 to = Core::Logic->Zerizazu->Position();
  if (x && !y) to.x = _panTarget->Position().x;
  if (y && !x) to.y = _panTarget->Position().y;
  _panTarget->SetPosition(to);
  CameraRig->smoothness = {CameraManager::HorizontalFollowSmoothness, CameraManager::VerticalFollowSmoothness};
}

// ---- CameraAssistedPan

static CameraManager* Manager() {
  CameraManager* manager = CameraManager::Instance;
  return manager && manager->CameraPlayerOffset ? manager : nullptr;
}

void CameraAssistedPan::LateTick() {
  const CameraManager* manager = Manager();
  if (!EnabledAssistedPan || !manager || manager->ZoomActive || !Core::Logic->Zerizazu) return;
  const float distance = glm::distance(glm::vec2(Core::Logic->Zerizazu->Position()), glm::vec2(Position()));
  if (distance > ExternalRadius) return;
  const float share = std::clamp((distance - InternalRadius) / ExternalRadius, 0.f, 1.f);
  const bool back = PanDirection == InfluenceDirection::Down || PanDirection == InfluenceDirection::Left;
  const int axis = Vertical();
  manager->CameraRig->offset[axis] =
      engine::Lerp(back ? -CameraPanValue : CameraPanValue, manager->CameraPlayerOffset->DefaultTargetOffset[axis],
                   InfluenceCurve.At(share));
}

void CameraAssistedPan::ContactExit(engine::Collider& other) {
  if (TargetLayer.Has(other.Host().Layer())) SetDefaultCameraTargetOffset(1);
}

void CameraAssistedPan::SetDefaultCameraTargetOffset(float duration) {
  const CameraManager* manager = Manager();
  if (!manager) return;
  currentTween.Kill();
  engine::CameraRig* rig = manager->CameraRig;
  const int axis = Vertical();
  currentTween = engine::Tween::Value(
      rig, [rig, axis] { return rig->offset[axis]; }, [rig, axis](float now) { rig->offset[axis] = now; },
      manager->CameraPlayerOffset->DefaultTargetOffset[axis], duration, {.ease = engine::Ease::InSine});
}

void CameraAssistedPan::Gone() {
  currentTween.Kill();
  if (const CameraManager* manager = Manager())
    manager->CameraRig->offset = manager->CameraPlayerOffset->DefaultTargetOffset;
}
