#pragma once
#include "engine/animation/Animator.h"
#include "entities/combat/Hit.h"

class EnemyBehaviour;
class Entity;

// An enemy's animator driver, on the animator's object. The behaviour sets parameters through it, and it receives the
// clips' events.
class EnemyAnimatorInyector : public engine::Component {
  COMPONENT(EnemyAnimatorInyector, engine::Component)
  enum class BooleanParameter { True, False };

  engine::Ref<Entity> OwnerEntity;  // authored; if empty, the nearest Entity above
  engine::Ref<engine::Animator> EntityAnimator;

  // ---- for the behaviour; they do nothing without an animator
  void Walk() { Set(WalkParam, true); }
  void Stop() { Set(WalkParam, false); }
  void Attack() { Set(AttackParam, true); }
  virtual void TurnAround() { Set(Turn, true); }
  virtual void Death() { Set(DeathParam, true); }
  void ParryReaction() { Play("Parry"); }
  void Set(engine::AnimatorId parameter, bool value);  // a flag or a trigger
  void Play(engine::AnimatorId state);

  // ---- for the clips
  void SetVulnerable(BooleanParameter parameter);
  void SetCurrentDamageType(DamageType damageType);  // of its AreaAttack from now on
  void SetVulnerableTrue();                          // for as long as its VulnerablePeriodTrait says
  void AttackAnimationEvent();                       // the weapon strikes now
  void ResetCoolDownAttack();                        // calls the behaviour's ResetCoolDown
  void Dispose();                                    // deactivates the enemy's object
  void DisposeEnemy() { Dispose(); }

 protected:
  static constexpr engine::AnimatorId Turn = "TURN", WalkParam = "WALK", AttackParam = "ATTACK", DeathParam = "DEATH";

  template <class T>
  T& BodyAs() const {
    return static_cast<T&>(*OwnerEntity);
  }
  template <class T>
  T& BehaviourAs() const {
    return static_cast<T&>(*OwnerBehaviour());
  }
  EnemyBehaviour* OwnerBehaviour() const;

  virtual void OnAwake() {}
  virtual void OnStart() {}
  virtual void OnUpdate() {}

  void Wake() final;
  void Begin() final;
  void Tick() final { OnUpdate(); }
};
