#pragma once
#include "bosses/framework/BossBody.h"
#include "bosses/framework/SpellBossBrain.h"
#include "engine/math/Colour.h"
#include "entities/audio/EntityAudio.h"

class PontiffGiantBehaviour;
class PontiffSword;

// The giant in the ash pit. Only his face can be hit, and his mask guards it against everything.
class PontiffGiant : public BossBody {
  COMPONENT(PontiffGiant, BossBody)
  PontiffGiant() { blinkSeconds = 0.07f; }

 protected:
  void Guarded(const Hit& hit) override;
};

// Also gives the sword its life and its damage.
class PontiffGiantBalanceImporter : public BossDamageTable {
  COMPONENT(PontiffGiantBalanceImporter, BossDamageTable)
  // Authored. Each may be empty.
  engine::Ref<engine::Object> Beam, LightningAttackInstant, ToxicProjectile, MagicBullets, MagicShockwave,
      MachinegunShooter, SwordMeleeAttack;
  engine::Ref<::PontiffSword> PontiffSword;
  float SwordHealthPercentage = 0.19f;  // of his life
  float SwordDamagePercentage = 0.5f;   // of his light attack

  void SetBeamDamage() { SetSpawnerAttackDamage(Beam, GetCriticalAttackDamage()); }
  void SetLightningAttackInstantDamage() { SetSpawnerAttackDamage(LightningAttackInstant, GetLightAttackDamage()); }
  void SetToxicProjectileDamage() { SetProjectileAttackDamage(ToxicProjectile, GetLightAttackDamage()); }
  void SetMagicBulletsDamage() { SetProjectileAttackDamage(MagicBullets, GetMediumAttackDamage()); }
  void SetMagicShockwaveDamage() { SetSpawnerAttackDamage(MagicShockwave, GetMediumAttackDamage()); }
  void SetMachinegunShooterDamage() { SetProjectileAttackDamage(MachinegunShooter, GetHeavyAttackDamage()); }

 protected:
  void ApplyLoadedStats() override;

 private:
  static void SetEnemyLife(Enemy* enemy, int life);
};

class PontiffGiantBossfightPoints : public engine::Component {
  COMPONENT(PontiffGiantBossfightPoints, engine::Component)
  // Authored.
  engine::Ref<engine::Object> leftLimitTransform, rightLimitTransform, fightCenterTransform;
  std::vector<engine::Ref<engine::Object>> magicPoints;  // 1 and 2 are his hands
  std::vector<engine::Ref<engine::Object>> beamPoints;   // the middle, the inner pair, the outer pair
};

class PontiffGiantAnimatorInyector : public SpellBossAnimatorInyector {
  COMPONENT(PontiffGiantAnimatorInyector, SpellBossAnimatorInyector)
  // Authored.
  engine::Ref<engine::Animator> headAnimator, faceAnimator, bodyAnimator;
  engine::Gradient introGradient;
  float introBlendDuration = 2;  // seconds

  void Open(bool open);
  void Death() override { faceAnimator->SetTrigger("DEATH"); }
  void IntroBlend();

 private:
  std::array<engine::Animator*, 3> Parts() const { return {headAnimator, faceAnimator, bodyAnimator}; }
  void Blend(float share);
};

// Hands the events of the mask's clips to the behaviour.
class PontiffGiantAnimationEvents : public engine::Component {
  COMPONENT(PontiffGiantAnimationEvents, engine::Component)
  engine::Ref<PontiffGiantBehaviour> behaviour;  // authored

  void AnimationEvent_OnMaskOpened();
  void AnimationEvent_OnMaskClosed();
  void LaunchMaskOpenAttack();
};

class PontiffGiantAudio : public EntityAudio {
  COMPONENT(PontiffGiantAudio, EntityAudio)
  static constexpr const char *PontiffGiant_DEATH = "PontiffGiantDeath",
                              *PontiffGiant_PURPLE_SPELL = "PontiffGiantPurpleSpell",
                              *PontiffGiant_GREEN_SPELL = "PontiffGiantGreenSpell",
                              *PontiffGiant_BLUE_SPELL = "PontiffGiantBlueSpell",
                              *PontiffGiant_OPEN_MASK = "PontiffGiantMaskOpen",
                              *PontiffGiant_CLOSE_MASK = "PontiffGiantMaskClose";
};
