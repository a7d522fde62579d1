#pragma once
#include "inventory/ObjectEffect.h"
#include "player/sword/ZerizazuSword.h"

// Switches states of the player while it is applied.
class ItemTemporalEffect : public ObjectEffect {
  COMPONENT(ItemTemporalEffect, ObjectEffect)
  enum class ZerizazuEffects {
    StopFervourRecolection,
    Invulnerable,
    RedAttack,
    Level2Attack,
    StopGuiltDrop,
    DisableUnEquipSword
  };
  std::vector<ZerizazuEffects> effects;  // authored

  bool ContainsEffect(ZerizazuEffects e) const;
  Zerizazu* Wearer() const;  // to whom it was last applied; null once he is gone
  bool BlocksSwords() const override { return ContainsEffect(ZerizazuEffects::DisableUnEquipSword); }

 protected:
  bool OnApplyEffect() override;
  void OnRemoveEffect() override;

 private:
  void Switch(bool on);
  void ShowDebug(const char* status) const;

  engine::Ref<Zerizazu> _wearer;  // the effect is undone on this player only: another level makes a new one
  ZerizazuSword::AttackColor previousColor = ZerizazuSword::AttackColor::Default;
  int previousAttackLevel = 1;
};
