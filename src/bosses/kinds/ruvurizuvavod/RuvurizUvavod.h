#pragma once
#include "bosses/framework/BossBody.h"
#include "bosses/framework/Flinching.h"
#include "bosses/framework/SpellBossBrain.h"
#include "engine/animation/StateBehaviour.h"
#include "entities/audio/EntityAudio.h"

// The caster, a bishop who will not stop burning. While he casts he guards against all that could be parried.
class RuvurizUvavod : public BossBody {
  COMPONENT(RuvurizUvavod, BossBody)
  RuvurizUvavod();
  void DamageFlash() { ShowBlink(); }
  bool HurtsByContact() const override;  // not while he is gone

 protected:
  void TakeHit(const Hit& hit) override;
};

class RuvurizUvavodBalanceImporter : public BossDamageTable {
  COMPONENT(RuvurizUvavodBalanceImporter, BossDamageTable)
  // Authored: the objects of his attacks. Each may be empty.
  engine::Ref<engine::Object> MachinegunShooter, LightningAttack, LightningAttackInstant, MagicProjectile,
      ToxicProjectile;

  void SetMachinegunShooterDamage() { SetProjectileAttackDamage(MachinegunShooter, GetHeavyAttackDamage()); }
  void SetLightningAttackDamage() { SetSpawnerAttackDamage(LightningAttack, GetLightAttackDamage()); }
  void SetLightningAttackInstantDamage() { SetSpawnerAttackDamage(LightningAttackInstant, GetLightAttackDamage()); }
  void SetMagicProjectileDamage() { SetProjectileAttackDamage(MagicProjectile, GetCriticalAttackDamage()); }
  void SetToxicProjectileDamage() { SetProjectileAttackDamage(ToxicProjectile, GetMediumAttackDamage()); }

 protected:
  void ApplyLoadedStats() override;
};

// The places of his arena. A question about an empty list is logged, and answered with null.
class RuvurizUvavodBossfightPoints : public engine::Component {
  COMPONENT(RuvurizUvavodBossfightPoints, engine::Component)
  // Authored.
  engine::Ref<engine::Object> toxicPointsParent, repositionPointsParent;
  std::vector<engine::Ref<engine::Object>> repositionPoints;  // he casts lightning only from the first
  std::vector<engine::Ref<engine::Object>> midPoints;

  engine::Object* GetPointAwayOfZerizazu(glm::vec2 position) const;
  engine::Object* GetPointInCenter() const;
  engine::Object* GetRandomToxicPoint() const;
  void LoadListsFromParents();

 private:
  static engine::Object* Missing(const std::string& what);
};

class RuvurizUvavodAnimatorInyector : public SpellBossAnimatorInyector {
  COMPONENT(RuvurizUvavodAnimatorInyector, SpellBossAnimatorInyector)
  engine::Ref<engine::Animator> castFXAnimator;  // authored

  void Cast(bool on);
  void Vanish(bool disappear);
  void ComboMode(bool on) { Set("COMBO_MODE", on); }
  void Death() override;
  void Hurt();
  void CancelAll();

  void AnimationEvent_OpenToAttacks();
  void AnimationEvent_CloseAttackWindow();
  void AnimationEvent_ShortAttackDisplacement();
  void AnimationEvent_MediumAttackDisplacement();
};

class RuvurizUvavodAudio : public EntityAudio {
  COMPONENT(RuvurizUvavodAudio, EntityAudio)
  static constexpr const char *RuvurizUvavod_DEATH = "RuvurizUvavodDeath",
                              *RuvurizUvavod_TELEPORT_IN = "RuvurizUvavodTeleportIn",
                              *RuvurizUvavod_TELEPORT_OUT = "RuvurizUvavodTeleportOut",
                              *RuvurizUvavod_CAST = "RuvurizUvavodCast",
                              *RuvurizUvavod_CAST_LOOP = "RuvurizUvavodCastLoop",
                              *RuvurizUvavod_WIND = "RuvurizUvavodWindLoop", *EndParamKey = "End";

  void PlayDeath_AUDIO();
  void StopAll();
  // These two let the loop play its ending.
  void PlayStopCastLoop_AUDIO() { Held(RuvurizUvavod_CAST_LOOP).SetParameter(EndParamKey, 1); }
  void StopWind_AUDIO() { Held(RuvurizUvavod_WIND).SetParameter(EndParamKey, 1); }
};

// ---- what his graph's states do

// He guards while it plays.
class RuvurizUvavodCastLoopBehaviour : public engine::StateBehaviour {
  DESCRIBED(RuvurizUvavodCastLoopBehaviour, engine::StateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};

class RuvurizUvavodHurtBehaviour : public BossHurtBehaviour {
  DESCRIBED(RuvurizUvavodHurtBehaviour, BossHurtBehaviour)
};

// A reposition waits until it is left.
class RuvurizUvavodVanishBehaviour : public engine::StateBehaviour {
  DESCRIBED(RuvurizUvavodVanishBehaviour, engine::StateBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};
