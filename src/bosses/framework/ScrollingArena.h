#pragma once
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Object.h"

class CameraNumericBoundaries;

// Measures the way of a scroll in steps that a float adds without rounding, so that camera, scenery and traps keep
// their distances however far from the origin they get.
class ScrollSteps {
 public:
  float Next(float speed);  // units for this frame

 private:
  float _owed = 0;
};

// Slides the camera's limits to the right on the way to a ScrollingArena, once the player has entered its trigger.
class ScrollingApproach : public engine::Component {
  COMPONENT(ScrollingApproach, engine::Component)
  // Authored.
  engine::Ref<engine::Collider> Collider;
  engine::Ref<CameraNumericBoundaries> PrevCamNumBound, ScrollCamNumBound;
  float Speed = 1;  // units a second

  bool IsScrolling() const { return _scrollActive; }
  void Activate();
  void Stop();   // the arena takes over the camera
  void Reset();  // gives the camera PrevCamNumBound; does nothing once it was stopped

 protected:
  void ContactEnter(engine::Collider& other) override;
  void LateTick() override;

 private:
  void Rewind();

  bool _stopped = false, _scrollActive = false;
  glm::vec2 _startingCamBoundaries{0};  // left and right
  ScrollSteps _steps;
};

// An arena without end: the camera's limits and some objects slide to the right, and every TimeToCycleNewModule seconds
// the hindmost module of platforms is put in front of the others. A boss's subclass says how it starts, stops and is
// reset.
class ScrollingArena : public engine::Component {
  COMPONENT(ScrollingArena, engine::Component)
  // Authored.
  engine::Ref<ScrollingApproach> LevelScrollManager;  // may be empty
  std::vector<engine::Ref<engine::Object>> Modules;   // from west to east
  engine::Ref<CameraNumericBoundaries> NormalCamNumBound, BossCamNumBound;
  std::vector<engine::Ref<engine::Object>> ScrollableItems;
  float Speed = 1;  // units a second
  float ModuleWidth = 29.6f;
  float TimeToCycleNewModule = 29.6f;  // seconds; ModuleWidth / Speed, or the modules fall behind

  bool IsScrolling() const { return _modulesActive && _scrollActive; }
  virtual void ActivateScroll() { _scrollActive = true; }
  virtual void SetBossCamBounds();
  virtual void CheckToCycleNewModule();
  virtual void CycleNewModule();

 protected:
  // These two serve waypoint platforms and straight ones. Use halts a running platform and starts a standing one.
  static void ResetPlatformsOf(const engine::Object& module);
  static void UsePlatformsOf(const engine::Object& module);

  bool IsCycleDue() const { return _timeUntilNextModule <= 0; }
  void StartModules(float firstCycleSeconds);  // also uses the last module's platforms, and stops the approach
  void Rewind(float firstCycleSeconds);        // ends the scroll; all goes back to its start, but no limits are applied

  void Begin() override;
  void LateTick() override;

  bool _modulesActive = false, _scrollActive = false;
  size_t _nextModuleIndex = 0;

 private:
  std::vector<glm::vec2> _modulesPositions, _scrollableItemsPositions;
  glm::vec2 _startingCamBoundaries{0};  // left and right
  float _timeUntilNextModule = 0;
  ScrollSteps _steps;
};
