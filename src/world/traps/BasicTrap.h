#pragma once
#include "engine/animation/Animator.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/sound/Sound.h"
#include "entities/combat/Hit.h"
#include "world/IActionable.h"

class AnimatorEvent;
class Entity;
class TriggerSensor;

// A trap that its clips drive: their events say when it hurts and when a cycle ends, and it starts the next one. Its
// graph has the flag "ACTIVE". With a clip whose name ends in "ANTICIPATION" it has a state of that name and the
// triggers "ACTIVATE" and "DEACTIVATE" instead.
class BasicTrap : public engine::Component, public IActionable {
  COMPONENT(BasicTrap, engine::Component)
  enum class TimeSyncType { Delay, Offset };  // activationDelay is waited for, or taken off the end of the first clip

  // Authored.
  bool looping = true;
  bool DamageWhileUnattacable = true;
  TimeSyncType syncType = TimeSyncType::Delay;
  float activationDelay = 1;   // seconds before the first cycle
  float reactivationTime = 1;  // seconds from the end of a cycle to the next attack; the anticipation is part of them
  int damage = 1;
  bool startActive = true;
  DamageType damageType = DamageType::Normal;
  float animationSpeed = 1;
  std::string OnDamage, OnHurtModeEnter, OnHurtModeExit;  // have no effect
  std::string activationSound, deactivationSound, anticipationEndSound, HitSound;
  engine::Ref<engine::Animator> animator;
  engine::Ref<engine::SpriteRenderer> spriteRenderer;  // it sounds only while this is on the screen
  engine::Ref<AnimatorEvent> animationEvent;
  engine::Ref<TriggerSensor> sensor;

  void Use() override;
  bool Locked() const override { return _locked; }  // while a cycle runs
  void SetLocked(bool locked) override { _locked = locked; }

 protected:
  void Wake() override;
  void Begin() override;
  void Tick() override;
  void Gone() override;

 private:
  enum class TrapState { Idle, Moving };
  static constexpr std::string_view DAMAGE_START_EVENT = "DAMAGE_START", DAMAGE_END_EVENT = "DAMAGE_END";
  static constexpr std::string_view LOOP_END_EVENT = "LOOP_END", TRAP_RETREAT_EVENT = "TRAP_RETREAT";
  static constexpr std::string_view ANTICIPATION_STRING = "ANTICIPATION", ANTICIPATION_END_EVENT = "ANTICIPATION_END";

  const engine::Clip* FindAnticipationClip() const;
  float CalculateRealReactivationTime(const engine::Clip& clip);
  void UseAfter(float seconds);
  engine::Sequence OnUse();
  void NotifyAnimator(bool active);
  void UpdateAnimatorSpeed();
  void OnEventLaunched(const std::string& id);
  void OnTrapRetreat() { SoundIfSeen(deactivationSoundInstance); }
  void OnAnticipationEnd() { SoundIfSeen(anticipationEndSoundInstnace); }
  void OnUseFinish();
  void OnTargetEnter(Entity& entity);
  void OnTargetExit(Entity& entity);
  void DamageTargets();
  bool SoundIfSeen(engine::EventInstance& sound) const;  // false: it is off the screen
  std::array<engine::EventInstance*, 3> Sounds();

  std::vector<engine::Ref<Entity>> targets;
  TrapState state = TrapState::Idle;
  bool damaging = false;  // from "DAMAGE_START" to "DAMAGE_END", or to the first hit
  engine::EventInstance activationSoundInstnace, deactivationSoundInstance, anticipationEndSoundInstnace;
  bool firstActivation = true, waitingForActivationSound = false, anticipationAnimExists = false, _locked = false;
  float anticipationClipSpeed = 1, realReactivationTime = 0;
};
