#pragma once
#include <optional>

#include "enemies/framework/Enemy.h"
#include "enemies/framework/EnemyBehaviour.h"

class EnemyAnimatorInyector;
class EntityExecution;
class EntityMotionChecker;
class NPCInputs;
class SmartPlatformCollider;
class VisionCone;

// The body of whoever walks: it lands where it was put, and can be beaten into a stun that offers the finishing move.
class WalkingEnemy : public Enemy {
  COMPONENT(WalkingEnemy, Enemy)
  engine::Ref<EnemyAnimatorInyector> AnimatorInyector;
  engine::Ref<NPCInputs> Input;
  engine::Ref<SmartPlatformCollider> Collider;
  engine::Ref<EntityMotionChecker> MotionChecker;
  engine::Ref<EntityExecution> EntExecution;
  engine::Ref<::VisionCone> VisionCone;

  using Enemy::GetStun;
  void GetStun(const Hit& hit) override;
  void SetPositionAtStart() override;

 protected:
  std::optional<float> gravityScaleOnceLanded;  // none: as it was authored

  void OnAwake() override;
  void OnEnable() override;  // it lands anew, and can be hit again
  void OnUpdate() override;
  void Die() override;
};

// The mind of whoever walks. Its steps are put together by a behaviour tree, by states or by an update of its own.
class WalkingBehaviour : public EnemyBehaviour {
  COMPONENT(WalkingBehaviour, EnemyBehaviour)

  // How it turns towards its target.
  enum class Turning {
    Animated,  // first the animation of the turn, which flips the picture when it ends
    AtOnce,
    Lazy  // at once, but not for a target that is less than a step away
  };

  // Authored.
  float ActivationDistance = 0;  // so near it wakes; 0: somebody else wakes it
  float MaxVisibleHeight = 2;    // above or below; only for those without a VisionCone
  float MinAttackDistance = 2;
  float AttackCoolDown = 2;

  bool Awaken = false;

  // ---- for trees
  void Idle() override { StopMovement(); }
  using EnemyBehaviour::Chase;
  void Chase(glm::vec3 position);
  void Attack() override;  // if it has rested for long enough since the last time
  void StopMovement() override;
  void LookAtTarget(glm::vec3 targetPos) override;
  bool TargetCanBeVisible();
  void ResetCoolDown() { _currentAttackLapse = 0; }
  void Damage() override {}

  virtual void Death();
  void Execution() override;
  void Alive() override;

 protected:
  // ---- what a kind is like; it says so when it is made
  Turning turning = Turning::Animated;
  bool stunCountsAsParry = true;     // GotParry holds during a stun
  bool comesRoundAtHalfLife = true;  // from a stun

  void OnUpdate() override;
  void Walk();
  void SetAnimator(engine::AnimatorId parameter, bool value);
  virtual void EnableAttack(bool enable);  // while it is stunned it hurts nobody

  WalkingEnemy& Body() const;
  float _currentAttackLapse = 0;  // since the last attack; it stands still during one

 private:
  void Show(bool shown);
};
