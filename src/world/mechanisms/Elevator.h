#pragma once
#include <map>

#include "engine/math/Curve.h"
#include "engine/scene/Component.h"
#include "engine/sound/Sound.h"

class Zerizazu;

// A lift between numbered floors, which level scripts send with MoveToFloor. A flag remembers where it stopped.
class Elevator : public engine::Component {
  COMPONENT(Elevator, engine::Component)
  struct Floor {
    RECORD(Floor)
    int Order = 0;
    engine::Ref<engine::Object> Platform;  // where the lift stands at this floor; not a child of the lift
    std::string OnDestination;             // the flag that is set while it has stopped here
  };

  // Authored.
  std::vector<Floor> Floors;
  float MovingSpeed = 5;  // units a second, on average
  engine::Curve MoveEase = engine::Curve::Linear();
  std::string MotionAudioFx, StartMotionAudioFx, StopMotionAudioFx;

  bool IsRunning = false;

  void MoveToFloor(int order);                                // ignored during a move
  void MoveToFloor(float order) { MoveToFloor(int(order)); }  // a script's variables are floats
  const Floor& GetWishFloor(int order) const;                 // the current one for an unknown order
  const Floor& GetFlaggedFloor() const;
  float GetDisplacementLapse(const Floor& wishFloor) const;

 protected:
  void Wake() override;
  void Gone() override;

 private:
  void OnPlayerSpawn(Zerizazu*);
  void OnDeparture();
  void OnArrival();
  static void PlayIfPlayerIsSeen(const std::string& sound);

  engine::EventInstance _elevatorMotionAudio;
  Floor _currentFloor, _wishFloor;
  std::map<int, glm::vec2> _floorPositions;
};
