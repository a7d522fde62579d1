/*
 * Sets the parameters of a beam's sound event, warns when the event refuses one, and stops the
 * event when the component is disabled.
 */
#include "enemies/attacks/BeamAudio.h"

#include "audio/FMODAudioManager.h"

DESCRIBE(BeamAudio, CALLS(PlayBeamCharge, PlayBeamFire, StopBeamFire))

void BeamAudio::SetParam(engine::EventInstance& eventInstance, std::string_view paramKey, float value) {
  if (eventInstance && !eventInstance.SetParameter(paramKey, value))
    engine::Warn("The sound of a beam has no parameter " + std::string(paramKey));
}

void BeamAudio::OnDisable() { FMODAudioManager::StopEvent(_beamFireEventInstance); }
