/*
 * Starts the shield sound together with its damage parameter, and stops all of the boss's sounds
 * after taking the listener off the player's death.
 */
#include "bosses/kinds/veduzorude/VeduzorudeAudio.h"

#include "core/LogicManager.h"
#include "player/Zerizazu.h"

DESCRIBE(VeduzorudeAudio)
DESCRIBE(VeduzorudeBeamAudio, CALLS(PlayBeamCharge, PlayBeamFire, StopBeamFire))

void VeduzorudeAudio::PlayShield_AUDIO(float percentage) {
  Play_AUDIO(Veduzorude_SHIELD.key);
  // The entry has to exist by now, which is why the sound is played first.
  eventRefsByEventId.find(Veduzorude_SHIELD.key)->second.SetParameter(shieldDamageKey, percentage);
}

void VeduzorudeAudio::StopAll() {
  if (Zerizazu* player = Core::Logic->Zerizazu) player->OnDead.Remove(this, &VeduzorudeAudio::StopAll);
  BossAudio::StopAll();
}
