#pragma once
#include "core/Core.h"
#include "entities/EntityAnimationEvents.h"

class GhostTrailGenerator;
class PushBackDust;
class PushBackSpark;
class StepDustSpawner;
class ThrowbackDust;
class Zerizazu;

// What the player's clips call while it moves: steps, dust, and what the body does by itself.
class ZerizazuMoveAnimations : public EntityAnimationEvents {
  COMPONENT(ZerizazuMoveAnimations, EntityAnimationEvents)
  // Authored.
  float freezeTime = 0.2f;                  // the picture stands still so long when a blow lands
  float freezeTimeFactorPercentage = 0.2f;  // and by this share longer for a heavy one

  Core::SimpleEventParam OnStep;  // with the player's place

  void SetJumpOff(float jumpOff);
  void GetStepDust();
  void GetPushBackDust();
  void GetPushBackSparks();  // not if the blow ended a dash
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
