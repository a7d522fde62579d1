/*
 * Lets the player crouch, strike low and drop through one-way platforms. OnGround and InTheAir
 * write his wishes into the animator's graph, and the state classes below run the moves. Those
 * states set isJumpOffReady, which WantsToJumpOff asks for, so a drop can't begin before a state
 * allows it. Then OnGround sets the trigger and starts JumpOff, which waits before it switches on
 * the controller's drop. JumpOffBehaviour protects him on the way and leaves the last steps to a
 * sequence on Core.
 */
#include "player/abilities/Crouch.h"

#include "core/LogicManager.h"
#include "engine/scene/Time.h"
#include "entities/motion/PhysicsSwitcher.h"
#include "entities/motion/PlatformCharacterController.h"
#include "player/AnimatorInyector.h"
#include "player/FloorDistanceChecker.h"
#include "player/PlatformCharacterInput.h"
#include "player/ZerizazuDamageArea.h"
#include "player/abilities/Dash.h"
#include "player/abilities/GrabLadder.h"
#include "player/abilities/RunAndJump.h"
#include "player/states/PlayerStateBehaviour.h"
#include "player/sword/ChargedAttack.h"
#include "player/sword/ZerizazuAttack.h"

DESCRIBE(Crouch, FIELDS(timeToJumpOff))

void Crouch::Wake() { _zerizazu = Host().GetAbove<Zerizazu>(engine::Search::All); }

bool Crouch::BeginCrouch() const { return _zerizazu->Animator->IsName("Crouch Down"); }
bool Crouch::IsCrouchAttacking() const { return _zerizazu->Animator->IsName("Crouch Attack"); }
bool Crouch::IsJumpingOff() const { return _zerizazu->Animator->IsName("Jump Off"); }

// ---- in every frame

void Crouch::OnGround(engine::Animator& graph) {
  _isCrouched = WantsToCrouch();
  // Asked before the sequence starts, since a running _jumpOff makes the answer false.
  const bool jumpsOff = WantsToJumpOff();
  // In the frame of a drop the crouch is taken back, so the graph gets only one of the two wishes.
  graph.Set("IS_CROUCH", _isCrouched && !jumpsOff);
  graph.Set("CROUCH_ATTACKING", IsCrouchAttacking());
  graph.Set("CAN_JUMP_OFF", isJumpOffReady && _zerizazu->FloorChecker->OneWayDownCollision());
  graph.Set("IS_JUMPING_OFF", jumpsOff || IsJumpingOff());
  if (!jumpsOff) return;
  graph.SetTrigger("JUMP_OFF");
  onJumpOff(_zerizazu->Position());
  Start(JumpOff(), _jumpOff);
}

void Crouch::InTheAir(engine::Animator& graph) {
  graph.Set("IS_CROUCH", false);
  // He can leave the ground while the state still plays, so this flag follows the state and not
  // the input.
  graph.Set("IS_JUMPING_OFF", IsJumpingOff());
  graph.Set("CAN_JUMP_OFF", false);
  // A trigger not yet used could otherwise stay set and start the drop after he lands.
  graph.ResetTrigger("JUMP_OFF");
}

bool Crouch::WantsToCrouch() const {
  const PlatformCharacterInput& input = *_zerizazu->PlatformCharacterInput;
  return input.isJoystickDown && !input.IsAttackButtonHold && !_zerizazu->AnimatorInyector->IsDemakeMode() &&
         !_zerizazu->ChargedAttack->IsChargingAttack() && !_zerizazu->IsDashing() &&
         !_zerizazu->ZerizazuAttack->IsRunningCombo();
}

// ---- dropping through a floor: down and jump

bool Crouch::WantsToJumpOff() const {
  const PlatformCharacterInput& input = *_zerizazu->PlatformCharacterInput;
  return input.Jump && input.isJoystickDown && !_zerizazu->RunAndJump->IsHorizontalClamped() && isJumpOffReady &&
         !_jumpOff.Running() && !_zerizazu->FloorChecker->IsOnFloorPlatform && !_zerizazu->StepOnLadder() &&
         !Core::Logic->IsHuskPontiffScene();
}

engine::Sequence Crouch::JumpOff() {
  PlatformCharacterController& controller = *_zerizazu->PlatformCharacterController;
  controller.SetActionState(eControllerActions::PlatformDropDown, false);
  // Waits at least one frame, even with a time of 0. With 0.05 s and frames of 0.02 s it waits
  // three: 0, 0.02 and 0.04 pass the test, 0.06 ends it.
  for (float seconds = 0; seconds <= timeToJumpOff; seconds += engine::Time::delta) co_await engine::EndOfFrame();
  // In the frame in which he lands, firm ground isn't known as such yet.
  const bool drops = !_zerizazu->FloorChecker->IsOnFloorPlatform;
  controller.SetActionState(eControllerActions::PlatformDropDown, drops);
  if (!drops) _zerizazu->Animator->ResetTrigger("JUMP_OFF");
}

void Crouch::Leave() {
  _isCrouched = false;
  // Stopped first, or the sequence could still switch the drop on after it has been cancelled
  // below.
  _jumpOff.Stop();
  _zerizazu->RunAndJump->CancelPlatformDropDown();
  _zerizazu->Animator->ResetTrigger("JUMP_OFF");
}

// ---- its states: down

// Killed while he crouches, he dies at once.
class CrouchSubStateBehaviour : public PlayerStateBehaviour {
  DESCRIBED(CrouchSubStateBehaviour, PlayerStateBehaviour)
 protected:
  void Update(float) override {
    // IsDeadInAir, which AirHurtBehaviour sets, excepts a death that came in the air.
    if (_zerizazu->Status.Dead && !_zerizazu->IsDeadInAir) _animator->Play("Death");
  }
};
DESCRIBE(CrouchSubStateBehaviour)

// The crouch. From it the player can attack low or drop through a one-way platform.
class CrouchDownBehaviour : public PlayerStateBehaviour {
  DESCRIBED(CrouchDownBehaviour, PlayerStateBehaviour)
  float allowJumpOffReadyLenght = 0;  // times the clip's length: the normalised time from which he can drop

 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;
};
DESCRIBE(CrouchDownBehaviour, FIELDS(allowJumpOffReadyLenght))

void CrouchDownBehaviour::Enter() {
  constexpr float kJustLanded = 0.05f;
  if (_zerizazu->AnimatorInyector->IsFallingStunt()) _animator->Play("Landing");
  // Crouching from a stand makes no landing sound; only within 0.05 s of touching the ground does
  // it count as a landing.
  if (_zerizazu->AnimatorInyector->TimeGrounded < kJustLanded) Sound("PlayLandingForward");
  // On the top of a ladder, "down" must not make him climb.
  if (_zerizazu->StepOnLadder()) _zerizazu->GrabLadder->SetClimbingSpeed(0);
}

void CrouchDownBehaviour::Update(float time) {
  // For a clip length of 0.5 and a factor of 0.4 he can drop from normalised time 0.2; with a
  // factor of 0, at once.
  if (time >= _length * allowJumpOffReadyLenght) _zerizazu->Crouch->isJumpOffReady = true;
  if (_zerizazu->PlatformCharacterInput->Attack) _animator->Play("Crouch Attack");
}

void CrouchDownBehaviour::Exit() {
  _zerizazu->Crouch->isJumpOffReady = false;
  GrabLadder& ladder = *_zerizazu->GrabLadder;
  // Gives back the speed that Enter may have set to 0. It asks for the speed, not for the ladder,
  // since he may no longer stand on it.
  if (ladder.GetClimbingSpeed() < GrabLadder::MAX_CLIMB_SPEED) ladder.SetClimbingSpeed(GrabLadder::MAX_CLIMB_SPEED);
}

// ---- the low blow

class CrouchAttackBehaviour : public PlayerStateBehaviour {
  DESCRIBED(CrouchAttackBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;
};
DESCRIBE(CrouchAttackBehaviour)

void CrouchAttackBehaviour::Enter() { _zerizazu->AnimatorInyector->RaiseAttackEvent(); }

void CrouchAttackBehaviour::Update(float) { _animator->speed = AttackSpeed(); }

void CrouchAttackBehaviour::Exit() {
  // The speed belongs to the animator, so without this later states would run at that of the
  // attack.
  _animator->speed = 1;
  EndBlow();
}

// ---- up

class CrouchUpBehaviour : public PlayerStateBehaviour {
  DESCRIBED(CrouchUpBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
};
DESCRIBE(CrouchUpBehaviour)

void CrouchUpBehaviour::Enter() {
  _zerizazu->RunAndJump->CancelPlatformDropDown();
  _zerizazu->Physics->EnableColliders(true);
  _animator->ResetTrigger("JUMP_OFF");
  // A drop can start while he rises too, if down is held again.
  _zerizazu->Crouch->isJumpOffReady = true;
  PlatformCharacterController& controller = *_zerizazu->PlatformCharacterController;
  controller.PlatformCharacterPhysics().SetVSpeed(0);
  controller.SetInstantVelocity({});
}

// ---- through the floor

// The player is invulnerable and his input blocked meanwhile.
class JumpOffBehaviour : public PlayerStateBehaviour {
  DESCRIBED(JumpOffBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Exit() override;

 private:
  static engine::Sequence StandUp(engine::Ref<Zerizazu> player);
  StateBlocker _blocker;
};
DESCRIBE(JumpOffBehaviour)

void JumpOffBehaviour::Enter() {
  _zerizazu->DamageArea->Protect("DROP", true);
  _zerizazu->Dash->SetEnabled(false);
  // This collision outlasts the state: StandUp takes it back 0.1 s after Exit.
  _zerizazu->Dash->SetDashSkinCollision();
  _zerizazu->RunAndJump->ResetActions();
  _zerizazu->PlatformCharacterInput->ResetInputs();
  _zerizazu->PlatformCharacterController->PlatformCharacterPhysics().SetVelocity({});
  _blocker.Hold();
}

void JumpOffBehaviour::Exit() {
  _zerizazu->DamageArea->Protect("DROP", false);
  _zerizazu->DamageArea->EnableEnemyAttack(true);
  _zerizazu->Dash->SetEnabled(true);
  _blocker.Release();
  // Runs on Core because the state is over by then; the player may be gone too, hence the test
  // after the wait.
  Core::Instance()->Start(StandUp(_zerizazu));
}

engine::Sequence JumpOffBehaviour::StandUp(engine::Ref<Zerizazu> player) {
  co_await engine::Seconds(0.1);
  if (!player) co_return;
  player->Dash->SetDefaultSkinCollision();
  player->Physics->Enable2DCollision(true);
}
