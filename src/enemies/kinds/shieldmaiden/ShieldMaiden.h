#pragma once
#include <array>

#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyStates.h"
#include "enemies/framework/TreeWalkerBehaviour.h"
#include "entities/audio/EntityAudio.h"

class MotionLerper;
class ShieldMaidenAnimatorInyector;

// A guard of the town, who patrols behind a tall shield. It is down only while she thrusts her spear, and while she
// reels from a parry. She keeps out of other enemies' way.
class ShieldMaiden : public WalkingEnemy {
  COMPONENT(ShieldMaiden, WalkingEnemy)
  ShieldMaiden() { gravityScaleOnceLanded = 1; }

  engine::ContactFilter filter;  // authored: finds the hurt boxes of other enemies

  bool IsOverlappingOtherEnemies() { return OverlappedEnemy(); }

 protected:
  void OnAwake() override;
  void LateTick() override;  // pushes her away from an enemy that she overlaps, but not over an edge
  void TakeHit(const Hit& hit) override;
  void Guarded(const Hit& hit) override;

 private:
  Enemy* OverlappedEnemy();

  engine::Ref<::MotionLerper> MotionLerper;
  std::array<engine::Ref<engine::Collider>, 10> contacts;
  float _pushedWay = 0;  // 1 to the right, -1 to the left
};

class ShieldMaidenBehaviour : public TreeWalkerBehaviour {
  COMPONENT(ShieldMaidenBehaviour, TreeWalkerBehaviour)
  ShieldMaidenBehaviour() { turning = Turning::AtOnce; }

  float maxParryTime = 2;  // authored: seconds that she reels

  bool CanAttack() const { return _currentAttackLapse >= AttackCoolDown; }
  bool IsBeingParried() const { return _parryTime > 0; }
  bool IsOnWaitingPeriod() const { return _waitPeriod > 0; }
  bool CanSeeZerizazu() { return CanSeeTarget(); }
  float GetRandomAttackLapse() const;  // below 0, so that her attacks are not evenly spaced

  void Wander() override;
  using TreeWalkerBehaviour::Chase;
  void Chase(glm::vec3 position);
  void Attack() override;
  void SetRandomWait();
  void ToggleShield(bool active) { Entity->IsGuarding = active; }

  void OnShieldHit() { _currentAttackLapse = 0; }
  void OnBouncedBackByOverlapping();
  void Parry() override;
  void Execution() override;
  void Alive() override;

 protected:
  void Tick() override;

 private:
  ShieldMaidenAnimatorInyector& Driver() const;
  void CountParry();

  float _parryTime = 0, _waitPeriod = 0;  // seconds left
  double _lastDirectionChange = 0;        // game time of the last turn on patrol
};

class ShieldMaidenAttack : public WeaponAttack {
  COMPONENT(ShieldMaidenAttack, WeaponAttack)
  ShieldMaidenAttack() { buildsHitOnce = true; }

  using WeaponAttack::CurrentWeaponAttack;
  void CurrentWeaponAttack() override;
};

class ShieldMaidenWeapon : public MeleeWeapon {
  COMPONENT(ShieldMaidenWeapon, MeleeWeapon)
  void Attack(Hit weapondHit) override;
};

class ShieldMaidenAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(ShieldMaidenAnimatorInyector, EnemyAnimatorInyector)
  void ActivateShieldAnimationEvent() { BehaviourAs<ShieldMaidenBehaviour>().ToggleShield(true); }
  void Parry() { Set("PARRY", true); }
  void ParryRecover() { Set("PARRY", false); }
  void StopAll() { Play("Idle"); }
  void Recover() { Set("RECOVER", true); }
};

class ShieldMaidenAudio : public EntityAudio {
  COMPONENT(ShieldMaidenAudio, EntityAudio)
  static constexpr const char *FootstepEventKey = "ShieldMaidenFootstep", *DeathEventKey = "ShieldMaidenDeath",
                              *AttackEventKey = "ShieldMaidenAttack", *HitShieldEventKey = "ShieldMaidenHitShield";
};

// These two lower the shield; only a clip's ActivateShieldAnimationEvent raises it again.
class ShieldMaidenAttackBehaviour : public GenericEnemyAttackBehaviour {
  DESCRIBED(ShieldMaidenAttackBehaviour, GenericEnemyAttackBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo& state) override;
};

class ShieldMaidenParryBehaviour : public EnemyStateBehaviour {
  DESCRIBED(ShieldMaidenParryBehaviour, EnemyStateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
};

SUBCLASS(ShieldMaidenDeathBehaviour, GenericDeathDestructionBehaviour)
