/*
 * Declares the pontiff's body, the wrapper around his animator, his sounds, and the code that his
 * animation states run. Control goes round in a circle: the brain and its actions raise flags
 * through the animator wrapper, the animator changes state, and the state behaviours call back
 * into the brain through the events controller beside the animator. The flags and the state shown
 * are separate things, so code that depends on a pose has to ask for the state rather than for the
 * flag.
 */
#pragma once
#include "bosses/framework/BossAudio.h"
#include "bosses/framework/BossBody.h"
#include "bosses/framework/HurtBoxBehaviour.h"
#include "enemies/attacks/LastingAttacks.h"
#include "enemies/framework/EnemyAnimatorInyector.h"

class RazoridIdurBossBehaviour;

// The husk pontiff. His place is his head: the body hangs more than four units below it.
class RazoridIdurBoss : public BossBody {
  COMPONENT(RazoridIdurBoss, BossBody)
  RazoridIdurBoss();

  RazoridIdurBossBehaviour& Behaviour() const;
  void DamageFlash() { ShowBlink(); }

 protected:
  void TakeHit(const Hit& hit) override;
};

class RazoridIdurBossAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(RazoridIdurBossAnimatorInyector, EnemyAnimatorInyector)
  engine::Ref<engine::Animator> mainAnimator;  // authored

  void PlayDeath();
  // A flag stays up until it is cleared, here or by ResetAll, so each Play call below needs its
  // counterpart once the pose is over.
  void StopDeath() { SetDualBool(B_Death, false); }
  void PlayHide();  // drops a turn that has not begun
  void StopHide() { SetDualBool(B_Hide, false); }
  // Tells that hiding was asked for, which may be true before the animator has left its old state.
  // ComeOutOfHiding therefore checks this as well as the state shown.
  bool GetHide() const { return GetDualBool(B_Hide); }
  void PlayCharge() { SetDualBool(B_Charge, true); }
  void StopCharge() { SetDualBool(B_Charge, false); }
  void PlayShoot() { SetDualBool(B_Shoot, true); }
  void StopShoot() { SetDualBool(B_Shoot, false); }
  void PlayAltShoot() { SetDualBool(B_AltShoot, true); }
  void StopAltShoot() { SetDualBool(B_AltShoot, false); }
  void PlayCast() { SetDualBool(B_Cast, true); }
  void StopCast() { SetDualBool(B_Cast, false); }
  void PlayBeam() { SetDualBool(B_Beam, true); }
  void StopBeam() { SetDualBool(B_Beam, false); }
  void PlayTurn();
  bool IsTurnQeued() const { return GetDualBool(T_Turn); }
  // HIDE has to survive this call. WaitingPeriod may call PlayHide and then ResetAll straight
  // after it, so clearing HIDE here would cancel the hiding that was just asked for.
  void ResetAll();  // all flags but "HIDE"
  // Takes the name of a state, not of a flag. After PlayHide, "IDLE TO HIDE" comes first and
  // "HIDE" only when he is gone from view, so steps that must happen unseen wait for "HIDE".
  bool Shows(engine::AnimatorId state) const { return mainAnimator->IsName(state); }

  void SetDualBool(engine::AnimatorId id, bool value) { mainAnimator->Set(id, value); }
  bool GetDualBool(engine::AnimatorId id) const { return mainAnimator->Flag(id); }
  // A trigger is set as an ordinary bool, which lets ResetDualTrigger withdraw it before the
  // animator has acted on it.
  void SetDualTrigger(engine::AnimatorId id) { SetDualBool(id, true); }
  void ResetDualTrigger(engine::AnimatorId id) { SetDualBool(id, false); }

 private:
  // These are parameters of the animator and have to match its names exactly. "HIDE" names both a
  // parameter and a state, so the parameter goes to SetDualBool and the state to Shows.
  static constexpr engine::AnimatorId B_Death = "DEATH", B_Hide = "HIDE", B_Charge = "CHARGE", B_Shoot = "SHOOT",
                                      B_AltShoot = "ALT_SHOOT", B_Cast = "CAST", B_Beam = "BEAM", T_Turn = "TURN";
};

class RazoridIdurBossAudio : public BossAudio {
  COMPONENT(RazoridIdurBossAudio, BossAudio)
  static constexpr const char *RazoridIdur_VanishIn = "RazoridIdurVanishIn",
                              *RazoridIdur_VanishOut = "RazoridIdurVanishOut",
                              *RazoridIdur_Execution = "RazoridIdurExecution",
                              *RazoridIdur_TurnAround = "RazoridIdurTurnAround",
                              *RazoridIdur_ChargedBlast = "RazoridIdurChargedBlast",
                              *RazoridIdur_ChargedBlastNoVoice = "RazoridIdurChargedBlastNoVoice",
                              *RazoridIdur_AmbientPostCombat = "AmbientPostPontiffCombat", *CombatParameter = "Combat";

  void PlayVanishIn() { PlayOneShot_AUDIO(RazoridIdur_VanishIn); }
  void PlayVanishOut() { PlayOneShot_AUDIO(RazoridIdur_VanishOut); }
  void PlayTurnAround() { PlayOneShot_AUDIO(RazoridIdur_TurnAround); }
  void PlayExecution() { PlayOneShot_AUDIO(RazoridIdur_Execution); }
  void PlayChargedBlast() { PlayLocalized_AUDIO(RazoridIdur_ChargedBlast); }
  void PlayChargedBlastNoVoice() { PlayLocalized_AUDIO(RazoridIdur_ChargedBlastNoVoice); }
  // Goes through Play_AUDIO rather than as a one-shot, so that the same id can stop it later.
  // ResetCombat does so when a new try begins.
  void PlayAmbientPostCombat() { Play_AUDIO(RazoridIdur_AmbientPostCombat); }
  void StopAmbientPostCombat() { Stop_AUDIO(RazoridIdur_AmbientPostCombat); }
  static void StartCombatMusic() { SetMusic(CombatParameter, 1); }
  static void SetMusic(const char* parameter, float value);

  void PlayLocalized_AUDIO(const std::string& eventId);
};

// ---- a melee weapon, which none of his attacks uses

// Unused so far.
class RazoridIdurBossMeleeAttack : public ArmedAttack {
  COMPONENT(RazoridIdurBossMeleeAttack, ArmedAttack)
};

SUBCLASS(RazoridIdurBossWeapon, EnemyWeapon)  // Unused so far.

// ---- what the states of his animation do

// Beside the animator: forwards the calls of states and clips.
class RazoridIdurBossAnimationEventsController : public engine::Component {
  COMPONENT(RazoridIdurBossAnimationEventsController, engine::Component)
  // Authored.
  engine::Ref<RazoridIdurBossBehaviour> razoridIdurBossBehaviour;
  bool listenEvents = false;

  void Animation_DoActivateCollisions(bool activate);
  void Animation_DoActivateGuard(bool activate);
  void Animation_PlayOneShot(const std::string& eventId);
  void Animation_PlayAudio(const std::string& eventId);
  void Animation_StopAudio(const std::string& eventId);
  void Animation_FlipOrientation();
};

class RazoridIdurBossStateBehaviour : public engine::StateBehaviour {
  DESCRIBED(RazoridIdurBossStateBehaviour, engine::StateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;

 protected:
  // Derived states call through this without testing it, as the flip on exit does, so it has to be
  // set before the state is left.
  engine::Ref<RazoridIdurBossAnimationEventsController> eventsController;
};

// Makes the turn take effect when its state is left. While the clip plays, the orientation is
// still the old one, so code that runs during a turn must not take it for the new direction.
class RazoridIdurBossFlipOrientationAnimationBehaviour : public RazoridIdurBossStateBehaviour {
  DESCRIBED(RazoridIdurBossFlipOrientationAnimationBehaviour, RazoridIdurBossStateBehaviour)
  void OnStateExit(engine::Animator&, const engine::StateInfo&) override {
    eventsController->Animation_FlipOrientation();
  }
};

// The hurt box gets the value of collisionOnExit already at percentageToUse.
class RazoridIdurBossActivateCollisionAnimationBehaviour : public HurtBoxBehaviour {
  DESCRIBED(RazoridIdurBossActivateCollisionAnimationBehaviour, HurtBoxBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo& state) override;

 protected:
  void Switch(engine::Animator& animator, bool on) override;
};

// Switches something on at one share of each loop of its clip, and off at another. lastLoop outlives the state: later
// it switches in the first loop only, until it runs for more loops than ever before.
class RazoridIdurBossLoopMarksBehaviour : public RazoridIdurBossStateBehaviour {
  DESCRIBED(RazoridIdurBossLoopMarksBehaviour, RazoridIdurBossStateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo& state) override;
  void OnStateUpdate(engine::Animator&, const engine::StateInfo& state) override;

 protected:
  virtual void Mark(float /*fraction*/) {}

  // Once a loop has passed a mark, all later updates of that loop are past it too. These remember
  // that the switch was made, so that it is not repeated at each of them.
  bool _switchedOn = false, _switchedOff = false;  // in this loop

 private:
  // Starts below 0, so that the very first loop already counts as a new one.
  int lastLoop = -1;
};

class RazoridIdurBossActivateGuardAnimationBehaviour : public RazoridIdurBossLoopMarksBehaviour {
  DESCRIBED(RazoridIdurBossActivateGuardAnimationBehaviour, RazoridIdurBossLoopMarksBehaviour)
  // Authored.
  bool activatesGuard = false, deactivatesGuard = false;
  // Shares of one loop, to be held against the fraction that Mark receives.
  float percentageToActivateGuard = 0, percentageToDeactivateGuard = 0;

 protected:
  void Mark(float fraction) override;
};

class RazoridIdurBossAnimationAudioBehaviour : public RazoridIdurBossLoopMarksBehaviour {
  DESCRIBED(RazoridIdurBossAnimationAudioBehaviour, RazoridIdurBossLoopMarksBehaviour)
  // Authored.
  std::string eventId;
  bool isOneShot = true;
  bool playsAudioEvent = false, stopsAudioEvent = false;  // of a long sound
  float percentageToPlayEvent = 0, percentageToStopEvent = 0;

 protected:
  void Mark(float fraction) override;
};
