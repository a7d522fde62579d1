#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/animation/AnimationGraph.h"
#include "engine/animation/Track.h"
#include "engine/classes/ClassInfo.h"

namespace engine {
class Figure;

// One animation: tracks for a figure's parts and for objects, and timed events.
struct Clip {
  enum class Channel : uint8_t { at, turn, scale, alpha, picture };
  struct PartTrack {
    int part = 0;
    Channel channel = Channel::at;
    Keys keys;  // for the channel picture the values are indices into pictures
  };
  struct Event {
    float seconds = 0;
    OperationName call;
    std::vector<Value> arguments;
  };

  NameId id;
  float seconds = 1;
  bool loops = false;             // otherwise it stays at its last frame
  std::vector<PartTrack> figure;  // offsets from the figure's rest pose
  std::vector<std::string> pictures;
  std::vector<Track> objects;
  std::vector<Event> events;  // in the order of their time
};

// The clips of one body, from a file in content/clips:
//
//   {"figure": "zerizazu",
//    "poses": {
//     "stand": {"hips": [0, 0.02], "trunk": -4, "sword": {"turn": -34, "scale": [1, 1.1]}},
//     "struck": {"like": "stand", "trunk": -24, "sword": -90}},
//    "clips": {
//     "Idle": {"seconds": 2.4, "loops": true, "poses": [[0, "stand"], [1.2, {"trunk": -6}], [2.4, "stand"]]},
//     "Attack": {"seconds": 0.5, "poses": [[0, "stand"], [0.1, "struck"]],
//      "move": {"sword": {"alpha": [[0, 0], [0.1, 1]]}},
//      "objects": {"Light": {"active": [[0, true], [0.3, false]]}, ".": {"colour": "#ffffff"}},
//      "events": [[0.06, "SetSwordSlash", "Basic1"], [0.12, "OpenAttackWindow"]]}}}
//
// A pose says how parts of the figure differ from their rest: a number turns, a pair moves, { } holds "at", "turn",
// "scale", "alpha" and "picture". What a pose leaves out is interpolated between the poses around it. "move" replaces
// a single value of one part. "objects" moves the animator's own object (".") and what is below it, by the names of
// TrackKind, until the next clip. "frames": "effects/dust" shows the pictures of a folder in turn. A track is a list of
// [time, value], or one value that stays. Events call operations on the components of the animator's object, with up to
// three arguments. {"like": "enemies/nun", "calls": {"PlayWalk": "PlayLeftLeg"}} has her clips with other operations.
class ClipSet : public Asset {
  DESCRIBED(ClipSet, Asset)
  std::vector<std::unique_ptr<Clip>> clips;
  Ref<Figure> figure;

  const Clip* Find(NameId id) const;
  // Returns a graph with one state for each clip, for animators that have no graph.
  AnimationGraph& PlainGraph();

  void Read(const Reader& from);

 private:
  std::unique_ptr<AnimationGraph> _plain;
};

}  // namespace engine
