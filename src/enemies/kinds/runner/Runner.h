#pragma once
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/WalkingEnemy.h"
#include "entities/audio/EntityAudio.h"

class ContactDamage;
class RunnerAnimatorInjector;
class RunnerAudio;
class StateMachine;

// A pilgrim with a scourge. He stands until he sees the player, and then runs him down.
class Runner : public WalkingEnemy {
  COMPONENT(Runner, WalkingEnemy)
  Runner() { hitSteps = {HitStep::Execution, HitStep::Hurt, HitStep::Death, HitStep::Flash}; }

  engine::Ref<RunnerAudio> Audio;
  engine::Ref<RunnerAnimatorInjector> AnimatorInjector;
  engine::Ref<::StateMachine> StateMachine;
  engine::Ref<::ContactDamage> ContactDamage;

 protected:
  void OnAwake() override;
  void Die() override;
};

// Whoever stays inside him is hurt again and again.
class RunnerAttack : public EnemyAttack {
  COMPONENT(RunnerAttack, EnemyAttack)
 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  static constexpr float kBetweenHits = 1;
  engine::Ref<ContactDamage> _touch;
  engine::Ref<engine::Referable> damageableTarget;  // who touched him last
  float contactDamageCoolDown = kBetweenHits;
};

class RunnerAnimatorInjector : public EnemyAnimatorInyector {
  COMPONENT(RunnerAnimatorInjector, EnemyAnimatorInyector)
  void Run(bool run) { Set(Run1, run); }
  void Scream() { Play("Scream"); }
  void TurnAround() override;
  void Death() override;  // with his face to the player
  void EndSlide();        // for the clip in which he falls

 protected:
  void OnUpdate() override;  // he braces his feet for as long as he slides

 private:
  static constexpr engine::AnimatorId Around = "TURN_AROUND", Turning = "TURNING", Run1 = "RUN";
  void SetPlayerOrientation();
  Runner& Body() const { return static_cast<Runner&>(*OwnerEntity); }
};

class RunnerAudio : public EntityAudio {
  COMPONENT(RunnerAudio, EntityAudio)
  static constexpr const char *RunEventKey = "RunnerRun", *SlideEventKey = "RunnerSlide",
                              *DeathEventKey = "RunnerDeath";
  std::string ScreamEventKey;  // authored: an event's path

  void PlayScream();
  void StopScream() { StopHeld(kScream); }
  void SetScreamParam(float value) { Held(kScream).SetParameter(MoveParameterKey, value); }

 private:
  static constexpr std::string_view kScream = "scream";
};
