#include "audio/LevelSounds.h"

#include <algorithm>
#include <limits>

#include "audio/AmbientMusicSettings.h"
#include "audio/FMODAudioManager.h"
#include "core/LogicManager.h"
#include "engine/app/Application.h"
#include "engine/math/Motion.h"
#include "engine/physics/Collider.h"
#include "engine/picture/TextRenderer.h"
#include "engine/scene/Time.h"
#include "engine/sound/Sounds.h"
#include "entities/senses/CollisionSensor.h"
#include "player/Zerizazu.h"

DESCRIBE(BackgroundAudio, FIELDS(audio, FadingSpeed, TargetLayer))
DESCRIBE(StudioEventSnapshot,
         FIELDS(TriggerOnce, Preload, OverrideAttenuation, OverrideMinDistance, OverrideMaxDistance))
DESCRIBE(AudioReleaser)
DESCRIBE(LayeredAudio, FIELDS(text) CALLS(SetIntensity, SetEnding))
DESCRIBE(AreaModifier, FIELDS(maxParamValue, originSize, transitionSpeed, sensor, parameters))
DESCRIBE(PlaySoundFXOnStart, FIELDS(eventId))

// ---- BackgroundAudio

void BackgroundAudio::Begin() {
  _eventInstance = Core::Audio->CreateEvent(audio, glm::vec3(0));
  SetVolume(0);
  _eventInstance.start();
}

void BackgroundAudio::Gone() { FMODAudioManager::StopEvent(_eventInstance); }

void BackgroundAudio::SetVolume(float value) {
  _eventInstance.SetParameter(VolumeParamLabel, std::clamp(value, 0.f, 1.f));
}

static bool NearlyEqual(float one, float other) {
  return std::abs(one - other) <
         std::max(1e-6f * std::max(std::abs(one), std::abs(other)), 8 * std::numeric_limits<float>::denorm_min());
}

void BackgroundAudio::ContactStay(engine::Collider& other) {
  if (!TargetLayer.Has(other.Host().Layer())) return;
  _desiredVolume = 1;
  if (!NearlyEqual(Volume(), 1)) StartFade();
}

void BackgroundAudio::ContactExit(engine::Collider& other) {
  if (!TargetLayer.Has(other.Host().Layer())) return;
  _desiredVolume = 0;
  StartFade();
}

// A fade that runs turns round where it is.
void BackgroundAudio::StartFade() {
  if (!std::exchange(_fading, true)) _interpolatingTime = 0;
}

void BackgroundAudio::Tick() {
  if (!_fading) return;
  _interpolatingTime += engine::Time::delta * FadingSpeed;
  SetVolume(engine::Lerp(Volume(), _desiredVolume, _interpolatingTime));
  _fading = !NearlyEqual(Volume(), _desiredVolume);
}

// ---- StudioEventSnapshot

void StudioEventSnapshot::Lookup() { eventDescription = engine::Sounds::Find(Event); }

void StudioEventSnapshot::Begin() {
  Lookup();
  if (Preload && eventDescription) {
    eventDescription.LoadSounds();
    engine::Sounds::WaitForLoads();  // ends also where a file is broken
  }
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

void StudioEventSnapshot::Gone() {
  if (engine::Application::Quitting()) return Stop();
  EventEmitter::Gone();
  if (Preload && eventDescription) eventDescription.UnloadSounds();
}

// ---- AudioReleaser

void AudioReleaser::Begin() {
  for (engine::EventEmitter* emitter : engine::Scene::FindAll<engine::EventEmitter>())
    if (!dynamic_cast<StudioEventSnapshot*>(emitter)) _eventEmitters.emplace_back(emitter);
}

void AudioReleaser::Gone() {
  for (const auto& emitter : _eventEmitters)
    if (emitter) emitter->Stop();
}

// ---- LayeredAudio

void LayeredAudio::ContactEnter(engine::Collider&) {
  if (!std::exchange(active, true)) Start(GoThrough());
}

engine::Sequence LayeredAudio::GoThrough() {
  emitter->Play();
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
  for (float passed = 0; emitter && passed <= time; passed += engine::Time::delta) {
    emitter->SetParameter(id, value);
    co_await engine::EndOfFrame();
  }
}

// ---- AreaModifier

void AreaModifier::Begin() {
  if (!sensor) return;
  sensor->OnZerizazuEnter.Add(this, &AreaModifier::Enter);
  sensor->OnZerizazuExit.Add(this, &AreaModifier::Leave);
}

float AreaModifier::Goal() const {
  const auto* circle = Get<engine::CircleCollider>();
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (!insideActivationRange || !circle || !player) return 0;
  const float distance = glm::distance(glm::vec2(player->Position()), glm::vec2(Position()));
  return maxParamValue * (1 - engine::InverseLerp(circle->Radius() * originSize, circle->Radius(), distance));
}

void AreaModifier::Tick() {
  const float goal = Goal();
  if (goal == 0 && allParamsAtZero) return;
  AmbientMusicSettings& music = *Core::Audio->Ambient;
  music.AddAreaModifier(Host().name, goal);
  allParamsAtZero = true;
  for (const std::string& parameter : parameters) {
    const float value =
        engine::MoveTowards(music.GetParameterValue(parameter), goal, engine::Time::delta * transitionSpeed);
    music.SetParameter(parameter, value);
    if (value > 0) allParamsAtZero = false;
  }
}

void PlaySoundFXOnStart::Begin() { Core::Audio->PlaySfx(eventId); }
