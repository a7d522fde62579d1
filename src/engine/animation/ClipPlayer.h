#pragma once
#include "engine/animation/Clips.h"
#include "engine/scene/Time.h"

namespace engine {
class Sprite;
class SpriteRenderer;

// Plays clips on one object.
class ClipPlayer {
 public:
  // Starts at a normalised time (1 is one run). Without a clip the last picture stays and a run lasts a second. Nothing
  // happens until Show and NextEvent are called.
  void Start(const Clip* clip, float time = 0);
  void Skip(float time) { Start(_clip, time); }
  void Advance(float seconds) { _seconds += seconds; }

  void Show(Object& on);
  // Returns the next event that is due, or null. Each is returned once in each loop.
  const Clip::Event* NextEvent();

  float Time() const { return float(_seconds / Length()); }
  float Length() const { return _clip ? _clip->seconds : 1; }
  bool Loops() const { return _clip && _clip->loops; }
  bool Through() const { return _seconds >= Length() - Time::kSlack; }  // the clip has run to its end

 private:
  // A value that a track animates, with what it was before the clip.
  struct Moved {
    const Track* track;
    const TrackKind* kind;
    Ref<Referable> on;
    TrackValue before;
  };
  void TakeOver(Object& on);

  const Clip* _clip = nullptr;
  const Clip* _shown = nullptr;  // the clip that _moved belongs to
  double _seconds = 0;           // played time, counted on through loops
  double _loop = 0;              // the time at which the loop of the next event began
  size_t _event = 0;

  std::vector<Moved> _moved, _left;
  Ref<SpriteRenderer> _renderer;
  std::vector<Ref<Sprite>> _pictures;
};

}  // namespace engine
