#include "player/states/Running.h"

#include "audio/FMODAudioManager.h"
#include "player/abilities/Dash.h"

DESCRIBE(IdleAnimatonBehaviour)
DESCRIBE(RunStartBehaviour)
DESCRIBE(MoveAnimationBehaviour, FIELDS(stepDustType))
DESCRIBE(SheathedToIdleBehaviour)

void IdleAnimatonBehaviour::Enter() {
  Sound("StopLoadingChargedAttack");
  Core::Audio->StopSfx("ZerizazuLoadingChargedAttack", false);
  if (Dash* dash = _zerizazu->Dash) dash->StandUpAfterDash = dash->CrouchAfterDash = false;
  _animator->Set("CROUCH_ATTACKING", false);
  _zerizazu->IsGrabbingLadder = _zerizazu->IsFallingStunt = _zerizazu->IsChargingAttack = false;
  _zerizazu->Status.IsIdle = true;
}

void IdleAnimatonBehaviour::Exit() { _zerizazu->Status.IsIdle = false; }

void RunStartBehaviour::Enter() { _zerizazu->IsGrabbingLadder = false; }

void MoveAnimationBehaviour::Enter() {
  _animator->speed = 1;
  _animator->Set("IS_CLIMBING_LADDER", false);
  _zerizazu->IsGrabbingLadder = false;
  if (_zerizazu->StepDustSpawner) _zerizazu->StepDustSpawner->CurrentStepDustSpawn = stepDustType;
}
