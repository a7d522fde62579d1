#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyStates.h"
#include "enemies/framework/WalkingEnemy.h"
#include "entities/audio/EntityAudio.h"

// A condemned man who carries the wheel that he was to be broken on. He walks up to the player and swings it.
class WheelCarrier : public WalkingEnemy {
  COMPONENT(WheelCarrier, WalkingEnemy)
  WheelCarrier();

 protected:
  void Die() override;
};

class WheelCarrierBehaviour : public WalkingBehaviour {
  COMPONENT(WheelCarrierBehaviour, WalkingBehaviour)
  WheelCarrierBehaviour() { turning = Turning::AtOnce; }

  // Authored.
  float ActivationDistance = 0;  // units; he stands still while the player is this far away or farther
  float AttackCoolDown = 2;      // seconds
  float MinAttackDistance = 2;   // units

  float AttackLapse = 0;  // seconds that the player has been within reach since the last swing

  using WalkingBehaviour::Chase;
  void Chase(glm::vec3 position);  // stops at edges
  void Attack() override;
  bool TargetCanBeVisible() { return CanSeeTarget(); }
  void ResetCoolDown() { AttackLapse = 0; }
  void Parry() override;
  void Execution() override;
  void Alive() override;
  void ReadSpawnerConfig(const SpawnBehaviourConfig& config) override;

 protected:
  void Tick() override;

 private:
  bool canWalk = true;  // false if his spawn point says dontWalk
};

class WheelCarrierAttack : public WeaponAttack {
  COMPONENT(WheelCarrierAttack, WeaponAttack)
  WheelCarrierAttack() { buildsHitOnce = true; }
};

SUBCLASS(WheelCarrierWeapon, MeleeWeapon)

class WheelCarrierAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(WheelCarrierAnimatorInyector, EnemyAnimatorInyector)
  void PlayDeathAnimation() { BodyAs<Enemy>().Sound("PlayDeath"); }

 protected:
  void OnUpdate() override { Set("IS_PARRIED", BodyAs<Enemy>().EnemyBehaviour->GotParry); }
};

class WheelCarrierAudio : public EntityAudio {
  COMPONENT(WheelCarrierAudio, EntityAudio)
};

// Holds the cool-down at 0 during the swing, and turns him to the player after it.
class WheelCarrierAttackBehaviour : public GenericEnemyAttackBehaviour {
  DESCRIBED(WheelCarrierAttackBehaviour, GenericEnemyAttackBehaviour)
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo& state) override;
};
