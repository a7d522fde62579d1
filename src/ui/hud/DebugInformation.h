#pragma once
#include "engine/interface/Text.h"

class Level;

// In debug builds, shows the active scene's name, the player's position and the number of metric events.
class DebugInformation : public engine::Component {
  COMPONENT(DebugInformation, engine::Component)
  engine::Ref<engine::Text> currentSceneLabel, currentCoordinatesLabel;  // authored
  bool showCursor = false;                                               // set by the console; unused so far

 protected:
  void Wake() override;
  void Tick() override;

 private:
  void OnLevelLoaded(Level*, Level*);
};
