#pragma once
#include "core/Core.h"
#include "entities/Ability.h"

class CameraPan;
class HealingAura;
class Zerizazu;

// Drinks a flask. Its effect comes at the first moment, so a hit that interrupts the animation takes nothing back.
class Healing : public Ability {
  COMPONENT(Healing, Ability)
  static inline Core::SimpleEvent OnHealingStart;

  engine::Ref<engine::Object> HealingAura;  // authored: a template

  bool IsHealing = false;         // the drinking animation runs
  bool InvincibleEffect = false;  // the bead RB28 made the player invulnerable for this drink; unused so far

  void Heal();  // spends a flask
  void StopHeal();

 protected:
  void OnStart() override;
  void OnCastStart() override;
  void LateTick() override;

 private:
  bool GetHealingInput() const;
  bool MayDrink() const;
  void OnOwnerDamaged();
  void EntityOwnerOnEntityDie();

  engine::Ref<Zerizazu> _zerizazu;
  engine::Ref<::HealingAura> _healingAura;
  engine::Ref<::CameraPan> CameraPan;  // a scene without one allows no flask
};
