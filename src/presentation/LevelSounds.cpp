/*
 * Gives places in a level their sound: a background event that fades with contact, an emitter that
 * can be limited to one play, and music parameters that rise toward the middle of a circle. The
 * fades run in Tick, while contacts and sensors only set what they aim at. A releaser collects the
 * level's emitters at its beginning and stops them when it goes itself.
 */
#include "presentation/LevelSounds.h"

#include <algorithm>

#include "core/LogicManager.h"
#include "engine/math/Motion.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Time.h"
#include "engine/sound/Sounds.h"
#include "entities/CollisionSensor.h"
#include "player/Zerizazu.h"
#include "presentation/AmbientMusicSettings.h"
#include "presentation/FMODAudioManager.h"

DESCRIBE(BackgroundAudio, FIELDS(audio, FadingSpeed, TargetLayer))
DESCRIBE(StudioEventSnapshot,
         FIELDS(TriggerOnce, Preload, OverrideAttenuation, OverrideMinDistance, OverrideMaxDistance))
DESCRIBE(AudioReleaser)
DESCRIBE(AreaModifier, FIELDS(maxParamValue, originSize, transitionSpeed, sensor, parameters))
DESCRIBE(PlaySoundFXOnStart, FIELDS(eventId))

// ---- BackgroundAudio

void BackgroundAudio::Begin() {
  _eventInstance = Core::Audio->CreateEvent(audio, glm::vec3(0));
  // Set before the start, so that nothing is heard until something of the target layer touches the
  // area.
  SetVolume(0);
  _eventInstance.start();
}

void BackgroundAudio::Gone() { FMODAudioManager::StopEvent(_eventInstance); }

void BackgroundAudio::SetVolume(float value) { _eventInstance.SetParameter("Volume", std::clamp(value, 0.f, 1.f)); }

void BackgroundAudio::ContactStay(engine::Collider& other) {
  if (!TargetLayer.Has(other.Host().Layer())) return;
  // Contact is reported again and again, so a fade is asked for only if the volume isn't full or
  // the last order was to fade out.
  if (Volume() != 1 || _desiredVolume != 1) FadeTo(1);
}

void BackgroundAudio::ContactExit(engine::Collider& other) {
  if (TargetLayer.Has(other.Host().Layer())) FadeTo(0);
}

// A fade that runs turns round where it is.
void BackgroundAudio::FadeTo(float desired) {
  _desiredVolume = desired;
  // A running fade keeps its time and only gets the new goal; one that starts afresh counts from
  // 0.
  if (std::exchange(_fading, true)) return;
  _interpolatingTime = 0;
}

void BackgroundAudio::Tick() {
  if (!_fading) return;
  _interpolatingTime += engine::Time::delta * FadingSpeed;
  // Each step starts from the volume reached so far, so the fade gathers speed: at times 0.1, 0.2
  // and 0.3 a fade from 0 to 1 stands at 0.1, 0.28 and 0.496. By time 1 it is at its goal.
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
  // A play that gave no instance doesn't use up the single one that TriggerOnce allows.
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
  // With a radius of 10, an originSize of 0.2 and a maximum of 1, the goal is 1 at a distance of
  // 2, 0.5 at 6 and 0 at the edge.
  return maxParamValue * (1 - engine::InverseLerp(circle->Radius() * originSize, circle->Radius(), distance));
}

void AreaModifier::Tick() {
  const float goal = Goal();
  // After the player has left, the work goes on until the parameters have come down to 0, and only
  // then rests. Stopping as soon as the goal is 0 would leave them hanging at their last value.
  if (goal == 0 && allParamsAtZero) return;
  AmbientMusicSettings& music = *Core::Audio->Ambient;
  music.AddAreaModifier(Host().name, goal);
  allParamsAtZero = true;
  for (const std::string& parameter : parameters) {
    // The step is scaled by the frame's time: at a transitionSpeed of 0.5 the way from 0 to 1
    // takes two seconds at any frame rate.
    const float value =
        engine::MoveTowards(music.GetParameterValue(parameter), goal, engine::Time::delta * transitionSpeed);
    music.SetParameter(parameter, value);
    if (value > 0) allParamsAtZero = false;
  }
}

void PlaySoundFXOnStart::Begin() { Core::Audio->PlaySfx(eventId); }
