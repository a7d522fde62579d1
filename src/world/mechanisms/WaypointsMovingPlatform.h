#pragma once
#include "engine/tween/Tween.h"
#include "world/Actionables.h"
#include "world/mechanisms/MovingPlatformParts.h"

// One leg of a waypoint platform. Its two markers are children of the platform.
struct WaypointsSection {
  RECORD(WaypointsSection)
  engine::Ref<engine::Object> StartingPoint, EndingPoint;
  engine::Ease horizontalEase = engine::Ease::InOutSine, verticalEase = engine::Ease::InOutSine;
  float speed = 2;                  // units a second, on average
  float waitTimeAtDestination = 0;  // seconds
};

// Travels through a list of legs, round and round or to their end. Riders are carried by their own controllers.
class WaypointsMovingPlatform : public engine::Component, public PlainActionable, public MovingPlatformParts {
  COMPONENT(WaypointsMovingPlatform, engine::Component)
  static constexpr float DistanceThreshold = 0.01f;  // units; nearer than that it has arrived

  // Authored.
  std::vector<WaypointsSection> waypointsSections;
  float RunningTimeout = 0, StartingTimeout = 0;  // seconds before it sets off; the two add up
  bool StartRunning = false, StartRunningWhenFirstStepped = false;
  bool StopAtEnd = false;   // after the last leg it goes to and fro on that leg, instead of starting with the first
  bool OneWayOnly = false;  // with StopAtEnd: it stays at the end of the last leg until it is reset
  bool DeactivatesGameobjectsWhenStepped = false, DeactivatesGameobjectsWhenRunning = false;
  std::vector<engine::Ref<engine::Object>> GameobjectsToDeactivate;
  std::string OnChosenWaypoint;  // a flag; while it is set the platform starts from the leg below
  int IndexOfTheChosenWaypoint = 0;

  bool IsRunning() const { return _running; }
  bool RunningTimeoutConsumed() const { return currentRunningTimeoutLapse <= 0; }
  bool StartingTimeoutConsumed() const { return currentStartingTimeoutLapse <= 0; }
  glm::vec2 GetOrigin() const { return _origin; }  // of the current leg
  glm::vec2 GetDestination() const { return _destination; }

  void Use() override;  // halts it where it is, or lets it go on
  void ResetPlatform();
  void SetMotionFlags();

 protected:
  void Begin() override;
  void Tick() override;
  void Gone() override;
  void ContactEnter(engine::Collider& other) override { Carries(other, true); }
  void ContactStay(engine::Collider& other) override;
  void ContactExit(engine::Collider& other) override { Carries(other, false); }

 private:
  bool HasUsableLegs() const;
  bool HasChosenLeg() const;
  void StandAtStart();
  void SetSectionData();
  void ResetTimeouts();
  void DetachWaypoints(bool detach);
  bool FollowPause();  // true if it has just paused the tweens
  void Depart(float distance);
  void Arrive();
  void Stop();
  void Halt();
  void SwitchObjects(bool on);

  engine::Tween _horizontalTweener, _verticalTweener;
  glm::vec2 _origin{0}, _destination{0};
  size_t _currentSectionIndex = 0;
  float currentRunningTimeoutLapse = 0, currentStartingTimeoutLapse = 0;
  bool _running = false, _endArrived = false, _waypointsDetached = false;
  bool _tpoHasSteppedThis = false;  // the player has stood on it
};
