/*
 * Declares the parts that surround Dazezo's brain: body, animator, audio, hurt and death states,
 * and the importer of his strength. Orders run from DazezoBehaviour into the animator and the
 * audio, and the clips report back through the animator's event methods. Timing is thus shared: an
 * attack starts a clip, and the clip decides when the blow, the push or the long sound happens.
 */
#pragma once
#include "bosses/framework/BossBody.h"
#include "bosses/framework/Flinching.h"
#include "enemies/attacks/DazezoMeleeAttack.h"
#include "enemies/attacks/MaceAnimatorInyector.h"
#include "enemies/framework/EnemyStates.h"
#include "entities/audio/EntityAudio.h"

class BossAreaSummonAttack;
class BossDashAttack;
class DazezoBehaviour;
class GhostTrailGenerator;

// The brother who walks: a mace, lightning, and a sister to call when he is nearly beaten.
class Dazezo : public BossBody {
  COMPONENT(Dazezo, BossBody)
  Dazezo();

  bool lookLeftOnStart = true;  // authored

  // Found in OnAwake; DazezoBehaviour switches it on and off around his quick moves.
  engine::Ref<GhostTrailGenerator> GhostTrail;

  void DamageFlash();
  void CounterFlash();
  void DarozaduSummonSlowmo();

 protected:
  void OnAwake() override;
  void OnStart() override;
  void TakeHit(const Hit& hit) override;
};

class DazezoAnimatorInyector : public MaceAnimatorInyector {
  COMPONENT(DazezoAnimatorInyector, MaceAnimatorInyector)
  void Run(bool on) { Set("RUNNING", on); }
  // This stays on until somebody passes false, as does Run. An attack that is cut off cannot do
  // that itself, so DazezoBehaviour::OnInterrupted clears both.
  void SpinLoop(bool on) { Set("SPIN_LOOP", on); }
  void HeavyAttack() { Set("HEAVY_ATTACK", true); }
  void SpinAttack();
  void Taunt() { Set("TAUNT", true); }
  void Hurt() { Flinching::PlayHurt(OwnerEntity->Animator); }

  // ---- for the clips
  void AnimationEvent_LightAttack();
  void AnimationEvent_HeavyAttack();
  void AnimationEvent_SpinAttackStarts();
  void AnimationEvent_SpinAttackEnds();
  void AnimationEvent_OpenToAttacks();
  void AnimationEvent_CloseAttackWindow();
  void AnimationEvent_AttackDisplacement();
  void AnimationEvent_SpinAttackDisplacement();
  void AnimationEvent_TauntImpact();
  // Raises an event instead of calling the brain directly. DazezoBehaviour listens to it and
  // answers once for each heavy attack, however often the clip calls.
  void SummonLightning() { OnHeavyAttackLightningSummon(*this); }

 private:
  DazezoBehaviour& Brain() const;
};

// Besides short sounds he has one long one: an attack queues it, a clip starts it, and "End" lets it run out.
class DazezoAudio : public EntityAudio {
  COMPONENT(DazezoAudio, EntityAudio)
  static constexpr const char *DAZEZO_SLIDE_ATTACK = "DazezoSlideAttack", *DAZEZO_SPIN_LOOP = "DazezoSpinLoop",
                              *DAZEZO_SPINPROJECTILE = "DazezoSpinProjectile";

  // Queueing makes no sound, it just stores the name. A second call before the clip starts the
  // sound replaces the first.
  void QueueSlideAttack_AUDIO() { queuedEventKey = DAZEZO_SLIDE_ATTACK; }
  void QueueSpinLoop() { queuedEventKey = DAZEZO_SPIN_LOOP; }
  void QueueSpinProjectile() { queuedEventKey = DAZEZO_SPINPROJECTILE; }
  void PlayQueuedEvent();
  void SetEndParam(float value) { queuedEvent.SetParameter("End", value); }
  // The three Stop methods do the same thing: they set "End" on whichever long sound is held,
  // whatever their names say.
  void StopSlideAttack_AUDIO() { SetEndParam(1); }
  void StopSpinLoop_AUDIO() { SetEndParam(1); }
  void StopSpinProjectile_AUDIO() { SetEndParam(1); }
  // Stops the event itself instead of letting it run out through "End". The queued name survives
  // this.
  void StopAll() { StopEvent(queuedEvent); }
  void PlayDeath_AUDIO();
  void ChangeDazezoMusic();  // his sister's voice joins it

 protected:
  void Gone() override { StopAll(); }

 private:
  engine::EventInstance queuedEvent;
  // Kept apart from the event, because the name is chosen by the attack before the clip creates
  // the sound.
  std::string queuedEventKey;
};

class DazezoHurtBehaviour : public BossHurtBehaviour {
  DESCRIBED(DazezoHurtBehaviour, BossHurtBehaviour)
};

SUBCLASS(DazezoDeathBehaviour, GenericDeathDestructionBehaviour)

class DazezoBalanceImporter : public BossBalanceImporter {
  COMPONENT(DazezoBalanceImporter, BossBalanceImporter)
  // Authored.
  engine::Ref<DazezoMeleeAttack> MeleeLightAttack, MeleeHeavyAttack, MeleeSingleSpinAttack;
  engine::Ref<BossDashAttack> SpinDashAttack;
  engine::Ref<BossAreaSummonAttack> LightningAttack, LightningInstaAttack;

 protected:
  void ApplyLoadedStats() override;
};
