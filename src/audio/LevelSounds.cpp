/*
 * Components that play sounds in a level, and a helper that holds an emitter's parameter.
 * BackgroundAudio keeps one event running from Begin to Gone and only moves its "Volume"
 * parameter: the trigger's calls set the wanted volume, and Tick brings it there. The others work
 * through emitters, or hand an event to Core::Audio, which must therefore exist before they begin.
 */
#include "audio/LevelSounds.h"

#include <algorithm>

#include "audio/AmbientMusicSettings.h"
#include "audio/FMODAudioManager.h"
#include "core/Core.h"
#include "engine/app/Application.h"
#include "engine/math/Motion.h"
#include "engine/physics/Collider.h"
#include "engine/picture/TextRenderer.h"
#include "engine/scene/Time.h"
#include "engine/sound/Sounds.h"

DESCRIBE(BackgroundAudio, FIELDS(audio, FadingSpeed, TargetLayer))
DESCRIBE(StudioEventSnapshot,
         FIELDS(TriggerOnce, Preload, OverrideAttenuation, OverrideMinDistance, OverrideMaxDistance))
DESCRIBE(AudioReleaser)
DESCRIBE(LayeredAudio, FIELDS(text) CALLS(SetIntensity, SetEnding))
DESCRIBE(PlaySoundFXOnStart, FIELDS(eventId))

// ---- BackgroundAudio

void BackgroundAudio::Begin() {
  _eventInstance = Core::Audio->CreateEvent(audio, glm::vec3(0));
  // Silent before it starts, so that nothing is heard until the trigger asks for a fade.
  SetVolume(0);
  _eventInstance.start();
}

void BackgroundAudio::Gone() { FMODAudioManager::StopEvent(_eventInstance); }

void BackgroundAudio::SetVolume(float value) {
  _eventInstance.SetParameter(VolumeParamLabel, std::clamp(value, 0.f, 1.f));
}

bool BackgroundAudio::Counts(const engine::Collider& other) const { return TargetLayer.Has(other.Host().Layer()); }

// Tick no longer runs, so the fade can't end: the sound is silenced at once.
void BackgroundAudio::OnDisable() {
  TriggerZone::OnDisable();
  _fading = false;
  SetVolume(0);
}

void BackgroundAudio::Stays(engine::Collider&) {
  _desiredVolume = 1;
  // Once the volume is reached no new fade is begun, though the call may come again while
  // something stays inside.
  if (!NearlyEqual(Volume(), 1)) StartFade();
}

void BackgroundAudio::Left(engine::Collider*) {
  _desiredVolume = 0;
  StartFade();
}

// A fade that is already running keeps its progress, and goes on to the new volume.
void BackgroundAudio::StartFade() {
  if (!std::exchange(_fading, true)) _interpolatingTime = 0;
}

void BackgroundAudio::Tick() {
  if (!_fading) return;
  _interpolatingTime += engine::Time::delta * FadingSpeed;
  // Each step starts from the current volume with a growing share, so the fade speeds up. At speed
  // 0.75 and steps of 0.1 s, the volume goes from 0 to 0.075, then to about 0.21.
  SetVolume(engine::Lerp(Volume(), _desiredVolume, _interpolatingTime));
  _fading = !NearlyEqual(Volume(), _desiredVolume);
}

// ---- StudioEventSnapshot

void StudioEventSnapshot::Lookup() { eventDescription = engine::Sounds::Find(Event); }

void StudioEventSnapshot::Begin() {
  Lookup();
  if (Preload && eventDescription) {
    eventDescription.LoadSounds();
    engine::Sounds::WaitForLoads();  // returns even if a file is damaged
  }
  EventEmitter::Begin();
}

void StudioEventSnapshot::Play() {
  if (TriggerOnce && hasTriggered) return;
  EventEmitter::Play();
  engine::EventInstance sound = Instance();
  if (!sound) return;
  // Set only when an instance exists, so a failed attempt doesn't use up the single play.
  hasTriggered = true;
  if (OverrideAttenuation && sound.Description().Is3D()) sound.SetRange(OverrideMinDistance, OverrideMaxDistance);
}

void StudioEventSnapshot::Gone() {
  if (engine::Application::Quitting()) return Stop();
  EventEmitter::Gone();
  if (Preload && eventDescription) eventDescription.UnloadSounds();
}

// ---- AudioReleaser

void AudioReleaser::Begin() {
  // Only emitters present now are remembered, and snapshots are left out. Some may be gone by the
  // time of Gone, hence its test.
  for (engine::EventEmitter* emitter : engine::Scene::FindAll<engine::EventEmitter>())
    if (!dynamic_cast<StudioEventSnapshot*>(emitter)) _eventEmitters.emplace_back(emitter);
}

void AudioReleaser::Gone() {
  for (const auto& emitter : _eventEmitters)
    if (emitter) emitter->Stop();
}

// ---- LayeredAudio

void LayeredAudio::ContactEnter(engine::Collider&) {
  // Never reset, so later contacts don't start a second run.
  if (!std::exchange(active, true)) Start(GoThrough());
}

engine::Sequence LayeredAudio::GoThrough() {
  emitter->Play();
  // Intensity 1 comes after 10 seconds, 8 after 80, and the ending after 90.
  for (int intensity = 1; intensity <= kIntensities; ++intensity) {
    co_await engine::Seconds(kSecondsEach);
    SetIntensity(float(intensity));
    Say("INTENSITY LEVEL: " + std::to_string(intensity));
  }
  co_await engine::Seconds(kSecondsEach);
  SetEnding();
  Say("ENDING PHASE");
}

void LayeredAudio::Say(std::string words) {
  if (text) text->text = std::move(words);
}

// ---- FMODUtil

void FMODUtil::LerpParam(engine::EventEmitter& emitter, const std::string& id, float value, float time) {
  Core::Instance()->Start(LerpParamAction(&emitter, id, value, time));
}

engine::Sequence FMODUtil::LerpParamAction(engine::Ref<engine::EventEmitter> emitter, std::string id, float value,
                                           float time) {
  // Writes the full value from the first frame on, without a gradual change. A time of 0 still
  // writes it once, and the loop ends early if the emitter goes away.
  for (float passed = 0; emitter && passed <= time; passed += engine::Time::delta) {
    emitter->SetParameter(id, value);
    co_await engine::EndOfFrame();
  }
}

void PlaySoundFXOnStart::Begin() { Core::Audio->PlaySfx(eventId); }
