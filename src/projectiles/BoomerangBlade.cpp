/*
 * Stores the thrower's hit, deals it on contacts reported by the attack area, and ties a flight
 * sound to the blade's reuse and disabling.
 */
#include "projectiles/BoomerangBlade.h"

#include "audio/FMODAudioManager.h"

DESCRIBE(BoomerangBlade, FIELDS(hitSound, flightSound) CALLS(Recycle))

void BoomerangBlade::OnAwake() { AttackArea = Host().GetBelow<::AttackArea>(); }

void BoomerangBlade::OnStart() {
  if (AttackArea) AttackArea->OnEnter.Add(this, &BoomerangBlade::OnEnter);
}

void BoomerangBlade::SetHit(Hit hit) {
  _hit = std::move(hit);
  // Set after the move, which would otherwise overwrite it with the thrower's sound.
  _hit.HitSoundId = hitSound;
}

void BoomerangBlade::Attack(Hit hit) {
  GetDamageableEntities();
  AttackDamageableEntities(hit);
}

void BoomerangBlade::Recycle() {
  StopFlightFx();
  Destroy();
}

void BoomerangBlade::PlayFlightFx() {
  // One handle serves the sound, so an earlier instance is stopped before it is reused.
  StopFlightFx();
  if (!flightSound.empty()) Core::Audio->PlayEventNoCatalog(_flyingBladeAudioInstance, flightSound, glm::vec3(0));
}

void BoomerangBlade::StopFlightFx() { FMODAudioManager::StopEvent(_flyingBladeAudioInstance); }
