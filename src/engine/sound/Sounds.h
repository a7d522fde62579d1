#pragma once
#include "engine/sound/Sound.h"

namespace engine {

// Where a voice line is found.
struct VoiceLine {
  std::string file;  // below content/sounds
};

// A loaded file of content/events: events, snapshots, buses, voice lines.
struct Bank {
  std::string name;
  std::vector<EventDescription> events;
};

// One start of an event, kept so that tests can ask what sounded.
struct Play {
  std::string path;
  double time = 0;  // Time::real
  float volume = 1;
  glm::vec3 place{0};
  std::vector<std::pair<std::string_view, float>> parameters;  // as they were last set

  float Parameter(std::string_view name) const;  // 0 for one that the event lacks
};

// Sound events by path. Without a device a logical clock keeps lengths, states and fade-outs true.
class Sounds {
 public:
  // Until this is called, and where there is no device, nothing is heard and all else is the same.
  static bool OpenDevice();
  static void CloseDevice();

  // ---- banks: files of content/events by name. Paths are known while their bank is loaded.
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
  static void SetListener(const glm::vec3& place);

  // ---- what sounded since the last ForgetPlays, the oldest first; the last few hundred are kept
  static std::vector<Play> Plays(std::string_view path = {});
  static void ForgetPlays();

 private:
  static void Advance();
};

}  // namespace engine
