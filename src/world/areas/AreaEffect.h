#pragma once
#include "engine/physics/Collider.h"
#include "engine/scene/Layers.h"

// Base of mud, poison and wind: a trigger that acts on the creatures inside it at a fixed interval. A creature with
// several colliders enters with the first of them and leaves with the last.
class AreaEffect : public engine::Component {
  COMPONENT(AreaEffect, engine::Component)
  // Authored.
  engine::LayerMask AffectedEntities;
  float EffectLapse = 0;    // seconds of the interval
  bool IsDisabled = false;  // Population is kept up to date all the same

  engine::Ref<engine::Collider> AreaCollider;
  bool IsPopulated = false;  // cleared by anybody who leaves, even if others stay
  std::vector<engine::Ref<engine::Object>> Population;

  virtual void EnableEffect(bool enableEffect) { IsDisabled = !enableEffect; }

 protected:
  virtual void OnAwake() {}
  virtual void OnStart() {}
  virtual void OnUpdate();
  virtual void OnEnterAreaEffect(engine::Object&) {}
  virtual void OnExitAreaEffect(engine::Object&) {}
  virtual void OnStayAreaEffect() {}

  void Wake() final;
  void Begin() final { OnStart(); }
  void Tick() final;
  void OnDisable() override;
  void ContactEnter(engine::Collider& other) override;
  void ContactExit(engine::Collider& other) override;

 private:
  struct Touch {
    const engine::Collider* collider;  // only compared
    engine::Ref<engine::Object> creature;
  };
  bool Touches(const engine::Object& creature) const;

  std::vector<Touch> _touches;
  float _currentEffectLapse = 0;
  bool levelReady = false;
};
