/*
 * Holds one music instance, which PlayEvent stops before starting the event again, and limits the
 * authored parameter to its range, so that 1.5 is sent as 1.
 */
#include "entities/audio/MiniBossMusic.h"

#include <algorithm>

#include "audio/FMODAudioManager.h"
#include "core/Core.h"

DESCRIBE(MiniBossMusic, FIELDS(SoundEvent, ParamName) CALLS(PlayEvent, StopEvent, SetParameter))

void MiniBossMusic::PlayEvent() {
  StopEvent();
  Core::Audio->PlayEventNoCatalog(_eventInstance, SoundEvent, glm::vec3(0));
}

void MiniBossMusic::StopEvent() { FMODAudioManager::StopEvent(_eventInstance); }

void MiniBossMusic::SetParameter(float value) { _eventInstance.SetParameter(ParamName, std::clamp(value, 0.f, 1.f)); }
