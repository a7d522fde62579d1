#pragma once
#include <glm/vec3.hpp>

#include "engine/classes/Describe.h"
#include "engine/scene/Sequence.h"

namespace engine {
class Collider;
class Object;
struct LayerMask;

// A part of an object that gives it behaviour. The engine calls the virtual functions below. An override replaces that
// of its base class, unless it calls it.
class Component : public Described {
  COMPONENT(Component, Described)
  Object& Host() const { return *_host; }
  bool Enabled() const { return _enabled; }
  void SetEnabled(bool on);
  bool Running() const;  // enabled, on an active object, and neither is destroyed

  // ---- sequences; they end when the object is switched off
  SequenceHandle Start(Sequence sequence);                // runs at once, up to its first wait
  void Start(Sequence sequence, SequenceHandle& handle);  // fills the handle before the first step runs
  SequenceHandle Resume(Sequence& kept);                  // continues a stopped one that the caller has kept
  void StopSequences();

  // ---- delayed calls of an operation by name, in game time; several pending ones add up
  void CallAfter(float seconds, OperationName operation);
  void CallEvery(float firstAfter, float interval, OperationName operation);
  void CancelCalls(OperationName operation);
  void CancelCalls();

  // ---- shorthands for its object
  glm::vec3 Position() const;
  void SetPosition(const glm::vec3& position);
  template <class T>
  T* Get() const;
  template <class T>
  T& Need() const;  // throws an error if it is missing

 protected:
  // Called in this order. Wake is also called on a disabled component; Begin comes before its first step or update.
  virtual void Wake() {}
  virtual void OnEnable() {}
  virtual void Begin() {}
  virtual void PhysicsStep() {}
  virtual void Tick() {}
  virtual void LateTick() {}
  virtual void OnDisable() {}
  virtual void Gone() {}
  // Trigger contacts, called with the other collider on the collider's object and on its body's object.
  virtual void ContactEnter(Collider&) {}
  virtual void ContactStay(Collider&) {}
  virtual void ContactExit(Collider&) {}
  // Collisions of two solid colliders.
  virtual void BumpEnter(Collider&) {}
  virtual void BumpStay(Collider&) {}
  virtual void BumpExit(Collider&) {}
  // The layers whose colliders it needs these calls for. Colliders that nobody asks for cost nothing, so a wide sensor
  // should name few. It is asked when a collider is switched on, and after the collider's FilterChanged.
  virtual LayerMask ContactLayers() const;

  // For services that follow the transform: called whenever the object's place may have changed, once WatchMoves was
  // called, and when its layer changes.
  virtual void Moved() {}
  virtual void ParentChanged() {}  // called when it or an ancestor gets another parent; needs WatchMoves too
  void WatchMoves();

  // True while it is enabled and Begin has run. Services update a component only then.
  bool Begun() const { return _listed; }

 private:
  friend class Copying;
  friend class Object;
  friend class Roster;
  friend class ContactCalls;  // of the physics service
  friend struct Run;
  void WakeUp();  // once
  void Switch(bool on);
  void Leave();

  Object* _host = nullptr;
  int _sequences = 0;  // how many sequences run on it
  bool _enabled = true;
  bool _woken = false;
  bool _on = false;  // between OnEnable and OnDisable
  bool _begun = false;
  bool _listed = false;  // gets steps and updates
  bool _removed = false;
};

// Runs a component's callback and logs what it throws, so that the frame goes on.
template <class F>
void Guarded(const Component& component, F&& call) {
  try {
    call();
  } catch (...) {
    ReportException(component);
  }
}

}  // namespace engine

#include "engine/scene/Object.h"
