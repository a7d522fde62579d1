#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "entities/audio/EntityAudio.h"

class GhostKnightAudio;
class GhostKnightBehaviour;
class GhostTrailGenerator;
class MotionLerper;

// An empty armour that appears beside the player, lunges through him and fades. His place is a unit below his feet.
class GhostKnight : public Enemy {
  COMPONENT(GhostKnight, Enemy)
  engine::Ref<::MotionLerper> MotionLerper;
  engine::Ref<GhostTrailGenerator> Trail;
  glm::vec3 StartPoint{0};

  GhostKnightBehaviour& Behaviour() const;
  GhostKnightAudio& Sounds() const;
  bool IsOnArena() const;                  // his spawn point says so
  void EnableAtStart(bool enableAtStart);  // true: he is seen at once, where he stands
  void Parry() override;

 protected:
  void OnAwake() override;
  void OnStart() override;
  void TakeHit(const Hit& hit) override;
};

// Strikes once in each pass through the player, and only during the lunge.
class GhostKnightAttack : public EnemyAttack {
  COMPONENT(GhostKnightAttack, EnemyAttack)
  using EnemyAttack::CurrentWeaponAttack;
  void CurrentWeaponAttack() override;

 protected:
  void OnAwake() override;
  void OnStart() override;

 private:
  engine::Ref<AttackArea> _attackArea;
  bool _attacked = false;
};

class GhostKnightSword : public EnemyWeapon {
  COMPONENT(GhostKnightSword, EnemyWeapon)
  bool TargetIsOnParryChance() const;  // false outside an attack
};

class GhostKnightAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(GhostKnightAnimatorInyector, EnemyAnimatorInyector)
  // These four play their state from its start, unless he is dead.
  void Appear() { Restart("Appear"); }
  void Attack() { Restart("Attack"); }
  void AttackClue() { Restart("AttackClue"); }
  void AttackToIdle() { Restart("AttackToIdle"); }
  void ParryReaction() { Play("ParryReaction"); }
  void Damage() { Set(Hurt, true); }
  void Death() override { Set(DeathTrigger, true); }
  void ColorFlash(engine::Colour color);

 private:
  static constexpr engine::AnimatorId DeathTrigger = "DEATH", Hurt = "HURT";

  void Restart(engine::AnimatorId state);
};

// On the animator's object: takes the clips' events.
class GhostKnightAnimatorBridge : public engine::Component {
  COMPONENT(GhostKnightAnimatorBridge, engine::Component)
  engine::Ref<::GhostKnight> GhostKnight;
  engine::Ref<GhostKnightAttack> GhostAttack;

  void PlayStartAttack();
  void Attack();
  void SwordHit(DamageType damageType) { GhostAttack->CurrentWeaponAttack(damageType); }  // does nothing
  void Dissappear();
  void DestroyEnemy() { GhostKnight->Root->Destroy(); }

 protected:
  void Wake() override;
};

class GhostKnightAudio : public EntityAudio {
  COMPONENT(GhostKnightAudio, EntityAudio)
  static constexpr const char *AppearingEventKey = "GhostKnightAppearing",
                              *DisappearingEventKey = "GhostKnightDisappearing",
                              *StartAttackEventKey = "GhostKnightStartAttack", *HitEventKey = "GhostKnightHit",
                              *DeathEventKey = "GhostKnightDeath", *AttackEventKey = "GhostKnightAttack";

  void Appear() { PlayOneShotEvent(AppearingEventKey, FxSoundCategory::Motion); }
  void Disappear() { PlayOneShotEvent(DisappearingEventKey, FxSoundCategory::Motion); }
  void StartAttack() { PlayOneShotEvent(StartAttackEventKey, FxSoundCategory::Damage); }
  void Damage() { PlayOneShotEvent(HitEventKey, FxSoundCategory::Damage); }
  void Death() { PlayOneShotEvent(DeathEventKey, FxSoundCategory::Damage); }
  void Attack() { PlayEvent(Held(AttackEventKey), AttackEventKey, false); }
  void StopAttack() { CutEvent(Held(AttackEventKey)); }
  void UpdateAttackPanning() { SetPanning(Held(AttackEventKey)); }
};
