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
  void Begin() override { OnStart(); }
  void Tick() override { OnUpdate(); }

  engine::Ref<LevelInitializer> currentLevel;
};

// Those of an entity that strikes: the clip says at which frame the blow lands.
class AttackAnimationsEvents : public EntityAnimationEvents {
  COMPONENT(AttackAnimationsEvents, EntityAnimationEvents)
  enum class Activation { True, False };
  virtual void CurrentWeaponRawAttack(DamageType) {}
  virtual void CurrentWeaponAttack(DamageType damageType) = 0;
  virtual void WeaponBlowUp(float weaponBlowUp) = 0;
};

// Hands the events of its object's clips on to whoever listens: doors, levers, traps.
class AnimatorEvent : public engine::Component {
  COMPONENT(AnimatorEvent, engine::Component)
  using AnimEvent = engine::Event<const std::string&>;
  AnimEvent OnEventLaunched;

  void LaunchEvent(const std::string& eventParam) { OnEventLaunched(eventParam); }
};
