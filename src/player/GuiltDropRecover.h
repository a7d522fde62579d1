#pragma once
#include "core/PoolObject.h"
#include "core/Trait.h"

// Restores some life and fervour, with an effect, when the player takes his guilt back.
class GuiltDropRecover : public Trait {
  COMPONENT(GuiltDropRecover, Trait)
  // Authored.
  engine::Ref<engine::Object> GuiltDropRecoverEffect;  // a template; without it there is no bonus either
  std::string EnergyBlastFx;

  void TriggerEffect();
  void PlayBlastFx();
  void GiveGuiltBonus();

 protected:
  void OnStart() override;

 private:
  static constexpr float kShareOfLife = 0.33f, kShareOfFervour = 0.5f;
};

// Keeps that effect at the player's position.
class GuiltRecoverEffect : public PoolObject {
  COMPONENT(GuiltRecoverEffect, PoolObject)
 protected:
  void LateTick() override;
};
