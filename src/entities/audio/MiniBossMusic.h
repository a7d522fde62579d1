#pragma once
#include "engine/scene/Component.h"
#include "engine/sound/Sound.h"

// The music of a mini-boss fight. It stops when its object is destroyed.
class MiniBossMusic : public engine::Component {
  COMPONENT(MiniBossMusic, engine::Component)
  // Authored.
  std::string SoundEvent;
  std::string ParamName = "Ending";

  void PlayEvent();  // from its beginning
  void StopEvent();
  void SetParameter(float value);  // from 0 to 1

 protected:
  void Gone() override { StopEvent(); }

 private:
  engine::EventInstance _eventInstance;
};
