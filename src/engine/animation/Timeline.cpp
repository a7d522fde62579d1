/*
 * Plays one clip on the component's object: Play looks it up by name and starts the player, then
 * each Advance moves the player on, shows the values and sends the events that have come due.
 */
#include "engine/animation/Timeline.h"

namespace engine {
DESCRIBE(Timeline, FIELDS(clips, clip, playsAtOnce) CALLS(Play, Stop))

void Timeline::Play() {
  const Clip* found = clips ? clips->Find(clip) : nullptr;
  if (!found) return WarnOnce("the timeline on " + Host().name + " has no clip \"" + clip + '"');
  _player.Start(found);
  _playing = true;
  ++_plays;
}

void Timeline::OnEnable() {
  Animated::OnEnable();
  if (playsAtOnce) Play();
}

void Timeline::OnDisable() {
  Animated::OnDisable();
  if (!Host().Active()) Stop();
}

void Timeline::Advance() {
  if (!_playing || Time::delta <= 0) return;
  _player.Advance(Time::delta);
  _player.Show(Host());
  // An event's operation may call Stop or Play. A changed count reveals a restart, which this
  // older round must neither drain of events nor stop.
  const int plays = _plays;
  while (const Clip::Event* event = _player.NextEvent()) {
    Host().Send(event->call, event->arguments);
    if (!_playing || plays != _plays) return;
  }
  if (_player.Finished() && !_player.Loops()) Stop();
}

}  // namespace engine
