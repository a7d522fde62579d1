/*
 * Runs every sound on a clock of its own and queues samples to match. New takes a place in a
 * shared list, and Start resets the run and usually enters part 0. Advance then moves the clock,
 * settles which stretches follow and tells the callbacks, while Hear sets loudness and pan and
 * feeds the voices from those same stretches. Voices and stretches find each other by a running
 * number. Stopping takes two steps: Stop changes the state, and End, called from a later Advance,
 * Start or Remove, gives back the files and tells of it.
 */
#include "engine/sound/Playing.h"

#include <algorithm>
#include <cmath>
#include <random>

#include "engine/math/Motion.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/Plays.h"

namespace engine {

// So long before a bar or a part ends it is settled what follows, since that much is on its way to the loudspeaker.
static constexpr double kSettledAhead = 0.25;
static constexpr double kQueuedAhead = 0.5;  // a longer frame is heard as a gap
static constexpr double kLate = 0.1;         // a sound that begins later than this skips what it missed
static constexpr double kPull = 0.0002;      // seconds a frame
static constexpr float kLayerFade = 0.25f;
static constexpr float kPitchVaries = 0.05f, kLoudnessVaries = 0.15f;  // shares
static constexpr double kAtOnce = 0.03;  // seconds in which the same sound counts as one

// Held by pointer, so that a reference to one stays good when a callback starts another sound and
// the list grows.
static std::vector<std::unique_ptr<Playing>> all;
std::span<const std::unique_ptr<Playing>> Playing::All() { return all; }

// The lower half of an id is the place among all, the upper half tells apart those who had it.
Playing* Playing::Find(uint64_t id) {
  const size_t place = uint32_t(id);
  return id && place < all.size() && all[place]->id == id ? all[place].get() : nullptr;
}

Playing::Playing() {
  constexpr size_t kUsual = 8;
  parameters.reserve(kUsual), _stretches.reserve(kUsual);
  _voices.resize(1);
}

// When all places are taken, a sound that nobody holds any more gives way to the next one of its kind. So five hundred
// coals that land at once need no memory, and deafen nobody.
static size_t PlaceFor(const EventDefinition& definition) {
  constexpr size_t kPrepared = 64;
  while (all.size() < kPrepared) all.push_back(std::make_unique<Playing>());
  size_t oldest = all.size();
  for (size_t place = 0; place < all.size(); ++place) {
    const Playing& other = *all[place];
    if (!other.id) return place;
    const bool givesWay = other.definition == &definition && other.released && !other.callback;
    // Ids count up in their upper half, so the smallest id is the oldest sound.
    if (givesWay && (oldest == all.size() || other.id < all[oldest]->id)) oldest = place;
  }
  // Only a sound without a callback gives way, so Remove runs no foreign code here and the place
  // is still free when it is returned.
  if (oldest < all.size() && definition.EndsByItself()) return all[oldest]->Remove(), oldest;
  all.push_back(std::make_unique<Playing>());
  return all.size() - 1;
}

Playing& Playing::New(const EventDefinition& definition) {
  static uint64_t generation = 0;
  const size_t place = PlaceFor(definition);
  Playing& playing = *all[place];
  playing.id = ++generation << 32 | place;
  playing.definition = &definition;
  playing.state = PlaybackState::STOPPED;
  playing.volume = 1;
  playing.place = glm::vec3(0);
  playing.range = definition.range;
  playing.parameters.clear();
  // One value for each parameter, in the order of the definition: tests, layers and curves all use
  // the same index.
  for (const auto& parameter : definition.parameters) playing.parameters.push_back(parameter.is);
  playing.released = false;
  playing.time = 0;
  return playing;
}

void Playing::Remove() {
  Stop(STOP_MODE::IMMEDIATE);
  if (_begun) End();
  EventCallbackParameters nothing;
  // Told while the id still counts, so that the callback can use its handle. Clearing the id
  // afterwards frees the place and makes old handles find nothing.
  Tell(EventCallbackType::DESTROYED, nothing);
  id = 0;
  userData.reset();
  callback = {};
}

void Playing::Tell(EventCallbackType type, EventCallbackParameters& told) {
  if (!callback || !(callbackTypes & unsigned(type))) return;
  const EventCallback call = callback;  // it may set another one
  Guarded(definition->path, [&] { call(type, EventInstance(id), told); });
}

// ---- from start to end

// Not the game's own dice, which would fall otherwise for it.
static float Around(float share) {
  static std::minstd_rand dice;
  return std::uniform_real_distribution<float>(1 - share, 1 + share)(dice);
}

// Ten enemies that are struck at once are two blows, not ten times the same one. Menus sound the same each time.
void Playing::Vary() {
  _pitch = _loudness = 1;
  if (definition->bar || definition->voice || !definition->EndsByItself()) return;
  if (definition->bus->path.ends_with("/SFX")) _pitch = Around(kPitchVaries), _loudness = Around(kLoudnessVaries);
  const auto together = std::ranges::count_if(all, [this](const auto& other) {
    return other.get() != this && other->id && other->definition == definition && other->time < kAtOnce &&
           other->state != PlaybackState::STOPPED;
  });
  // The first sounds in full, a second within the 0.03 seconds at half its loudness, and from the
  // third on they are silent but still run.
  if (together) _loudness *= together == 1 ? 0.5f : 0;
}

void Playing::Start() {
  Stop(STOP_MODE::IMMEDIATE);
  // The old run must be closed before the new one counts its files, or their number of players
  // would never come down again.
  if (_begun) End();
  Vary();
  _begun = true;
  _play = Plays::Add(*this);
  state = PlaybackState::STARTING;
  time = 0;
  _bar = 0;
  _fade = 1, _rise = 0;
  for (SoundFile* file : definition->files) file->Load(), ++file->players;
  _stretches.clear();
  _voices.resize(definition->layers.size() + 1);
  for (size_t i = 0; i < _voices.size(); ++i) {
    _voices[i].parameter = i ? definition->layers[i - 1].first : -1;
    _voices[i].file = i ? definition->layers[i - 1].second.Pick() : nullptr;
    // The number that Enter gives out next, so each voice waits for the first stretch. The voices
    // must be set up before Enter, which looks at the layers' files for the length.
    _voices[i].stretch = _nextNumber;
    _voices[i].frame = 0;
    _voices[i].share = ShareOf(_voices[i]);
  }
  // A snapshot has no stretches and only rises and fades. A spoken one gets its first stretch in
  // AskForVoice, once its file is known.
  if (!definition->snapshot && !definition->voice) Enter(0, 0);
}

void Playing::AskForVoice() {
  EventCallbackParameters parameters;
  Tell(EventCallbackType::CREATE_PROGRAMMER_SOUND, parameters);
  _spoken = parameters.sound;
  if (SoundFile* file = _spoken.File()) {
    file->Load(), ++file->players;
    Plays::SetVoice(_play, file->path);
  }
  if (Running()) Enter(0, 0);
}

void Playing::Stop(STOP_MODE mode) {
  if (state == PlaybackState::STOPPED) return;
  // Only marks it: Advance lowers the fade and stops it for good at 0. Without a fade time it
  // stops at once, as with IMMEDIATE.
  if (mode == STOP_MODE::ALLOWFADEOUT && definition->fade > 0) {
    state = PlaybackState::STOPPING;
    return;
  }
  state = PlaybackState::STOPPED;
  for (Voice& voice : _voices) voice.strand.Stop();
}

void Playing::End() {
  // Cleared before anything is told, so that a callback that starts or removes it doesn't end the
  // same run twice.
  _begun = false;
  _play = 0;
  _rise = 0;
  for (Voice& voice : _voices) voice.strand.LetEnd();
  for (SoundFile* file : definition->files) --file->players;
  if (_spoken) {
    if (SoundFile* file = _spoken.File()) --file->players;
    EventCallbackParameters parameters;
    parameters.sound = std::exchange(_spoken, {});
    Tell(EventCallbackType::DESTROY_PROGRAMMER_SOUND, parameters);
  }
  EventCallbackParameters nothing;
  Tell(EventCallbackType::STOPPED, nothing);
}

void Playing::SetParameter(int index, float value) {
  parameters[index] = value;
  Plays::SetParameter(_play, index, value);
}

float Playing::Driven(Curve EventParameterDefinition::*curve, float none) const {
  float result = none;
  for (size_t i = 0; i < parameters.size(); ++i) {
    const Curve& driven = definition->parameters[i].*curve;
    if (driven.Empty()) continue;
    const float value = driven.At(parameters[i]);
    // The neutral value also chooses the way to combine. From 0 the curves add up, so pans of 0.2
    // and -0.5 give -0.3; from 1 they multiply, so volumes of 0.5 and 0.5 give 0.25.
    result = none == 0 ? result + value : result * value;
  }
  return result;
}

void Playing::Advance(double seconds) {
  if (state == PlaybackState::STOPPED) {
    if (_begun) End();
    // The state is asked again, since a callback in End may have started it anew.
    if (released && state == PlaybackState::STOPPED) Remove();
    return;
  }
  if (definition->bus->halted) return;
  // The share of the fade that this frame takes: 0.02 seconds of a 2 second fade are 0.01. Without
  // a fade it is whole at once.
  const float faded = definition->fade > 0 ? float(seconds) / definition->fade : 1;
  if (state == PlaybackState::STARTING) {
    state = PlaybackState::PLAYING;
    if (definition->voice) AskForVoice();
  }
  if (state == PlaybackState::STOPPING && (_fade -= faded) <= 0) {
    Stop(STOP_MODE::IMMEDIATE);
    // Goes through the stopped branch above, so that it ends, and is removed if released, in this
    // same frame.
    return Advance(0);
  }
  if (definition->snapshot) _rise = std::min(1.f, _rise + faded);
  if (_stretches.empty()) return;

  // Stretches are measured in seconds of the file, so the clock runs faster at a higher pitch: at
  // 1.05, a sound of 2 seconds is over after about 1.9.
  time += seconds * _pitch * Driven(&EventParameterDefinition::pitch, 1);
  if (!definition->bar) JumpAtOnce();
  // A long frame may need several stretches, hence the loop. It ends when enough is settled or
  // nothing can follow.
  while (_stretches.back().end - time < kSettledAhead && EnterNext())
    if (state == PlaybackState::SUSTAINING) state = PlaybackState::PLAYING;
  Reach();
  // Running is asked first, because a callback in Reach may have stopped the sound or started it
  // anew, with other stretches or none.
  if (!Running() || time < _stretches.back().end) return;

  // Nothing follows: it has ended, or a parameter must lead it on.
  time = _stretches.back().end;
  // The clock is held at the end. Without ways the sound is over; otherwise it sustains, and each
  // further Advance tries EnterNext again until a way holds.
  if (definition->parts[_stretches.back().part].ways.empty()) {
    state = PlaybackState::STOPPED;
    return Advance(0);
  }
  if (state == PlaybackState::PLAYING) state = PlaybackState::SUSTAINING;
}

// ---- the parts

bool Playing::Holds(const Way& way) const {
  for (const Way::Test& test : way.tests) {
    const float value = parameters[test.parameter];
    // The sign is an index into this list, so the order must stay as it is. A way without tests
    // holds.
    const bool holds[] = {value >= test.value, value <= test.value, value > test.value,
                          value < test.value,  value == test.value, value != test.value};
    if (!holds[test.sign]) return false;
  }
  return true;
}

void Playing::Enter(int part, int bar) {
  static constexpr double kShortest = 0.01;
  const PartDefinition& entered = definition->parts[part];
  // Later bars keep the file that was picked for the first one, so that a part doesn't change its
  // sound midway.
  SoundFile* const file = _spoken ? _spoken.File() : bar ? _stretches.back().file : entered.sounds.Pick();
  double seconds = definition->bar;
  // With a tempo a stretch is one bar, whatever the file's length. Otherwise it lasts as long as
  // its file, or as the longest layer if those keep step: 2 seconds with a layer of 3 make 3.
  if (!seconds) {
    if (file) seconds = file->Seconds();
    if (InStep())
      for (const Voice& voice : _voices)
        if (voice.file) seconds = std::max(seconds, voice.file->Seconds());
  }
  const double start = _stretches.empty() ? time : _stretches.back().end;
  if (_stretches.empty()) _reached = false;
  // Even a part without a file takes a little time, or parts that lead to each other would keep
  // the loop in Advance from ending.
  _stretches.push_back({_nextNumber++, part, bar, file, start, start + std::max(seconds, kShortest)});
}

bool Playing::EnterNext() {
  const Stretch last = _stretches.back();
  const PartDefinition& part = definition->parts[last.part];
  // With 4 bars, bar 3 is the last. Before that only ways that need not wait for the end are
  // tried, and the first that holds wins.
  const bool over = last.bar + 1 >= part.bars || !definition->bar;
  for (const Way& way : part.ways)
    if ((over || !way.atEnd) && Holds(way)) return Enter(way.to, 0), true;
  if (!over) Enter(last.part, last.bar + 1);
  return !over;
}

// Without a tempo, a parameter need not wait for the end of a part.
void Playing::JumpAtOnce() {
  for (const Way& way : definition->parts[_stretches.front().part].ways) {
    if (way.atEnd || !Holds(way)) continue;
    // Emptied first, so that Enter begins the new part now and not at the end of the old one.
    _stretches.clear();
    Enter(way.to, 0);
    if (state == PlaybackState::SUSTAINING) state = PlaybackState::PLAYING;
    if (Device::Open()) _voices[0].strand.Cut();
    return;
  }
}

void Playing::Reach() {
  for (;;) {
    if (!_reached) {
      // Set before the callbacks, because a restart in one of them clears it again for its own
      // first stretch.
      _reached = true;
      const Stretch now = _stretches.front();  // callbacks may start it anew
      EventCallbackParameters told;
      told.bar = definition->bar ? ++_bar : 0;
      if (definition->bar) Tell(EventCallbackType::TIMELINE_BEAT, told);
      for (const auto& [bar, marker] : definition->parts[now.part].markers) {
        if (bar != now.bar || !Running()) continue;
        told.marker = marker;
        Tell(EventCallbackType::TIMELINE_MARKER, told);
      }
    }
    // Stretches that a long frame has passed are told of one by one. With bars of 2 seconds, going
    // from 1.9 to 6.1 tells of three beats in order. The last stretch stays, since the next is
    // placed at its end.
    if (!Running() || _stretches.size() < 2 || time < _stretches.front().end) return;
    _stretches.erase(_stretches.begin());
    _reached = false;
  }
}

// ---- what is heard of it

float Playing::ShareOf(const Voice& voice) const {
  return voice.parameter < 0 ? 1 : std::clamp(parameters[voice.parameter], 0.f, 1.f);
}

void Playing::Hear(const glm::vec3* listener) {
  if (!_begun || state == PlaybackState::STOPPED) return;
  const BusState& bus = *definition->bus;
  float gain = volume * definition->volume * Driven(&EventParameterDefinition::volume, 1) * bus.heard * _fade * _loudness;
  float pan = Driven(&EventParameterDefinition::pan, 0);
  if (range.y > 0 && listener) {
    const glm::vec2 away = place - *listener;
    gain *= 1 - InverseLerp(range.x, range.y, glm::length(away));
    // The range's outer end is the measure: 5 to the right with a range of 10 adds 0.5.
    pan += away.x / range.y;
  }
  const float speed = _pitch * Driven(&EventParameterDefinition::pitch, 1);
  for (Voice& voice : _voices) {
    if (bus.halted) {
      voice.strand.Pause();
      continue;
    }
    const float share = ShareOf(voice);
    // A layer takes 0.25 seconds from silent to full, however suddenly its parameter jumps.
    voice.share = MoveTowards(voice.share, share, Time::unscaledDelta / kLayerFade);
    const float loud = gain * voice.share;
    if (loud > 0 || definition->bar) Feed(voice);  // music keeps in step while it can't be heard
    voice.strand.Play(loud, std::clamp(pan, -1.f, 1.f), speed, bus.echo);
  }
}

void Playing::Feed(Voice& voice) {
  if (_stretches.empty()) return;
  const bool layer = voice.parameter >= 0;
  double waiting = voice.strand.Waiting();
  const Stretch& now = _stretches.front();
  if (waiting == 0 && (InStep() || !layer)) {
    // It begins, or the last frame took too long.
    if (int(now.number - voice.stretch) > 0) voice.stretch = now.number, voice.frame = 0;
    const SoundFile* const file = voice.file ? voice.file : now.file;
    // If more than 0.1 seconds are missing, it goes on where the clock is: 1.5 seconds in, at
    // 48000 frames a second, that is frame 72000. A smaller delay is played from where it was, so
    // no beginning is cut off.
    const double missed = time - now.start;
    if (file && voice.stretch == now.number && missed - double(voice.frame) / file->Rate() > kLate)
      voice.frame = size_t(missed * file->Rate());
  }
  while (waiting < kQueuedAhead && QueueNext(voice, waiting)) {
  }
  if (!layer && !definition->EndsByItself()) FollowDevice(voice, waiting);
}

// The loudspeaker's clock runs a trace faster or slower than ours.
void Playing::FollowDevice(const Voice& voice, double waiting) {
  // For a voice behind the first stretch this wraps to a huge number, which the next line turns
  // away. An index equal to the size is allowed: all that is settled has been queued.
  const size_t index = voice.stretch - _stretches.front().number;
  if (waiting == 0 || index > _stretches.size()) return;
  const bool between = index == _stretches.size() || !voice.frame;
  const double queued = between ? (index ? _stretches[index - 1].end : _stretches[0].start)
                                : _stretches[index].start + double(voice.frame) / _stretches[index].file->Rate();
  // What is queued less what still waits is what is heard now. Queued up to 10.0 with 0.4 waiting
  // means 9.6; a clock at 9.59 is moved by 0.0002 only, so that it never jumps.
  time += std::clamp(queued - waiting - time, -kPull, kPull);
}

bool Playing::QueueNext(Voice& voice, double& waiting) {
  const bool layer = voice.parameter >= 0;
  const SoundFile* file = voice.file;
  size_t begin = 0, end = file ? file->Frames() : 0;
  // Layers that don't keep step skip this and repeat their whole file, independent of the parts.
  if (!layer || InStep()) {
    const size_t index = voice.stretch - _stretches.front().number;
    if (index >= _stretches.size()) return false;
    const Stretch& stretch = _stretches[index];
    if (!layer) file = stretch.file;
    if (!file) return false;
    end = file->Frames();
    if (definition->bar) {
      // A file may hold several bars: 8 seconds at 2 a bar are 4, so bar 5 plays the second
      // quarter again. At least 1 keeps the division valid for a file shorter than half a bar.
      const int bars = std::max(1, int(std::lround(file->Seconds() / definition->bar)));
      const int bar = stretch.bar % bars;
      begin = file->Frames() * bar / bars;
      end = file->Frames() * (bar + 1) / bars;
    }
  }
  if (begin + voice.frame >= end) {
    ++voice.stretch;
    voice.frame = 0;
    // Nothing was queued, but the caller may go on with the next stretch. A layer without a file
    // ends up here too and gives false, which ends the caller's loop.
    return file;
  }
  const size_t from = begin + voice.frame;
  const size_t ready = std::min(end, file->Decoded());
  // The decoder hasn't come this far yet, so the voice keeps its place and a later frame tries
  // again.
  if (from >= ready) return false;
  const size_t count = std::min(ready - from, size_t(file->Rate()));
  voice.strand.Queue(*file, from, count, definition->EndsByItself());
  voice.frame += count;
  waiting += double(count) / file->Rate();
  return true;
}

}  // namespace engine
