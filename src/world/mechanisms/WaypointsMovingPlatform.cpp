/*
 * Drives a platform along a list of legs, with one tween for each axis so that the two can ease
 * differently. Tick counts down the waits, calls Depart when no tween moves the platform and
 * Arrive when the end is near; Arrive then picks the next leg or stops. The markers that define
 * the legs are children of the platform, so Depart hands them to its parent, where they stay until
 * StandAtStart takes them back or Gone destroys them. Use and ResetPlatform cancel the tweens
 * before a new start.
 */
#include "world/mechanisms/WaypointsMovingPlatform.h"

#include <algorithm>

#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "engine/scene/Time.h"
#include "player/Zerizazu.h"

DESCRIBE(WaypointsSection,
         FIELDS(StartingPoint, EndingPoint, horizontalEase, verticalEase, speed, waitTimeAtDestination))
DESCRIBE(WaypointsMovingPlatform,
         FIELDS(MovingPlatformLoop, MovingPlatformStop, waypointsSections, RunningTimeout, StartingTimeout,
                StartRunning, StartRunningWhenFirstStepped, StopAtEnd, OneWayOnly, DeactivatesGameobjectsWhenStepped,
                DeactivatesGameobjectsWhenRunning, GameobjectsToDeactivate, OnChosenWaypoint, IndexOfTheChosenWaypoint)
             CALLS(Use, ResetPlatform, SetMotionFlags))

void WaypointsMovingPlatform::Begin() {
  _spriteRenderer = Get<engine::SpriteRenderer>();
  _platformCollider = Get<engine::BoxCollider>();
  // _running can become true only after this check or the one in Use, so the code that Tick calls
  // may index the legs and divide by their speed.
  if (!HasUsableLegs()) return;
  if (StartRunning) _running = true;
  StandAtStart();
}

void WaypointsMovingPlatform::Gone() {
  StopMovementLoop();
  // Detached markers hang on the platform's parent and would outlive it. Two legs may share a
  // marker, hence the test for one that is already destroyed.
  if (!_waypointsDetached) return;
  for (const WaypointsSection& leg : waypointsSections)
    for (const engine::Ref<engine::Object>& marker : {leg.StartingPoint, leg.EndingPoint})
      if (marker && !marker->Destroyed()) marker->Destroy();
}

// ---- legs

bool WaypointsMovingPlatform::HasUsableLegs() const {
  const auto usable = [](const WaypointsSection& leg) { return leg.StartingPoint && leg.EndingPoint && leg.speed > 0; };
  if (!waypointsSections.empty() && std::ranges::all_of(waypointsSections, usable)) return true;
  engine::WarnOnce(Host().name + ": a waypoint platform needs legs, each with two markers and a speed above 0");
  return false;
}

bool WaypointsMovingPlatform::HasChosenLeg() const {
  return !OnChosenWaypoint.empty() && IndexOfTheChosenWaypoint >= 0 &&
         size_t(IndexOfTheChosenWaypoint) < waypointsSections.size();
}

// The markers are children of the platform, and must stay where they are.
void WaypointsMovingPlatform::StandAtStart() {
  _currentSectionIndex = HasChosenLeg() && Core::Events->GetFlag(OnChosenWaypoint) ? IndexOfTheChosenWaypoint : 0;
  SetSectionData();
  // Must follow SetSectionData, which fills the starting countdown with the wait of the leg
  // before; the first departure uses StartingTimeout instead.
  ResetTimeouts();
  // The ends were read above, while the markers were in place. They are let go so that SetPosition
  // moves the platform alone, and are then taken back.
  DetachWaypoints(true);
  SetPosition({_origin, 0});
  DetachWaypoints(false);
}

void WaypointsMovingPlatform::SetSectionData() {
  const size_t count = waypointsSections.size();
  const WaypointsSection& leg = waypointsSections[_currentSectionIndex];
  _origin = leg.StartingPoint->Position();
  _destination = leg.EndingPoint->Position();
  // The wait belongs to the leg just finished. With 3 legs and index 0 this gives (0 + 3 - 1) % 3
  // = 2, the last one; adding count keeps the unsigned index from wrapping below 0.
  currentStartingTimeoutLapse = waypointsSections[(_currentSectionIndex + count - 1) % count].waitTimeAtDestination;
}

void WaypointsMovingPlatform::ResetTimeouts() {
  currentRunningTimeoutLapse = RunningTimeout;
  currentStartingTimeoutLapse = StartingTimeout;
}

void WaypointsMovingPlatform::DetachWaypoints(bool detach) {
  // Skips the work when the markers already hang where they should, as on each departure after the
  // first.
  if (std::exchange(_waypointsDetached, detach) == detach) return;
  for (const WaypointsSection& leg : waypointsSections)
    for (const engine::Ref<engine::Object>& marker : {leg.StartingPoint, leg.EndingPoint})
      marker->SetParent(detach ? Host().Parent() : &Host());
}

void WaypointsMovingPlatform::SetMotionFlags() {
  constexpr float kSamePlace = 0.00001f;
  if (!HasUsableLegs() || !HasChosenLeg()) return;
  const glm::vec3 start = waypointsSections[IndexOfTheChosenWaypoint].StartingPoint->Position();
  // The flag is also cleared here when the platform stands anywhere else, so the result depends on
  // the moment of the call.
  Core::Events->SetFlag(OnChosenWaypoint, glm::distance(Position(), start) < kSamePlace);
}

// ---- travelling

void WaypointsMovingPlatform::Tick() {
  CarryMovementLoop(Position());
  if (!_running || !_platformCollider || !_platformCollider->Enabled()) return;
  // Until the player has stepped on it, the objects go off during each journey and come back in
  // each wait.
  if (DeactivatesGameobjectsWhenRunning && !_tpoHasSteppedThis) SwitchObjects(!engine::Tween::Moves(Host()));
  currentStartingTimeoutLapse -= engine::Time::delta;
  // The second countdown does not begin before the first has run out: a StartingTimeout of 1 and a
  // RunningTimeout of 2 make about 3 seconds.
  if (!StartingTimeoutConsumed() || FollowPause()) return;
  const float distance = glm::distance(glm::vec2(Position()), _destination);
  currentRunningTimeoutLapse -= engine::Time::delta;
  if (distance > 0 && RunningTimeoutConsumed() && !engine::Tween::Moves(Host())) Depart(distance);
  if (distance <= DistanceThreshold) Arrive();
}

bool WaypointsMovingPlatform::FollowPause() {
  const bool paused = Core::Logic->IsPaused();
  // The tweens need a toggle when they play during a pause or stand still after it, that is, when
  // both values are equal. The horizontal tween speaks for both.
  if (!_horizontalTweener || !_verticalTweener || _horizontalTweener.Playing() != paused) return false;
  _horizontalTweener.TogglePause();
  _verticalTweener.TogglePause();
  return paused;
}

void WaypointsMovingPlatform::Depart(float distance) {
  DetachWaypoints(true);
  const WaypointsSection& leg = waypointsSections[_currentSectionIndex];
  // Both axes get the same time, so they end together: a leg of 3 by 4 units is 5 long and takes
  // 2.5 seconds at speed 2.
  const float seconds = distance / leg.speed;
  _horizontalTweener = engine::Tween::MoveX(Host(), _destination.x, seconds, {.ease = leg.horizontalEase});
  _verticalTweener = engine::Tween::MoveY(Host(), _destination.y, seconds, {.ease = leg.verticalEase});
  PlayMovementLoop(Position(), engine::STOP_MODE::IMMEDIATE);
}

void WaypointsMovingPlatform::Arrive() {
  const size_t next = (_currentSectionIndex + 1) % waypointsSections.size();
  if (next == 0 && StopAtEnd) return Stop();
  _currentSectionIndex = next;
  // The tweens are left to finish, and Depart waits for them. RunningTimeout is not refilled here,
  // so between legs only the wait of the finished leg counts.
  SetSectionData();
}

void WaypointsMovingPlatform::Stop() {
  ResetTimeouts();
  engine::Tween::Kill(Host());
  SetPosition({_destination, 0});
  // The leg index stays on the last leg, so the next arrival ends here again and the platform goes
  // to and fro.
  std::swap(_origin, _destination);
  StopMovementLoop();
  PlayStop();
  if (!OneWayOnly) return;
  _running = false;
  // Makes Use do nothing until ResetPlatform clears it.
  _endArrived = true;
}

// ---- orders

void WaypointsMovingPlatform::Use() {
  if ((OneWayOnly && _endArrived) || !HasUsableLegs()) return;
  _running = !_running;
  if (_running) {
    // Restores the leg's own direction; the distance is still measured from where the platform
    // halted.
    SetSectionData();
    ResetTimeouts();
  }
  Halt();
}

// The loop also plays while it waits between two legs.
void WaypointsMovingPlatform::Halt() {
  StopMovementLoop();
  engine::Tween::Kill(Host());
}

void WaypointsMovingPlatform::ResetPlatform() {
  _running = false;
  // The tweens must end before StandAtStart, or they would drag the platform away from its start.
  Halt();
  if (HasUsableLegs()) StandAtStart();
  _endArrived = _tpoHasSteppedThis = false;
  SwitchObjects(true);
}

void WaypointsMovingPlatform::ContactStay(engine::Collider& other) {
  // Hanging on the platform's edge or climbing over it does not count as stepping on it.
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (other.Host().tag != "Zerizazu" || !player || player->IsGrabbingCliffLede() || player->IsClimbingCliffLede())
    return;
  _tpoHasSteppedThis = true;
  if (DeactivatesGameobjectsWhenStepped) SwitchObjects(false);
  // Use is a toggle, so without the test for _running the next contact would halt the platform
  // again.
  if (StartRunningWhenFirstStepped && !_running) Use();
}

void WaypointsMovingPlatform::SwitchObjects(bool on) {
  for (engine::Object* object : GameobjectsToDeactivate)
    if (object) object->SetActive(on);
}
