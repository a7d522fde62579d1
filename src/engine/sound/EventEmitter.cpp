/*
 * Ties one sound event to the life and the touches of an object. The component's callbacks become
 * game events, and HandleGameEvent compares each with PlayEvent and StopEvent to call Play or
 * Stop. Both work on the one instance held here, which Tick moves along with the object.
 */
#include "engine/sound/EventEmitter.h"

#include "engine/physics/Collider.h"
#include "engine/sound/Sounds.h"

namespace engine {
DESCRIBE(ParamRef, FIELDS(Name, Value))
DESCRIBE(EventEmitter,
         FIELDS(Event, PlayEvent, StopEvent, Params, CollisionTag, AllowFadeout) CALLS(Play, Stop, SetParameter))

void EventEmitter::Play() {
  const EventDescription description = Sounds::Find(Event);
  if (!description) {
    if (!Event.empty()) WarnOnce("there is no sound event " + Event);
    return;
  }
  // A sound that ends by itself may overlap with its last play; a lasting one restarts.
  if (description.IsOneShot()) {
    // Lets go of the handle without a stop, so that a new instance is created below.
    _instance.release();
    _instance.Clear();
  }
  if (!_instance) _instance = description.CreateInstance();
  _instance.SetPlace(Position());
  // Place and parameters are set before the start, so that it begins with them. Authored values
  // replace what SetParameter gave a lasting instance.
  for (const ParamRef& parameter : Params) _instance.SetParameter(parameter.Name, parameter.Value);
  _instance.start();
}

void EventEmitter::Stop() {
  _instance.stop(AllowFadeout ? STOP_MODE::ALLOWFADEOUT : STOP_MODE::IMMEDIATE);
  _instance.release();
  // With the handle empty, the next Play creates a new instance.
  _instance.Clear();
}

void EventEmitter::SetParameter(std::string name, float value) { _instance.SetParameter(name, value); }
bool EventEmitter::IsPlaying() const { return _instance.State() != PlaybackState::STOPPED; }

void EventEmitter::HandleGameEvent(EmitterGameEvent gameEvent) {
  // If both fields name the same event, Play runs first and Stop follows.
  if (gameEvent == PlayEvent) Play();
  if (gameEvent == StopEvent) Stop();
}

void EventEmitter::OnEnable() { HandleGameEvent(EmitterGameEvent::ObjectEnable); }
void EventEmitter::Begin() { HandleGameEvent(EmitterGameEvent::ObjectStart); }
void EventEmitter::Tick() { _instance.SetPlace(Position()); }
void EventEmitter::OnDisable() { HandleGameEvent(EmitterGameEvent::ObjectDisable); }
void EventEmitter::Gone() {
  HandleGameEvent(EmitterGameEvent::ObjectDestroy);
  // Stops whatever StopEvent says, so that a lasting sound doesn't outlive its object.
  Stop();
}

void EventEmitter::ContactEnter(Collider& other) {
  if (CollisionTag.empty() || other.Host().tag == CollisionTag) HandleGameEvent(EmitterGameEvent::TriggerEnter2D);
}
void EventEmitter::ContactExit(Collider& other) {
  if (CollisionTag.empty() || other.Host().tag == CollisionTag) HandleGameEvent(EmitterGameEvent::TriggerExit2D);
}
void EventEmitter::BumpEnter(Collider&) { HandleGameEvent(EmitterGameEvent::CollisionEnter2D); }
void EventEmitter::BumpExit(Collider&) { HandleGameEvent(EmitterGameEvent::CollisionExit2D); }

}  // namespace engine
