#pragma once
#include "core/Core.h"
#include "entities/EntityAnimationEvents.h"

class GhostTrailGenerator;
class PushBackDust;
class PushBackSpark;
class StepDustSpawner;
class ThrowbackDust;
class Zerizazu;

// Receives the animation events of the player's movement clips: steps, dust, sounds, dash invulnerability.
class ZerizazuMoveAnimations : public EntityAnimationEvents {
  COMPONENT(ZerizazuMoveAnimations, EntityAnimationEvents)
  // Authored.
  float freezeTime = 0.2f;                  // seconds for which his animator stops when his sword hits
  float freezeTimeFactorPercentage = 0.2f;  // the share added for a heavy hit

  Core::SimpleEventParam OnStep;  // raised with his position at each footstep

  void GetStepDust();
  void GetPushBackDust();
  void GetPushBackSparks();  // does nothing if a hit has just ended a dash
  void GetThrowbackDust();
  void DisablePhysics();
  void Rebound() override;
  void SetDashInvulnerable();
  void SetDashVulnerable();
  void ComboFinisherJump();
  void ResizeFallingDamageArea(float resize);
  void RaiseStopDust();
  void EnabledGhostTrail(AttackAnimationsEvents::Activation activation);
  void FreezeEntity(DamageType damageType);
  void PlayFootStep();
  void PlayStartDialogue();

 protected:
  void Wake() override;
  void OnStart() override;

 private:
  engine::Sequence FinisherJump();

  engine::Ref<Zerizazu> _zerizazu;
  engine::Ref<StepDustSpawner> _stepDustSpawner;
  engine::Ref<PushBackDust> _pushBackDust;
  engine::Ref<PushBackSpark> _pushBackSpark;
  engine::Ref<ThrowbackDust> _throwbackDust;
  engine::Ref<GhostTrailGenerator> _ghostTrailGenerator;
};
