/*
 * Keeps the player's idle flag in step with his idle states and sets the animator's speed and the
 * step dust for the moving ones.
 */
#include "player/states/Running.h"

#include "audio/FMODAudioManager.h"
#include "player/AnimatorInyector.h"

DESCRIBE(IdleAnimatonBehaviour)
DESCRIBE(MoveAnimationBehaviour, FIELDS(stepDustType))
DESCRIBE(SheathedToIdleBehaviour)

void IdleAnimatonBehaviour::Enter() {
  Sound("StopLoadingChargedAttack");
  Core::Audio->StopSfx("ZerizazuLoadingChargedAttack", false);
  _zerizazu->AnimatorInyector->ResetStuntByFall();
  _zerizazu->Status.IsIdle = true;
}

void IdleAnimatonBehaviour::Exit() { _zerizazu->Status.IsIdle = false; }

void MoveAnimationBehaviour::Enter() {
  // A speed left over from an earlier state would otherwise carry on here.
  _animator->speed = 1;
  if (_zerizazu->StepDustSpawner) _zerizazu->StepDustSpawner->CurrentStepDustSpawn = stepDustType;
}
