/*
 * Drives the modules of the scrolling arena and the camera limits used after the fight.
 * ActivateModules shows the last module and the next one and starts them, CycleNewModule shows the
 * following ones, and Stop or Reset ends the run. The two methods for later camera limits go
 * through GlideLimits, which slides the boss camera's rectangle. The anchor is independent of this
 * and copies a reference position on the chosen axes.
 */
#include "bosses/kinds/huskpontiff/RazoridIdurBossScrollManager.h"

#include "camera/CameraManager.h"
#include "camera/CameraNumericBoundaries.h"
#include "core/LogicManager.h"
#include "player/Zerizazu.h"
#include "world/mechanisms/WaypointsMovingPlatform.h"

DESCRIBE(RazoridIdurBossScrollManager,
         FIELDS(TimeToCycleFirstModuleAfterReset) CALLS(ActivateModules, Stop, Reset, EnableAllPlatforms,
                                                        DisableAllPlatforms, SetExecutionCamBounds, SetHWCamBounds))
DESCRIBE(RazoridIdurBossAnchor, FIELDS(ReferenceTransform, FollowsParentsX, FollowsParentsY))

// ---- the modules

void RazoridIdurBossScrollManager::ActivateModules() {
  // Stop leaves the platforms disabled, so each new run has to enable them again.
  EnableAllPlatforms();
  Modules.back()->SetActive(true);
  Modules[_nextModuleIndex]->SetActive(true);
  StartModules(TimeToCycleFirstModuleAfterReset);
}

void RazoridIdurBossScrollManager::CycleNewModule() {
  // The base goes first; the module shown is the one that _nextModuleIndex names after that call.
  ScrollingArena::CycleNewModule();
  Modules[_nextModuleIndex]->SetActive(true);
}

void RazoridIdurBossScrollManager::Stop() {
  // The modules themselves stay visible; only Reset switches them off.
  _modulesActive = false;
  DisableAllPlatforms();
}

// The player may also fall in the moment between ActivateModules and ActivateScroll.
void RazoridIdurBossScrollManager::Reset() {
  NormalCamNumBound->SetBoundaries();
  // The normal camera limits are restored in any case. The rest is skipped only if neither the
  // modules nor the scroll were active, and the flag is cleared either way.
  if (!std::exchange(_modulesActive, false) && !_scrollActive) return;
  Rewind(TimeToCycleFirstModuleAfterReset);
  for (const auto& module : Modules) module->SetActive(false);
}

void RazoridIdurBossScrollManager::EnablePlatforms(bool enable) {
  for (const auto& module : Modules)
    for (auto* platform : module->GetAllBelow<WaypointsMovingPlatform>(engine::Search::All))
      platform->SetEnabled(enable);
}

// ---- the camera after the fight

float RazoridIdurBossScrollManager::ViewWidth() const {
  return BossCamNumBound->RightBoundary - BossCamNumBound->LeftBoundary;
}

void RazoridIdurBossScrollManager::SetExecutionCamBounds() {
  constexpr glm::vec2 kOffset{-0.75f, -1};
  const glm::vec2 at = glm::vec2(Core::Logic->Zerizazu->Position()) + kOffset;
  // With a view 16 wide and the player at x 50, the left limit goes to 41.25. The right limit is
  // released only when the glide has ended.
  GlideLimits(at.x - ViewWidth() / 2, at.y, {this, [this] { BossCamNumBound->UseRightBoundary = false; }});
}

void RazoridIdurBossScrollManager::SetHWCamBounds() {
  constexpr float kBehind = 2;
  GlideLimits(Core::Logic->Zerizazu->Position().x - kBehind, BossCamNumBound->BottomBoundary, {});
}

// The rectangle keeps its size: it is only as high as the screen.
void RazoridIdurBossScrollManager::GlideLimits(float left, float bottom, engine::Callback<> then) {
  constexpr float kSeconds = 1;
  CameraNumericBoundaries* limits = BossCamNumBound;
  const auto read = [limits] { return glm::vec2(limits->LeftBoundary, limits->BottomBoundary); };
  const auto write = [limits](glm::vec2 corner) {
    // The exchange stores the new left side and returns the old one, so the right side moves by
    // the same amount: 10 to 26 becomes 14 to 30.
    limits->RightBoundary += corner.x - std::exchange(limits->LeftBoundary, corner.x);
    limits->TopBoundary += corner.y - std::exchange(limits->BottomBoundary, corner.y);
    limits->SetBoundaries();
  };
  engine::Tween::Value(limits, read, write, glm::vec2(left, bottom), kSeconds, {.onComplete = then});
}

// ---- the anchor

void RazoridIdurBossAnchor::Begin() {
  // Kept for an axis that does not follow the reference.
  FixedX = Position().x;
  FixedY = Position().y;
}

void RazoridIdurBossAnchor::MoveLayers() {
  // Looked up here and not in Begin, so a camera that appears later is still found. Until then the
  // anchor stays put.
  if (!ReferenceTransform && CameraManager::Instance) ReferenceTransform = &CameraManager::Instance->GameCamera->Host();
  if (!ReferenceTransform) return;
  const glm::vec3 reference = ReferenceTransform->Position();
  SetPosition({FollowsParentsX ? reference.x : FixedX, FollowsParentsY ? reference.y : FixedY, 0});
}
