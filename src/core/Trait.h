#pragma once
#include "engine/scene/Component.h"

class Entity;

// A component that adds one feature to an Entity: its attack, its shadow, its sounds. Its hooks run only if there is an
// Entity on its object or above.
class Trait : public engine::Component {
  COMPONENT(Trait, engine::Component)
  engine::Ref<Entity> EntityOwner;

 protected:
  virtual void OnAwake() {}
  virtual void OnStart() {}
  virtual void OnTraitEnable() {}
  virtual void OnTraitDisable() {}
  virtual void OnTraitDestroy() {}
  virtual void OnUpdate() {}
  virtual void OnLateUpdate() {}
  virtual void OnFixedUpdate() {}

  void Wake() final;
  void OnEnable() final;
  void Begin() final;
  void PhysicsStep() final;
  void Tick() final;
  void LateTick() final;
  void OnDisable() final;
};
