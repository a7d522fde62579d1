#pragma once
#include "engine/animation/Clips.h"
#include "engine/scene/Time.h"

namespace engine {
class Sprite;
class SpriteRenderer;

// Plays clips on one object.
class ClipPlayer {
 public:
  // From a time of which 1 is one run. Without a clip the last picture stays, and a run takes a second. Nothing is
  // shown and no event comes until it is asked for.
  void Start(const Clip* clip, float time = 0);
  void Skip(float time) { Start(_clip, time); }
  void Advance(float seconds) { _seconds += seconds; }

  void Show(Object& on);
  // The next event that the time has reached, or none. Each comes once in a loop.
  const Clip::Event* NextEvent();

  float Time() const { return float(_seconds / Length()); }
  float Length() const { return _clip ? _clip->seconds : 1; }
  bool Loops() const { return _clip && _clip->loops; }
  bool Through() const { return _seconds >= Length() - Time::kSlack; }  // at least once

 private:
  // Something that the clip moves, and what it was like before.
  struct Moved {
    const Track* track;
    const TrackKind* kind;
    Ref<Referable> on;
    TrackValue before;
  };
  void TakeOver(Object& on);

  const Clip* _clip = nullptr;
  const Clip* _shown = nullptr;  // what moves things now
  double _seconds = 0;           // through all loops
  double _loop = 0;              // when that of the next event began
  size_t _event = 0;

  std::vector<Moved> _moved, _left;
  Ref<SpriteRenderer> _renderer;
  std::vector<Ref<Sprite>> _pictures;
};

}  // namespace engine
