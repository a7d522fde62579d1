#pragma once
#include <glm/vec3.hpp>

#include "engine/sound/Device.h"
#include "engine/sound/EventDefinition.h"
#include "engine/sound/Sound.h"

namespace engine {

// The state behind EventInstance handles. Its clock runs without a device, and the audio follows the clock.
class PlayingEvent {
 public:
  static PlayingEvent* Find(uint64_t id);  // null once it is gone
  static PlayingEvent& New(const EventDefinition& definition);
  static std::span<const std::unique_ptr<PlayingEvent>> All();  // those without an id are free

  PlayingEvent();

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
  double time = 0;  // seconds since its start, counted on through loops and jumps

  void Start();
  void Stop(STOP_MODE mode);
  void Remove();  // at once
  void SetParameter(int index, float value);
  float MixerStrength() const;  // of what it does to the buses, from 0 to 1

  void Advance(double seconds);
  static void LimitBeginnings(const glm::vec3* listener);
  void UpdateStreams(const glm::vec3* listener);
  void StopStreams();  // the next UpdateStreams goes on where the clock is

 private:
  // A part with its start and end in `time`. In music, one bar of a part.
  struct Segment {
    unsigned number;
    int part, bar;
    SoundFile* file;
    double start, end;
  };
  // The streams play side by side: the first one has the parts, each other one a layer.
  struct Voice {
    SampleStream stream;
    int parameter = -1;
    SoundFile* file = nullptr;  // of a layer
    unsigned segment = 0;       // the number of the one that is queued next, and the frame within it
    size_t frame = 0;
    float gain = 1;  // fades to LayerGain
  };

  bool IsEffect() const;
  float Loudness(const glm::vec3* listener) const;
  bool Running() const { return state != PlaybackState::STOPPED && state != PlaybackState::STARTING; }
  void Notify(EventCallbackType type, EventCallbackParameters& parameters);
  void RequestVoice();
  void VaryPitchAndVolume();
  void End();
  void Enter(int part, int bar);
  bool EnterNextPart();
  void JumpToNextPart();
  void RaiseMarkers();
  bool Holds(const PartTransition& transition) const;
  float CurveValue(Curve EventParameterDefinition::*curve, float none) const;
  bool InStep() const { return definition->bar || definition->EndsByItself(); }  // its layers restart with each part
  float LayerGain(const Voice& voice) const;
  void FillStream(Voice& voice);
  void FollowDeviceClock(const Voice& voice, double waiting);
  bool QueueNext(Voice& voice, double& waiting);

  std::vector<Segment> _segments;  // the one that plays now, and those that were already chosen to follow
  unsigned _nextNumber = 1;
  bool _markersRaised = false;  // for the first segment
  int _bar = 0;
  std::vector<Voice> _voices;
  VoiceSound _voiceSound;
  float _fade = 1, _strength = 0;
  float _pitch = 1, _gain = 1;  // varied at random, so that no two strokes sound alike
  bool _begun = false, _heard = false;
  uint64_t _play = 0;  // its entry in PlayLog
};

}  // namespace engine
