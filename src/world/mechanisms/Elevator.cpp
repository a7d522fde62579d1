/*
 * Moves its object between floors with a tween and keeps the floor reached in event flags. Nothing
 * moves before the first player spawn, which records the floor positions and picks the starting
 * floor. After that MoveToFloor starts a tween, whose callbacks OnDeparture and OnArrival switch
 * IsRunning, the sounds and the flags. A later spawn breaks off a running move and puts the lift
 * back on its flagged floor.
 */
#include "world/mechanisms/Elevator.h"

#include <algorithm>
#include <ranges>

#include "audio/FMODAudioManager.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "engine/tween/Tween.h"
#include "levels/SpawnManager.h"
#include "player/Zerizazu.h"

DESCRIBE(Elevator::Floor, FIELDS(Order, Platform, OnDestination))
DESCRIBE(Elevator, FIELDS(Floors, MovingSpeed, MoveEase, MotionAudioFx, StartMotionAudioFx, StopMotionAudioFx)
                       CALL(MoveToFloor, void(int)) CALL(MoveToFloor, void(float)))

void Elevator::Wake() { SpawnManager::OnPlayerSpawn.Add(this, &Elevator::OnPlayerSpawn); }

void Elevator::Gone() {
  PlayIfPlayerIsSeen(StopMotionAudioFx);
  FMODAudioManager::StopEvent(_elevatorMotionAudio);
}

void Elevator::OnPlayerSpawn(Zerizazu*) {
  // The positions are read from the platforms, so floors without one must go first.
  std::erase_if(Floors, [](const Floor& floor) { return !floor.Platform; });
  if (Floors.empty()) return engine::WarnOnce(Host().name + ": a lift needs floors");
  // An entry that exists is kept: the first spawn fixes the positions, and of two floors with the
  // same Order the first one counts.
  for (const Floor& floor : Floors) _floorPositions.try_emplace(floor.Order, floor.Platform->Position());
  _currentFloor = GetFlaggedFloor();
  // Happens only if no flag is set, there is no floor 0 and no earlier spawn has chosen a floor.
  if (!_currentFloor.Platform) {
    engine::WarnOnce(Host().name + ": a lift needs a floor 0; it starts at its first floor");
    _currentFloor = Floors.front();
  }
  // The tween must end before the position is set, or it would carry the lift away again.
  engine::Tween::Kill(Host());
  FMODAudioManager::StopEvent(_elevatorMotionAudio);
  SetPosition({_floorPositions.at(_currentFloor.Order), 0});
  IsRunning = false;
}

const Elevator::Floor& Elevator::GetWishFloor(int order) const {
  const auto found = std::ranges::find(Floors, order, &Floor::Order);
  return found != Floors.end() ? *found : _currentFloor;
}

const Elevator::Floor& Elevator::GetFlaggedFloor() const {
  // Searched from the back, so if several flags are set, the last floor in the list wins.
  for (auto floor = Floors.rbegin(); floor != Floors.rend(); ++floor)
    if (Core::Events->GetFlag(floor->OnDestination)) return *floor;
  return GetWishFloor(0);
}

float Elevator::GetDisplacementLapse(const Floor& wishFloor) const {
  const glm::vec2 from = _currentFloor.Platform->Position(), to = wishFloor.Platform->Position();
  // Floors 10 units apart at a MovingSpeed of 5 take 2 seconds.
  return glm::distance(from, to) / MovingSpeed;
}

// IsRunning is set only by the tween's first step, so a second call in the same frame is told by the tween.
void Elevator::MoveToFloor(int order) {
  if (IsRunning || engine::Tween::Moves(Host()) || !_currentFloor.Platform || order == _currentFloor.Order) return;
  // GetDisplacementLapse divides by this speed.
  if (MovingSpeed <= 0) return engine::WarnOnce(Host().name + ": a lift needs a MovingSpeed above 0");
  // Kept in a member because OnArrival needs it once the tween is done.
  _wishFloor = GetWishFloor(order);
  engine::Tween::Move(
      Host(), glm::vec3(_floorPositions.at(_wishFloor.Order), 0), GetDisplacementLapse(_wishFloor),
      {.ease = MoveEase, .onStart = {this, &Elevator::OnDeparture}, .onComplete = {this, &Elevator::OnArrival}});
}

void Elevator::OnDeparture() {
  IsRunning = true;
  PlayIfPlayerIsSeen(StartMotionAudioFx);
  if (!MotionAudioFx.empty()) Core::Audio->PlayEventNoCatalog(_elevatorMotionAudio, MotionAudioFx, glm::vec3(0));
}

void Elevator::OnArrival() {
  IsRunning = false;
  _currentFloor = _wishFloor;
  // Clearing comes first, so the flag set afterwards stays. Until this point the floor that was
  // left keeps its flag, and a spawn during the move returns the lift there.
  for (const Floor& floor : Floors)
    if (!floor.OnDestination.empty()) Core::Events->SetFlag(floor.OnDestination, false);
  if (!_currentFloor.OnDestination.empty()) Core::Events->SetFlag(_currentFloor.OnDestination, true);
  PlayIfPlayerIsSeen(StopMotionAudioFx);
  FMODAudioManager::StopEvent(_elevatorMotionAudio);
}

void Elevator::PlayIfPlayerIsSeen(const std::string& sound) {
  // The player is tested for null before his visibility is asked.
  if (Core::ready && Core::Logic->Zerizazu && Core::Logic->Zerizazu->IsVisible()) Core::Audio->PlaySfx(sound);
}
