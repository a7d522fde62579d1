#pragma once
#include "engine/base/Event.h"
#include "engine/physics/Collider.h"

struct Collider2DParam {
  engine::Ref<engine::Collider> Collider2DArg;
};

// Tells others who enters, stays in and leaves a trigger. The areas of attacks, the sensors and the floor checkers all
// are such emitters; each decides which colliders count before it notifies.
class ICollisionEmitter {
 public:
  virtual ~ICollisionEmitter() = default;
  engine::Event<ICollisionEmitter&, const Collider2DParam&> OnEnter, OnStay, OnExit;

  void OnTriggerEnter2DNotify(engine::Collider& collider) { OnEnter(*this, {&collider}); }
  void OnTriggerStay2DNotify(engine::Collider& collider) { OnStay(*this, {&collider}); }
  void OnTriggerExit2DNotify(engine::Collider& collider) { OnExit(*this, {&collider}); }
};
