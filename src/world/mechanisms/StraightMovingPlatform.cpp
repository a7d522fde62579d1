/*
 * Moves a platform between two points with an eased tween and waits before each journey. Tick is
 * the centre: it measures the velocity, starts a journey through Depart and closes it through
 * Arrive, which swaps the two ends so that the next journey leads back. Use and Reset cancel a
 * running tween and change _running, which the next Tick obeys. The OnDestination flag carries the
 * resting end past a level change: it is written on a one-way stop or when the level is left, and
 * read when the platform is placed.
 */
#include "world/mechanisms/StraightMovingPlatform.h"

#include <algorithm>

#include "core/Core.h"
#include "core/EventManager.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "levels/LevelManager.h"
#include "world/terrain/NoSafePosition.h"

DESCRIBE(StraightMovingPlatform,
         FIELDS(IsSafePosition, MovingPlatformLoop, MovingPlatformStop, RunningTimeout, Speed, StartRunning,
                DeactivatesGameobjectsWhenRunning, GameobjectsToDeactivate, OneWay, OnDestination) CALLS(Reset))
DESCRIBE(MovingPlatformDestination)
DESCRIBE(PlatformGear)
DESCRIBE(MovingPlatformDecorator, FIELDS(materialsLinkedToSpeed, isVertical, shaderToUnitFactor))

static constexpr float kArrived = 0.01f;  // units
static constexpr float kSamePlace = 0.00001f;

void StraightMovingPlatform::Begin() {
  currentRunningTimeoutLapse = RunningTimeout;
  _lastPosition = Position();
  OriginPosition = DestinationPosition = Position();
  // The marker hangs below the platform and moves with it, so its place is read once, before the
  // first move. Without a marker both ends coincide and no tween starts.
  if (auto* destination = Host().GetBelow<MovingPlatformDestination>(engine::Search::All))
    DestinationPosition = destination->Position();
  _origin = OriginPosition;
  _destination = DestinationPosition;
  _spriteRenderer = Get<engine::SpriteRenderer>();
  _platformCollider = Get<engine::BoxCollider>();
  if (StartRunning) _running = true;
  if (Core::Events->GetFlag(OnDestination)) StandAtDestination();
  LevelManager::OnBeforeLevelLoad.Add(this, &StraightMovingPlatform::OnBeforeLevelLoad);
  if (!IsSafePosition) Host().GetOrAdd<NoSafePosition>();
}

// Expects _origin and _destination to hold the authored ends, as both callers see to; after the
// swap the next journey leads back to the start.
void StraightMovingPlatform::StandAtDestination() {
  SetPosition({DestinationPosition, 0});
  std::swap(_origin, _destination);
}

void StraightMovingPlatform::Tick() {
  // Measured before the early return below, so a halted platform soon reports 0 instead of its
  // last speed.
  if (engine::Time::delta > 0) _velocity = (Position() - _lastPosition) / engine::Time::delta;
  _lastPosition = Position();
  CarryMovementLoop(Position());
  if (!_running || !_platformCollider || !_platformCollider->Enabled()) return;
  const float distance = glm::distance(glm::vec2(Position()), _destination);
  currentRunningTimeoutLapse -= engine::Time::delta;
  if (distance > 0 && TimeoutConsumed() && !engine::Tween::Moves(Host())) Depart(distance);
  if (distance <= kArrived) Arrive();
  // Comes after Arrive, which has put the platform exactly on its end; kSamePlace is too small to
  // match otherwise.
  SetMotionConstraints();
  DeactivateObjects();
}

void StraightMovingPlatform::Depart(float distance) {
  if (Speed <= 0) return engine::WarnOnce(Host().name + ": a moving platform needs a Speed above 0");
  // The time follows from what is left to travel: 6 units at Speed 2 take 3 seconds, and after a
  // halt halfway the other 3 take 1.5.
  engine::Tween::Move(Host(), _destination, distance / Speed, {.ease = engine::Ease::InOutSine});
  PlayMovementLoop(Position(), engine::STOP_MODE::ALLOWFADEOUT);
}

void StraightMovingPlatform::Arrive() {
  ++_journeyCount;
  currentRunningTimeoutLapse = RunningTimeout;
  // The tween may still be creeping over the last hundredth of a unit, and would pull the platform
  // on after it is placed.
  engine::Tween::Kill(Host());
  SetPosition({_destination, 0});
  _destination = std::exchange(_origin, _destination);
  StopMovementLoop();
  PlayStop();
}

void StraightMovingPlatform::SetMotionConstraints() {
  // Until the first arrival the platform may still stand at its starting end, which would count as
  // an end and stop it at once. Use clears the count for the same reason.
  if (!OneWay || _journeyCount == 0) return;
  const auto standsAt = [this](glm::vec2 end) { return glm::distance(glm::vec2(Position()), end) < kSamePlace; };
  const bool arrived = standsAt(DestinationPosition);
  if (arrived || standsAt(OriginPosition)) _running = false;
  if (!OnDestination.empty()) Core::Events->SetFlag(OnDestination, arrived);
}

void StraightMovingPlatform::DeactivateObjects() {
  if (!DeactivatesGameobjectsWhenRunning || std::exchange(_gosDeactivated, true)) return;
  for (const auto& object : GameobjectsToDeactivate)
    if (object) object->SetActive(false);
}

void StraightMovingPlatform::Use() {
  _journeyCount = 0;
  // When this starts the platform there is no tween, so Halt does nothing. A journey halted midway
  // goes on without a new wait, since its countdown is already used up.
  _running = !_running;
  Halt();
}

void StraightMovingPlatform::Halt() {
  if (!engine::Tween::Moves(Host())) return;
  StopMovementLoop();
  engine::Tween::Kill(Host());
}

void StraightMovingPlatform::Reset() {
  _journeyCount = 0;
  _running = false;
  Halt();
  currentRunningTimeoutLapse = RunningTimeout;
  _destination = DestinationPosition;
  _origin = OriginPosition;
  if (Core::Events->GetFlag(OnDestination)) return StandAtDestination();
  SetPosition({OriginPosition, 0});
}

// A platform that runs when its level is left is found at its destination. The flag must be set before the level change
// saves, since the next level gets all flags back from that save.
void StraightMovingPlatform::RememberDestination() {
  // Both the level change and Gone come here; _leftBehind lets the first call alone decide.
  if (std::exchange(_leftBehind, true) || !_running || OnDestination.empty() || !Core::Events) return;
  Core::Events->SetFlag(OnDestination, true);
}

void StraightMovingPlatform::Gone() {
  RememberDestination();
  StopMovementLoop();
}

void StraightMovingPlatform::RestoreState(bool triggered) {
  // A set flag means that the journey counts as done; running on would take the platform back from
  // its destination.
  _running = triggered && !Core::Events->GetFlag(OnDestination);
}

void PlatformGear::Wake() {
  MovingPlatform = Host().GetAbove<StraightMovingPlatform>();
  GearAnimator = Get<engine::Animator>();
}

void PlatformGear::Tick() {
  // IsRunning stays true during the waits at the ends, so the gear turns then too.
  if (MovingPlatform && GearAnimator) GearAnimator->speed = MovingPlatform->IsRunning() ? 1 : 0;
}

void MovingPlatformDecorator::Tick() {
  if (!plat) return;
  for (const auto& material : materialsLinkedToSpeed)
    if (material) material->Set("_Speed", ConvertSpeed(plat->GetVelocity()));
}
