#include "engine/sound/PlayingEvent.h"

#include <algorithm>
#include <cmath>
#include <random>

#include "engine/math/Motion.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/PlayLog.h"

namespace engine {

// The next segment is chosen this long before the current one ends, since its samples must be queued in time.
static constexpr double kChosenAhead = 0.25;
static constexpr double kQueuedAhead = 0.5;         // seconds; a frame that takes longer is heard as a gap
static constexpr double kLate = 0.1;                // a stream that is later than this skips what it has missed
static constexpr double kClockCorrection = 0.0002;  // at most so many seconds a frame
static constexpr float kLayerFade = 0.25f, kSlowLayerFade = 1.5f;
static constexpr float kPitchVaries = 0.05f, kGainVaries = 0.15f;   // shares
static constexpr float kQuietsWithin = 0.15f, kQuietsUntil = 0.6f;  // seconds after its start, and before its end
static constexpr double kAtOnce = 0.06;                             // seconds in which the same sound counts as one

static std::vector<std::unique_ptr<PlayingEvent>> all;
std::span<const std::unique_ptr<PlayingEvent>> PlayingEvent::All() { return all; }

// The lower half of an id is the index in `all`, the upper half counts up, so that an old id finds nothing.
PlayingEvent* PlayingEvent::Find(uint64_t id) {
  const size_t place = uint32_t(id);
  return id && place < all.size() && all[place]->id == id ? all[place].get() : nullptr;
}

PlayingEvent::PlayingEvent() {
  constexpr size_t kUsual = 8;
  parameters.reserve(kUsual);
  _segments.reserve(kUsual);
  _voices.resize(1);
}

// When all places are taken, the oldest released sound of the same event is replaced. So five hundred coals that land
// at once allocate nothing and aren't too loud.
static size_t PlaceFor(const EventDefinition& definition) {
  constexpr size_t kPrepared = 64;
  while (all.size() < kPrepared) all.push_back(std::make_unique<PlayingEvent>());
  size_t oldest = all.size();
  for (size_t place = 0; place < all.size(); ++place) {
    const PlayingEvent& other = *all[place];
    if (!other.id) return place;
    const bool replaceable = other.definition == &definition && other.released && !other.callback;
    if (replaceable && (oldest == all.size() || other.id < all[oldest]->id)) oldest = place;
  }
  if (oldest < all.size() && definition.EndsByItself()) {
    all[oldest]->Remove();
    return oldest;
  }
  all.push_back(std::make_unique<PlayingEvent>());
  return all.size() - 1;
}

PlayingEvent& PlayingEvent::New(const EventDefinition& definition) {
  static uint64_t generation = 0;
  const size_t place = PlaceFor(definition);
  PlayingEvent& playing = *all[place];
  playing.id = ++generation << 32 | place;
  playing.definition = &definition;
  playing.state = PlaybackState::STOPPED;
  playing.volume = 1;
  playing.place = glm::vec3(0);
  playing.range = definition.range;
  playing.parameters.clear();
  for (const auto& parameter : definition.parameters) playing.parameters.push_back(parameter.is);
  playing.released = false;
  playing.time = 0;
  return playing;
}

void PlayingEvent::Remove() {
  Stop(STOP_MODE::IMMEDIATE);
  if (_begun) End();
  EventCallbackParameters nothing;
  Notify(EventCallbackType::DESTROYED, nothing);
  id = 0;
  userData.reset();
  callback = {};
}

void PlayingEvent::Notify(EventCallbackType type, EventCallbackParameters& told) {
  if (!callback || !(callbackTypes & unsigned(type))) return;
  const EventCallback call = callback;  // it may set another one
  Guarded(definition->path, [&] { call(type, EventInstance(id), told); });
}

// ---- from start to end

// Has a generator of its own, so that sounds don't change what the game draws from Random.
static float RandomAround1(float spread) {
  static std::minstd_rand generator;
  return std::uniform_real_distribution<float>(1 - spread, 1 + spread)(generator);
}

bool PlayingEvent::IsEffect() const { return definition->bus->path.ends_with("/SFX"); }

// Sound effects vary; menus sound the same each time. If the same event starts several times at once, the second one is
// half as loud and the others are silent. Of those that go on until they are stopped, each is softer than the one
// before. One that stands somewhere else counts as much as it is heard here.
void PlayingEvent::VaryPitchAndVolume() {
  _pitch = _gain = 1;
  if (definition->bar) return;
  if (definition->voice) {
    _pitch = RandomAround1(kPitchVaries);
    return;
  }
  const bool ends = definition->EndsByItself();
  if (!ends && !IsEffect()) return;
  if (IsEffect() && ends) {
    _pitch = RandomAround1(kPitchVaries);
    _gain = RandomAround1(kGainVaries) / (1 + kGainVaries);  // never above what the file was made for
  }
  float together = 0;
  for (const auto& other : all)
    if (other.get() != this && other->id && other->definition == definition && other->time < kAtOnce &&
        other->state != PlaybackState::STOPPED)
      together += range.y > 0 ? 1 - InverseLerp(range.x, range.y, glm::distance(place, other->place)) : 1;
  _gain *= ends ? std::max(0.f, 1 - together / 2) : 1 / (1 + together);
}

void PlayingEvent::Start() {
  Stop(STOP_MODE::IMMEDIATE);
  if (_begun) End();
  VaryPitchAndVolume();
  _begun = true;
  _heard = false;
  _play = PlayLog::Add(*this);
  state = PlaybackState::STARTING;
  time = 0;
  _bar = 0;
  _fade = 1;
  _strength = 0;
  for (SoundFile* file : definition->files) {
    file->Load();
    ++file->players;
  }
  _segments.clear();
  _voices.resize(definition->layers.size() + 1);
  for (size_t i = 0; i < _voices.size(); ++i) {
    _voices[i].parameter = i ? definition->layers[i - 1].first : -1;
    _voices[i].file = i ? definition->layers[i - 1].second.Pick() : nullptr;
    _voices[i].segment = _nextNumber;
    _voices[i].frame = 0;
    _voices[i].gain = LayerGain(_voices[i]);
  }
  if (!definition->snapshot && !definition->voice) Enter(0, 0);
}

void PlayingEvent::RequestVoice() {
  EventCallbackParameters parameters;
  Notify(EventCallbackType::CREATE_PROGRAMMER_SOUND, parameters);
  _voiceSound = parameters.sound;
  if (SoundFile* file = _voiceSound.File()) {
    file->Load();
    ++file->players;
    PlayLog::SetVoice(_play, file->path);
  }
  if (Running()) Enter(0, 0);
}

void PlayingEvent::Stop(STOP_MODE mode) {
  if (state == PlaybackState::STOPPED) return;
  if (mode == STOP_MODE::ALLOWFADEOUT && definition->fade > 0) {
    state = PlaybackState::STOPPING;
    return;
  }
  state = PlaybackState::STOPPED;
  StopStreams();
}

void PlayingEvent::End() {
  _begun = false;
  _play = 0;
  _strength = 0;
  for (Voice& voice : _voices) voice.stream.PlayOut();
  for (SoundFile* file : definition->files) --file->players;
  if (_voiceSound) {
    if (SoundFile* file = _voiceSound.File()) --file->players;
    EventCallbackParameters parameters;
    parameters.sound = std::exchange(_voiceSound, {});
    Notify(EventCallbackType::DESTROY_PROGRAMMER_SOUND, parameters);
  }
  EventCallbackParameters nothing;
  Notify(EventCallbackType::STOPPED, nothing);
}

float PlayingEvent::MixerStrength() const {
  if (definition->snapshot) return _strength * _fade;
  if (_segments.empty()) return 0;
  const Segment& now = _segments.front();
  const PartDefinition& part = definition->parts[now.part];
  const double left = now.end - time + (part.bars - 1 - now.bar) * definition->bar;
  const double ends = part.transitions.empty() ? left / std::max(kQuietsUntil, definition->fade) : 1;
  return _fade * float(std::clamp(std::min(time / kQuietsWithin, ends), 0.0, 1.0));
}

void PlayingEvent::SetParameter(int index, float value) {
  parameters[index] = value;
  PlayLog::SetParameter(_play, index, value);
}

float PlayingEvent::CurveValue(Curve EventParameterDefinition::*curve, float none) const {
  float result = none;
  for (size_t i = 0; i < parameters.size(); ++i) {
    const Curve& driven = definition->parameters[i].*curve;
    if (driven.Empty()) continue;
    const float value = driven.At(parameters[i]);
    result = none == 0 ? result + value : result * value;
  }
  return result;
}

void PlayingEvent::Advance(double seconds) {
  if (state == PlaybackState::STOPPED) {
    if (_begun) End();
    if (released && state == PlaybackState::STOPPED) Remove();
    return;
  }
  if (definition->bus->effectivelyPaused) return;
  const float faded = definition->fade > 0 ? float(seconds) / definition->fade : 1;
  if (state == PlaybackState::STARTING) {
    state = PlaybackState::PLAYING;
    if (definition->voice) RequestVoice();
  }
  if (state == PlaybackState::STOPPING && (_fade -= faded) <= 0) {
    Stop(STOP_MODE::IMMEDIATE);
    return Advance(0);
  }
  if (definition->snapshot) _strength = std::min(1.f, _strength + faded);
  if (_segments.empty()) return;

  const float pitch = definition->voice ? 1 : _pitch;  // a spoken line lasts as long as its file, for the subtitles
  time += seconds * pitch * CurveValue(&EventParameterDefinition::pitch, 1);
  if (!definition->bar) JumpToNextPart();
  while (_segments.back().end - time < kChosenAhead && EnterNextPart())
    if (state == PlaybackState::SUSTAINING) state = PlaybackState::PLAYING;
  RaiseMarkers();
  if (!Running() || time < _segments.back().end) return;

  // No segment follows: the event has ended, or waits until a transition's conditions hold.
  time = _segments.back().end;
  if (definition->parts[_segments.back().part].transitions.empty()) {
    state = PlaybackState::STOPPED;
    return Advance(0);
  }
  if (state == PlaybackState::PLAYING) state = PlaybackState::SUSTAINING;
}

// ---- the parts

bool PlayingEvent::Holds(const PartTransition& transition) const {
  return std::ranges::all_of(transition.when, [this](const PartTransition::Condition& condition) {
    return engine::Holds(double(parameters[condition.parameter]), condition.is, double(condition.value));
  });
}

void PlayingEvent::Enter(int part, int bar) {
  static constexpr double kShortest = 0.01;
  const PartDefinition& entered = definition->parts[part];
  SoundFile* const file = _voiceSound ? _voiceSound.File() : bar ? _segments.back().file : entered.sounds.Pick();
  double seconds = definition->bar;
  if (!seconds) {
    if (file) seconds = file->Seconds();
    if (InStep())
      for (const Voice& voice : _voices)
        if (voice.file) seconds = std::max(seconds, voice.file->Seconds());
  }
  const double start = _segments.empty() ? time : _segments.back().end;
  if (_segments.empty()) _markersRaised = false;
  _segments.push_back({_nextNumber++, part, bar, file, start, start + std::max(seconds, kShortest)});
}

bool PlayingEvent::EnterNextPart() {
  const Segment last = _segments.back();
  const PartDefinition& part = definition->parts[last.part];
  const bool over = last.bar + 1 >= part.bars || !definition->bar;
  for (const PartTransition& transition : part.transitions)
    if ((over || !transition.atEnd) && Holds(transition)) {
      Enter(transition.to, 0);
      return true;
    }
  if (!over) Enter(last.part, last.bar + 1);
  return !over;
}

// For events without a tempo: they change to another part as soon as a condition holds, not at the next bar.
void PlayingEvent::JumpToNextPart() {
  for (const PartTransition& transition : definition->parts[_segments.front().part].transitions) {
    if (transition.atEnd || !Holds(transition)) continue;
    _segments.clear();
    Enter(transition.to, 0);
    if (state == PlaybackState::SUSTAINING) state = PlaybackState::PLAYING;
    if (Device::IsOpen()) _voices[0].stream.Flush();
    return;
  }
}

void PlayingEvent::RaiseMarkers() {
  for (;;) {
    if (!_markersRaised) {
      _markersRaised = true;
      const Segment now = _segments.front();  // a copy: a callback may restart the event
      EventCallbackParameters told;
      told.bar = definition->bar ? ++_bar : 0;
      if (definition->bar) Notify(EventCallbackType::TIMELINE_BEAT, told);
      for (const auto& [bar, marker] : definition->parts[now.part].markers) {
        if (bar != now.bar || !Running()) continue;
        told.marker = marker;
        Notify(EventCallbackType::TIMELINE_MARKER, told);
      }
    }
    if (!Running() || _segments.size() < 2 || time < _segments.front().end) return;
    _segments.erase(_segments.begin());
    _markersRaised = false;
  }
}

// ---- the streams

float PlayingEvent::LayerGain(const Voice& voice) const {
  if (voice.parameter < 0) return 1;
  const bool closing = definition->bar && definition->parts.size() > 1 && !_segments.empty() &&
                       definition->parts[_segments.front().part].transitions.empty();
  return closing ? 0 : std::clamp(parameters[voice.parameter], 0.f, 1.f);
}

// Without that of its bus.
float PlayingEvent::Loudness(const glm::vec3* listener) const {
  const float distance = range.y > 0 && listener ? glm::distance(glm::vec2(place), glm::vec2(*listener)) : 0;
  return volume * definition->volume * CurveValue(&EventParameterDefinition::volume, 1) * _fade * _gain *
         (distance > 0 ? 1 - InverseLerp(range.x, range.y, distance) : 1);
}

// Different effects add up, too: a stroke that hits flesh, iron and a shield while somebody falls. If more than four
// begin at once, those that nobody has heard yet are softer.
void PlayingEvent::LimitBeginnings(const glm::vec3* listener) {
  constexpr float kWhole = 4;
  const auto begins = [](const PlayingEvent& one) {
    return one.id && one._begun && one.state != PlaybackState::STOPPED && one.time < kAtOnce && one.IsEffect() &&
           one.definition->EndsByItself() && !one.definition->bus->effectivelyPaused;
  };
  float together = 0;
  for (const auto& one : all)
    if (begins(*one)) together += one->Loudness(listener);
  if (together <= kWhole) return;
  for (const auto& one : all)
    if (begins(*one) && !one->_heard) one->_gain *= kWhole / together;
}

void PlayingEvent::UpdateStreams(const glm::vec3* listener) {
  if (!_begun || state == PlaybackState::STOPPED) return;
  const bool begins = !std::exchange(_heard, true);  // what was set in the frame of its start counts at once
  const BusState& bus = *definition->bus;
  const float gain = Loudness(listener) * bus.effectiveVolume;
  float pan = CurveValue(&EventParameterDefinition::pan, 0);
  if (range.y > 0 && listener) pan += 2 * (place.x - listener->x) / range.y;  // soon aside, to be found by ear
  const float speed = _pitch * CurveValue(&EventParameterDefinition::pitch, 1);
  // Whoever fights at an area's edge turns a layer of its track on and off. In a boss's music it counts at once.
  const float layerFade = definition->parts.size() > 1 ? kLayerFade : kSlowLayerFade;
  for (Voice& voice : _voices) {
    if (bus.effectivelyPaused) {
      voice.stream.Pause();
      continue;
    }
    const float share = LayerGain(voice);
    voice.gain = begins ? share : MoveTowards(voice.gain, share, Time::unscaledDelta / layerFade);
    const float loud = gain * voice.gain;
    if (loud > 0 || definition->bar) FillStream(voice);  // music keeps in step while it can't be heard
    voice.stream.Play(loud, std::clamp(pan, -1.f, 1.f), speed, bus.echo);
  }
}

void PlayingEvent::StopStreams() {
  for (Voice& voice : _voices) {
    voice.stream.Stop();
    voice.segment = 0;
    voice.frame = 0;
  }
}

void PlayingEvent::FillStream(Voice& voice) {
  if (_segments.empty()) return;
  const bool layer = voice.parameter >= 0;
  double waiting = voice.stream.QueuedSeconds();
  const Segment& now = _segments.front();
  if (waiting == 0 && (InStep() || !layer)) {
    // The stream starts, or has run dry because a frame took too long.
    if (int(now.number - voice.segment) > 0) {
      voice.segment = now.number;
      voice.frame = 0;
    }
    const SoundFile* const file = voice.file ? voice.file : now.file;
    const double missed = time - now.start;
    if (file && voice.segment == now.number && missed - double(voice.frame) / file->Rate() > kLate)
      voice.frame = size_t(missed * file->Rate());
  }
  while (waiting < kQueuedAhead && QueueNext(voice, waiting)) {
  }
  if (!layer && !definition->EndsByItself()) FollowDeviceClock(voice, waiting);
}

// Corrects `time`, since the device's clock runs a trace faster or slower than ours.
void PlayingEvent::FollowDeviceClock(const Voice& voice, double waiting) {
  const size_t index = voice.segment - _segments.front().number;
  if (waiting == 0 || index > _segments.size()) return;
  const bool between = index == _segments.size() || !voice.frame;
  const double queued = between ? (index ? _segments[index - 1].end : _segments[0].start)
                                : _segments[index].start + double(voice.frame) / _segments[index].file->Rate();
  time += std::clamp(queued - waiting - time, -kClockCorrection, kClockCorrection);
}

bool PlayingEvent::QueueNext(Voice& voice, double& waiting) {
  const bool layer = voice.parameter >= 0;
  const SoundFile* file = voice.file;
  size_t begin = 0, end = file ? file->Frames() : 0;
  if (!layer || InStep()) {
    const size_t index = voice.segment - _segments.front().number;
    if (index >= _segments.size()) return false;
    const Segment& segment = _segments[index];
    if (!layer) file = segment.file;
    if (!file) return false;
    end = file->Frames();
    if (definition->bar) {
      const int bars = std::max(1, int(std::lround(file->Seconds() / definition->bar)));
      const int bar = segment.bar % bars;
      begin = file->Frames() * bar / bars;
      end = file->Frames() * (bar + 1) / bars;
    }
  }
  if (begin + voice.frame >= end) {
    ++voice.segment;
    voice.frame = 0;
    return file;
  }
  const size_t from = begin + voice.frame;
  const size_t ready = std::min(end, file->Decoded());
  if (from >= ready) return false;
  const size_t count = std::min(ready - from, size_t(file->Rate()));
  voice.stream.Queue(*file, from, count, definition->EndsByItself());
  voice.frame += count;
  waiting += double(count) / file->Rate();
  return true;
}

}  // namespace engine
