#pragma once
#include "engine/scene/Component.h"

// While an elevator moves, shows FakeZerizazu on it instead of the player. The level's script calls both operations.
// Unused so far.
class ZerizazuOnElevatorFix : public engine::Component {
  COMPONENT(ZerizazuOnElevatorFix, engine::Component)
  engine::Ref<engine::Object> FakeZerizazu;  // authored

  void OnLeverActivation();
  void OnDestinationReached();

 private:
  void EnablePlayer(bool enable);
};
