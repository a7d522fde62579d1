#pragma once
#include "core/PoolClaim.h"
#include "enemies/attacks/EnemyAttack.h"
#include "enemies/framework/EnemyAnimatorInyector.h"
#include "enemies/framework/EnemyStates.h"
#include "enemies/framework/HeavyWalker.h"
#include "entities/audio/EntityAudio.h"

class VarivoAnimatorInyector;
class VarivoAttack;
class VarivoGroundWave;

// A giant who stamps the salt with a rammer. He guards the floor before him and never turns: each smash sends a row of
// eruptions along it. No hit makes him flinch.
class Varivo : public HeavyWalker {
  COMPONENT(Varivo, HeavyWalker)
  Varivo();

  engine::Ref<VarivoAttack> Attack;
  glm::vec2 StartPosition{0};  // his post, to which he walks back

  VarivoAnimatorInyector& Driver() const;
  bool IsAwayFromStart() const;
  void SetPositionAtStart() override;
  void SetOrientationAtStart(glm::vec3 targetPos);

 protected:
  bool Ignores(const Hit&) const override { return !DamageArea; }
  void OnAwake() override;
};

// Hits what stands before him, lays a row of waves, and fires them one after the other.
class VarivoAttack : public WeaponAttack {
  COMPONENT(VarivoAttack, WeaponAttack)
  // Authored.
  engine::Ref<engine::Object> GroundWave;  // a template with a VarivoGroundWave
  int WavesAmount = 3;
  float WavesSpawningLapse = 1;  // seconds between two eruptions
  float GroundWavesSpacing = 2;  // units
  bool SpawnWaves = true;

  using WeaponAttack::CurrentWeaponAttack;
  void CurrentWeaponAttack() override;
  glm::vec3 GroundWavePosition() const;  // of the first wave
  void StopAttack();                     // the waves of the last smash that have not been fired vanish

 protected:
  Hit WeaponHit() const override;
  void OnStart() override;

 private:
  using Waves = std::vector<engine::Ref<VarivoGroundWave>>;
  engine::Sequence LayWaves();
  engine::Sequence TriggerWaves(Waves waves);

  engine::Ref<RootMotionDriver> GroundWaveRoot;
  Waves _varivoGroundWaves;  // of the last smash
  engine::SequenceHandle _spawning;
  PoolClaim _waves;
};

SUBCLASS(VarivoWeapon, MeleeWeapon)

class VarivoAnimatorInyector : public EnemyAnimatorInyector {
  COMPONENT(VarivoAnimatorInyector, EnemyAnimatorInyector)
  static constexpr engine::AnimatorId Forward = "STEP_FWD", Backward = "STEP_BCK";
  Core::SimpleEvent OnStepFinished;

  void Step(bool forward);  // a forward step that was ordered stays
  void Stop();
  void ResetAttackTrigger() { Set(AttackParam, false); }
  void NotifyOnStepFinished() { OnStepFinished(); }

  // ---- for the clips
  void AttackEvent();
  void AnimatorEvent_Dispose() { Dispose(); }
};

// ---- three sets of sounds for the same body

class VarivoAudio : public EntityAudio {
  COMPONENT(VarivoAudio, EntityAudio)
  virtual void PlayDeath() { PlayOneShotEvent("VarivoDeath", FxSoundCategory::Damage); }
  virtual void PlayAttack() { PlayEvent(Held(kAttack), kAttack); }
  virtual void StopAttack() { StopHeld(kAttack); }
  virtual void PlayLeftLeg() { PlayOneShotEvent("VarivoFootStepLeft", FxSoundCategory::Motion); }
  virtual void PlayRightLeg() { PlayOneShotEvent("VarivoFootStepRight", FxSoundCategory::Motion); }
  virtual void PlayIdle();
  void SetAttackMoveParam(float value) { Held(kAttack).SetParameter(MoveParameterKey, value); }

 private:
  static constexpr const char* kAttack = "VarivoAttack";
};

class OrlaneAudio : public VarivoAudio {
  COMPONENT(OrlaneAudio, VarivoAudio)
  void PlayDeath() override { PlayOneShotEvent("OrlaneDeath", FxSoundCategory::Damage); }
  void PlayAttack() override { PlayOneShotEvent("OrlaneAttack", FxSoundCategory::Attack); }
  void PlayRightLeg() override { PlayOneShotEvent("OrlaneFootsteps", FxSoundCategory::Motion); }
  void PlayIdle() override;
};

class LionheadAudio : public VarivoAudio {
  COMPONENT(LionheadAudio, VarivoAudio)
  void PlayDeath() override;
  void PlayAttack() override { PlayEvent(Held(kAttack), kAttack); }
  void StopAttack() override { StopHeld(kAttack); }

 private:
  static constexpr const char* kAttack = "LeonAttack";
};

// ---- the states of his graph

// Only this moves him: he walks while a step plays, and stands in the last tenth of each.
class VarivoWalkBehaviour : public EnemyStateBehaviour {
  DESCRIBED(VarivoWalkBehaviour, EnemyStateBehaviour)
  void OnStateUpdate(engine::Animator& animator, const engine::StateInfo& state) override;
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};

// The cool-down counts from the end of the smash, and IsAttacking lasts half a second longer.
class VarivoAttackBehaviour : public GenericEnemyAttackBehaviour {
  DESCRIBED(VarivoAttackBehaviour, GenericEnemyAttackBehaviour)
  void OnStateExit(engine::Animator& animator, const engine::StateInfo&) override;
};

SUBCLASS(VarivoDeathBehaviour, GenericDeathDestructionBehaviour)
