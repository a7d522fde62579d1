#include "player/AnimatorInyector.h"

#include "core/UpdateOrder.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"
#include "entities/motion/PhysicsSwitcher.h"
#include "entities/motion/PlatformCharacterController.h"
#include "player/FloorDistanceChecker.h"
#include "player/PlatformCharacterInput.h"
#include "player/Zerizazu.h"
#include "player/abilities/Dash.h"
#include "player/abilities/GrabCliffLede.h"
#include "player/sword/ChargedAttack.h"
#include "player/sword/ZerizazuAttack.h"
#include "progression/DemakeManager.h"

DESCRIBE(AnimatorInyector, FIELDS(SpriteAnimator, MaxVSpeedFallStunt) UPDATES(UpdateOrder::AnimatorDrivers))

void AnimatorInyector::Wake() {
  PlatformCharacterController = Get<::PlatformCharacterController>();
  PlatformCharacterInput = Get<::PlatformCharacterInput>();
  _zerizazu = Get<Zerizazu>();
  _dash = Host().GetBelow<::Dash>(engine::Search::All);
}

// ---- what others ask

bool AnimatorInyector::IsDemakeMode() const { return DemakeManager::IsRunning(); }
bool AnimatorInyector::IsHoldingChargeAttack() const {
  return _zerizazu->ReleaseChargedAttack || (_zerizazu->ChargedAttack && _zerizazu->ChargedAttack->IsChargingAttack);
}
EntityOrientation AnimatorInyector::GetPlayerInputOrientation() const {
  return PlatformCharacterInput->faceRight ? EntityOrientation::Right : EntityOrientation::Left;
}

void AnimatorInyector::PlayerGetDamage(DamageType damageType) {
  if (damageType == DamageType::Heavy) SpriteAnimator->Set("THROW", true);
  if (damageType == DamageType::Normal && (_zerizazu->Status.IsGrounded || _zerizazu->IsClimbingLadder))
    SpriteAnimator->SetTrigger("HURT");
}

void AnimatorInyector::UpdateAirAttackingAction() { IsAirAttacking = SpriteAnimator->Flag("AIR_ATTACKING"); }
void AnimatorInyector::ResetStuntByFall() { _zerizazu->IsFallingStunt = false; }
void AnimatorInyector::CancelJumpOff() { _zerizazu->IsJumpingOff = false; }
void AnimatorInyector::EnableAnimator(bool enable) { SpriteAnimator->SetEnabled(enable); }
void AnimatorInyector::SetOrientation(EntityOrientation orientation) { _zerizazu->SetOrientation(orientation); }

// ---- ledges

// Not once he has let go (CanLowerCliff): his physics are on again, and he would fall through the floor.
void AnimatorInyector::ClimbCliffLede() {
  if (_zerizazu->CanLowerCliff) return;
  _zerizazu->canClimbCliffLede = false;
  _zerizazu->SetPosition(_zerizazu->RootMotionDrive);
  SpriteAnimator->Play("Player_Climb_Edge");
}

void AnimatorInyector::ReleaseCliffLede() {
  if (_zerizazu->GrabCliffLede) _zerizazu->GrabCliffLede->ReleaseCliffLede();
  SpriteAnimator->SetTrigger("UNHANG");
  _zerizazu->CanLowerCliff = false;
}

void AnimatorInyector::ManualHangOffCliff() {
  constexpr float kAside = 0.5f, kSeconds = 0.1f;
  const float away = _zerizazu->Status.Orientation == EntityOrientation::Left ? kAside : -kAside;
  _zerizazu->Physics->EnablePhysics(true);
  _zerizazu->CanLowerCliff = true;
  engine::Tween::MoveX(_zerizazu->Host(), Position().x + away, kSeconds, {.ease = engine::Ease::OutSine});
}

// ---- in every frame

void AnimatorInyector::Tick() {
  _deltaAttackTime += engine::Time::delta;
  _isGrounded = _zerizazu->Status.IsGrounded = PlatformCharacterController->IsGrounded();
  _zerizazu->SlopeAngle = PlatformCharacterController->SmartPlatformCollider()->CalculateSlopeAngle();
  CheckStuntFall();
  _zerizazu->WatchBelow = _isGrounded && PlatformCharacterInput->RVerticalAxis <= -0.2f;
  if (!SpriteAnimator) return;
  JoystickAxisInput();
  UpdateActions();
}

void AnimatorInyector::CheckStuntFall() {
  const float speed = PlatformCharacterController->PlatformCharacterPhysics().VSpeed();
  IsFalling = !_isGrounded && speed <= -0.1f;
  if (!_isGrounded && speed <= -MaxVSpeedFallStunt && !IsDemakeMode()) _zerizazu->IsFallingStunt = true;
}

void AnimatorInyector::JoystickAxisInput() {
  const ::PlatformCharacterInput& input = *PlatformCharacterInput;
  SpriteAnimator->Set("AXIS_THRESHOLD", input.ReachAxisThreshold);
  SpriteAnimator->Set("JOYSTICK_UP", input.FVerAxis > input.AxisMovingThreshold);
  SpriteAnimator->Set("JOYSTICK_DOWN", input.FVerAxis < -input.AxisMovingThreshold);
}

void AnimatorInyector::UpdateActions() {
  engine::Animator& graph = *SpriteAnimator;
  const ::PlatformCharacterInput& input = *PlatformCharacterInput;
  graph.Set("FALLING", IsFalling);
  graph.Set("GROUNDED", _isGrounded);
  graph.Set("CAN_AIR_ATTACK", !_isGrounded);
  graph.Set("CAN_JUMP_OFF", _isGrounded && _zerizazu->isJumpOffReady && _zerizazu->FloorChecker->OneWayDownCollision());
  graph.Set("IS_JUMPING_OFF", _zerizazu->IsJumpingOff || input.IsJumpOff);
  graph.Set("IS_CLIMBING_LADDER", _zerizazu->IsClimbingLadder);
  graph.Set("IS_GRABBING_LADDER", _zerizazu->IsGrabbingLadder);
  graph.Set("IS_HURT", _zerizazu->Status.IsHurt);
  graph.Set("IS_DEAD", _zerizazu->Status.Dead);
  graph.Set("DEMAKE", IsDemakeMode());
  _isGrounded ? OnGround() : InTheAir();
  Running();
  Jumping();
  _zerizazu->IsClimbingLadder = PlatformCharacterController->IsClimbing();
  IsDead();
}

void AnimatorInyector::OnGround() {
  engine::Animator& graph = *SpriteAnimator;
  TimeGrounded += engine::Time::delta;
  graph.ResetTrigger("AIR_ATTACK");
  graph.ResetTrigger("CLIMB_CLIFF_LEDGE");
  graph.ResetTrigger("UNHANG");
  graph.Set("IS_GRABBING_CLIFF_LEDE", false);
  graph.Set("AIR_ATTACKING", false);
  IsDashAnimRunning = graph.IsName("Dash");
  _zerizazu->IsGrabbingCliffLede = _zerizazu->IsStickedOnWall = false;
  _zerizazu->CanJumpFromLadder = _zerizazu->JumpFromLadder = false;
  IsAirAttacking = ForwardJump = IsJumpingForward = IsJumpWhileDashing = false;
  _isJumpReady = true;
  Dashing();
  GroundAttack();
  ChargedAttack();
  Crouch();
}

void AnimatorInyector::InTheAir() {
  engine::Animator& graph = *SpriteAnimator;
  TimeGrounded = 0;
  FireJumpOffTrigger = false;
  if (!_zerizazu->IsClimbingLadder) graph.ResetTrigger("JUMP");
  graph.ResetTrigger("JUMP_OFF");
  graph.Set("IS_CROUCH", false);
  graph.Set("IS_GRABBING_CLIFF_LEDE", _zerizazu->IsGrabbingCliffLede);
  if (_zerizazu->IsDashing && _dash) _dash->StopCast();  // a dash never leaves the ground
  IsJumpingForward = graph.IsName("Jump Forward") || graph.IsName("Falling Forward");
  UpdateAirAttackingAction();
  IsDashAnimRunning = false;
  AirAttack();
  ClimbingLadder();
  LadderSliding();
  ClimbingCliffLede();
}

// ---- on the ground

bool AnimatorInyector::WantsDash() const {
  const ::PlatformCharacterInput& input = *PlatformCharacterInput;
  return input.Dash && !input.Jump && !input.Blocked() && _dash && _dash->Enabled() && _dash->ReadyToUse() &&
         !_dash->StandUpAfterDash && !_zerizazu->IsGrabbingCliffLede && !_zerizazu->Status.IsHurt &&
         !_zerizazu->Status.Dead && !_zerizazu->IsChargingAttack && !_zerizazu->IsFallingStunt;
}

void AnimatorInyector::Dashing() {
  if (WantsDash()) {
    SpriteAnimator->SetTrigger("DASH");
    SpriteAnimator->ResetTrigger("JUMP");
    _dash->Cast();
  }
  SpriteAnimator->Set("DASHING", IsDashAnimRunning);
}

// A press stays set for 0.05 s, so that the graph can still react to it.
void AnimatorInyector::GroundAttack() {
  constexpr float AttackTime = 0.05f;
  if (PlatformCharacterInput->Attack && !PlatformCharacterInput->Jump) {
    _deltaAttackTime = 0;
    SpriteAnimator->SetTrigger("ATTACK");
  } else if (_deltaAttackTime >= AttackTime - engine::Time::kSlack) {
    SpriteAnimator->ResetTrigger("ATTACK");
  }
}

void AnimatorInyector::ChargedAttack() {
  if (PlatformCharacterInput->Blocked()) return;
  SpriteAnimator->Set("IS_ATTACK_CHARGED", _zerizazu->IsAttackCharged);
  SpriteAnimator->Set("IS_ATTACK_HOLD", PlatformCharacterInput->IsAttackButtonHold);
  ChargeAttackTriggered();
}

void AnimatorInyector::ChargeAttackTriggered() {
  const bool held = PlatformCharacterInput->IsAttackButtonHold;
  const ::ChargedAttack* ability = _zerizazu->ChargedAttack;
  if (!held || _zerizazu->ReleaseChargedAttack || !ability || !ability->IsAvailableSkilledAbility()) {
    _isChargeAttackTriggered = false;
    SpriteAnimator->ResetTrigger("CHARGE_ATTACK");
  } else if (!std::exchange(_isChargeAttackTriggered, true)) {
    SpriteAnimator->SetTrigger("CHARGE_ATTACK");
  }
}

void AnimatorInyector::Crouch() {
  const ::PlatformCharacterInput& input = *PlatformCharacterInput;
  const ZerizazuAttack* attack = _zerizazu->ZerizazuAttack;
  _zerizazu->IsCrouched = input.isJoystickDown && !input.IsAttackButtonHold && !IsDemakeMode() &&
                          !_zerizazu->IsChargingAttack && !_zerizazu->IsDashing && !(attack && attack->IsRunningCombo);
  SpriteAnimator->Set("IS_CROUCH", _zerizazu->IsCrouched && !input.IsJumpOff);
  if (input.IsJumpOff && !std::exchange(FireJumpOffTrigger, true)) SpriteAnimator->SetTrigger("JUMP_OFF");
}

// ---- in the air

void AnimatorInyector::AirAttack() {
  const bool straightUp = IsDemakeMode() && PlatformCharacterInput->isJoystickUp;
  if (PlatformCharacterInput->Attack && !straightUp) SpriteAnimator->SetTrigger("AIR_ATTACK");
}

void AnimatorInyector::ClimbingLadder() {
  _zerizazu->CanJumpFromLadder = _zerizazu->IsClimbingLadder;
  if (!_zerizazu->IsClimbingLadder) return;
  _zerizazu->JumpFromLadder = false;
  SpriteAnimator->ResetTrigger("JUMP");
  if (!PlatformCharacterInput->Jump || std::exchange(ForwardJump, true)) return;
  SpriteAnimator->ResetTrigger("AIR_ATTACK");
  _zerizazu->IsGrabbingLadder = false;
}

void AnimatorInyector::LadderSliding() {
  _zerizazu->IsLadderSliding =
      _zerizazu->IsOnLadder && PlatformCharacterInput->isJoystickDown && PlatformCharacterInput->IsJumpButtonHold;
  SpriteAnimator->Set("LADDER_SLIDING", _zerizazu->IsLadderSliding);
}

void AnimatorInyector::ClimbingCliffLede() {
  if (PlatformCharacterInput->isJoystickUp && _zerizazu->canClimbCliffLede && _zerizazu->cliffLedeClimbingStarted)
    ClimbCliffLede();
  if (_zerizazu->IsClimbingCliffLede && PlatformCharacterInput->unHang) ReleaseCliffLede();
}

// ---- anywhere

void AnimatorInyector::Running() {
  const ::PlatformCharacterInput& input = *PlatformCharacterInput;
  if (!IsDashAnimRunning && !_zerizazu->Status.IsHurt && !_zerizazu->IsClimbingLadder && input.AbsHorAxis > 0 &&
      GetPlayerInputOrientation() != _zerizazu->Status.Orientation)
    SetOrientation(GetPlayerInputOrientation());
  const bool runs = input.ReachAxisThreshold && _isGrounded;
  SpriteAnimator->Set("RUN_STEP", runs);
  SpriteAnimator->Set("RUNNING", runs || (IsFalling && input.ReachAxisThreshold));
}

// A jump needs an upward speed, so hanging from a ledge, a wall or a ladder doesn't count as one.
void AnimatorInyector::Jumping() {
  engine::Animator& graph = *SpriteAnimator;
  const bool rises = PlatformCharacterController->PlatformCharacterPhysics().VSpeed() > 0;
  const bool takesOff = !_isGrounded && _isJumpReady && rises && !_zerizazu->IsClimbingCliffLede &&
                        !PlatformCharacterInput->isJoystickDown && !_zerizazu->StepOnLadder &&
                        !_zerizazu->JumpFromLadder;
  if (takesOff) {
    if (graph.IsName("ComboFinisherUp")) return;
    _isJumpReady = false;
    const bool forward = PlatformCharacterInput->ReachAxisThreshold || IsJumpWhileDashing;
    forward ? graph.SetTrigger("FORWARD_JUMP") : graph.SetTrigger("JUMP");
    _zerizazu->OnJumpTrigger();
  }
  _zerizazu->IsJumping = graph.IsName("Jump") || graph.IsName("Falling") || graph.IsName("Jump Forward") ||
                         graph.IsName("Falling Forward");
}

void AnimatorInyector::IsDead() {
  engine::Animator& graph = *SpriteAnimator;
  if (_zerizazu->Status.Dead) {
    if (!_zerizazu->IsDeadInAir && !std::exchange(_setDeadAnimation, true)) graph.SetTrigger("DEATH");
  } else if (std::exchange(_setDeadAnimation, false)) {
    graph.SetEnabled(true);
    graph.ResetTrigger("DEATH");
  }
  if (_zerizazu->IsImpaled == _setImpaledAnimation) return;
  _setImpaledAnimation = _zerizazu->IsImpaled;
  graph.Set("DEATH_SPIKE", _setImpaledAnimation);
}
