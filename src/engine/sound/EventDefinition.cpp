/*
 * Turns the JSON of one sound event into an EventDefinition. ReadEvent sends snapshots to
 * ReadSnapshot; for other events it reads an EventFile, copies the plain values and lets Builder
 * resolve the rest: names become sound files, parameter indices, part indices and buses. Mistakes
 * are reported through the Reader and building goes on, so a definition comes back even from a
 * faulty file. The queries at the end look up parameters and pick among alternative sounds.
 */
#include "engine/sound/EventDefinition.h"

#include <cmath>
#include <nlohmann/json.hpp>
#include <sstream>

#include "engine/base/NameId.h"
#include "engine/classes/Describe.h"
#include "engine/math/Random.h"
#include "engine/sound/Mixer.h"

namespace engine {

// ---- the records of a file

struct PartFile {
  RECORD(PartFile)
  std::vector<std::string> sound;
  int bars = 0;
  std::map<std::string, std::vector<int>> markers;
  std::map<std::string, std::string> to;
};
DESCRIBE(PartFile, FIELDS(sound, bars, markers, to))

struct EventFile {
  RECORD(EventFile)
  std::vector<std::string> sound;
  std::map<std::string, std::vector<std::string>> layers;
  std::map<std::string, PartFile> parts;
  std::map<std::string, EventParameterDefinition> parameters;
  std::map<std::string, float> quiets;
  std::string bus;
  float volume = 1, fade = -1, tempo = 0;
  int beats = 4;
  bool loop = false, voice = false;
  std::vector<float> range;
};
DESCRIBE(EventFile,
         FIELDS(sound, layers, parts, parameters, quiets, bus, volume, fade, tempo, beats, loop, voice, range))
DESCRIBE(EventParameterDefinition, FIELDS(is, volume, pitch, pan))

struct SnapshotFile {
  RECORD(SnapshotFile)
  std::map<std::string, float> quiets, echoes;
  float fade = 0.3f, room = 2;
};
DESCRIBE(SnapshotFile, FIELDS(quiets, echoes, fade, room))

namespace {

// Builds one event from its file and reports mistakes.
class Builder {
 public:
  Builder(EventDefinition& event, const EventFile& file, const Reader& from)
      : _event(event), _file(file), _from(from) {}

  // The order matters: the bar length is needed for the parts, the file's own parameters must
  // exist before layers and conditions look them up, and the checks and the length need finished
  // parts.
  void Build() {
    // A bar in seconds: 4 beats at tempo 90 take 4 * 60 / 90 = 2.67. Without a tempo it stays 0,
    // which marks an event that isn't music.
    if (_file.tempo > 0) _event.bar = _file.beats * 60 / _file.tempo;
    for (const auto& [name, parameter] : _file.parameters) {
      _event.parameters.push_back(parameter);
      _event.parameters.back().name = name;
    }
    for (const auto& [name, sounds] : _file.layers)
      _event.layers.emplace_back(Parameter(name), Sounds(sounds, "layers"));
    if (_file.parts.empty())
      AddOnlyPart();
    else
      AddParts();
    // An event that is neither music nor voice and has no range can be panned by hand: the
    // parameter starts at 0.5, the middle between left and right. One that the file defines itself
    // is kept.
    const bool pans = !_event.bar && _event.range.y == 0 && !_event.voice;
    if (pans && _event.Find("Panning") < 0)
      _event.parameters.push_back({"Panning", 0.5f, {}, {}, Curve::Linear(0, -1, 1, 1)});
    for (const PartDefinition& part : _event.parts) AddFiles(part.sounds);
    for (const auto& [parameter, sounds] : _event.layers) AddFiles(sounds);
    if (_event.bar) CheckBars();
    CheckFormats();
    _event.seconds = Length();
  }

 private:
  // Returns the index of a parameter and adds it with value 0 if it is new, so a layer or a
  // condition may be its only mention. Layers and conditions store these indices, so parameters
  // may only be appended.
  int Parameter(std::string_view name) {
    const int known = _event.Find(name);
    if (known >= 0) return known;
    _event.parameters.push_back({std::string(name), 0, {}, {}, {}});
    return int(_event.parameters.size()) - 1;
  }

  // Doesn't look for duplicates: a file used by two parts is listed twice.
  void AddFiles(const SoundChoice& sounds) {
    _event.files.insert(_event.files.end(), sounds.files.begin(), sounds.files.end());
  }

  // A name without a sound is reported and left out, so the choice may end up empty.
  SoundChoice Sounds(const std::vector<std::string>& names, std::string_view where) {
    SoundChoice found;
    for (const std::string& name : names)
      if (!found.Add(name)) _from.Wrong(std::string(where) + ": there is no sound \"" + name + '"');
    return found;
  }

  void AddOnlyPart() {
    PartDefinition& part = _event.parts.emplace_back();
    part.sounds = Sounds(_file.sound, "sound");
    // The first alternative sets the number of bars; CheckBars then holds the others to it.
    if (_event.bar && !part.sounds.files.empty()) part.bars = WholeBars(*part.sounds.files[0]);
    // A loop is a part that leads back to itself at its end, without conditions.
    if (_file.loop) part.transitions.push_back({0, true, {}});
  }

  // Keeps the file's order: the first part is the start, and the first transition that holds is taken.
  void AddParts() {
    // The record's map is sorted by name, so the order is taken from the JSON. Parts are added in
    // the order of names, which makes an index into names an index into the event's parts as well.
    std::vector<std::string> names;
    for (const auto& [name, part] : _from.json()["parts"].items()) names.push_back(name);
    for (const std::string& name : names) {
      const PartFile& written = _file.parts.at(name);
      PartDefinition& part = _event.parts.emplace_back();
      part.sounds = Sounds(written.sound, "parts/" + name);
      // A part that gives no bars has 0 in the file and counts as one bar.
      part.bars = std::max(written.bars, 1);
      for (const auto& [marker, bars] : written.markers)
        for (const int bar : bars) {
          if (bar < 1 || bar > part.bars)
            _from.Wrong("parts/" + name + "/markers/" + marker + ": there is no such bar");
          // Bars count from 1 in the file and from 0 here: 3 becomes 2.
          part.markers.emplace_back(bar - 1, marker);
        }
      if (written.to.empty()) continue;
      for (const auto& [target, when] : _from.json()["parts"][name]["to"].items()) {
        if (!when.is_string()) continue;  // already reported
        const auto found = std::ranges::find(names, target);
        if (found == names.end()) {
          _from.Wrong("parts/" + name + "/to/" + target + ": there is no such part");
          continue;
        }
        part.transitions.push_back(ReadTransition(when.get<std::string>(), "parts/" + name + "/to/" + target));
        part.transitions.back().to = int(found - names.begin());
      }
    }
  }

  // "end", "Attack", "BossPhase >= 2", or several of them, which must all hold. A parameter may be called "end", too:
  // then a comparison follows.
  PartTransition ReadTransition(const std::string& text, const std::string& where) {
    // Reads word by word. "Phase >= 2 end" first adds Phase with "more than 0", then replaces that
    // with ">= 2", and finally sets atEnd.
    PartTransition transition;
    std::istringstream words(text);
    std::string word;
    while (words >> word) {
      // Looks at the next character without taking it, so that the comparison is still there for
      // the next round. At the end of the text none of the four characters is found, and the word
      // means the end of the part.
      if (word == "end" && std::string_view("<>=!").find(char((words >> std::ws).peek())) == std::string_view::npos) {
        transition.atEnd = true;
      } else if (const Relation relation = RelationFrom(word); relation != Relation::None) {
        float value = 0;
        // A comparison belongs to the parameter before it; without one, or without a number after
        // it, the rest of the text is dropped.
        if (transition.when.empty() || !(words >> value)) {
          _from.Wrong(where + ": expected a parameter, " + word + " and a number");
          break;
        }
        transition.when.back().is = relation;
        transition.when.back().value = value;
      } else {
        // A bare name holds while its parameter is above 0.
        transition.when.push_back({Parameter(word), Relation::More, 0});
      }
    }
    return transition;
  }

  // Needs a bar length other than 0. With bars of 2.67 s, a sound of 21.34 s has 8; a very short
  // one still has 1.
  int WholeBars(const SoundFile& sound) const { return std::max(1, int(std::lround(sound.Seconds() / _event.bar))); }

  void CheckBars() {
    const auto check = [this](const SoundFile& sound, int bars) {
      const double seconds = bars * _event.bar;
      // Differences below 2 ms pass: 8 bars at 2.6667 s take 21.333 s, so 21.334 s is accepted and
      // 21.34 s is reported.
      if (std::abs(sound.Seconds() - seconds) < 0.002) return;
      std::ostringstream text;
      text << sound.path << " lasts " << sound.Seconds() << " s, but " << bars << " bars take " << seconds << " s";
      _from.Wrong(text.str());
    };
    for (const PartDefinition& part : _event.parts)
      for (const SoundFile* sound : part.sounds.files) check(*sound, part.bars);
    // Layers give no bars in the file, so each is measured against the nearest whole number of
    // them.
    for (const auto& [parameter, sounds] : _event.layers)
      for (const SoundFile* sound : sounds.files) check(*sound, WholeBars(*sound));
  }

  // OpenAL plays queued buffers without a gap only if they have the same format.
  void CheckFormats() {
    // Alternatives and parts are all compared with the first sound found, since they can follow
    // each other in one stream.
    const SoundFile* first = nullptr;
    for (const PartDefinition& part : _event.parts)
      for (const SoundFile* sound : part.sounds.files) {
        if (!first) first = sound;
        if (sound->Channels() != first->Channels() || sound->Rate() != first->Rate())
          _from.Wrong(sound->path + " has other channels or another rate than " + first->path);
      }
  }

  // The event's length in seconds, from its first part through the parts that follow at "end". 0 if it loops or waits
  // for a parameter.
  double Length() const {
    // Adds up the longest alternative of each part, as the pick is random: 2 s, then 3 s at "end",
    // make 5. Coming back to a visited part means a loop. Build has added at least one part, so
    // index 0 exists.
    double seconds = 0;
    std::vector<bool> visited(_event.parts.size());
    for (int part = 0; !visited[part];) {
      visited[part] = true;
      double longest = _event.parts.size() == 1 ? _event.LongestLayer() : 0;
      for (const SoundFile* sound : _event.parts[part].sounds.files) longest = std::max(longest, sound->Seconds());
      seconds += longest;
      const auto& transitions = _event.parts[part].transitions;
      if (transitions.empty()) return seconds;
      const auto on = std::ranges::find_if(
          transitions, [](const PartTransition& transition) { return transition.atEnd && transition.when.empty(); });
      if (on == transitions.end()) return 0;
      part = on->to;
    }
    return 0;
  }

  EventDefinition& _event;
  const EventFile& _file;
  const Reader& _from;
};

std::unique_ptr<EventDefinition> NewEvent(std::string_view path) {
  auto event = std::make_unique<EventDefinition>();
  event->path = path;
  event->id = NameId(path).Number();
  return event;
}

std::vector<std::pair<BusState*, float>> OnBuses(const std::map<std::string, float>& shares) {
  std::vector<std::pair<BusState*, float>> found;
  // Creates a bus that isn't known yet. The pointers stay valid because the Mixer never removes
  // one.
  for (const auto& [bus, share] : shares) found.emplace_back(&Mixer::GetOrCreate(bus), share);
  return found;
}

std::unique_ptr<EventDefinition> ReadSnapshot(std::string_view path, const Reader& from) {
  SnapshotFile file;
  ReadRecord(&file, SnapshotFile::StaticClass(), from);
  // A snapshot skips Builder: it has no parts or files, and its length stays 0.
  auto event = NewEvent(path);
  event->bus = &Mixer::GetOrCreate("bus:/");
  event->snapshot = true;
  event->fade = file.fade;
  event->room = file.room;
  event->quiets = OnBuses(file.quiets);
  event->echoes = OnBuses(file.echoes);
  return event;
}

}  // namespace

std::unique_ptr<EventDefinition> ReadEvent(std::string_view path, std::string_view bus, const Reader& from) {
  if (path.starts_with("snapshot:/")) return ReadSnapshot(path, from);
  EventFile file;
  // Anything but an object is the short form, which gives only the sounds.
  if (from.json().is_object())
    ReadRecord(&file, EventFile::StaticClass(), from);
  else
    TypeOf<std::vector<std::string>>().read(&file.sound, from);

  auto event = NewEvent(path);
  event->bus = &Mixer::GetOrCreate(file.bus.empty() ? bus : file.bus);
  event->volume = file.volume;
  event->voice = file.voice;
  event->quiets = OnBuses(file.quiets);
  // A fade of 0 in the file is kept; only the default of -1 gives way to 1.5 s for music or 0.05 s
  // for the rest.
  event->fade = file.fade >= 0 ? file.fade : file.tempo > 0 ? 1.5f : 0.05f;
  if (file.range.size() == 2)
    event->range = {file.range[0], file.range[1]};
  else if (!file.range.empty())
    from.Wrong("range: expected [nearest, farthest]");
  // Comes last, because Builder reads the range and the voice flag set above.
  Builder(*event, file, from).Build();
  return event;
}

// ---- queries

int EventDefinition::Find(std::string_view parameter) const {
  for (size_t i = 0; i < parameters.size(); ++i)
    if (parameters[i].name == parameter) return int(i);
  return -1;
}

double EventDefinition::LongestLayer() const {
  double longest = 0;
  for (const auto& [parameter, sounds] : layers)
    for (const SoundFile* sound : sounds.files) longest = std::max(longest, sound->Seconds());
  return longest;
}

bool SoundChoice::Add(const std::string& name) {
  const auto file = [](const std::string& path) {
    return static_cast<SoundFile*>(Assets::Find(SoundFile::StaticClass(), path));
  };
  const size_t before = files.size();
  if (SoundFile* const sound = file(name)) files.push_back(sound);
  // Numbers must run from 1 without a gap: with step-1 and step-3, only the first is found.
  for (int variant = 1; SoundFile* const sound = file(name + '-' + std::to_string(variant)); ++variant)
    files.push_back(sound);
  return files.size() > before;
}

SoundFile* SoundChoice::Pick() const {
  if (files.empty()) return nullptr;
  int next = Random::Range(0, int(files.size()));
  // A repeat moves on to the next file: with 3 files, a second 2 in a row becomes 0. A single file
  // repeats, since 1 % 1 is 0.
  if (next == last) next = (next + 1) % int(files.size());
  return files[last = next];
}

}  // namespace engine
