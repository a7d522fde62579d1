#pragma once
#include <map>
#include <string>

#include "entities/audio/EntityAudio.h"

// The sounds of a boss by their catalogue keys. Long ones are kept, so that they can be stopped.
class BossAudio : public EntityAudio {
  COMPONENT(BossAudio, EntityAudio)
  void PlayOneShot_AUDIO(std::string_view eventId, FxSoundCategory category = FxSoundCategory::Attack) {
    PlayOneShotEvent(eventId, category);
  }
  void Play_AUDIO(std::string_view eventId);  // a long sound; one that plays already starts again
  void Stop_AUDIO(std::string_view eventId);
  void StopAll();  // the long ones

 protected:
  void Gone() override;

  std::map<std::string, engine::EventInstance, std::less<>> eventRefsByEventId;
};
