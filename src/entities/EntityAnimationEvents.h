#pragma once
#include "entities/combat/Hit.h"

class LevelInitializer;

// Receives the calls that an entity's clips make at their frames.
class EntityAnimationEvents : public engine::Component {
  COMPONENT(EntityAnimationEvents, engine::Component)
  virtual void Rebound() {}

 protected:
  virtual void OnStart();
  virtual void OnUpdate() {}
  void Begin() final { OnStart(); }
  void Tick() final { OnUpdate(); }

  engine::Ref<LevelInitializer> currentLevel;
};

// The clip events of an attacking entity. The clip calls CurrentWeaponAttack at the frame in which the hit lands.
class AttackAnimationsEvents : public EntityAnimationEvents {
  COMPONENT(AttackAnimationsEvents, EntityAnimationEvents)
  enum class Activation { True, False };
  virtual void CurrentWeaponRawAttack(DamageType) {}
  virtual void CurrentWeaponAttack(DamageType damageType) = 0;
  virtual void WeaponBlowUp(float weaponBlowUp) = 0;
};

// Relays named clip events to the listeners of OnEventLaunched: doors, levers, traps.
class AnimatorEvent : public engine::Component {
  COMPONENT(AnimatorEvent, engine::Component)
  using AnimEvent = engine::Event<const std::string&>;
  AnimEvent OnEventLaunched;

  void LaunchEvent(const std::string& eventParam) { OnEventLaunched(eventParam); }
};
