#pragma once
#include "engine/animation/Animator.h"
#include "entities/combat/Hit.h"

class Entity;

// Beside the animator of an enemy: tells it what the mind has decided, and receives what its clips say at their frames.
class EnemyAnimatorInyector : public engine::Component {
  COMPONENT(EnemyAnimatorInyector, engine::Component)
  enum class BooleanParameter { True, False };

  engine::Ref<Entity> OwnerEntity;  // authored; none: the one above
  engine::Ref<engine::Animator> EntityAnimator;

  // ---- for the mind; harmless without an animator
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
  void SetCurrentDamageType(DamageType damageType);  // of its blows from now on
  void SetVulnerableTrue();                          // for as long as its VulnerablePeriodTrait says
  void AttackAnimationEvent();                       // the weapon strikes now
  void ResetCoolDownAttack();                        // it rests anew before the next attack
  void Dispose();                                    // the body is gone
  void DisposeEnemy() { Dispose(); }

 protected:
  static constexpr engine::AnimatorId Turn = "TURN", WalkParam = "WALK", AttackParam = "ATTACK", DeathParam = "DEATH";

  virtual void OnAwake() {}
  virtual void OnStart() {}
  virtual void OnUpdate() {}

  void Wake() override;
  void Begin() override;
  void Tick() override { OnUpdate(); }
};
