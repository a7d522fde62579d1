#pragma once
#include <glm/vec2.hpp>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/classes/Property.h"
#include "engine/math/Curve.h"
#include "engine/sound/SoundFile.h"

namespace engine {
struct BusState;

// What a file of content/events says of one event:
//
//   "event:/SFX/UI/Accept": "ui/accept",
//   "event:/SFX/Steps": {
//     "sound": "step",                         // or step-1, step-2, ...: one by chance, never the same twice
//     "layers": {"Wood": "step-wood"},         // as loud as the parameter of that name
//     "volume": 0.7, "bus": "bus:/ALLSFX/SFX",
//     "parameters": {"Weight": {"is": 0.5, "pitch": [[0, 1.2], [1, 0.8]]}, "Wet": {}}},  // "is" at the start
//   "event:/SFX/Roar": {"sound": "roar", "quiets": {"bus:/MUSIC": 0.6}},                   // while it is heard
//   "event:/SFX/Wind": {"sound": "wind", "loop": true, "fade": 2, "range": [3, 20]},       // silent from 20 units on
//
// "to" names the parts that may follow, each with its condition: "end", or a comparison with a parameter. The change
// comes as soon as the condition holds; in music, at the next bar. A part that has ended waits until one of its
// conditions holds. The layers of music restart with each part, and
// are silent in its last one, from which nothing leads on.
//
//   "event:/SFX/Beam": {"parts": {
//     "charge": {"sound": "beam-charge", "to": {"fire": "Attack"}},
//     "fire": {"sound": "beam", "to": {"last": "End >= 1", "fire": "end"}},
//     "last": {"sound": "beam-end"}}},
//   "event:/Music/Duel": {"tempo": 90, "beats": 4, "parts": {
//     "first": {"sound": "duel-1", "bars": 8, "markers": {"Attack": [3, 7]},
//               "to": {"second": "Phase >= 2", "first": "end"}},
//     "second": {"sound": "duel-2", "bars": 8, "to": {"second": "end"}}}}
struct EventParameterDefinition {
  RECORD(EventParameterDefinition)
  std::string name;
  float is = 0;
  Curve volume, pitch, pan;  // over its value; an empty one changes nothing
};

struct PartTransition {
  struct Condition {
    int parameter;
    Relation is;
    float value;
  };
  int to = 0;
  bool atEnd = false;           // otherwise as soon as the conditions hold
  std::vector<Condition> when;  // all must hold
};

// Alternative sound files, of which one is picked at random.
struct SoundChoice {
  std::vector<SoundFile*> files;
  mutable int last = -1;
  bool Add(const std::string& name);  // and name-1, name-2, ...; false if there is none
  SoundFile* Pick() const;            // a random one, but never the same twice in a row; null if there are no files
};

struct PartDefinition {
  SoundChoice sounds;
  int bars = 1;
  std::vector<std::pair<int, std::string>> markers;  // by bar
  std::vector<PartTransition> transitions;
};

class EventDefinition : public Referable {
 public:
  std::string path;
  unsigned id = 0;
  BusState* bus = nullptr;
  float volume = 1, fade = 0.05f;
  glm::vec2 range{0};  // nearest and farthest distance; 0: it sounds the same everywhere
  double bar = 0;      // seconds; 0 without a tempo
  bool voice = false;  // plays the sound that its callback provides
  std::vector<EventParameterDefinition> parameters;
  std::vector<std::pair<int, SoundChoice>> layers;  // by parameter
  std::vector<PartDefinition> parts;
  bool snapshot = false;
  std::vector<std::pair<BusState*, float>> quiets, echoes;  // buses; only a snapshot has echoes
  float room = 0;                                           // decay time of its reverb in seconds
  std::vector<SoundFile*> files;                            // every file that it may play
  double seconds = 0;                                       // 0: it does not end by itself

  bool EndsByItself() const { return voice || seconds > 0; }
  int Find(std::string_view parameter) const;  // -1: it has none of that name
  double LongestLayer() const;
};

std::unique_ptr<EventDefinition> ReadEvent(std::string_view path, std::string_view bus, const Reader& from);

}  // namespace engine
