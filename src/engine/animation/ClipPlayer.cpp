/*
 * Turns played time into what an object shows and into the events that have come due. Start sets a
 * clip and a time, Show writes the track values for that time to the object and the parts of its
 * figure, and NextEvent hands out events by the same clock. Tracks are bound at the first Show
 * after a change of clip, which also puts back what the old clip had moved.
 */
#include "engine/animation/ClipPlayer.h"

#include <algorithm>

#include "engine/picture/SpriteRenderer.h"

namespace engine {

void ClipPlayer::Expect(const Clip& clip) {
  _bound.reserve(clip.objects.size());
  _previous.reserve(clip.objects.size());
  _pictures.reserve(clip.pictures.size());
}

void ClipPlayer::Start(const Clip* clip, float time) {
  _clip = clip;
  _seconds = double(time) * Length();
  // In a looping clip of 2 seconds, a time of 1.25 gives _seconds 2.5 and _loop 2, so events
  // before 0.5 are skipped.
  _loop = clip && clip->loops ? std::floor(time) * Length() : 0;
  _event = 0;
  // Skips the events before the start time. One that lies exactly there is still due.
  if (clip)
    while (_event < clip->events.size() && _loop + clip->events[_event].seconds < _seconds - Time::kSlack) ++_event;
}

const Clip::Event* ClipPlayer::NextEvent() {
  if (!_clip || _clip->events.empty()) return nullptr;
  if (_event == _clip->events.size()) {
    if (!_clip->loops) return nullptr;
    // Wrapping comes before the check for being due, so a step longer than the clip yields the
    // events of each run it passed, if the caller asks until null.
    _event = 0;
    _loop += _clip->seconds;
  }
  const Clip::Event& event = _clip->events[_event];
  if (_loop + event.seconds > _seconds + Time::kSlack) return nullptr;
  ++_event;
  return &event;
}

void ClipPlayer::BindTracks(Object& on) {
  _shown = _clip;
  std::swap(_bound, _previous);
  _bound.clear();
  for (const Track& track : _clip->objects) {
    const Object* object = track.object.empty() ? &on : on.Child(track.object);
    if (!object) continue;
    for (const TrackKind* kind : track.kinds) {
      Referable* target = kind->find(*object);
      if (!target) continue;
      BoundTrack& bound = _bound.emplace_back(BoundTrack{&track, kind, target, {}});
      // If the old clip moved the same value, the target now holds an animated one, so the value
      // from before that clip is handed on. Clearing the old reference keeps the loop below from
      // restoring it.
      const auto known = std::ranges::find_if(
          _previous, [&](const BoundTrack& one) { return one.kind == kind && one.on.Get() == target; });
      if (known == _previous.end()) {
        kind->get(*target, bound.before);
      } else {
        bound.before = known->before;
        known->on = nullptr;
      }
      break;
    }
  }
  for (const BoundTrack& left : _previous)
    if (Referable* target = left.on) left.kind->set(*target, left.before);

  _renderer = on.Get<SpriteRenderer>();
  if (!_renderer || !_renderer->figure) return;
  std::ranges::fill(_renderer->CurrentPose(), PartPose());
  _pictures.clear();
  for (const std::string& name : _clip->pictures)
    _pictures.push_back(name.empty() ? nullptr : _renderer->figure->Picture(name));
}

void ClipPlayer::Show(Object& on) {
  if (!_clip) return;
  if (_shown != _clip) BindTracks(on);
  const double end = _clip->seconds;
  // At 5 seconds a looping clip of 2 seconds shows 1, and one that doesn't loop stays at 2.
  const auto within = float(_clip->loops ? _seconds - std::floor(_seconds / end) * end : std::clamp(_seconds, 0., end));
  TrackValue value;
  for (size_t i = 0; i < _bound.size(); ++i) {
    Referable* target = _bound[i].on;
    if (!target) continue;
    _bound[i].track->keys.At(within, value);
    _bound[i].kind->set(*target, value);
  }
  if (!_renderer || _clip->figure.empty()) return;
  const std::span<PartPose> pose = _renderer->CurrentPose();
  for (const Clip::PartTrack& track : _clip->figure) {
    if (size_t(track.part) >= pose.size()) continue;
    PartPose& part = pose[track.part];
    track.keys.At(within, value);
    switch (track.channel) {
      case Clip::Channel::at:
        part.at = {value.numbers[0], value.numbers[1]};
        break;
      case Clip::Channel::turn:
        part.turn = value.numbers[0];
        break;
      case Clip::Channel::scale:
        part.scale = {value.numbers[0], value.numbers[1]};
        break;
      case Clip::Channel::alpha:
        part.alpha = value.numbers[0];
        break;
      case Clip::Channel::picture:
        // The key holds an index into the clip's picture names, which BindTracks resolved in the
        // same order.
        part.picture = _pictures[size_t(value.numbers[0])];
        break;
    }
  }
}

}  // namespace engine
