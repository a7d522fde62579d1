#pragma once
#include "core/PoolObject.h"
#include "core/Trait.h"

// Whoever takes his guilt back is partly restored, in a blast of light.
class GuiltDropRecover : public Trait {
  COMPONENT(GuiltDropRecover, Trait)
  // Authored.
  engine::Ref<engine::Object> GuiltDropRecoverEffect;  // a template; without it nothing happens at all
  std::string EnergyBlastFx;

  void TriggerEffect();
  void PlayBlastFx();
  void GiveGuiltBonus();

 protected:
  void OnStart() override;

 private:
  static constexpr float kShareOfLife = 0.33f, kShareOfFervour = 0.5f;
};

// The blast stays on the player.
class GuiltRecoverEffect : public PoolObject {
  COMPONENT(GuiltRecoverEffect, PoolObject)
 protected:
  void LateTick() override;
};
