/*
 * Chooses in every frame which running sound a flame should have. Tick plays the idle sound unless
 * a charge is running, and silences both when the flame cannot be seen. The trap's OnChargeStart
 * replaces the idle sound with the charge, whose parameter Tick then raises, and OnLightningCast
 * ends the charge with a shot; single sounds also come from clip events.
 */
#include "audio/FMODAudioManager.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/scene/Time.h"
#include "entities/Entity.h"
#include "world/traps/ElmFireTrap.h"

// The sounds of the ElmFireTrap on its object. The two that run on are heard only while the flame is on screen.
class ElmFireTrapAudio : public engine::Component {
  COMPONENT(ElmFireTrapAudio, engine::Component)
  static constexpr std::string_view ChargeParam = "Charge";  // from 0 at the warning to 1 at the strike

  std::string IdleEvent, ShotEvent, ChargeEvent, InEvent, OutEvent, IdlePulsesEvent;  // authored; may be empty

  void AnimEvent_PlayIn() { PlayIn(); }
  void AnimEvent_PlayOut() { PlayOut(); }
  void PlayIn() const { PlayOnce(InEvent, Position()); }
  void PlayOut();
  void PlayIdle();
  void StopIdle() { Stop(idleEventInstance, idleIsPlaying); }
  void PlayCharge();
  void StopCharge() { Stop(chargeEventInstance, chargeIsPlaying); }
  void StartCharge(float chargingTime);
  void PlayShot(glm::vec3 targetPosition);
  void UpdateChargeAudioParameter(float percentage) { chargeEventInstance.SetParameter(ChargeParam, percentage); }
  bool IsTrapVisible() const {
    return spriteRenderer && spriteRenderer->Enabled() && Entity::IsVisibleFrom(spriteRenderer);
  }

 protected:
  void OnEnable() override;
  void Tick() override;
  void OnDisable() override;

 private:
  void Play(engine::EventInstance& instance, const std::string& path, bool& playing) const;
  static void Stop(engine::EventInstance& instance, bool& playing);
  static void PlayOnce(const std::string& path, const glm::vec3& position);

  engine::Ref<ElmFireTrap> elmFireTrap;
  engine::Ref<engine::SpriteRenderer> spriteRenderer;
  engine::EventInstance idleEventInstance, chargeEventInstance;
  // These say that a sound was asked for, not that one is heard: Play sets them even for an empty
  // path. A flame without a ChargeEvent thus still keeps its idle sound silent while it charges.
  bool idleIsPlaying = false, chargeIsPlaying = false;
  float totalChargingTime = 0, currentChargingTime = 0;
};

DESCRIBE(ElmFireTrapAudio, FIELDS(IdleEvent, ShotEvent, ChargeEvent, InEvent, OutEvent, IdlePulsesEvent)
                               CALLS(AnimEvent_PlayIn, AnimEvent_PlayOut))

void ElmFireTrapAudio::OnEnable() {
  spriteRenderer = Host().GetBelow<engine::SpriteRenderer>();
  elmFireTrap = Get<ElmFireTrap>();
  if (!elmFireTrap) return;
  elmFireTrap->OnChargeStart.Add(this, &ElmFireTrapAudio::StartCharge);
  elmFireTrap->OnLightningCast.Add(this, &ElmFireTrapAudio::PlayShot);
}

void ElmFireTrapAudio::OnDisable() {
  // Comes before the test for the trap, because the idle sound also plays without one.
  StopIdle();
  StopCharge();
  if (!elmFireTrap) return;
  elmFireTrap->OnChargeStart.Remove(this, &ElmFireTrapAudio::StartCharge);
  elmFireTrap->OnLightningCast.Remove(this, &ElmFireTrapAudio::PlayShot);
}

void ElmFireTrapAudio::Tick() {
  if (!IsTrapVisible()) {
    StopIdle();
    // This also clears chargeIsPlaying, so a flame that returns to the screen in mid-charge goes
    // on with its idle sound.
    return StopCharge();
  }
  // Calling this in each frame is harmless, as Play does nothing while the flag is set.
  if (!chargeIsPlaying) return PlayIdle();
  currentChargingTime += engine::Time::delta;
  // With a charge of 2 s the parameter is 0.25 after 0.5 s. A charge of no length goes straight to
  // 1 without dividing.
  UpdateChargeAudioParameter(totalChargingTime > 0 ? currentChargingTime / totalChargingTime : 1);
}

void ElmFireTrapAudio::PlayIdle() {
  const bool pulses = elmFireTrap && elmFireTrap->linkType == ElmFireTrap::LinkType::Static;
  Play(idleEventInstance, pulses ? IdlePulsesEvent : IdleEvent, idleIsPlaying);
}

void ElmFireTrapAudio::PlayOut() {
  StopIdle();
  PlayOnce(OutEvent, Position());
}

void ElmFireTrapAudio::PlayCharge() {
  StopIdle();
  // Off the screen the flag stays false, so Tick ignores the times that StartCharge sets.
  if (IsTrapVisible()) Play(chargeEventInstance, ChargeEvent, chargeIsPlaying);
}

void ElmFireTrapAudio::StartCharge(float chargingTime) {
  PlayCharge();
  currentChargingTime = 0;
  totalChargingTime = chargingTime;
}

void ElmFireTrapAudio::PlayShot(glm::vec3 targetPosition) {
  StopCharge();
  // Sounds from the middle of the beam: a trap at (0, 0) and a target at (6, 0) give (3, 0).
  PlayOnce(ShotEvent, (Position() + targetPosition) / 2.f);
}

void ElmFireTrapAudio::Play(engine::EventInstance& instance, const std::string& path, bool& playing) const {
  // The exchange sets the flag and returns its old value, so only the first call after a Stop
  // starts the event.
  if (!std::exchange(playing, true) && !path.empty()) Core::Audio->PlayEventNoCatalog(instance, path, Position());
}

void ElmFireTrapAudio::Stop(engine::EventInstance& instance, bool& playing) {
  // Repeated calls, as from Tick while the flame is out of sight, reach the audio manager only
  // once.
  if (std::exchange(playing, false)) FMODAudioManager::StopEvent(instance);
}

void ElmFireTrapAudio::PlayOnce(const std::string& path, const glm::vec3& position) {
  Core::Audio->PlayOneShot(path, position);
}
