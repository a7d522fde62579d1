/*
 * Loads banks of events, finds and starts events by path, and drives the playing sound in each
 * frame. The banks own the definitions and the table of events points at them, so loading and
 * unloading change both together. A frame has two steps: Advance moves the clocks of the events in
 * the Sound stage, then UpdateStreams, in the Visibility stage, sets the buses and brings the
 * audio up to those clocks. Without a device the first step still runs, so events go on in
 * silence.
 */
#include "engine/sound/Sounds.h"

#include <filesystem>
#include <nlohmann/json.hpp>

#include "engine/base/ByName.h"
#include "engine/content/AuthoredFile.h"
#include "engine/math/Motion.h"
#include "engine/picture/Camera.h"
#include "engine/scene/Frame.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/PlayingEvent.h"

namespace engine {

static std::vector<Bank> banks;
static ByName<const EventDefinition*> events;  // of all loaded banks

static std::function<void(std::span<const float>)> recorder;

bool Sounds::Record(std::function<void(std::span<const float>)> heard) {
  if (!Device::OpenLoopback()) return false;
  recorder = std::move(heard);
  for (const auto& playing : PlayingEvent::All())  // events that play already have no samples yet
    if (playing->id)
      for (SoundFile* file : playing->definition->files) file->Load();
  return true;
}

bool Sounds::OpenDevice() { return Device::Open(); }

// ---- banks

static void ReadBank(Bank& bank, const Reader& from) {
  // An entry "bus" replaces this for the events that the loop reaches after it.
  std::string bus = "bus:/ALLSFX/SFX";
  for (const auto& [key, json] : from.json().items()) {
    const Reader at = from.At(key, json);
    if (key == "bus") {
      TypeOf<std::string>().read(&bus, at);
    } else if (key == "buses") {
      std::map<std::string, float> volumes;
      TypeOf<std::map<std::string, float>>().read(&volumes, at);
      // Overwrites a volume that the game has set on this bus before the bank was loaded.
      for (const auto& [path, volume] : volumes) Mixer::GetOrCreate(path).volume = volume;
    } else if (key == "voices") {
      std::map<std::string, std::string> voices;
      TypeOf<std::map<std::string, std::string>>().read(&voices, at);
      // voices[line] makes the entry even if Add fails, so FindVoice then finds the line and can
      // answer UnreadableFile instead of NotFound.
      for (const auto& [line, sound] : voices)
        if (!bank.voices[line].Add(sound)) at.Wrong(line + ": there is no sound \"" + sound + '"');
    } else if (!key.starts_with("event:/") && !key.starts_with("snapshot:/")) {
      at.Wrong("expected \"event:/...\", \"snapshot:/...\", \"bus\", \"buses\" or \"voices\"");
    } else if (events.contains(key)) {
      at.Wrong("is in another bank, too");
    } else {
      Guarded(std::string(at.File()) + ": " + key, [&] {  // a broken one leaves the bank its others
        // ReadEvent comes first: if it throws, neither list has taken the event, and UnloadBank
        // still finds each definition of the bank in the table.
        bank.definitions.push_back(ReadEvent(key, bus, at));
        events.emplace(key, bank.definitions.back().get());
      });
    }
  }
}

std::vector<std::string> Sounds::BankFiles() {
  std::vector<std::string> names;
  for (const auto& entry : std::filesystem::directory_iterator(Assets::File("events", "", "")))
    if (entry.path().extension() == ".json") names.push_back(entry.path().stem().string());
  std::ranges::sort(names);
  return names;
}

SoundResult Sounds::LoadBank(std::string_view name, bool withSounds) {
  // A bank that is there already is left as it is, even if withSounds now asks for its sounds.
  if (std::ranges::find(banks, name, &Bank::name) != banks.end()) return SoundResult::OK;
  const std::string path = Assets::File("events", name, ".json");
  if (!std::filesystem::exists(path)) return SoundResult::NotFound;
  const AuthoredFile file(path);
  if (!file || !file.json().is_object()) return SoundResult::UnreadableFile;
  Bank& bank = banks.emplace_back();
  bank.name = name;
  ReadBank(bank, file.Start());
  for (const auto& definition : bank.definitions) {
    bank.events.push_back(EventDescription(definition.get()));
    if (withSounds) bank.events.back().LoadSounds();
  }
  return SoundResult::OK;
}

void Sounds::UnloadBank(std::string_view name) {
  const auto bank = std::ranges::find(banks, name, &Bank::name);
  if (bank == banks.end()) return;
  for (const auto& definition : bank->definitions) {
    // The path goes first, so that a callback run by Remove cannot find the event by it and start
    // it again. The events are removed at once, without a fade, since their definition goes with
    // the bank.
    events.erase(events.find(definition->path));
    for (size_t i = 0; i < PlayingEvent::All().size(); ++i)  // callbacks start new ones
      if (PlayingEvent& playing = *PlayingEvent::All()[i]; playing.id && playing.definition == definition.get())
        playing.Remove();
  }
  banks.erase(bank);
}

void Sounds::WaitForLoads() { SoundFile::FinishLoads(); }
std::span<const Bank> Sounds::Banks() { return banks; }

// ---- events

EventDescription Sounds::Find(std::string_view path) {
  const auto found = events.find(path);
  return found == events.end() ? EventDescription() : EventDescription(found->second);
}
EventDescription Sounds::Find(unsigned id) {
  for (const auto& [path, definition] : events)
    if (definition->id == id) return EventDescription(definition);
  return {};
}
EventInstance Sounds::Create(std::string_view path) { return Find(path).CreateInstance(); }

bool Sounds::PlayOneShot(std::string_view path, const glm::vec3& place) {
  // For an unknown path the instance is invalid, the calls below do nothing and the result is
  // false. The place is set before the start, so that the sound begins there.
  EventInstance instance = Create(path);
  instance.SetPlace(place);
  instance.start();
  instance.release();
  return bool(instance);
}

// ---- voice lines

SoundResult Sounds::FindVoice(std::string_view key, VoiceLine& line) {
  // The first bank that has the line decides, in the order of loading, even if its Pick gives no
  // file.
  for (const Bank& bank : banks)
    if (const auto found = bank.voices.find(key); found != bank.voices.end()) {
      const SoundFile* const file = found->second.Pick();
      if (!file) return SoundResult::UnreadableFile;
      line.file = file->path;
      return SoundResult::OK;
    }
  return SoundResult::NotFound;
}
SoundResult Sounds::CreateVoice(const VoiceLine& line, VoiceSound& sound) {
  auto* const file = static_cast<SoundFile*>(Assets::Find(SoundFile::StaticClass(), line.file));
  if (!file) return SoundResult::UnreadableFile;
  sound = VoiceSound(file);
  return SoundResult::OK;
}

// ---- the mixer

static BusState& Master() {
  static BusState& master = Mixer::GetOrCreate("bus:/");
  return master;
}

Bus Sounds::FindBus(std::string_view path) { return Bus(Mixer::Find(path)); }
float Sounds::MasterVolume() { return Master().volume; }
void Sounds::SetMasterVolume(float volume) { Master().volume = std::max(volume, 0.f); }
void Sounds::SetPaused(bool paused) { Bus(&Master()).SetPaused(paused); }

// ---- in each frame

static void Advance() {
  static double last = 0;
  // From 10.00 to 10.02 this gives 0.02 seconds; the first call counts from 0.
  const double seconds = Time::real - std::exchange(last, Time::real);
  Mixer::Update();
  // The size is read anew in each round, and the reference is to the event itself, so it still
  // holds when the list grows during Advance.
  for (size_t i = 0; i < PlayingEvent::All().size(); ++i)  // callbacks start new ones
    if (PlayingEvent& playing = *PlayingEvent::All()[i]; playing.id) playing.Advance(seconds);
}

static void ApplyToBuses() {
  for (const auto& bus : Mixer::All()) {
    bus->ducking = 1;
    bus->echo = 0;
  }
  for (const auto& playing : PlayingEvent::All()) {
    if (!playing->id || playing->state == PlaybackState::STOPPED) continue;
    const EventDefinition& event = *playing->definition;
    // The strongest event wins and they do not multiply: a volume of 0.4 at strength 0.5 gives
    // 0.7, and another event's 0.6 then makes it 0.6.
    for (const auto& [bus, volume] : event.quiets)
      bus->ducking = std::min(bus->ducking, Lerp(1, volume, playing->MixerStrength()));
    for (const auto& [bus, share] : event.echoes) bus->echo = std::max(bus->echo, share * playing->MixerStrength());
    if (!event.echoes.empty()) Device::SetReverb(event.room);
  }
}

// As much as the game's clock has gone on, so a run that is faster than real time sounds the same.
static void RecordFrame() {
  static double until = Time::real - Time::kFrame;
  static std::vector<float> samples;
  const int frames = int((Time::real - until) * Device::kRate);
  // Moves on only by the whole frames rendered, so the rest is not lost: at a rate of 48000,
  // 0.01671 seconds are 802.08 frames, and the 0.08 counts next time.
  until += double(frames) / Device::kRate;
  samples.resize(size_t(frames) * 2);
  Device::Render(samples.data(), frames);
  recorder(samples);
}

// Looks each second, but tries ever more rarely while there is no other device, since that may hold up a frame.
static void ReplaceLostDevice() {
  constexpr double kLongestPause = 30;
  static double next = 0, pause = 1;
  if (Time::real < next) return;
  const bool lost = Device::IsLost();
  // Pauses of 2, 4, 8, 16 and then 30 seconds while the device stays lost; 1 again once it is
  // there.
  pause = lost ? std::min(pause * 2, kLongestPause) : 1;
  next = Time::real + pause;
  if (!lost) return;
  // The streams end before the device is replaced. The events keep their clocks, and UpdateStreams
  // starts their audio again from there.
  for (const auto& playing : PlayingEvent::All()) playing->StopStreams();
  SampleStream::StopEnding();
  Device::Replace();
}

static void UpdateStreams() {
  ReplaceLostDevice();
  ApplyToBuses();
  // Follows ApplyToBuses, so that ducking and echo count in this same frame.
  Mixer::Update();
  if (!Device::IsOpen()) return;
  if (recorder) SoundFile::FinishLoads();  // else it would depend on the machine when a sound is ready
  const Camera* const camera = Camera::Main();
  const glm::vec3 place = camera ? camera->Position() : glm::vec3(0);
  const glm::vec3* const listener = camera ? &place : nullptr;
  PlayingEvent::LimitBeginnings(listener);
  for (const auto& playing : PlayingEvent::All())
    if (playing->id) playing->UpdateStreams(listener);
  SampleStream::RemoveEnded();
  // Comes last, so that the samples hold what the streams got in this frame.
  if (recorder) RecordFrame();
}

static const StageCallback clock(Stage::Sound, &Advance);
static const StageCallback device(Stage::Visibility,
                                  &UpdateStreams);  // after the updates, so that new sounds start in their frame

}  // namespace engine
