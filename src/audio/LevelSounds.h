#pragma once
#include "engine/scene/Layers.h"
#include "engine/sound/EventEmitter.h"
#include "levels/TriggerZone.h"

namespace engine {
class TextRenderer;
}

// A sound that fades in while something of its layers is inside the trigger, and out again.
class BackgroundAudio : public TriggerZone {
  COMPONENT(BackgroundAudio, TriggerZone)
  // Authored.
  std::string audio;  // the event; its parameter "Volume" is faded
  float FadingSpeed = 0.75f;
  engine::LayerMask TargetLayer;

  float Volume() const { return _eventInstance.Parameter(VolumeParamLabel).Value(); }
  void SetVolume(float value);

 protected:
  void Begin() override;
  void Tick() override;
  void Gone() override;
  void OnDisable() override;
  bool Counts(const engine::Collider& other) const override;
  void Stays(engine::Collider&) override;
  void Left(engine::Collider*) override;

 private:
  static constexpr std::string_view VolumeParamLabel = "Volume";

  void StartFade();

  engine::EventInstance _eventInstance;
  float _desiredVolume = 0, _interpolatingTime = 0;
  bool _fading = false;
};

// An event emitter that can be limited to playing once, and given its own audible range.
class StudioEventSnapshot : public engine::EventEmitter {
  COMPONENT(StudioEventSnapshot, engine::EventEmitter)
  // Authored.
  bool TriggerOnce = false;
  bool Preload = false;  // loads its samples before it first plays
  bool OverrideAttenuation = false;
  float OverrideMinDistance = -1, OverrideMaxDistance = -1;

  StudioEventSnapshot() { PlayEvent = StopEvent = engine::EmitterGameEvent::None; }
  void Play() override;
  void Lookup();  // finds its event by path

 protected:
  void Begin() override;
  void Gone() override;

 private:
  engine::EventDescription eventDescription;
  bool hasTriggered = false;
};

// Stops a level's emitters when the level is unloaded. Unused so far.
class AudioReleaser : public engine::Component {
  COMPONENT(AudioReleaser, engine::Component)
 protected:
  void Begin() override;
  void Gone() override;

 private:
  std::vector<engine::Ref<engine::EventEmitter>> _eventEmitters;
};

// For listening to a piece of music: once something enters the trigger, the emitter beside it goes through all
// intensities and then to its ending. Unused so far.
class LayeredAudio : public engine::Component {
  COMPONENT(LayeredAudio, engine::Component)
  engine::Ref<engine::TextRenderer> text;  // authored; shows the current intensity

  void SetIntensity(float intensity) { emitter->SetParameter("Intensity", intensity); }
  void SetEnding() { emitter->SetParameter("Ending", 1); }

 protected:
  void Wake() override { emitter = Get<engine::EventEmitter>(); }
  void ContactEnter(engine::Collider& other) override;

 private:
  static constexpr int kIntensities = 8;
  static constexpr float kSecondsEach = 10;

  engine::Sequence GoThrough();
  void Say(std::string words);

  engine::Ref<engine::EventEmitter> emitter;
  bool active = false;
};

// Holds a parameter of an emitter at a value for some seconds, overriding all other writes.
struct FMODUtil {
  static void LerpParam(engine::EventEmitter& emitter, const std::string& id, float value, float time);
  static engine::Sequence LerpParamAction(engine::Ref<engine::EventEmitter> emitter, std::string id, float value,
                                          float time);
};

// Plays a sound when its object appears. Unused so far.
class PlaySoundFXOnStart : public engine::Component {
  COMPONENT(PlaySoundFXOnStart, engine::Component)
  std::string eventId;  // authored
 protected:
  void Begin() override;
};
