#pragma once
#include <any>
#include <glm/vec3.hpp>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Event.h"

// Handles to sound events, parameters and buses. They copy freely, read as invalid once their target is gone, and then
// do nothing. Sounds.h makes them.
namespace engine {
class EventDefinition;
class EventInstance;
class PlayingEvent;
class SoundFile;
struct BusState;

// SUSTAINING: its part has ended, and no condition for the next one holds yet.
enum class PlaybackState { PLAYING, SUSTAINING, STOPPED, STARTING, STOPPING };
enum class STOP_MODE { ALLOWFADEOUT, IMMEDIATE };
enum class SoundResult { OK, InvalidHandle, NotFound, UnreadableFile };

// A sound that the game gives to a running event: the spoken line of a voice event.
class VoiceSound {
 public:
  VoiceSound() = default;
  explicit VoiceSound(SoundFile* file) : _file(file) {}
  explicit operator bool() const { return _file; }
  SoundFile* File() const { return _file; }
  int Milliseconds() const;
  void Release() { _file = nullptr; }

 private:
  SoundFile* _file = nullptr;
};

// The reasons for which a running event calls its callback.
enum class EventCallbackType : unsigned {
  DESTROYED = 0x1,
  STOPPED = 0x2,
  CREATE_PROGRAMMER_SOUND = 0x4,  // the callback may put a sound into the parameters
  DESTROY_PROGRAMMER_SOUND = 0x8,
  TIMELINE_MARKER = 0x800,
  TIMELINE_BEAT = 0x1000  // a bar begins
};
struct EventCallbackParameters {
  int bar = 0;              // counted from 1 on, through loops and jumps
  std::string_view marker;  // its name
  VoiceSound sound;
};
// Called on the main thread, at the start of a frame or inside the call that caused it.
using EventCallback = Callback<EventCallbackType, EventInstance, EventCallbackParameters&>;

// One named parameter of a running event.
class EventParameter {
 public:
  explicit operator bool() const;
  std::string_view Name() const;
  float Value() const;  // as it was last set; 0 for an invalid one
  void SetValue(float value);

 private:
  friend class EventInstance;
  EventParameter(uint64_t instance, int index) : _instance(instance), _index(index) {}
  uint64_t _instance;
  int _index;
};

// An event as the loaded banks describe it.
class EventDescription {
 public:
  EventDescription() = default;
  explicit operator bool() const { return bool(_definition); }
  const std::string& Path() const;
  unsigned Id() const;       // the same in every run
  bool IsOneShot() const;    // ends by itself
  bool Is3D() const;         // gain and pan depend on its place
  int Milliseconds() const;  // 0 for one that does not end by itself
  std::vector<EventInstance> Instances() const;
  int InstanceCount() const;
  EventInstance CreateInstance() const;

  // Decodes its sounds in the background, so that they are there when it is played. Playing it does the same.
  void LoadSounds() const;
  void UnloadSounds() const;

 private:
  friend class EventInstance;
  friend class Sounds;
  explicit EventDescription(const EventDefinition* definition);
  Ref<const EventDefinition> _definition;
};

// A running event. Time scale does not touch it.
class EventInstance {
 public:
  EventInstance() = default;
  explicit operator bool() const;
  bool operator==(const EventInstance&) const = default;

  void start();  // a playing one starts again
  void stop(STOP_MODE mode);
  void release();  // it is gone, and this handle invalid, as soon as it has stopped
  void Clear() { _id = 0; }

  EventDescription Description() const;
  PlaybackState State() const;  // STOPPED for an invalid one
  float Volume() const;
  void SetVolume(float volume);
  glm::vec3 Place() const;
  void SetPlace(const glm::vec3& place);
  void SetRange(float nearest, float farthest);  // where a 3D one is at its loudest, and where it is silent
  int Milliseconds() const;                      // of its sound that have passed

  // False, and no harm done, for a parameter that the event lacks.
  bool SetParameter(std::string_view name, float value);  // an event that lacks it is reported
  EventParameter Parameter(std::string_view name) const;
  EventParameter Parameter(int index) const;
  int ParameterCount() const;

  std::any& UserData() const;                                      // for its owner; an invalid instance has a dummy
  void SetCallback(EventCallback callback, unsigned types = ~0u);  // types: a mask of EventCallbackType

 private:
  friend class Sounds;
  friend class EventDescription;
  friend class PlayingEvent;
  explicit EventInstance(uint64_t id) : _id(id) {}
  uint64_t _id = 0;
};

// A mixer channel: "bus:/ALLSFX/SFX" lies within "bus:/ALLSFX", and "bus:/" holds them all.
class Bus {
 public:
  Bus() = default;
  explicit operator bool() const { return _state; }
  SoundResult SetVolume(float volume);
  SoundResult GetVolume(float& volume) const;  // its own, without those it lies within
  void SetPaused(bool paused);
  bool Paused() const;  // itself or one that it lies within
  void StopAll(STOP_MODE mode);

 private:
  friend class Sounds;
  explicit Bus(BusState* state) : _state(state) {}
  BusState* _state = nullptr;
};

}  // namespace engine
