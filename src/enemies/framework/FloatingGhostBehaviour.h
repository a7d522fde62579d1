#pragma once
#include <optional>

#include "enemies/framework/EnemyBehaviour.h"

class FloatingGhost;
class FloatingGhostAnimatorInyector;

// The tasks and conditions for the trees of all floating ghosts. Chase ignores its argument.
class FloatingGhostBehaviour : public EnemyBehaviour {
  COMPONENT(FloatingGhostBehaviour, EnemyBehaviour)
  // Authored.
  float MinTargetDistance = 1;  // units; within it the ghost comes no nearer, and may shoot
  float Speed = 5;              // units a second

  engine::Ref<FloatingGhostAnimatorInyector> AnimatorInyector;
  bool IsAwake = false, IsAppear = false, Asleep = false, IsRamming = false;

  virtual void Appear(float time) = 0;
  virtual void Disappear(float time) = 0;
  virtual void SetAsleep();
  virtual void HurtDisplacement(engine::Object* attackingEntity);  // is pushed away from it
  float GetDistanceToTarget();                                     // 1000 without a target
  virtual bool IsTargetInsideShootingRange() { return GetDistanceToTarget() < MinTargetDistance; }
  bool CanShoot();  // never from outside the picture
  bool AttackOnCooldown() const { return _time < _attackTime; }

 protected:
  FloatingGhost& Ghost() const;
  bool CanChase() const;
  bool FadesInToChase();  // does so if it is not yet opaque and not yet chasing
  void SetColliderScale();
  void ShowTrail(bool shown);
  virtual void OnLerpStop();

  void OnAwake() override;
  void OnStart() override;

  float _time = 0, _attackTime = 0;  // seconds: the next attack begins when _time reaches _attackTime

 private:
  void OnEntityDie();
};

// A ghost that glides after the player and rams him at random intervals. When he dies, it fades and returns to Origin.
class RammingGhostBehaviour : public FloatingGhostBehaviour {
  COMPONENT(RammingGhostBehaviour, FloatingGhostBehaviour)
  // Authored.
  float ChasingElongation = 0.5f;  // seconds by which its glide is smoothed
  float MaxDistanceToOrigin = 10;
  float MinRndTimeAttack = 3, MaxRndTimeAttack = 6;  // seconds between two attacks
  float AttackSpeed = 10;                            // units a second

  glm::vec3 Origin{0};  // where it started, unless its tree sets another
  bool IsOutReach = false, IsBackToOrigin = false;

  void Disappear(float time) override;
  void SetAsleep() override;
  void SetRndTimeAttack();
  void MoveToOrigin();

 protected:
  void Materialize(float time);  // unless it has appeared already
  void WatchWhileAwake();
  bool RunRamTimer();  // true when it runs out; then IsAttacking is set if the ghost is seen
  void GlideTo(glm::vec2 point, float maxSpeed);
  bool PreparesRam();  // false while a ram is under way
  void Ram(glm::vec3 direction, float distance);
  std::optional<EntityOrientation> TurnTowards(glm::vec3 targetPos) const;  // none for a point within 1 unit
  void OnLerpStop() override;

  void OnStart() override;

 private:
  engine::Sequence FadeToOrigin();

  glm::vec3 _velocity{0};
};
