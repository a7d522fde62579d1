#pragma once
#include "engine/base/Event.h"
#include "engine/physics/Collider.h"

struct Collider2DParam {
  engine::Ref<engine::Collider> Collider2DArg;
};

// Raises events for colliders that enter, stay in and leave a trigger. Attack areas, sensors and floor checkers
// implement it, and each filters the colliders before it notifies.
class ICollisionEmitter {
 public:
  virtual ~ICollisionEmitter() = default;
  engine::Event<ICollisionEmitter&, const Collider2DParam&> OnEnter, OnStay, OnExit;

  void OnTriggerEnter2DNotify(engine::Collider& collider) { OnEnter(*this, {&collider}); }
  void OnTriggerStay2DNotify(engine::Collider& collider) { OnStay(*this, {&collider}); }
  void OnTriggerExit2DNotify(engine::Collider& collider) { OnExit(*this, {&collider}); }
};
