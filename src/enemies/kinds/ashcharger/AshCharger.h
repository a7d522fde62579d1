#pragma once
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyBehaviour.h"
#include "enemies/framework/EnemyStates.h"
#include "enemies/framework/MindState.h"
#include "enemies/framework/WalkingEnemy.h"
#include "entities/audio/EntityAudio.h"

class BossDashAttack;
namespace engine {
class Particles;
}

// A bearer of ash behind a furnace door, whom the caster summons. He waits until the player is before him, charges
// once, and falls apart.
class AshCharger : public WalkingEnemy {
  COMPONENT(AshCharger, WalkingEnemy)
  AshCharger() { hitSteps = {HitStep::Guard, HitStep::Hurt, HitStep::Death, HitStep::Flash, HitStep::Sleep}; }

 protected:
  void Guarded(const Hit& hit) override { SleepTimeByHit(hit); }
};

class AshChargerBehaviour : public EnemyBehaviour {
  COMPONENT(AshChargerBehaviour, EnemyBehaviour)
  // Authored.
  engine::Ref<BossDashAttack> dashAttack;
  engine::Ref<engine::Particles> particles;  // authored for a charge to the left

  bool TargetIsDead = false;

  bool TargetIsInFront();
  float GetDirFromOrientation() const;
  void Attack() override;
  void StopMovement() override { Halt(); }
  void Wander() override {}
  void Death() override;

 protected:
  void OnStart() override;
  void OnPlayerDead() override;

 private:
  static constexpr float kChargeDistance = 12;
  static constexpr float kSlowestRun = 0.5f, kFastestRun = 3;  // speeds of the animator

  void OnDashAdvanced(float progress);
  void OnDashFinished();
};

class AshChargerAppearState : public State {
 public:
  float appearSeconds = 0.5f;
  void Update() override;

 private:
  float _counter = 0;  // never reset: he appears only once
};

class AshChargeWaitingState : public MindState<AshChargerBehaviour> {
 public:
  void Update() override;
};

class AshChargerAttackState : public MindState<AshChargerBehaviour> {
 public:
  void OnStateEnter() override;
};

class AshChargerAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(AshChargerAnimatorInyector, EnemyAnimatorInyector)
  void SetSpeed(float speed) { EntityAnimator->speed = speed; }
  void AnimationEvent_DisableEntity() { Dispose(); }
};

// Has no sounds of its own: his clips name event paths with PlaySound.
SUBCLASS(AshChargerAudio, EntityAudio)
SUBCLASS(AshChargerDeathBehaviour, GenericDeathDestructionBehaviour)
