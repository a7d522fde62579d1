#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyStates.h"
#include "enemies/framework/HeavyWalker.h"
#include "entities/audio/EntityAudio.h"

class BishopAnimatorInyector;

// A dead prelate who hovers above the floor, gathers speed as he chases, and thrusts with a spear that can be blocked
// but not parried. His behaviour tree is enemies/bishop.
class Bishop : public HeavyWalker {
  COMPONENT(Bishop, HeavyWalker)
  Bishop();
  void HitDisplacement(const glm::vec3& enemyPos, DamageType) override;
};

class BishopBehaviour : public EnemyBehaviour {
  COMPONENT(BishopBehaviour, EnemyBehaviour)
  // Authored.
  float MaxSpeed = 3, MinSpeed = 1;  // units a second, chasing and wandering
  float MinDistanceToTarget = 2;     // units; only the tree reads it
  float HurtDisplacement = 1;        // units that a hit pushes him
  float WanderingTime = 0;           // seconds after which CanTurn holds

  bool RequestTurning = false;  // the last LookAtTarget found the target behind him

  bool IsBlock() const { return Entity && !CanWalk(); }
  bool CanTurn() const { return _currentWanderingTime >= WanderingTime; }
  bool IsExecuted() const { return Entity->IsStunt; }

  void Wander() override;
  void Chase(engine::Object*) override;  // the way he faces
  void Attack() override;
  void LookAtTarget(glm::vec3 targetPos) override;
  void TurnAround();
  void StopMovement() override;  // a tween of his speed runs on
  void Damage() override;        // pauses the tree, which the hurt state resumes
  void HitDisplacement(glm::vec3 attakingEntityPos);
  void Execution() override;
  void Alive() override;

 protected:
  void OnStart() override;

 private:
  static constexpr float HurtAnimDuration = 0.55f;
  static constexpr float kSlowingSeconds = 1, kQuickestSpeedUp = 0.5f, kSlowestSpeedUp = 5.5f;

  BishopAnimatorInyector& Driver() const;
  void TweenSpeed(float speed, float seconds);
  void OnDeath();

  float _currentWanderingTime = 0;                // since his last turn
  bool _isMaxSpeed = false, _isMinSpeed = false;  // the tween that was started last
};

class BishopAttack : public WeaponAttack {
  COMPONENT(BishopAttack, WeaponAttack)
  BishopAttack() { buildsHitOnce = true; }

 protected:
  Hit WeaponHit() const override;
};

SUBCLASS(BishopSpear, MeleeWeapon)

class BishopAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(BishopAnimatorInyector, EnemyAnimatorInyector)
  static constexpr engine::AnimatorId ChasingParam = "CHASING", Hurt = "HURT";

  void Chasing(bool isChasing);
  void Attack();
  void Damage();
  void Idle();
  void Death() override;

  void SpearAttack();  // for the clip
};

// He hums while he hovers in place or wanders, and howls while he chases.
class BishopAudio : public EntityAudio {
  COMPONENT(BishopAudio, EntityAudio)
  static constexpr const char *AttackEventKey = "BishopAttack", *FloatingEventKey = "BishopFloating",
                              *DeathEventKey = "BishopDeath", *ChasingEventKey = "BishopChasing";
  void StopAll();

 protected:
  void OnStart() override;
  void OnUpdate() override;
  void OnDisable() override { StopAll(); }

 private:
  void LoopDuring(engine::AnimatorId state, const char* key);
};

// ---- the states of his graph

// Turns him when the state begins; the sprite follows when it ends.
class BishopTurnBehaviour : public EnemyTurnBehaviour {
  DESCRIBED(BishopTurnBehaviour, EnemyTurnBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo& state) override;
};

class BishopHurtBehaviour : public EnemyStateBehaviour {
  DESCRIBED(BishopHurtBehaviour, EnemyStateBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};

SUBCLASS(BishopDeathBehaviour, GenericDeathDestructionBehaviour)
