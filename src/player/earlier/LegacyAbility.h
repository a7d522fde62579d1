#pragma once
#include <string>

#include "engine/scene/Component.h"

class Entity;

// A simpler base than Ability, on a child object of an entity: only a cooldown and three hooks.
class LegacyAbility : public engine::Component {
  COMPONENT(LegacyAbility, engine::Component)
  // Authored.
  std::string abilityID;
  float cooldownBase = 0;  // seconds

  void Use();  // does nothing during the cooldown
  bool HasCooldown() const { return cooldownCount > 0; }
  void StartCooldown() { cooldownCount = cooldownBase; }
  void ResetCooldown() { cooldownCount = 0; }  // OnAbilityEnd is not called
  bool IsControlPressed() const { return false; }

 protected:
  virtual void OnAbilityStart() {}
  virtual void OnAbilityUpdate() {}  // called in every frame of the cooldown
  virtual void OnAbilityEnd() {}     // called one frame after the count has dropped below 0

  void Begin() override;
  void Tick() override { UpdateCooldown(); }

  engine::Ref<Entity> entity;

 private:
  void UpdateCooldown();

  float cooldownCount = 0;  // seconds left
};
