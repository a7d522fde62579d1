#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/WalkingEnemy.h"
#include "entities/audio/EntityAudio.h"

class ContactDamage;
class RunnerAnimatorInjector;

// A pilgrim with a scourge. He stands until he sees the player, and then runs him down.
class Runner : public WalkingEnemy {
  COMPONENT(Runner, WalkingEnemy)
  Runner() { hitSteps = {HitStep::Execution, HitStep::Hurt, HitStep::Death, HitStep::Flash}; }

  engine::Ref<RunnerAnimatorInjector> AnimatorInjector;
  engine::Ref<::ContactDamage> ContactDamage;

 protected:
  void OnAwake() override;
  void OnEnable() override;  // he lands again, and his hurt box is switched on
};

// Repeats the contact hit every second while the player overlaps him.
class RunnerAttack : public EnemyAttack {
  COMPONENT(RunnerAttack, EnemyAttack)
 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  static constexpr float kBetweenHits = 1;
  engine::Ref<ContactDamage> _touch;
  engine::Ref<engine::Referable> damageableTarget;  // what his ContactDamage hit last
  float contactDamageCoolDown = kBetweenHits;
};

class RunnerAnimatorInjector : public EnemyAnimatorInyector {
  COMPONENT(RunnerAnimatorInjector, EnemyAnimatorInyector)
  void Run(bool run) { Set(Run1, run); }
  void Scream() { Play("Scream"); }
  void TurnAround() override;
  void Death() override;  // also turns him to the player
  void EndSlide();        // an event of the death clip: stops him

 protected:
  void OnUpdate() override;  // sets "SLIDING" while he moves

 private:
  static constexpr engine::AnimatorId Around = "TURN_AROUND", Turning = "TURNING", Run1 = "RUN";
  void SetPlayerOrientation();
};

class RunnerAudio : public EntityAudio {
  COMPONENT(RunnerAudio, EntityAudio)
  static constexpr const char *RunEventKey = "RunnerRun", *SlideEventKey = "RunnerSlide",
                              *DeathEventKey = "RunnerDeath";
  std::string ScreamEventKey;  // authored: an event path
};
