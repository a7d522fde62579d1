#include "presentation/LevelSounds.h"

#include <algorithm>

#include "core/Core.h"
#include "engine/math/Motion.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Time.h"
#include "engine/sound/Sounds.h"
#include "presentation/FMODAudioManager.h"

DESCRIBE(BackgroundAudio, FIELDS(audio, FadingSpeed, TargetLayer))
DESCRIBE(StudioEventSnapshot,
         FIELDS(TriggerOnce, Preload, OverrideAttenuation, OverrideMinDistance, OverrideMaxDistance))
DESCRIBE(AudioReleaser)

// ---- BackgroundAudio

void BackgroundAudio::Begin() {
  _eventInstance = Core::Audio->CreateEvent(audio, glm::vec3(0));
  SetVolume(0);
  _eventInstance.start();
}

void BackgroundAudio::Gone() { FMODAudioManager::StopEvent(_eventInstance); }

void BackgroundAudio::SetVolume(float value) { _eventInstance.SetParameter("Volume", std::clamp(value, 0.f, 1.f)); }

void BackgroundAudio::ContactStay(engine::Collider& other) {
  if (!TargetLayer.Has(other.Host().Layer())) return;
  if (Volume() != 1 || _desiredVolume != 1) FadeTo(1);
}

void BackgroundAudio::ContactExit(engine::Collider& other) {
  if (TargetLayer.Has(other.Host().Layer())) FadeTo(0);
}

// A fade that runs turns round where it is.
void BackgroundAudio::FadeTo(float desired) {
  _desiredVolume = desired;
  if (std::exchange(_fading, true)) return;
  _interpolatingTime = 0;
}

void BackgroundAudio::Tick() {
  if (!_fading) return;
  _interpolatingTime += engine::Time::delta * FadingSpeed;
  SetVolume(engine::Lerp(Volume(), _desiredVolume, _interpolatingTime));
  _fading = std::abs(Volume() - _desiredVolume) > 1e-6f;
}

// ---- StudioEventSnapshot

void StudioEventSnapshot::Begin() {
  const engine::EventDescription event = engine::Sounds::Find(Event);
  if (Preload && event) event.LoadSounds();
  EventEmitter::Begin();
}

void StudioEventSnapshot::Play() {
  if (TriggerOnce && hasTriggered) return;
  EventEmitter::Play();
  engine::EventInstance sound = Instance();
  if (!sound) return;
  hasTriggered = true;
  if (OverrideAttenuation && sound.Description().Is3D()) sound.SetRange(OverrideMinDistance, OverrideMaxDistance);
}

// ---- AudioReleaser

void AudioReleaser::Begin() {
  for (engine::EventEmitter* emitter : engine::Scene::FindAll<engine::EventEmitter>())
    _eventEmitters.emplace_back(emitter);
}

void AudioReleaser::Gone() {
  for (const auto& emitter : _eventEmitters)
    if (emitter) emitter->Stop();
}
