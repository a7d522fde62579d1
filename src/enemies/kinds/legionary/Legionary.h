/*
 * Puts together a mace soldier from a body, a driver for its animator, sounds and an importer of
 * damage figures. The body finds its behaviour, driver and lerper in OnAwake, so nothing may use
 * them earlier. Clips call the AnimationEvent methods of the driver, which reach back into the
 * body to arm its weapons, slide it and open or close it to damage.
 */
#pragma once
#include "enemies/attacks/DazezoMeleeAttack.h"
#include "enemies/attacks/MaceAnimatorInyector.h"
#include "enemies/framework/WalkingEnemy.h"
#include "enemies/spawning/BalanceCharts.h"
#include "entities/audio/EntityAudio.h"

class BossAreaSummonAttack;
class LegionaryAnimator;
// Only declared here, since its header includes this one.
class LegionaryBehaviour;
class MotionLerper;

// A soldier of Dazezo's, with shield and mace. He flinches at three hits and answers the fourth with lightning.
class Legionary : public WalkingEnemy {
  COMPONENT(Legionary, WalkingEnemy)
  // Authored.
  engine::Ref<DazezoMeleeAttack> LightAttack, SpinAttack;
  engine::Ref<BossAreaSummonAttack> LightningSummonAttack;

  bool CanTakeDamage = false;  // his clips open and close it
  engine::Ref<LegionaryBehaviour> Behaviour;
  engine::Ref<LegionaryAnimator> AnimatorInjector;
  // The member hides the type of the same name inside this class, hence the leading ::.
  engine::Ref<::MotionLerper> MotionLerper;

  void Slide(float distance, float seconds);  // the way he faces
  void Parry() override;
  void OnPlayerSpawn(Zerizazu&) override;

 protected:
  void OnAwake() override;
  void TakeHit(const Hit& hit) override;

 private:
  // A guarded spin gives up the slide of its clip for a slow one: 1 unit forward in 1 second.
  void OnAttackGuarded() { Slide(1, 1); }
};

class LegionaryAnimator : public MaceAnimatorInyector {
  COMPONENT(LegionaryAnimator, MaceAnimatorInyector)
  void Walk(bool on);
  void Run(bool on);
  void SpinAttack() { Set("SPIN_ATTACK", true); }
  void LightningSummon() { Set("SUMMON_ATTACK", true); }
  void Hurt();
  void PlayDamageAnim() { OwnerEntity->Animator->Play("Hurt", 0); }
  void Death() override;

  // ---- for the clips
  void AnimationEvent_LightAttackStarts() { Body().LightAttack->SetDealsDamage(true); }
  void AnimationEvent_LightAttackEnds() { Body().LightAttack->SetDealsDamage(false); }
  void AnimationEvent_SpinAttackStarts() { Body().SpinAttack->SetDealsDamage(true); }
  void AnimationEvent_SpinAttackEnds() { Body().SpinAttack->SetDealsDamage(false); }
  // The heavy blow strikes through SpinAttack; the body has no separate attack for it.
  void AnimationEvent_HeavyAttack() { Body().SpinAttack->CurrentWeaponAttack(); }
  // Defined in the .cpp, where LegionaryBehaviour is a complete type.
  void AnimationEvent_TauntImpact();
  void AnimationEvent_AttackDisplacement() { Body().Slide(1.5f, 0.2f); }
  // 4.5 units in 1.75 seconds is about 2.6 a second, against 7.5 in the short step above.
  void AnimationEvent_SpinAttackDisplacement() { Body().Slide(4.5f, 1.75f); }
  void AnimationEvent_StopLerping();
  void AnimationEvent_OpenToAttacks() { Body().CanTakeDamage = true; }
  void AnimationEvent_CloseAttackWindow() { Body().CanTakeDamage = false; }
  void AnimationEvent_DisableEntity() { Dispose(); }

 private:
  Legionary& Body() const { return BodyAs<Legionary>(); }
};

class LegionaryAudio : public EntityAudio {
  COMPONENT(LegionaryAudio, EntityAudio)
};

SUBCLASS(LegionaryWeapon, MeleeWeapon)

// He has a row in the bosses' charts, too.
class LegionaryBalanceImporter : public BossBalanceImporter {
  COMPONENT(LegionaryBalanceImporter, BossBalanceImporter)
  // Authored.
  engine::Ref<BossAreaSummonAttack> LightningSummonAttack;
  engine::Ref<DazezoMeleeAttack> MeleeSingleSpinAttack, MeleeHeavyAttack;

 protected:
  void ApplyLoadedStats() override;
};
