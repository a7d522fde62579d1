#pragma once
#include <string>

#include "bosses/framework/HurtBoxBehaviour.h"
#include "entities/audio/EntityAudio.h"

class ParriableProjectile;
class VeduzorudeBehaviour;

// On an animator's object: hands what its clips and state behaviours report on to the boss. Of the two animators that
// run the boss's graph only the body's may listen, or every turn and sound would happen twice.
class VeduzorudeAnimationEventsController : public engine::Component {
  COMPONENT(VeduzorudeAnimationEventsController, engine::Component)
  // Authored.
  engine::Ref<VeduzorudeBehaviour> veduzorudeBehaviour;
  bool listenEvents = false;

  void DoActivateCollisions(bool act);
  void AnimationEvent_PlayAnimationOneShot(const std::string& eventId, EntityAudio::FxSoundCategory category);
  void AnimationEvent_PlayAnimationAudio(const std::string& eventId);
  void AnimationEvent_StopAnimationAudio(const std::string& eventId);
  void AnimationEvent_MeleeAttackStart();
  void AnimationEvent_MeleeAttackFinished();
  void AnimationEvent_SummonWeapon();
  void AnimationEvent_ShowWeaponIfBowDedari() { ShowWeaponIfBowDedari(true); }
  void AnimationEvent_HideWeaponIfBowDedari() { ShowWeaponIfBowDedari(false); }
  void OnTurnAnimationEnded();

 private:
  bool Listens() const;
  void ShowWeaponIfBowDedari(bool show);
};

// ---- the behaviours of the graph's states. Their percentages are shares of one run of the clip.

class VeduzorudeActivateCollisionAnimationBehaviour : public HurtBoxBehaviour {
  DESCRIBED(VeduzorudeActivateCollisionAnimationBehaviour, HurtBoxBehaviour)
 protected:
  void Switch(engine::Animator& animator, bool on) override;
};

// Plays a sound in each loop of its state: once, or tracked from one point to another.
class VeduzorudeAnimationAudioBehaviour : public engine::StateBehaviour {
  DESCRIBED(VeduzorudeAnimationAudioBehaviour, engine::StateBehaviour)
  std::string eventId;
  bool isOneShot = true;
  bool playSfxOnlyInBattlebounds = true;  // a one-shot waits until the sprite is seen
  EntityAudio::FxSoundCategory soundCategory{};
  bool playsAudioEvent = false, stopsAudioEvent = false;  // of a tracked sound
  float percentageToPlayEvent = 0, percentageToStopEvent = 0;

  void OnStateEnter(engine::Animator&, const engine::StateInfo&) override;
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) override;

 private:
  void PlayOneShot(engine::Animator& animator);

  bool played = false, stopped = false;
  int lastLoop = -1;
};

// Opens and closes the window of the current melee attack.
class VeduzorudeMeleeAttackAnimationBehaviour : public engine::StateBehaviour {
  DESCRIBED(VeduzorudeMeleeAttackAnimationBehaviour, engine::StateBehaviour)
  float percentageStart = 0, percentageEnd = 0;
  bool alwaysActive = false;  // it closes only when the state is left

  void OnStateEnter(engine::Animator&, const engine::StateInfo&) override { started = finished = false; }
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;

 private:
  bool started = false, finished = false;
};

class VeduzorudEummonWeaponAnimationBehaviour : public engine::StateBehaviour {
  DESCRIBED(VeduzorudEummonWeaponAnimationBehaviour, engine::StateBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};

class VeduzorudeTurnAroundAnimationBehaviour : public engine::StateBehaviour {
  DESCRIBED(VeduzorudeTurnAroundAnimationBehaviour, engine::StateBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};

// In the fight with all weapons the bow is drawn only in the states that have this.
class DedariBowVisibilityAnimationBehaviour : public engine::StateBehaviour {
  DESCRIBED(DedariBowVisibilityAnimationBehaviour, engine::StateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};

// On the death state of a parried ghost: destroys the projectile near the end of the clip.
class VeduzorudeGhostDeathAnimationBehaviour : public engine::StateBehaviour {
  DESCRIBED(VeduzorudeGhostDeathAnimationBehaviour, engine::StateBehaviour)
  void OnStateEnter(engine::Animator& animator, const engine::StateInfo&) override;
  void OnStateUpdate(engine::Animator&, const engine::StateInfo& state) override;

 private:
  engine::Ref<ParriableProjectile> parriableProjectile;
};
