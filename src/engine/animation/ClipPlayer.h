#pragma once
#include "engine/animation/Clips.h"
#include "engine/scene/Time.h"

namespace engine {
class Sprite;
class SpriteRenderer;

// Plays clips on one object.
class ClipPlayer {
 public:
  // Makes room for one of the clips that will be played, so that its first frame allocates nothing.
  void Expect(const Clip& clip);

  // Starts at a normalised time (1 is one run). Without a clip the object keeps its last pose, and a run lasts a
  // second. Call Show and NextEvent to apply it.
  void Start(const Clip* clip, float time = 0);
  void Skip(float time) { Start(_clip, time); }
  void Advance(float seconds) { _seconds += seconds; }

  void Show(Object& on);
  // Returns the next event that is due, or null. Each is returned once in each loop.
  const Clip::Event* NextEvent();

  float Time() const { return float(_seconds / Length()); }
  float Length() const { return _clip ? _clip->seconds : 1; }
  bool Loops() const { return _clip && _clip->loops; }
  bool Finished() const { return _seconds >= Length() - Time::kSlack; }  // has run once; a looping clip goes on

 private:
  // A value that a track animates. Its value from before the clip is restored afterwards.
  struct BoundTrack {
    const Track* track;
    const TrackKind* kind;
    Ref<Referable> on;
    TrackValue before;
  };
  void BindTracks(Object& on);

  const Clip* _clip = nullptr;
  const Clip* _shown = nullptr;  // the clip that _bound belongs to
  double _seconds = 0;           // played time, counted on through loops
  double _loop = 0;              // the start time of the loop in which the next event lies
  size_t _event = 0;

  std::vector<BoundTrack> _bound, _previous;
  Ref<SpriteRenderer> _renderer;
  std::vector<Ref<Sprite>> _pictures;
};

}  // namespace engine
