/*
 * Moves the camera's limits to the right, first on the approach and then in the arena, where
 * objects and platform modules go along. Each LateTick turns speed into a rounded step and adds it
 * to the limits, and in the arena also to the scrollable items. Modules don't slide: a timer moves
 * them ahead one at a time. Starting positions and limits are noted beforehand, so that a rewind
 * can put them back.
 */
#include "bosses/framework/ScrollingArena.h"

#include <cmath>

#include "camera/CameraNumericBoundaries.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Time.h"
#include "world/mechanisms/StraightMovingPlatform.h"
#include "world/mechanisms/WaypointsMovingPlatform.h"

DESCRIBE(ScrollingApproach, FIELDS(Collider, PrevCamNumBound, ScrollCamNumBound, Speed) CALLS(Activate, Stop, Reset))
DESCRIBE(ScrollingArena,
         FIELDS(LevelScrollManager, Modules, NormalCamNumBound, BossCamNumBound, ScrollableItems, Speed, ModuleWidth,
                TimeToCycleNewModule) CALLS(ActivateScroll, SetBossCamBounds, CheckToCycleNewModule, CycleNewModule))

float ScrollSteps::Next(float speed) {
  constexpr float kStepsInUnit = 1024;  // exact up to 16,384 units
  // What rounding leaves over is carried to the next frame, so no distance is lost. For 0.0167
  // units the step is 17 / 1024 = 0.0166016, and about 0.0001 stays owed.
  _owed += speed * engine::Time::delta;
  const float step = std::round(_owed * kStepsInUnit) / kStepsInUnit;
  _owed -= step;
  return step;
}

static glm::vec2 SidesOf(const CameraNumericBoundaries& limits) { return {limits.LeftBoundary, limits.RightBoundary}; }

static void SetSidesOf(CameraNumericBoundaries& limits, glm::vec2 sides) {
  limits.LeftBoundary = sides.x;
  limits.RightBoundary = sides.y;
}

static void SlideLimits(CameraNumericBoundaries& limits, float step) {
  SetSidesOf(limits, SidesOf(limits) + step);
  limits.SetBoundaries();
}

// ---- the approach

void ScrollingApproach::Activate() {
  // Only the call that begins the scroll notes the limits; a second one during it would save
  // limits that have already moved.
  if (!std::exchange(_scrollActive, true)) _startingCamBoundaries = SidesOf(*ScrollCamNumBound);
}

void ScrollingApproach::ContactEnter(engine::Collider& other) {
  if (other.Host().tag == "Zerizazu") Activate();
}

void ScrollingApproach::LateTick() {
  if (_scrollActive) SlideLimits(*ScrollCamNumBound, _steps.Next(Speed));
}

void ScrollingApproach::Rewind() {
  // Before the first Activate the noted limits are still 0, 0, so they are put back only if a
  // scroll was under way.
  if (std::exchange(_scrollActive, false)) SetSidesOf(*ScrollCamNumBound, _startingCamBoundaries);
}

void ScrollingApproach::Stop() {
  _stopped = true;
  Rewind();
}

void ScrollingApproach::Reset() {
  if (_stopped) return;
  Rewind();
  PrevCamNumBound->SetBoundaries();
}

// ---- the arena

void ScrollingArena::Begin() {
  // Only x and y are kept, and Rewind sets z to 0. A subclass that overrides Begin has to call
  // this one, or Rewind has no positions to restore.
  for (const auto& module : Modules) _modulesPositions.emplace_back(module->Position());
  for (const auto& item : ScrollableItems) _scrollableItemsPositions.emplace_back(item->Position());
  _startingCamBoundaries = SidesOf(*BossCamNumBound);
}

void ScrollingArena::ResetPlatformsOf(const engine::Object& module) {
  for (auto* platform : module.GetAllBelow<WaypointsMovingPlatform>(engine::Search::All)) platform->ResetPlatform();
  for (auto* platform : module.GetAllBelow<StraightMovingPlatform>()) platform->Reset();
}

void ScrollingArena::UsePlatformsOf(const engine::Object& module) {
  for (auto* platform : module.GetAllBelow<WaypointsMovingPlatform>(engine::Search::All)) platform->Use();
  for (auto* platform : module.GetAllBelow<StraightMovingPlatform>()) platform->Use();
}

void ScrollingArena::StartModules(float firstCycleSeconds) {
  _modulesActive = true;
  _timeUntilNextModule = firstCycleSeconds;
  if (!Modules.empty()) UsePlatformsOf(*Modules.back());
  if (LevelScrollManager) LevelScrollManager->Stop();
}

void ScrollingArena::SetBossCamBounds() {
  // Notes the limits afresh, so it has to be called before they slide; during a scroll it would
  // make Rewind return to the moved ones.
  _startingCamBoundaries = SidesOf(*BossCamNumBound);
  BossCamNumBound->SetBoundaries();
}

void ScrollingArena::LateTick() {
  if (!_modulesActive) return;
  // Runs on while the scroll is off, as long as the modules are active. A cycle that falls due
  // meanwhile is made up for in the first frame that scrolls.
  _timeUntilNextModule -= engine::Time::delta;
  if (!_scrollActive) return;
  // Next changes what is owed, so it is called once a frame and its step is shared; a second call
  // would give items and limits different steps.
  const float step = _steps.Next(Speed);
  for (const auto& item : ScrollableItems) item->SetPosition(item->Position() + glm::vec3(step, 0, 0));
  SlideLimits(*BossCamNumBound, step);
  CheckToCycleNewModule();
}

void ScrollingArena::CheckToCycleNewModule() {
  if (!IsCycleDue()) return;
  _timeUntilNextModule = TimeToCycleNewModule;
  CycleNewModule();
}

void ScrollingArena::CycleNewModule() {
  if (Modules.empty()) return;
  engine::Object& module = *Modules[_nextModuleIndex];
  // Reset comes before Use because Use would halt a platform that is still running.
  ResetPlatformsOf(module);
  // Moves the module by the width of the whole row: of three at 0, 29.6 and 59.2, the first goes
  // to 88.8, right behind the last.
  module.SetPosition(module.Position() + glm::vec3(ModuleWidth * float(Modules.size()), 0, 0));
  UsePlatformsOf(module);
  // The next in the list is now the hindmost, and after the last the count returns to 0.
  _nextModuleIndex = (_nextModuleIndex + 1) % Modules.size();
}

void ScrollingArena::Rewind(float firstCycleSeconds) {
  _scrollActive = false;
  // _modulesActive is left as it is, so in an active arena this time starts to run down at once.
  _timeUntilNextModule = firstCycleSeconds;
  _nextModuleIndex = 0;
  for (size_t i = 0; i < _modulesPositions.size(); ++i) {
    ResetPlatformsOf(*Modules[i]);
    Modules[i]->SetPosition({_modulesPositions[i], 0});
  }
  for (size_t i = 0; i < _scrollableItemsPositions.size(); ++i)
    ScrollableItems[i]->SetPosition({_scrollableItemsPositions[i], 0});
  SetSidesOf(*BossCamNumBound, _startingCamBoundaries);
}
