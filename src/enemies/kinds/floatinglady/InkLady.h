#pragma once
#include "enemies/attacks/BeamAudio.h"
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/EnemyStates.h"
#include "enemies/kinds/floatinglady/FloatingLady.h"

class BossHomingLaserAttack;
class ZadudIdevBeamAttack;

// She draws a beam after the player, once at each place. While it lasts no hit makes her flinch.
class InkLady : public FloatingLady {
  COMPONENT(InkLady, FloatingLady)
  static constexpr float kWarningSeconds = 0.55f;

  float BeamAttackTime = 2;  // authored: seconds, with the warning

  engine::Ref<BossHomingLaserAttack> Attack;

 protected:
  void OnAwake() override;
  void Die() override;
};

class InkLadyAnimatorInjector : public FloatingLadyAnimatorInjector {
  COMPONENT(InkLadyAnimatorInjector, FloatingLadyAnimatorInjector)
  void TeleportOut() override;
  void Attack() override;
  void Death() override;
  void Hurt() override;

  void LaunchBeam();
  void LookAtTarget();
  void SetBeamPosition();

 private:
  InkLady& Lady() const { return BodyAs<InkLady>(); }
  engine::Sequence CheckIfDeadBeforeFiring(float warningDelay);
};

// Holds "FIRING" for as long as the beam burns; leaving it ends her series.
class InkLadyAttackLoopBehaviour : public EnemyStateBehaviour {
  DESCRIBED(InkLadyAttackLoopBehaviour, EnemyStateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;

 private:
  static constexpr engine::AnimatorId Firing = "FIRING";
  static engine::Sequence StopFiringAfter(float seconds, engine::Ref<engine::Animator> animator);
};

// Deals her contact damage, and hands her Strength to the beam.
class FloatingLadyAttack : public EnemyAttack {
  COMPONENT(FloatingLadyAttack, EnemyAttack)
  engine::Ref<ZadudIdevBeamAttack> BeamAttack;  // authored; may be empty

 protected:
  void OnStart() override;
};

class InkLadyAudio : public MeltedLadyAudio {
  COMPONENT(InkLadyAudio, MeltedLadyAudio)
  static constexpr const char *BeamFireEventKey = "InkLadyBeamFire", *AppearingEventKey = "InkLadyAppearing",
                              *DisappearingEventKey = "InkLadyDisappearing", *DeathEventKey = "InkLadyDeath",
                              *MeltedLadyDamage = "InkLadyHit";

  void PlayBeamCharge(engine::EventInstance& instance);
};

class InkLadyBeamAudio : public BeamAudio {
  COMPONENT(InkLadyBeamAudio, BeamAudio)
  void PlayBeamCharge() override;

 protected:
  void Wake() override;

 private:
  engine::Ref<InkLadyAudio> _audio;
};
