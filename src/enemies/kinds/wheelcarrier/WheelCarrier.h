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
  void React(const Hit& hit) override;  // pain ends his dizziness after a parry
};

class WheelCarrierBehaviour : public WalkingBehaviour {
  COMPONENT(WheelCarrierBehaviour, WalkingBehaviour)
  WheelCarrierBehaviour() { turning = Turning::AtOnce; }

  using WalkingBehaviour::Chase;
  void Chase(glm::vec3 position);  // but not over an edge
  void Attack() override;
  void Parry() override;
  void ReadSpawnerConfig(const SpawnBehaviourConfig& config) override;

 protected:
  void Tick() override;

 private:
  void Decide();
  bool canWalk = true;  // unless his spawn point wishes that he stays
};

class WheelCarrierAttack : public WeaponAttack {
  COMPONENT(WheelCarrierAttack, WeaponAttack)
};

class WheelCarrierWeapon : public EnemyWeapon {
  COMPONENT(WheelCarrierWeapon, EnemyWeapon)
};

class WheelCarrierAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(WheelCarrierAnimatorInyector, EnemyAnimatorInyector)
};

class WheelCarrierAudio : public EntityAudio {
  COMPONENT(WheelCarrierAudio, EntityAudio)
};

// He rests from the end of a swing on, and then looks for the player again.
class WheelCarrierAttackBehaviour : public GenericEnemyAttackBehaviour {
  DESCRIBED(WheelCarrierAttackBehaviour, GenericEnemyAttackBehaviour)
 public:
  void OnStateExit(engine::Animator& animator, const engine::StateInfo& state) override;
};
