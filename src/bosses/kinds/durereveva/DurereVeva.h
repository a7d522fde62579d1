#pragma once
#include "bosses/framework/BossBody.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "entities/audio/EntityAudio.h"

class AttackArea;

// The head of the worm. No hit counts while the baby holds the player.
class DurereVeva : public BossBody {
  COMPONENT(DurereVeva, BossBody)
  void DamageFlash() { ShowBlink(); }

 protected:
  bool Ignores(const Hit& hit) const override;
  void Die() override;
};

// A link of its body that passes hits on to the head, and hurts by touch while the worm lives.
class DurereVevaHeart : public Enemy {
  COMPONENT(DurereVevaHeart, Enemy)
  engine::Ref<DurereVeva> ownerWurm;  // authored

 protected:
  void OnAwake() override;
  void TakeHit(const Hit& hit) override;

 private:
  void OnWurmDeath();

  engine::Ref<AttackArea> attackArea;
};

class ZazazUravBalanceImporter : public BossBalanceImporter {
  COMPONENT(ZazazUravBalanceImporter, BossBalanceImporter)
  engine::Ref<engine::Object> FallingProjectile, BoomerangProjectile, BouncingProjectile;  // authored: the launchers

 protected:
  void ApplyLoadedStats() override;

 private:
  void SetContactDamage() const;  // of head, heart and tails
};

class DurereVevaAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(DurereVevaAnimatorInyector, EnemyAnimatorInyector)
  void PlayAttack() { Attack(); }
  void PlayGrowl() { Set("GROWL", true); }
  void SetOpen(bool open) { Set("OPEN", open); }
  void Death() override { PlayAttack(); }  // it dies with its jaws apart
};

// Also plays the sounds of the baby and the tails.
class DurereVevaAudio : public EntityAudio {
  COMPONENT(DurereVevaAudio, EntityAudio)
  static constexpr const char *DeathEventKey = "ZazazUravDeath", *CryEventKey = "ZazazUravCry",
                              *WurmFastMoveKey = "ZazazUravWurmMove", *WurmLongMoveKey = "ZazazUravWurmLongMove",
                              *WurmAttackKey = "ZazazUravWurmAttack", *WurmPreAttackKey = "ZazazUravWurmPreAttack",
                              *WurmAliveKey = "ZazazUravWurmAlive", *FireKey = "FireLoop",
                              *WurmHitKey = "ZazazUravWurmHit", *WurmBiteKey = "ZazazUravWurmBite",
                              *GrabKey = "ZazazUravGrab", *Scorpion1Key = "Scorpion1", *Scorpion2Key = "Scorpion2",
                              *ScorpionHitKey = "ScorpionHit", *AppearKey = "BabyAppear";

  void StopAll();
};
