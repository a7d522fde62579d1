/*
 * Collects the camera's components for the rest of the game and sets them up anew for each level.
 * In a new level the rig is first put on the player, then the player offset is updated, and the
 * limits of the level come last. During play, each tick compares the right stick with the state of
 * the pan and switches it when they differ.
 */
#include "camera/CameraManager.h"

#include "camera/CameraNumericBoundaries.h"
#include "camera/CameraPan.h"
#include "camera/CameraPlayerOffset.h"
#include "camera/CameraRumbler.h"
#include "camera/CameraTextureHolder.h"
#include "camera/CustomImageEffect.h"
#include "core/LogicManager.h"
#include "engine/physics/Collider.h"
#include "engine/picture/RigParts.h"
#include "input/InputManager.h"
#include "player/Zerizazu.h"
#include "screen/ScreenMaterialEffectsManager.h"
#include "screen/ShockwaveManager.h"
#include "ui/overlays/FadeWidget.h"
#include "world/scenery/ParallaxController.h"

DESCRIBE(CameraManager, FIELDS(gameQuadRenderer, uiQuadRenderer))

void CameraManager::Wake() {
  Instance = this;
  GameCamera = Get<engine::Camera>();
  CameraRig = Get<engine::CameraRig>();
  TextureHolder = Get<CameraTextureHolder>();
  RigParallax = Get<ParallaxController>();
  RigPixelPerfect = Get<engine::RigPixelPerfect>();
  CameraPlayerOffset = Get<::CameraPlayerOffset>();
  RigGeometryBoundaries = Get<engine::RigWalls>();
  RigShake = CameraRig;
  CameraRails = Get<engine::RigRails>();
  PanAndZoom = Get<engine::RigPanAndZoom>();
  CustomCameraPan = Get<CameraPan>();
  ShockwaveManager = Get<::ShockwaveManager>();
  ScreenEffectsManager = Get<ScreenMaterialEffectsManager>();
  CameraRumbler = Get<::CameraRumbler>();
  CrtFilter = Get<TelevisionFilter>();
}

void CameraManager::Tick() {
  const FadeWidget* fade = FadeWidget::instance;
  if (fade && fade->FadingIn && CameraRig->followX) CameraRig->MoveToGoal();  // no drifting while it gets light
  if (CustomCameraPan && Core::Logic->CurrentState() == LogicStates::Playing)
    EnableCameraPan(PanningRequired() && CustomCameraPan->EnableCameraPan);
}

bool CameraManager::PanningRequired() const {
  // Either axis is enough, and any value other than zero counts.
  return InputPlayer && !Core::Input->InputBlocked() &&
         (InputPlayer->AxisRaw(InputActions::Move_RVertical) || InputPlayer->AxisRaw(InputActions::Move_RHorizontal));
}

void CameraManager::EnableCameraPan(bool enable) {
  // Tick calls this every frame while playing, so an unchanged state must return here; otherwise
  // the pan would be added to the targets again and again.
  if (!CustomCameraPan || CustomCameraPan->Enabled() == enable) return;
  if (enable) {
    CustomCameraPan->SetEnabled(true);
    return CustomCameraPan->AddCameraPanToTargets();
  }
  // Brings the pan target back to the player before it is removed, so it doesn't keep the place he
  // last looked at.
  if (const Zerizazu* player = Core::Logic->Zerizazu) PanAndZoom->PanTarget().SetPosition(player->Position());
  CustomCameraPan->RemoveCameraPanFromTargets();
  CustomCameraPan->SetEnabled(false);
}

void CameraManager::ReleaseLimits() {
  engine::RigLimits& limits = RigNumericBoundaries();
  limits.use = limits.useLeft = limits.useRight = limits.useBottom = limits.useTop = false;
  CameraRig->followX = CameraRig->followY = true;
}

void CameraManager::FollowPlayerInNewLevel() {
  UpdateNewCameraParams();
  if (CameraPlayerOffset) CameraPlayerOffset->UpdateNewParams();
  ApplyLevelLimits();
}

// Needs the player to exist already, since his object becomes the rig's only target here.
void CameraManager::UpdateNewCameraParams() {
  constexpr glm::vec2 kAbovePlayer{0, 6};
  engine::Object& player = Core::Logic->Zerizazu->Host();
  EnableCameraPan(false);  // its target goes, too; a stick that is still held enables it again
  CameraRig->RemoveTargets();
  CameraRig->AddTarget(player, {1, 1}, kAbovePlayer);
  // Without smoothing the camera keeps right on its target; EnableSmoothness restores the usual
  // values after a second.
  CameraRig->smoothness = {0, 0};
  CameraRig->MoveTo(player.Position());
  InputPlayer = &engine::Input::Player();
  if (RigGeometryBoundaries) RigGeometryBoundaries->SetEnabled(LevelHasGeometryBoundaries());
  // A second level change may come while the last wait still runs. If it came after 0.4 seconds,
  // the old sequence would bring the smoothing back 0.6 seconds later instead of a full second.
  _settling.Stop();
  Start(EnableSmoothness(), _settling);
}

// A single box collider found in the scene is enough to switch the rig's walls on.
bool CameraManager::LevelHasGeometryBoundaries() {
  return engine::Scene::FindAny<engine::BoxCollider>(engine::Search::All);
}

engine::Sequence CameraManager::EnableSmoothness() {
  co_await engine::Seconds(1);
  CameraRig->smoothness = {HorizontalFollowSmoothness, VerticalFollowSmoothness};
}

// Applies the first rectangle without notSetOnLevelLoad.
void CameraManager::ApplyLevelLimits() {
  const auto all = engine::Scene::FindAll<CameraNumericBoundaries>();
  CameraNumericBoundaries* first = nullptr;
  // The first match is applied at once, and the loop goes on only to warn about a second. The
  // number in the warning counts all rectangles, including those skipped for notSetOnLevelLoad.
  for (CameraNumericBoundaries* one : all) {
    if (one->notSetOnLevelLoad) continue;
    if (first)
      return Log::Warning("UpdateNewCameraParams " + std::to_string(all.size()) +
                          " CameraNumericBoundaries found, only first applied");
    first = one;
    first->SetBoundariesOnLevelLoad();
  }
}
