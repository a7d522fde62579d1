#pragma once
#include "engine/animation/Animator.h"
#include "entities/Hit.h"

class Entity;

// Beside the animator of an enemy: receives what its clips say at their frames.
class EnemyAnimatorInyector : public engine::Component {
  COMPONENT(EnemyAnimatorInyector, engine::Component)
  enum class BooleanParameter { True, False };

  engine::Ref<Entity> OwnerEntity;  // authored; none: the one above
  engine::Ref<engine::Animator> EntityAnimator;

  void SetVulnerable(BooleanParameter parameter);
  void SetCurrentDamageType(DamageType damageType);  // of its blows from now on
  void SetVulnerableTrue();                          // for as long as its VulnerablePeriodTrait says
  void AttackAnimationEvent();                       // the weapon strikes now
  void ResetCoolDownAttack();                        // it rests anew before the next attack
  void Dispose();                                    // the body is gone

 protected:
  virtual void OnAwake() {}
  virtual void OnStart() {}
  virtual void OnUpdate() {}

  void Wake() override;
  void Begin() override;
  void Tick() override { OnUpdate(); }
};
