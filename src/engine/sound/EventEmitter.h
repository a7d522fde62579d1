#pragma once
#include <string>
#include <vector>

#include "engine/scene/Object.h"
#include "engine/sound/Sound.h"

namespace engine {

// The callbacks of an object at which an emitter may start or stop its sound.
enum class EmitterGameEvent {
  None,
  ObjectStart,
  ObjectDestroy,
  TriggerEnter,
  TriggerExit,
  TriggerEnter2D,
  TriggerExit2D,
  CollisionEnter,
  CollisionExit,
  CollisionEnter2D,
  CollisionExit2D,
  ObjectEnable,
  ObjectDisable
};

struct ParamRef {
  RECORD(ParamRef)
  std::string Name;
  float Value = 0;
};

// A sound that stands in a level and moves with its object.
class EventEmitter : public Component {
  COMPONENT(EventEmitter, Component)
  // Authored.
  std::string Event;
  EmitterGameEvent PlayEvent = EmitterGameEvent::ObjectStart;
  EmitterGameEvent StopEvent = EmitterGameEvent::ObjectDestroy;
  std::vector<ParamRef> Params;
  std::string CollisionTag;  // of what sets it off by touching; empty: anything
  bool AllowFadeout = true;

  virtual void Play();
  void Stop();
  void SetParameter(std::string name, float value);
  bool IsPlaying() const;
  const EventInstance& Instance() const { return _instance; }
  void HandleGameEvent(EmitterGameEvent gameEvent);

 protected:
  void OnEnable() override;
  void Begin() override;
  void Tick() override;
  void OnDisable() override;
  void Gone() override;
  void ContactEnter(Collider& other) override;
  void ContactExit(Collider& other) override;
  void BumpEnter(Collider& other) override;
  void BumpExit(Collider& other) override;

 private:
  EventInstance _instance;
};

}  // namespace engine
