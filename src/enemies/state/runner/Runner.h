#pragma once
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyAttack.h"
#include "enemies/framework/WalkingEnemy.h"
#include "entities/EntityAudio.h"

class ContactDamage;
class StateMachine;
class VisionCone;

// A flagellant who stands about until he sees the player. Then he runs into him, again and again.
class Runner : public WalkingEnemy {
  COMPONENT(Runner, WalkingEnemy)
  Runner() { hitSteps = {HitStep::Execution, HitStep::Hurt, HitStep::Death, HitStep::Flash}; }

  engine::Ref<::VisionCone> VisionCone;
  engine::Ref<::StateMachine> StateMachine;
  engine::Ref<::ContactDamage> ContactDamage;

 protected:
  void OnAwake() override;
};

// Hurts whoever stays inside him once a second, after the first touch.
class RunnerAttack : public EnemyAttack {
  COMPONENT(RunnerAttack, EnemyAttack)
 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  static constexpr float kRest = 1;
  engine::Ref<engine::Referable> damageableTarget;  // whom he touched last
  float contactDamageCoolDown = kRest;
};

class RunnerAnimatorInjector : public EnemyAnimatorInyector {
  COMPONENT(RunnerAnimatorInjector, EnemyAnimatorInyector)
};

class RunnerAudio : public EntityAudio {
  COMPONENT(RunnerAudio, EntityAudio)
  std::string ScreamEventKey;  // authored: the path of the event

  void PlayScream();
  void StopScream() { StopEvent(_screamEventInstance); }
  void SetScreamParam(float value) { _screamEventInstance.SetParameter("Moves", value); }
  void PlayDeath();

 protected:
  void Gone() override { StopScream(); }

 private:
  engine::EventInstance _screamEventInstance;
};
