/*
 * Runs the scrolling corridor, the camera's shift and the colour loop of the fight. The scroll
 * manager mostly wraps ScrollingArena with log lines, and adds starting, stopping and resetting of
 * the modules with their platforms. The camera shift is renewed frame by frame, while the colour
 * loop keeps itself going through the completion of each tween.
 */
#include "bosses/kinds/vododizuv/VodoDizuvArena.h"

#include <algorithm>

#include "camera/CameraManager.h"
#include "camera/CameraNumericBoundaries.h"
#include "core/Log.h"
#include "engine/interface/Canvas.h"

DESCRIBE(VodoDizuvBossScrollManager,
         CALLS(ActivateModules, Stop, Reset, ResetAllPlatforms, StopAllPlatforms, UseStartingPlatforms))
DESCRIBE(VodoDizuvCamInfluenceController, FIELDS(NormalInfluence))
DESCRIBE(VodoDizuvPlayerBarsColorController::ColorSegment, FIELDS(StartColor, EndColor, Ease, TweeningTime))
DESCRIBE(VodoDizuvPlayerBarsColorController,
         FIELDS(ColorSegments) CALLS(StartColorTweening, StopColorTweening, AddNewColorSegment))

// ---- the corridor

VodoDizuvBossScrollManager::VodoDizuvBossScrollManager() {
  ModuleWidth = 31;
  TimeToCycleNewModule = 14;
}

void VodoDizuvBossScrollManager::ActivateModules() {
  Log::Debug("ActivateModules");
  for (const auto& module : Modules) module->SetActive(true);
  Log::Debug("UseStartingPlatforms");
  StartModules(TimeToCycleNewModule);
}

void VodoDizuvBossScrollManager::SetBossCamBounds() {
  Log::Debug("SetBossCamBounds");
  ScrollingArena::SetBossCamBounds();
}

void VodoDizuvBossScrollManager::ActivateScroll() {
  Log::Debug("ActivateScroll");
  ScrollingArena::ActivateScroll();
}

void VodoDizuvBossScrollManager::CheckToCycleNewModule() {
  if (IsCycleDue()) Log::Debug("CheckToCycleNewModule");  // it is called in every frame
  ScrollingArena::CheckToCycleNewModule();
}

void VodoDizuvBossScrollManager::CycleNewModule() {
  Log::Debug("CycleNewModule");
  ScrollingArena::CycleNewModule();
}

void VodoDizuvBossScrollManager::Stop() {
  Log::Debug("Stop");
  // Only the flag and the platforms change here; the module objects themselves stay enabled.
  _modulesActive = false;
  StopAllPlatforms();
}

void VodoDizuvBossScrollManager::Reset() {
  Log::Debug("Reset");
  ResetAllPlatforms();
  Rewind(TimeToCycleNewModule);
  NormalCamNumBound->SetBoundaries();
}

void VodoDizuvBossScrollManager::ResetAllPlatforms() {
  Log::Debug("ResetAllPlatforms");
  for (const auto& module : Modules) ResetPlatformsOf(*module);
}

void VodoDizuvBossScrollManager::StopAllPlatforms() {
  Log::Debug("StopAllPlatforms");
  for (const auto& module : Modules) UsePlatformsOf(*module);
}

void VodoDizuvBossScrollManager::UseStartingPlatforms() {
  Log::Debug("UseStartingPlatforms");
  // Only the last module in the list gets its platforms started. The test for an empty list is
  // needed because back() on an empty vector is undefined.
  if (!Modules.empty()) UsePlatformsOf(*Modules.back());
}

// ---- the camera

void VodoDizuvCamInfluenceController::Tick() {
  if (CameraManager::Instance) CameraManager::Instance->CameraRig->Influence(NormalInfluence);
}

// ---- the colours

void VodoDizuvPlayerBarsColorController::Wake() {
  _image = Get<engine::Image>();
  // On the picture of the level, so that menus lie over it.
  if (auto* canvas = Host().GetAbove<engine::Canvas>()) canvas->camera = engine::Camera::Main();
}

void VodoDizuvPlayerBarsColorController::RecursiveColorTweening() {
  constexpr float kShortest = 0.001f;  // a tween of 0 seconds would complete inside this call, and call it again
  // The exchange clears the request as it reads it, so one stop ends the loop once, and a later
  // start can run again.
  if (std::exchange(stoppingColorTweening, false) || ColorSegments.empty()) return;
  // The index begins at -1, so the first call takes segment 0; with three segments it goes 0, 1,
  // 2, 0. The size is read anew each time, so an added segment joins the running loop.
  colorSegmentIndex = (colorSegmentIndex + 1) % int(ColorSegments.size());
  const ColorSegment& segment = ColorSegments[colorSegmentIndex];
  _image->colour = segment.StartColor;
  engine::Tween::Colour(
      *_image, segment.EndColor, std::max(segment.TweeningTime, kShortest),
      {.ease = segment.Ease, .onComplete = {this, &VodoDizuvPlayerBarsColorController::RecursiveColorTweening}});
}

void VodoDizuvPlayerBarsColorController::AddNewColorSegment() {
  // The copy keeps the last segment's ease and duration. After one from red to blue, the new one
  // starts at blue and ends at the default transparent colour. With an empty list it is a plain
  // default segment.
  ColorSegment added = ColorSegments.empty() ? ColorSegment() : ColorSegments.back();
  added.StartColor = std::exchange(added.EndColor, ColorSegment().EndColor);
  ColorSegments.push_back(added);
}
