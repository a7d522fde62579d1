/*
 * Implements the handles through which the game plays sounds. Handles to events and parameters
 * hold a number instead of a pointer: their calls look the PlayingEvent up again with Find, and
 * once that gives null, setters do nothing and readers return a neutral value. Descriptions and
 * buses hold their target itself. A new instance comes from CreateInstance; its handle only sets
 * fields or calls methods of the PlayingEvent, whose clock and audio are run elsewhere.
 */
#include "engine/sound/Sound.h"

#include <cmath>
#include <set>

#include "engine/base/Log.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/PlayingEvent.h"

namespace engine {

// Rounds instead of cutting off: 0.0016 seconds are 1.6 and become 2 milliseconds, not 1.
static int AsMilliseconds(double seconds) { return int(std::lround(seconds * 1000)); }

int VoiceSound::Milliseconds() const { return _file ? AsMilliseconds(_file->Seconds()) : 0; }

// ---- parameters

EventParameter::operator bool() const { return _index >= 0 && PlayingEvent::Find(_instance); }
std::string_view EventParameter::Name() const {
  return *this ? PlayingEvent::Find(_instance)->definition->parameters[_index].name : std::string_view();
}
float EventParameter::Value() const { return *this ? PlayingEvent::Find(_instance)->parameters[_index] : 0; }
void EventParameter::SetValue(float value) {
  if (*this) PlayingEvent::Find(_instance)->SetParameter(_index, value);
}

// ---- descriptions

EventDescription::EventDescription(const EventDefinition* definition) : _definition(definition) {}
const std::string& EventDescription::Path() const { return _definition->path; }
unsigned EventDescription::Id() const { return _definition->id; }
bool EventDescription::IsOneShot() const { return _definition->EndsByItself(); }
// range.y is the distance at which the event falls silent; 0 there means that it has no place.
bool EventDescription::Is3D() const { return _definition->range.y > 0; }
int EventDescription::Milliseconds() const { return AsMilliseconds(_definition->seconds); }

std::vector<EventInstance> EventDescription::Instances() const {
  std::vector<EventInstance> found;
  for (const auto& playing : PlayingEvent::All())
    if (playing->id && playing->definition == _definition) found.push_back(EventInstance(playing->id));
  return found;
}
int EventDescription::InstanceCount() const { return int(Instances().size()); }

// An invalid description is allowed here and gives an invalid instance, which Sounds::Create
// relies on for an unknown path.
EventInstance EventDescription::CreateInstance() const {
  return _definition ? EventInstance(PlayingEvent::New(*_definition).id) : EventInstance();
}

void EventDescription::LoadSounds() const {
  for (SoundFile* file : _definition->files) file->Load();
}
void EventDescription::UnloadSounds() const {
  // A file that some event still plays, or that is not fully decoded, keeps its samples:
  // SoundFile::Release then only calls Use.
  for (SoundFile* file : _definition->files) file->Release();
}

// ---- instances

EventInstance::operator bool() const { return PlayingEvent::Find(_id); }

void EventInstance::start() {
  if (PlayingEvent* playing = PlayingEvent::Find(_id)) playing->Start();
}
void EventInstance::stop(STOP_MODE mode) {
  if (PlayingEvent* playing = PlayingEvent::Find(_id)) playing->Stop(mode);
}
void EventInstance::release() {
  if (PlayingEvent* playing = PlayingEvent::Find(_id)) playing->released = true;
}

EventDescription EventInstance::Description() const {
  const PlayingEvent* playing = PlayingEvent::Find(_id);
  return playing ? EventDescription(playing->definition) : EventDescription();
}

// Reads one field through a pointer to member, or gives none for an event that is gone. If left
// out, none is the zero value of T.
template <class T>
static T Of(uint64_t instance, T PlayingEvent::*value, T none = {}) {
  const PlayingEvent* playing = PlayingEvent::Find(instance);
  return playing ? playing->*value : none;
}
// STOPPED has to be named, because the zero value of PlaybackState is PLAYING.
PlaybackState EventInstance::State() const { return Of(_id, &PlayingEvent::state, PlaybackState::STOPPED); }
float EventInstance::Volume() const { return Of(_id, &PlayingEvent::volume); }
glm::vec3 EventInstance::Place() const { return Of(_id, &PlayingEvent::place); }
int EventInstance::Milliseconds() const { return AsMilliseconds(Of(_id, &PlayingEvent::time)); }

void EventInstance::SetVolume(float volume) {
  if (PlayingEvent* playing = PlayingEvent::Find(_id)) playing->volume = std::max(volume, 0.f);
}
void EventInstance::SetPlace(const glm::vec3& place) {
  if (PlayingEvent* playing = PlayingEvent::Find(_id)) playing->place = place;
}
void EventInstance::SetRange(float nearest, float farthest) {
  if (PlayingEvent* playing = PlayingEvent::Find(_id)) playing->range = {nearest, farthest};
}

// Each is reported once.
static std::set<std::pair<std::string, std::string>>& ReportedParameters() {
  static std::set<std::pair<std::string, std::string>> reported;
  return reported;
}

bool EventInstance::SetParameter(std::string_view name, float value) {
  EventParameter parameter = Parameter(name);
  // The report tests *this first, since the description of a missing event has no path to read.
  // emplace gives true only for a new pair, so a call in each frame reports once.
  if (parameter)
    parameter.SetValue(value);
  else if (*this && ReportedParameters().emplace(Description().Path(), name).second)
    Error(Description().Path() + " has no parameter " + std::string(name));
  return bool(parameter);
}
EventParameter EventInstance::Parameter(std::string_view name) const {
  const PlayingEvent* playing = PlayingEvent::Find(_id);
  return EventParameter(_id, playing ? playing->definition->Find(name) : -1);
}
EventParameter EventInstance::Parameter(int index) const {
  return EventParameter(_id, index < ParameterCount() ? index : -1);
}
int EventInstance::ParameterCount() const {
  const PlayingEvent* playing = PlayingEvent::Find(_id);
  return playing ? int(playing->parameters.size()) : 0;
}

std::any& EventInstance::UserData() const {
  // Invalid instances share this dummy, which is emptied on each access so that nothing written to
  // it is read back later.
  static std::any unread;
  PlayingEvent* playing = PlayingEvent::Find(_id);
  return playing ? playing->userData : (unread.reset(), unread);
}
void EventInstance::SetCallback(EventCallback callback, unsigned types) {
  PlayingEvent* playing = PlayingEvent::Find(_id);
  if (!playing) return;
  playing->callback = callback;
  playing->callbackTypes = types;
}

// ---- buses

SoundResult Bus::SetVolume(float volume) {
  if (!_state) return SoundResult::InvalidHandle;
  _state->volume = std::max(volume, 0.f);
  return SoundResult::OK;
}
SoundResult Bus::GetVolume(float& volume) const {
  if (!_state) return SoundResult::InvalidHandle;
  volume = _state->volume;
  return SoundResult::OK;
}
void Bus::SetPaused(bool paused) {
  if (_state) _state->paused = paused;
  // Paused reads effectivelyPaused and not the flag set here, so the mixer is brought up to date
  // at once instead of in the next frame.
  Mixer::Update();
}
bool Bus::Paused() const { return _state && _state->effectivelyPaused; }
void Bus::StopAll(STOP_MODE mode) {
  // Takes in events on buses within this one. The id is tested before the definition is used,
  // since a free slot need not have one.
  for (const auto& playing : PlayingEvent::All())
    if (_state && playing->id && playing->definition->bus->Within(*_state)) playing->Stop(mode);
}

}  // namespace engine
