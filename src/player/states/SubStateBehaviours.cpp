#include "player/states/SubStateBehaviours.h"

#include "core/LogicManager.h"
#include "entities/motion/PhysicsSwitcher.h"
#include "entities/motion/PlatformCharacterController.h"
#include "player/AnimatorInyector.h"
#include "player/abilities/Dash.h"
#include "player/abilities/ThrowBack.h"
#include "player/sword/Parry.h"
#include "player/sword/ZerizazuAttack.h"
#include "progression/DemakeManager.h"

DESCRIBE(GroundAttackSubStateBehaviour)
DESCRIBE(AirAttackSubStateBehaviour)
DESCRIBE(ChargeAttackSubStateBehaviour)
DESCRIBE(CrouchSubStateBehaviour)
DESCRIBE(HurtSubStateBehaviour)
DESCRIBE(LadderClimbingSubStateBehaviour)

// ---- blows on the ground

void GroundAttackSubStateBehaviour::Enter() {
  if (!_climbPause.Running()) _climbPause = Core::Instance()->Start(PauseClimbing(_zerizazu));
  if (!IsGuarding()) _zerizazu->AnimatorInyector->RaiseAttackEvent();
}

engine::Sequence GroundAttackSubStateBehaviour::PauseClimbing(engine::Ref<Zerizazu> player) {
  ClimbSuspension ladders;
  ladders.Begin(*player);
  co_await engine::Seconds(0.42);
  if (player) ladders.End(*player);
}

bool GroundAttackSubStateBehaviour::IsGuarding() const {
  const Parry* parry = _zerizazu->Parry;
  return _animator->IsName("ParryFailed") || (parry && (parry->IsRunningParryAnim() || parry->Casting())) ||
         _animator->IsName("GuardSlide") || _animator->IsName("GuardToIdle");
}

void GroundAttackSubStateBehaviour::Update(float) { _animator->speed = AttackSpeed(); }

void GroundAttackSubStateBehaviour::Exit() {
  _animator->speed = 1;
  EndBlow();
}

// ---- blows in the air

void AirAttackSubStateBehaviour::Enter() {
  _ladders.Begin(*_zerizazu);
  _zerizazu->AnimatorInyector->RaiseAttackEvent();
}

void AirAttackSubStateBehaviour::Exit() {
  _ladders.End(*_zerizazu);
  EndBlow();
}

// ---- a blow that gathers strength

void ChargeAttackSubStateBehaviour::Update(float) {
  _animator->speed = AttackSpeed();
  if (std::exchange(_zerizazu->IsCrouchAttacking, false)) _animator->Set("CROUCH_ATTACKING", false);
  _zerizazu->IsChargingAttack = true;
}

// ---- crouching: it dies at once

void CrouchSubStateBehaviour::Update(float) {
  if (_zerizazu->Status.Dead && !_zerizazu->IsDeadInAir) _animator->Play("Death");
}

// ---- wounds

bool HurtSubStateBehaviour::IsThrown() const {
  return (_zerizazu->ThrowBack && _zerizazu->ThrowBack->Casting()) || _animator->Flag("THROW") ||
         (_zerizazu->CurrentLife() == 1 && Core::Logic->IsHuskPontiffScene());
}

void HurtSubStateBehaviour::Enter() {
  if (DemakeManager::IsRunning()) _animator->Play("Idle");
  _zerizazu->Status.IsHurt = true;
  Sound("StopLoadingChargedAttack");
  _zerizazu->IsChargingAttack = _zerizazu->IsStickedOnWall = false;
  if (_zerizazu->Dash) _zerizazu->Dash->CrouchAfterDash = false;
  _animator->speed = 1;
  _animator->Set("CROUCH_ATTACKING", false);
  Sound("StopUseFlask");
  if (IsThrown()) return;
  _zerizazu->Physics->EnablePhysics(true);
  _zerizazu->Physics->EnableColliders(true);
  _zerizazu->Physics->Enable2DCollision(true);
  _ladders.Begin(*_zerizazu);
}

void HurtSubStateBehaviour::Update(float) {
  if (_zerizazu->IsDashing && _zerizazu->Dash) _zerizazu->Dash->StopCast();
  _ladders.Begin(*_zerizazu);
}

void HurtSubStateBehaviour::Exit() {
  _zerizazu->Status.IsHurt = false;
  _zerizazu->IsGrabbingCliffLede = _zerizazu->IsClimbingCliffLede = _zerizazu->IsGrabbingLadder = false;
  _ladders.End(*_zerizazu);
}

// ---- ladders

void LadderClimbingSubStateBehaviour::Enter() {
  PlatformCharacterController& controller = *_zerizazu->PlatformCharacterController;
  _zerizazu->IsFallingStunt = false;
  controller.PlatformCharacterPhysics().SetVSpeed(0);
  controller.SetInstantVelocity({});
  _animator->Set("AIR_ATTACKING", false);
}

void LadderClimbingSubStateBehaviour::Update(float) {
  _zerizazu->PlatformCharacterController->PlatformCharacterPhysics().SetAcceleration({});
}
