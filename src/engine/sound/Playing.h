#pragma once
#include <glm/vec3.hpp>

#include "engine/sound/Device.h"
#include "engine/sound/EventDefinition.h"
#include "engine/sound/Sound.h"

namespace engine {

// The state behind EventInstance handles. Its clock runs without a device, and the audio follows the clock.
class Playing {
 public:
  static Playing* Find(uint64_t id);  // nothing: gone
  static Playing& New(const EventDefinition& definition);
  static std::span<const std::unique_ptr<Playing>> All();  // those without an id are free

  Playing();

  uint64_t id = 0;
  const EventDefinition* definition = nullptr;
  PlaybackState state = PlaybackState::STOPPED;
  float volume = 1;
  glm::vec3 place{0};
  glm::vec2 range{0};
  std::vector<float> parameters;
  std::any userData;
  EventCallback callback;
  unsigned callbackTypes = 0;
  bool released = false;
  double time = 0;  // seconds of its sound

  void Start();
  void Stop(STOP_MODE mode);
  void Remove();  // at once
  void SetParameter(int index, float value);
  float Rise() const { return _rise * _fade; }  // of a snapshot, from 0 to 1

  void Advance(double seconds);
  void Hear(const glm::vec3* listener);

 private:
  // A part, or one bar of it, at its place in time.
  struct Stretch {
    unsigned number;
    int part, bar;
    SoundFile* file;
    double start, end;
  };
  // One of the streams that play side by side: the first has the parts, the others a layer each.
  struct Voice {
    Strand strand;
    int parameter = -1;
    SoundFile* file = nullptr;  // of a layer
    unsigned stretch = 0;       // up to where the device has it
    size_t frame = 0;
    float share = 1;  // of its loudness, led by the parameter
  };

  bool Running() const { return state != PlaybackState::STOPPED && state != PlaybackState::STARTING; }
  void Tell(EventCallbackType type, EventCallbackParameters& parameters);
  void AskForVoice();
  void Vary();
  void End();
  void Enter(int part, int bar);
  bool EnterNext();
  void JumpAtOnce();
  void Reach();
  bool Holds(const Way& way) const;
  float Driven(Curve EventParameterDefinition::*curve, float none) const;
  bool InStep() const { return definition->bar || definition->EndsByItself(); }  // the layers keep to the parts
  float ShareOf(const Voice& voice) const;
  void Feed(Voice& voice);
  void FollowDevice(const Voice& voice, double waiting);
  bool QueueNext(Voice& voice, double& waiting);

  std::vector<Stretch> _stretches;  // the first one sounds, and what follows is settled
  unsigned _nextNumber = 1;
  bool _reached = false;  // the first one was told of
  int _bar = 0;
  std::vector<Voice> _voices;
  VoiceSound _spoken;
  float _fade = 1, _rise = 0;
  float _pitch = 1, _loudness = 1;  // by chance, so that no two strokes sound alike
  bool _begun = false;
  uint64_t _play = 0;  // its record
};

}  // namespace engine
