#pragma once
#include <functional>
#include <map>
#include <memory>

#include "engine/sound/EventDefinition.h"
#include "engine/sound/Sound.h"

namespace engine {

// Where a voice line is found.
struct VoiceLine {
  std::string file;  // below content/sounds
};

// A loaded file of content/events. Beside events (EventDefinition.h) it may hold
//   "bus": "bus:/ALLSFX/SFX",                                 // of its events that name none
//   "buses": {"bus:/MUSIC": 0.8},                             // their volumes at the start
//   "snapshot:/Death": {"quiets": {"bus:/ALLSFX": 0.2}, "fade": 0.5},
//   "snapshot:/Nave": {"echoes": {"bus:/ALLSFX/SFX": 0.4}, "room": 4},  // seconds in which the echo dies away
//   "voices": {"PRAYER_0": "voices/en/prayer"}                // the lines of a language
struct Bank {
  std::string name;
  std::vector<EventDescription> events;
  std::map<std::string, SoundChoice, std::less<>> voices;
  std::vector<std::shared_ptr<const EventDefinition>> definitions;
};

// One start of an event, kept so that tests can ask what sounded.
struct PlayedSound {
  std::string path;
  std::string voice;  // the file that was spoken
  float volume = 1;
  glm::vec3 place{0};
  std::vector<std::pair<std::string, float>> parameters;  // as they were last set

  float Parameter(std::string_view name) const;  // 0 for one that the event lacks
};

// Sound events by path. Without a device a logical clock keeps lengths, states and fade-outs true.
class Sounds {
 public:
  // Without a device nothing is heard, but events run the same.
  static bool OpenDevice();

  // Instead of the loudspeakers, `heard` gets the samples of each frame: left and right in turn, 44,100 pairs a second.
  // It can't be undone.
  static bool Record(std::function<void(std::span<const float>)> heard);

  // ---- banks: files of content/events by name. Paths are known while their bank is loaded.
  static std::vector<std::string> BankFiles();  // all that there are, in name order
  static SoundResult LoadBank(std::string_view name, bool withSounds = false);
  static void UnloadBank(std::string_view name);  // its events end
  static void WaitForLoads();
  static std::span<const Bank> Banks();

  // ---- events; an unknown path gives an invalid handle, and the caller says so
  static EventDescription Find(std::string_view path);
  static EventDescription Find(unsigned id);
  static EventInstance Create(std::string_view path);
  static bool PlayOneShot(std::string_view path, const glm::vec3& place = glm::vec3(0));  // false: unknown path

  // ---- voice lines
  static SoundResult FindVoice(std::string_view key, VoiceLine& line);
  static SoundResult CreateVoice(const VoiceLine& line, VoiceSound& sound);

  // ---- the mixer
  static Bus FindBus(std::string_view path);
  static float MasterVolume();
  static void SetMasterVolume(float volume);
  static void SetPaused(bool paused);  // everything at once

  // ---- what was started since the last ForgetPlays, the oldest first; the last 256 are kept
  static std::vector<PlayedSound> Played(std::string_view path = {});
  static void ForgetPlays();
};

}  // namespace engine
