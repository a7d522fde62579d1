#pragma once
#include "bosses/framework/BossBody.h"
#include "enemies/attacks/LastingAttacks.h"

class RarazodAnimatorInyector;
class RarazodAudio;
class RarazodBehaviour;

// The singer with the scythe. She floats, and can be hit only while she is seen.
class Rarazod : public BossBody {
  COMPONENT(Rarazod, BossBody)
  engine::Ref<engine::SpriteRenderer> spriteRendererVfx;  // authored: the fire on her scythe

  engine::Ref<RarazodBehaviour> Behaviour;
  engine::Ref<RarazodAnimatorInyector> AnimatorInyector;
  engine::Ref<RarazodAudio> Audio;

  Rarazod();
  void SetOrientation(EntityOrientation orientation, bool allowFlipRenderer = true,
                      bool searchForRenderer = false) override;
  bool IsCurrentlyDamageable() const;
  void DamageFlash() { ShowBlink(); }

 protected:
  void OnAwake() override;
  void React(const Hit& hit) override;
  void Guarded(const Hit& hit) override { SleepTimeByHit(hit); }
};

enum class RARAZOD_WEAPONS { SLASH, PRE_RISING_SLASH, HOLD_RISING_SLASH, RISING_SLASH, PRE_SLASH, TWIRL, FADE_SLASH };

SUBCLASS(RarazodWeapon, EnemyWeapon)

// One shape of the scythe.
class RarazodMeleeAttack : public ArmedAttack {
  COMPONENT(RarazodMeleeAttack, ArmedAttack)
};
