#include "bosses/kinds/veduzorude/VeduzorudeAudio.h"

#include "audio/FMODAudioManager.h"
#include "core/LogicManager.h"
#include "player/Zerizazu.h"

DESCRIBE(VeduzorudeAudio)
DESCRIBE(VeduzorudeBeamAudio, CALLS(PlayBeamCharge, PlayBeamFire, StopBeamFire))

void VeduzorudeAudio::Play_AUDIO(std::string_view eventId) {
  Stop_AUDIO(eventId);
  const std::string key(eventId);
  PlayEvent(eventRefsByEventId[key], key, false);
}

void VeduzorudeAudio::Stop_AUDIO(std::string_view eventId) {
  const auto tracked = eventRefsByEventId.find(eventId);
  if (tracked == eventRefsByEventId.end()) return;
  FMODAudioManager::StopEvent(tracked->second);
  eventRefsByEventId.erase(tracked);
}

void VeduzorudeAudio::PlayShield_AUDIO(float percentage) {
  Play_AUDIO(Veduzorude_SHIELD.key);
  eventRefsByEventId.find(Veduzorude_SHIELD.key)->second.SetParameter(shieldDamageKey, percentage);
}

void VeduzorudeAudio::StopAll() {
  if (Zerizazu* player = Core::Logic->Zerizazu) player->OnDead.Remove(this, &VeduzorudeAudio::StopAll);
  StopTracked();
}

void VeduzorudeAudio::StopTracked() {
  for (auto& [key, instance] : eventRefsByEventId) FMODAudioManager::StopEvent(instance);
  eventRefsByEventId.clear();
}
