/*
 * Declares the classes between his animation graph and the rest of him: a driver that writes to
 * the graph, receivers for the events in his clips, and a behaviour for each state that needs one.
 * Decisions flow in through the driver, while events and states write back flags such as
 * IsAttacking, IsChasing and IsAttackWindowOpen. The states find the body through the animator
 * they are given, and keep no data of their own here.
 */
#pragma once
#include "enemies/framework/Patroller.h"
#include "entities/EntityAnimationEvents.h"

class Acolyte;

class AcolyteAnimatorInyector : public PatrollerAnimatorInyector {
  COMPONENT(AcolyteAnimatorInyector, PatrollerAnimatorInyector)
  void Chase(engine::Object* targetPosition);
  void StopChasing();  // plays "Stop Running" once after Chase
  // Only sets the parameter; the wound itself is dealt with in Acolyte::TakeBlow.
  void Damage() { Set(HurtParam, true); }
  void Dead();

 private:
  // Set by Chase and taken back by StopChasing, so that stopping without a chase before it plays
  // nothing.
  bool _chasing = false;
};

// The events of his attack, hurt and death clips.
class AcolyteAttackAnimations : public AttackAnimationsEvents {
  COMPONENT(AcolyteAttackAnimations, AttackAnimationsEvents)
  float attackDisplacement = 0;  // authored: the length of the attack step, times the lerper's distance
  // AcolyteAttackBehaviour clears it on entering the next swing.
  bool ReboundAttack = false;    // he has rebounded from this swing, and steps no further

  // The clip calls this pair around the part of the swing that can hurt.
  void EnableAttackFlag() { SetAttackWindow(true); }
  void DisableAttackFlag() { SetAttackWindow(false); }
  void CurrentWeaponAttack(DamageType damageType) override;
  void AttackDisplacement();
  // Ends the step by making the body kinematic, as leaving the attack state does.
  void StopAttackDisplacement();
  void Rebound() override;  // backs off from a player whom he has pinned to a wall
  void WeaponBlowUp(float) override {}
  // Does nothing, but is listed among the CALLS, so that a clip can name it.
  void GetCurrentPlayerPosition() {}

  void PlayChargeAttack() { SoundIfVisible("PlayChargeAttack"); }
  // The method's name is what the clip calls, the string is a row in AcolyteAudio's table. The two
  // differ here and in PlayOverhrow, so a change to either must keep its own partner in step.
  void PlayReleaseChargeAttack() { SoundIfVisible("PlayReleaseAttack"); }
  void PlayOverhrow() { SoundIfVisible("PlayOverthrow"); }
  void PlayDeathOnCliffLede() { SoundIfVisible("PlayDeathOnCliffLede"); }
  void PlayDeath() { SoundIfVisible("PlayDeath"); }
  void PlayVaporizationDeath() { SoundIfVisible("PlayVaporizationDeath"); }

 protected:
  void Wake() override;

 private:
  void SetAttackWindow(bool open);
  bool PinsPlayer() const;
  void SoundIfVisible(std::string_view operation);

  // Found in Wake by searching upwards, since these events may sit on a child of the body. The
  // other methods use it without a null test.
  engine::Ref<Acolyte> _acolyte;
};

class AcolyteMoveAnimations : public PatrollerMoveAnimations {
  COMPONENT(AcolyteMoveAnimations, PatrollerMoveAnimations)
  void PlayStopRunning() { SoundOnCamera("PlayStopRunning"); }
  void PlayLanding() { SoundOnCamera("PlayLanding"); }
};

// ---- the states of his graph

class AcolyteIdleBehaviour : public EnemyStateBehaviour {
  DESCRIBED(AcolyteIdleBehaviour, EnemyStateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override {
    // Clears the flag on the way into a resting state, whichever state he comes from; walking and
    // running inherit this.
    Body(animator).IsAttacking = false;
  }
};

SUBCLASS(AcolyteWalkBehaviour, AcolyteIdleBehaviour)

class AcolyteRunningBehaviour : public AcolyteIdleBehaviour {
  // Sets IsChasing on each update but doesn't clear it on leaving. That is left to
  // AcolyteStopRunningBehaviour, so the flag lasts from the run into the braking.
  DESCRIBED(AcolyteRunningBehaviour, AcolyteIdleBehaviour)
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) override { Body(animator).IsChasing = true; }
};

class AcolyteStopRunningBehaviour : public EnemyStateBehaviour {
  DESCRIBED(AcolyteStopRunningBehaviour, EnemyStateBehaviour)
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) override { Body(animator).IsChasing = true; }
  // The end of a chase, as far as the body's flag goes.
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override { Body(animator).IsChasing = false; }
};

// Entering caps the animator's speed at 1, so a swing never plays at the faster pace that a parry
// sets.
class AcolyteAttackBehaviour : public EnemyStateBehaviour {
  DESCRIBED(AcolyteAttackBehaviour, EnemyStateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};

// A heavy hit pushes him back, unless a wall is behind him.
class AcolyteHurtBehaviour : public EnemyHurtBehaviour {
  DESCRIBED(AcolyteHurtBehaviour, EnemyHurtBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo& state) override;
  // Keeps IsWeaponBlowingUp false for as long as he is hurt, whatever the broken-off swing left in
  // it.
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) override;
};

// Takes him off the layer "Enemy"; GetUpStateBehaviour puts him back.
class AcolyteOverthrowBehaviour : public EnemyHurtBehaviour {
  DESCRIBED(AcolyteOverthrowBehaviour, EnemyHurtBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo& state) override;
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo&) override;
};

// The layer comes back on leaving this state, not on entering, so he is still off it while he gets
// up.
class GetUpStateBehaviour : public EnemyHurtBehaviour {
  DESCRIBED(GetUpStateBehaviour, EnemyHurtBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo& state) override;
};

class AcolyteDeathBehaviour : public EnemyStateBehaviour {
  // The speed must be above 0 here: on an animator left standing still, the clip would never reach
  // the point at which OnStateUpdate removes him.
  DESCRIBED(AcolyteDeathBehaviour, EnemyStateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override { animator.speed = 1; }
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) override;
};

// His body stays, on the clip's last pose.
class AcolyteDeathEdgeBehaviour : public EnemyStateBehaviour {
  DESCRIBED(AcolyteDeathEdgeBehaviour, EnemyStateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
  // Stops the animator near the clip's end instead of destroying him, unlike
  // AcolyteDeathBehaviour.
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) override;
};
