#pragma once
#include "engine/scene/Component.h"
#include "engine/sound/Sound.h"

// The music of a lesser fight. It stops when its object is switched off, as a level is once the player has left it.
class MiniBossMusic : public engine::Component {
  COMPONENT(MiniBossMusic, engine::Component)
  // Authored.
  std::string SoundEvent;
  std::string ParamName = "Ending";

  void PlayEvent();  // from its beginning
  void StopEvent();
  void SetParameter(float value);  // from 0 to 1

 protected:
  void OnDisable() override { StopEvent(); }

 private:
  engine::EventInstance _eventInstance;
};
