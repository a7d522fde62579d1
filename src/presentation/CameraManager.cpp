/*
 * Gathers the components that sit on the camera's object and steers them through play and level
 * changes. Wake fetches them once; Tick then switches the pan on and off with the right stick
 * while the game is in its playing state. For a new level the rig gets the player as its one
 * target, then the sideways offset is reset, then the level's rectangle is applied. Smoothing
 * stays at zero for a second, so that the camera sticks to the player at first.
 */
#include "presentation/CameraManager.h"

#include "core/LogicManager.h"
#include "core/ShockwaveManager.h"
#include "input/InputManager.h"
#include "player/Zerizazu.h"
#include "presentation/CameraNumericBoundaries.h"
#include "presentation/CameraPan.h"
#include "presentation/CameraPlayerOffset.h"
#include "presentation/ScreenMaterialEffectsManager.h"
#include "ui/FadeWidget.h"

DESCRIBE(CameraManager, FIELDS(gameQuadRenderer, uiQuadRenderer))

void CameraManager::Wake() {
  Instance = this;
  CameraRig = Get<engine::CameraRig>();
  GameCamera = Get<engine::Camera>();
  CameraPlayerOffset = Get<::CameraPlayerOffset>();
  CustomCameraPan = Get<CameraPan>();
  ShockwaveManager = Get<::ShockwaveManager>();
  ScreenEffectsManager = Get<ScreenMaterialEffectsManager>();
}

void CameraManager::Tick() {
  const FadeWidget* fade = FadeWidget::instance;
  if (fade && fade->FadingIn) CameraRig->MoveToGoal();  // no drifting while the screen comes up from black
  if (CustomCameraPan && Core::Logic->CurrentState() == LogicStates::Playing)
    EnableCameraPan(PanningRequired() && CustomCameraPan->EnableCameraPan);
}

bool CameraManager::PanningRequired() {
  const engine::InputPlayer& player = engine::Input::Player();
  return !Core::Input->InputBlocked() &&
         (player.AxisRaw(InputActions::Move_RVertical) || player.AxisRaw(InputActions::Move_RHorizontal));
}

void CameraManager::EnableCameraPan(bool enable) {
  // Tick asks again in each frame of play, so the targets may be touched only when the state
  // really changes.
  if (!CustomCameraPan || CustomCameraPan->Enabled() == enable) return;
  CustomCameraPan->SetEnabled(enable);
  if (enable)
    CustomCameraPan->AddCameraPanToTargets();
  else
    CustomCameraPan->RemoveCameraPanFromTargets();
}

void CameraManager::ReleaseLimits() {
  engine::RigLimits& limits = CameraRig->limits;
  limits.use = limits.useLeft = limits.useRight = limits.useBottom = limits.useTop = false;
  // CameraPlayerFollower can have switched following off, so both axes get it back here.
  CameraRig->followX = CameraRig->followY = true;
}

void CameraManager::FollowPlayerInNewLevel() {
  UpdateNewCameraParams();
  // Comes after the target was added, because the offset component looks it up in the rig and logs
  // an error if it finds none.
  if (CameraPlayerOffset) CameraPlayerOffset->UpdateNewParams();
  ApplyLevelLimits();
}

void CameraManager::UpdateNewCameraParams() {
  constexpr glm::vec2 kAbovePlayer{0, 6};
  engine::Object& player = Core::Logic->Zerizazu->Host();
  CameraRig->RemoveTargets();
  CameraRig->AddTarget(player, {1, 1}, kAbovePlayer);
  CameraRig->smoothness = {0, 0};
  CameraRig->MoveTo(player.Position());
  // Without this, a wait left from a level change less than a second ago would bring the
  // smoothness back too early.
  _settling.Stop();
  Start(EnableSmoothness(), _settling);
}

engine::Sequence CameraManager::EnableSmoothness() {
  co_await engine::Seconds(1);
  CameraRig->smoothness = {HorizontalFollowSmoothness, VerticalFollowSmoothness};
}

// The first rectangle that is meant for it.
void CameraManager::ApplyLevelLimits() {
  const auto all = engine::Scene::FindAll<CameraNumericBoundaries>();
  CameraNumericBoundaries* first = nullptr;
  for (CameraNumericBoundaries* one : all) {
    if (one->notSetOnLevelLoad) continue;
    if (first)
      return Log::Warning("UpdateNewCameraParams " + std::to_string(all.size()) +
                          " CameraNumericBoundaries found, only first applied");
    first = one;
    first->SetBoundariesOnLevelLoad();
  }
}
