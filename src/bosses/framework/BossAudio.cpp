/*
 * Keeps one playing instance for each event key, so that a long sound can be stopped by the key
 * that started it.
 */
#include "bosses/framework/BossAudio.h"

#include "audio/FMODAudioManager.h"

DESCRIBE(BossAudio)

void BossAudio::Play_AUDIO(std::string_view eventId) {
  // The map has one place for a key, so the older instance must be stopped before its entry is
  // reused.
  Stop_AUDIO(eventId);
  const std::string key(eventId);
  PlayEvent(eventRefsByEventId[key], key, false);
}

void BossAudio::Stop_AUDIO(std::string_view eventId) {
  const auto playing = eventRefsByEventId.find(eventId);
  if (playing == eventRefsByEventId.end()) return;
  FMODAudioManager::StopEvent(playing->second);
  eventRefsByEventId.erase(playing);
}

void BossAudio::StopAll() {
  for (auto& [key, instance] : eventRefsByEventId) FMODAudioManager::StopEvent(instance);
  eventRefsByEventId.clear();
}

void BossAudio::Gone() {
  StopAll();
  EntityAudio::Gone();
}
