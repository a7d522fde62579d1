#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/animation/Track.h"
#include "engine/base/NameId.h"
#include "engine/classes/ClassInfo.h"
#include "engine/content/Assets.h"

namespace engine {

// A stretch of motion: what moves how, and which operations are called when.
struct Clip {
  struct Event {
    float seconds = 0;
    OperationName call;
    std::vector<Value> arguments;
  };

  NameId id;
  float seconds = 1;
  bool loops = false;  // else it keeps its last picture
  std::vector<Track> tracks;
  std::vector<Event> events;  // in the order of their time
};

// The clips of one body, from a file in content/clips:
//
//   {"figure": "zerizazu", "clips": {
//     "Run": {"seconds": 0.6, "loops": true, "move": {"head": {"at": [[0, [0, 0.6]], [0.3, [0, 0.55]], [0.6, [0,
//     0.6]]]}}}, "Attack": {"seconds": 0.5,
//      "move": {"sword": {"turn": [[0, -60], [0.1, -110], [0.18, 70], [0.5, 0]]}},
//      "objects": {"Light": {"active": [[0, true], [0.3, false]]}, ".": {"colour": "#ffffff"}},
//      "events": [[0.06, "SetSwordSlash", "Basic1"], [0.12, "OpenAttackWindow"]]}}}
//
// "move" poses parts of the figure, "objects" moves the animator's own object (".") and what is below it. A track is a
// list of [time, value], or a value that stays. What a clip moved goes back to its place when another one takes over.
// Events call operations on the components of the animator's object, with up to three arguments.
class ClipSet : public Asset {
  DESCRIBED(ClipSet, Asset)
 public:
  std::vector<std::unique_ptr<Clip>> clips;
  const Clip* Find(NameId id) const;
};

// Plays clips on one object.
class ClipPlayer {
 public:
  // Shows the clip at a time, of which 1 is one run. Without a clip the last picture stays, and a run takes a second.
  void Start(Object& on, const Clip* clip, float time = 0);
  void Skip(float time);
  void Advance(float seconds);
  // Those that the time has reached since the last call. Ends early when a handler starts or stops a clip here, or
  // switches the object off.
  void CallEvents();
  void Stop();

  bool Playing() const { return _playing; }
  float Time() const { return _time; }
  float Length() const { return _clip ? _clip->seconds : 1; }

 private:
  // Something that the clip moves, and what it was like before.
  struct Moved {
    const Track* track;
    const TrackKind* kind;
    Ref<Referable> on;
    TrackValue before;
  };
  void Take(const Clip& clip);
  void Show();

  Ref<Object> _object;
  const Clip* _clip = nullptr;
  std::vector<Moved> _moved;
  float _time = 0;
  float _heard = 0;  // events up to here were called
  uint32_t _starts = 0;
  bool _playing = false;
};

}  // namespace engine
