/*
 * Runs a pouring cycle in which the animator sits between the switch and the liquid. Use toggles
 * the trap after fallDelay; Activate sets the "ATTACK" flag, starts the sound and starts the timer
 * that ends the cycle. The liquid itself starts and stops later, when the clips call StartFall and
 * StopFall through CauldronTrapAnimatorEvents.
 */
#include "world/traps/CauldronTrap.h"

#include "audio/FMODAudioManager.h"
#include "core/Core.h"
#include "core/Log.h"
#include "engine/scene/Time.h"
#include "projectiles/TileableBeamLauncher.h"

DESCRIBE(CauldronTrap, FIELDS(trapAnimator, beamAnimator, beam, fallDelay, FallAudio, timeActive, maxSeconds)
                           CALLS(Use, Toggle, Activate, Deactivate))
DESCRIBE(CauldronTrapAnimatorEvents, FIELDS(ownerTrap) CALLS(TriggerLiquid, StopLiquid))

void CauldronTrap::Use() {
  Log::Raw("USING TRAP");
  fallDelay > 0 ? CallAfter(fallDelay, engine::OperationName("Toggle")) : Toggle();
}

void CauldronTrap::Activate() {
  TrapActivated = true;
  trapAnimator->Set("ATTACK", true);
  PlayFallAudio();
  Start(StopInTime());
}

engine::Sequence CauldronTrap::StopInTime() {
  co_await engine::Seconds(timeActive);
  // Going through Use adds fallDelay again: with 5 and 0.3 the trap turns off 5.3 s after it
  // turned on. Without the test, a trap already off by now would be toggled on.
  if (TrapActivated) Use();
}

void CauldronTrap::Deactivate() {
  StopFallAudio();
  TrapActivated = false;
  trapAnimator->Set("ATTACK", false);
}

// ---- the liquid

void CauldronTrap::StartFall() {
  beamAnimator->SetTrigger("FALL");
  beam->ActivateEndAnimation(true, false);
  StartGrow();
}

// A beam that is still growing would be measured too short, and stay so.
void CauldronTrap::StartGrow() {
  constexpr float kIntoTheGround = 0.2f;
  if (!_growing) Start(Grow(beam->GetDistance() + kIntoTheGround), _growing);
}

engine::Sequence CauldronTrap::Grow(float length) {
  constexpr float kNearlyStill = 0.01f;
  beamAnimator->speed = kNearlyStill;
  beam->Stretch(0);  // or it would burn for a frame at its full length
  // With a length of 5 and maxSeconds of 2, the range is 1.25 after 0.5 s. A maxSeconds of 0 skips
  // the loop and its division.
  for (float elapsed = 0; elapsed < maxSeconds; elapsed += engine::Time::delta) {
    beam->maxRange = length * elapsed / maxSeconds;
    co_await engine::NextFrame();
  }
  // The last step in the loop falls short of the full length.
  beam->maxRange = length;
  beamAnimator->speed = 1;
}

void CauldronTrap::StopFall() {
  beamAnimator->SetTrigger("VANISH");
  if (beam->growSprite) beam->growSprite->SetActive(false);
  beam->ActivateEndAnimation(false, true);
}

// ---- sound

void CauldronTrap::PlayFallAudio() {
  if (FallAudio.empty()) return;
  DisposeFallAudioInstance();
  Core::Audio->PlayEventNoCatalog(_fallAudioEvent, FallAudio, glm::vec3(0));
}

void CauldronTrap::DisposeFallAudioInstance() { FMODAudioManager::StopEvent(_fallAudioEvent); }
