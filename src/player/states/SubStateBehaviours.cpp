/*
 * Applies what whole groups of attack and hurt states have in common. Blows suspend ladder
 * climbing on entry, and on exit close the hit window and forget who was hit. Wounds break off the
 * player's moves and keep climbing suspended until they end.
 */
#include "player/states/SubStateBehaviours.h"

#include "core/LogicManager.h"
#include "entities/combat/AttackArea.h"
#include "entities/motion/PhysicsSwitcher.h"
#include "entities/motion/PlatformCharacterController.h"
#include "player/AnimatorInyector.h"
#include "player/ZerizazuDamageArea.h"
#include "player/abilities/Dash.h"
#include "player/abilities/ThrowBack.h"
#include "player/sword/Parry.h"
#include "player/sword/ZerizazuAttack.h"
#include "progression/DemakeManager.h"

DESCRIBE(GroundAttackSubStateBehaviour)
DESCRIBE(AirAttackSubStateBehaviour)
DESCRIBE(HurtSubStateBehaviour)
DESCRIBE(FarReachingBlow, FIELDS(AttackAreaDimensions))

// ---- blows on the ground

void GroundAttackSubStateBehaviour::Enter() {
  // A running pause is neither restarted nor prolonged: after a second blow at 0.3 seconds,
  // climbing still returns at 0.42.
  if (!_climbPause.Running()) _climbPause = Core::Instance()->Start(PauseClimbing(_zerizazu));
  if (!IsGuarding()) _zerizazu->AnimatorInyector->RaiseAttackEvent();
}

// Runs on Core and isn't stopped by Exit, so climbing comes back even if the blow ends early. The
// player may be gone after the wait, hence the test.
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

// Set on every update, so a change of attack speed takes effect during the blow.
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

// ---- wounds

bool HurtSubStateBehaviour::IsThrown() const {
  // In the Husk Pontiff scene a wound that leaves exactly 1 life is treated as a throw too.
  return (_zerizazu->ThrowBack && _zerizazu->ThrowBack->Casting()) || _animator->Flag("THROW") ||
         (_zerizazu->CurrentLife() == 1 && Core::Logic->IsHuskPontiffScene());
}

void HurtSubStateBehaviour::Enter() {
  if (DemakeManager::IsRunning()) _animator->Play("Idle");
  _zerizazu->DamageArea->SetHurt(true);
  _zerizazu->LeaveMoves();
  Sound("StopLoadingChargedAttack");
  _animator->speed = 1;
  Sound("StopUseFlask");
  if (IsThrown()) return;
  // A hit can interrupt a ledge hang or climb, which switch these off. A thrown player returns
  // above and keeps his physics as it is.
  _zerizazu->Physics->EnablePhysics(true);
  _zerizazu->Physics->EnableColliders(true);
  _zerizazu->Physics->Enable2DCollision(true);
  _ladders.Begin(*_zerizazu);
}

// Repeated because a pause begun by an earlier ground blow may run out during the wound and switch
// climbing on again.
void HurtSubStateBehaviour::Update(float) { _ladders.Begin(*_zerizazu); }

void HurtSubStateBehaviour::Exit() {
  _zerizazu->DamageArea->SetHurt(false);
  _zerizazu->LeaveMoves();
  _ladders.End(*_zerizazu);
}

// ---- finishers and lunges

void FarReachingBlow::Enter() {
  _blocker.Hold();
  _zerizazu->AttackArea->SetSize(AttackAreaDimensions.AttackAreaSize);
  _zerizazu->AttackArea->SetOffset(AttackAreaDimensions.AttackAreaOffset);
}
