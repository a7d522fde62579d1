/*
 * Reads sets of clips from JSON files and finds clips by name. ClipReader first takes a file's
 * figure, its poses and the set it is like, then renames inherited calls and reads the clips,
 * which build on all of these. Values for parts of the figure gather by part and channel until a
 * clip is complete, while tracks of objects and events go straight into it. A set can also stand
 * in for a graph, with a state for each clip.
 */
#include "engine/animation/Clips.h"

#include <algorithm>
#include <map>
#include <nlohmann/json.hpp>

#include "engine/content/AuthoredFile.h"
#include "engine/picture/Figure.h"

namespace engine {

DESCRIBE(ClipSet)

static std::unique_ptr<Asset> LoadClips(const std::string& file, const std::string&) {
  const AuthoredFile authored(file);
  if (!authored) return nullptr;
  auto clips = std::make_unique<ClipSet>();
  clips->Read(authored.Start());
  return clips;
}
static const AssetFiles clipFiles(ClipSet::StaticClass(), "clips", ".json", &LoadClips);

const Clip* ClipSet::Find(NameId id) const {
  const auto found = std::ranges::find(clips, id, &Clip::id);
  return found == clips.end() ? nullptr : found->get();
}

// The graph is built at the first call and kept, because Animator compares graphs by address and a
// new one would make it start over. Clips added to the set later aren't in it.
AnimationGraph& ClipSet::PlainGraph() {
  if (!_plain) {
    _plain = std::make_unique<AnimationGraph>();
    for (const auto& clip : clips) _plain->AddState(clip->id, std::string(clip->id.Text()));
  }
  return *_plain;
}

// ---- the file

// Whether any class has an operation of that name that takes these arguments.
static bool Registered(OperationName name, std::span<const Value> arguments) {
  // Filled once, from the classes known by then; one registered later is missing. Several classes
  // may share an operation's name, and one match among them is enough.
  static std::unordered_multimap<int, const Operation*> operations;
  if (operations.empty())
    for (const ClassInfo* info : ClassInfo::All())
      for (const Operation& operation : info->operations) operations.emplace(operation.name.Number(), &operation);
  const auto [first, last] = operations.equal_range(name.Number());
  return std::any_of(first, last, [&](const auto& entry) { return entry.second->MatchScore(arguments) > 0; });
}

// Reads one file into a set. It holds both the set and the Reader by reference, so it must not
// outlive either. _clip and _moves belong to the clip being read, and ReadClip starts them afresh.
class ClipReader {
 public:
  ClipReader(ClipSet& to, const Reader& from) : _set(to), _file(from) {}

  void Read() {
    for (const auto& [key, json] : _file.json().items()) {
      const Reader at = _file.At(key, json);
      if (key == "figure")
        TypeOf<Ref<Figure>>().read(&_set.figure, at);
      else if (key == "poses")
        _poses = &json;
      else if (key == "like")
        ReadLike(at);
      else if (key != "calls" && key != "clips")
        at.Wrong("a file of clips has no such key");
    }
    const auto& all = _file.json();
    // Calls are read before clips whatever their order in the file: at this point the set holds
    // only what "like" brought, so the file's own clips keep the operations they were written
    // with.
    if (const auto calls = all.find("calls"); calls != all.end()) ReadCalls(_file.At("calls", *calls));
    const auto clips = all.find("clips");
    if (clips == all.end() && !_set.clips.empty()) return;
    if (clips == all.end() || !clips->is_object()) return _file.Wrong("it has no clips");
    const Reader at = _file.At("clips", *clips);
    for (const auto& [name, json] : clips->items()) ReadClip(name, at.At(name, json));
  }

 private:
  using Channel = Clip::Channel;
  struct PartValue {
    int part;
    Channel channel;
    bool operator<(const PartValue& other) const {
      return part != other.part ? part < other.part : channel < other.channel;
    }
  };
  using Pose = std::map<PartValue, TrackValue>;

  // The file's own clips replace those of the same name.
  void ReadLike(const Reader& from) {
    Ref<ClipSet> like;
    TypeOf<Ref<ClipSet>>().read(&like, from);
    if (!like) return;
    _set.figure = like->figure;
    // Each clip is copied, as ReadCalls changes events in place and mustn't alter the other set.
    for (const auto& clip : like->clips) _set.clips.push_back(std::make_unique<Clip>(*clip));
  }

  void ReadCalls(const Reader& from) {
    if (!from.json().is_object()) return from.Expected("{ } of operations");
    for (const auto& [name, json] : from.json().items()) {
      const Reader at = from.At(name, json);
      std::string instead;
      TypeOf<std::string>().read(&instead, at);
      bool called = false;
      // With "calls": {"Step": "Land"} each inherited Step event becomes Land but keeps its time
      // and arguments, so Land must take those.
      for (const auto& clip : _set.clips)
        for (Clip::Event& event : clip->events)
          if (event.call.Text() == name) {
            called = true;
            event.call = OperationName(instead);
            if (!Registered(event.call, event.arguments)) return at.Wrong("no component has that operation");
          }
      if (!called) at.Wrong("no clip calls that");
    }
  }

  void ReadClip(const std::string& name, const Reader& from) {
    if (!from.json().is_object()) return from.Expected("{ }");
    // Removes an inherited clip of this name, so that a clip is replaced as a whole and not merged
    // key by key.
    std::erase_if(_set.clips, [id = NameId(name)](const auto& clip) { return clip->id == id; });
    _clip = _set.clips.emplace_back(std::make_unique<Clip>()).get();
    _clip->id = name;
    _moves.clear();
    const auto read = [&](const char* key, auto&& call) {
      if (const auto json = from.json().find(key); json != from.json().end()) call(from.At(key, *json));
    };
    // The length comes first, since the times of everything below are checked against it or
    // derived from it.
    read("seconds", [&](const Reader& at) { TypeOf<float>().read(&_clip->seconds, at); });
    read("loops", [&](const Reader& at) { TypeOf<bool>().read(&_clip->loops, at); });
    if (_clip->seconds <= 0) {
      from.Wrong("a clip takes more than 0 seconds");
      // ClipPlayer divides by the length, so zero or less can't be left in the clip.
      _clip->seconds = 1;
    }
    // Moves follow poses because a move replaces the whole track that the poses gave the same part
    // and channel.
    read("poses", [&](const Reader& at) { ReadPoses(at); });
    read("move", [&](const Reader& at) { ReadMoves(at); });
    read("frames", [&](const Reader& at) { ReadFrames(at); });
    read("objects", [&](const Reader& at) { ReadObjects(at); });
    read("events", [&](const Reader& at) { ReadEvents(at); });
    constexpr std::string_view kKeys[] = {"seconds", "loops", "poses", "move", "frames", "objects", "events"};
    for (const auto& [key, json] : from.json().items())
      if (std::ranges::find(kKeys, key) == std::end(kKeys)) from.At(key, json).Wrong("a clip has no such key");

    for (auto& [what, keys] : _moves) {
      // Runs only now that poses and moves have added their keys. Pictures are indices, and a
      // value between two of them would mean nothing, so they aren't smoothed.
      keys.Finish(what.channel != Channel::picture, _clip->loops);
      _clip->figure.push_back({what.part, what.channel, std::move(keys)});
    }
  }

  // Returns -1 after reporting an unknown part. Callers must skip it, or it would become a key of
  // the pose or of _moves.
  int Part(const std::string& name, const Reader& at) const {
    const int part = _set.figure ? _set.figure->Find(name) : -1;
    if (part < 0) at.Wrong(_set.figure ? "the figure has no such part" : "the file names no figure");
    return part;
  }

  void ReadValue(Channel channel, TrackValue& value, const Reader& from) {
    const Json& json = from.json();
    if (channel == Channel::picture) {
      std::string name;
      TypeOf<std::string>().read(&name, from);
      const auto known = std::ranges::find(_clip->pictures, name);
      // A picture becomes its index in the clip's list of names: "open", "shut", "open" give 0, 1,
      // 0. The index of a new name is the size of the list before it is added.
      value.numbers[0] = float(known - _clip->pictures.begin());
      if (known == _clip->pictures.end()) _clip->pictures.push_back(name);
    } else if (channel == Channel::at || (channel == Channel::scale && json.is_array())) {
      glm::vec2 pair{0};
      TypeOf<glm::vec2>().read(&pair, from);
      value.numbers[0] = pair.x;
      value.numbers[1] = pair.y;
    } else {
      TypeOf<float>().read(&value.numbers[0], from);
      if (channel == Channel::scale) value.numbers[1] = value.numbers[0];
    }
  }

  // "turn": … of one part, in a pose or as a track.
  template <class F>
  void EachChannel(const Reader& from, F&& call) {
    if (!from.json().is_object()) return from.Expected("{ }");
    for (const auto& [name, json] : from.json().items()) {
      Channel channel;
      const Reader at = from.At(name, json);
      if (EnumFrom(name, channel))
        call(channel, at);
      else
        at.Expected("at, turn, scale, alpha or picture");
    }
  }

  void ReadPose(const Reader& from, Pose& pose, int depth = 0) {
    if (from.json().is_string()) {
      const auto name = from.json().get<std::string>();
      const auto found = _poses ? _poses->find(name) : Json::const_iterator();
      if (!_poses || found == _poses->end() || depth > kDeepest) return from.Wrong("there is no pose \"" + name + '"');
      return ReadPose(_file.At("poses/" + name, *found), pose, depth + 1);
    }
    if (!from.json().is_object()) return from.Expected("a pose");
    // The base goes in first, so the entries below override it channel by channel: a part with
    // turn 10 and alpha 0.5 in the base and turn 20 here ends with turn 20 and alpha 0.5.
    if (const auto like = from.json().find("like"); like != from.json().end())
      ReadPose(from.At("like", *like), pose, depth + 1);
    for (const auto& [name, json] : from.json().items()) {
      if (name == "like") continue;
      const Reader at = from.At(name, json);
      const int part = Part(name, at);
      const auto read = [&](Channel channel, const Reader& value) { ReadValue(channel, pose[{part, channel}], value); };
      if (part < 0) continue;
      // A bare number is short for a turn and a bare array for a position; other channels have to
      // be named.
      if (json.is_number())
        read(Channel::turn, at);
      else if (json.is_array())
        read(Channel::at, at);
      else
        EachChannel(at, read);
    }
  }

  void ReadPoses(const Reader& from) {
    if (!from.json().is_array()) return from.Expected("[[time, pose], …]");
    size_t index = 0;
    float last = 0;
    for (const Json& json : from.json()) {
      const Reader at = from.At(index++, json);
      if (!json.is_array() || json.size() != 2 || !json[0].is_number()) {
        at.Expected("[time, pose]");
        continue;
      }
      const auto time = json[0].get<float>();
      if (!TimeRises(at, time, last, _clip->seconds)) continue;
      last = time;
      Pose pose;
      ReadPose(at.At(1, json[1]), pose);
      // Channels that this pose leaves out get no key at this time. A part in the poses at 0 and 1
      // but not in the one at 0.5 has two keys.
      for (const auto& [what, value] : pose) _moves[what].Add(time, value);
    }
  }

  void ReadMoves(const Reader& from) {
    if (!from.json().is_object()) return from.Expected("{ } of parts");
    for (const auto& [name, json] : from.json().items()) {
      const Reader at = from.At(name, json);
      const int part = Part(name, at);
      if (part < 0) continue;
      EachChannel(at, [&](Channel channel, const Reader& keys) {
        _moves[{part, channel}] =
            Keys(keys, _clip->seconds, [&](TrackValue& value, const Reader& one) { ReadValue(channel, value, one); });
      });
    }
  }

  void ReadFrames(const Reader& from) {
    std::string folder;
    TypeOf<std::string>().read(&folder, from);
    const std::vector<Sprite*> sprites = Assets::All<Sprite>(folder);
    if (sprites.empty()) return from.Wrong("there are no pictures in \"" + folder + '"');
    // The track keeps an empty object path, which ClipPlayer takes as the animated object itself;
    // ReadObjects turns "." into the same.
    Track& track = _clip->objects.emplace_back();
    track.kinds = TrackKind::Named("picture");
    for (size_t i = 0; i < sprites.size(); ++i) {
      TrackValue value;
      value.reference = sprites[i];
      // Four pictures in a clip of 2 seconds start at 0, 0.5, 1 and 1.5, so the last one also has
      // its share of time before the end.
      track.keys.Add(_clip->seconds * float(i) / float(sprites.size()), value);
    }
  }

  void ReadObjects(const Reader& from) {
    if (!from.json().is_object()) return from.Expected("{ } of objects");
    for (const auto& [path, tracks] : from.json().items()) {
      const Reader object = from.At(path, tracks);
      if (!tracks.is_object()) {
        object.Expected("{ } of what moves");
        continue;
      }
      for (const auto& [name, json] : tracks.items()) {
        const Reader at = object.At(name, json);
        Track track{path == "." ? "" : path, TrackKind::Named(name), {}};
        if (track.kinds.empty()) {
          at.Wrong("clips can't move that");
          continue;
        }
        // Kinds of one name are alternatives, of which ClipPlayer binds the first that finds a
        // target. The keys are read and finished by the first kind, so the others must understand
        // values in its form.
        const TrackKind& kind = *track.kinds[0];
        track.keys = Keys(at, _clip->seconds, kind.read);
        if (track.keys.Empty()) continue;
        track.keys.Finish(kind.smooth, _clip->loops);
        _clip->objects.push_back(std::move(track));
      }
    }
  }

  void ReadEvents(const Reader& from) {
    if (!from.json().is_array()) return from.Expected("[[time, operation, …], …]");
    size_t index = 0;
    for (const Json& json : from.json()) {
      const Reader at = from.At(index++, json);
      if (!json.is_array() || json.size() < 2 || !json[0].is_number() || !json[1].is_string()) {
        at.Expected("[time, operation] with its arguments");
        continue;
      }
      Clip::Event event{json[0].get<float>(), OperationName(json[1].get<std::string>()), {}};
      // Events must be in order of time, because ClipPlayer walks them forward and stops at the
      // first that isn't due yet. The comparison is with the last event that was accepted.
      if (!TimeRises(at, event.seconds, _clip->events.empty() ? 0 : _clip->events.back().seconds, _clip->seconds))
        continue;
      for (size_t i = 2; i < json.size(); ++i) engine::Read(event.arguments.emplace_back(), at.At(i, json[i]));
      if (!Registered(event.call, event.arguments))
        at.Wrong("no component has an operation " + event.call.Text() + " that takes this");
      _clip->events.push_back(std::move(event));
    }
  }

  // Following "like" and looking up a name each add a level. A chain that starts with a name looks
  // up poses at depths 0, 2, 4 and so on, so the ninth, at 16, is the last allowed.
  static constexpr int kDeepest = 16;  // levels of "like"; stops a pose that is like itself

  ClipSet& _set;
  const Reader& _file;
  const Json* _poses = nullptr;
  Clip* _clip = nullptr;
  std::map<PartValue, Keys> _moves;
};

void ClipSet::Read(const Reader& from) { ClipReader(*this, from).Read(); }

}  // namespace engine
