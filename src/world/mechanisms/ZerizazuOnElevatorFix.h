#pragma once
#include "engine/scene/Component.h"

// While an elevator carries the player, this picture rides in his place. The level's script calls both.
class ZerizazuOnElevatorFix : public engine::Component {
  COMPONENT(ZerizazuOnElevatorFix, engine::Component)
  engine::Ref<engine::Object> FakeZerizazu;  // authored

  void OnLeverActivation();
  void OnDestinationReached();

 private:
  void EnablePlayer(bool enable);
};
