/*
 * Feeds the player's state to the sprite animator once a frame. Tick first reads the ground state
 * and the slope from the character controller and judges the fall, then passes the input and the
 * state on as animator parameters. After that the abilities get their turn, by OnGround or
 * InTheAir, and the death animations come last. The ground state is shared by these steps and by
 * the questions others ask, which between two ticks are answered from the last one.
 */
#include "player/AnimatorInyector.h"

#include "core/UpdateOrder.h"
#include "engine/scene/Time.h"
#include "entities/motion/PlatformCharacterController.h"
#include "player/PlatformCharacterInput.h"
#include "player/Zerizazu.h"
#include "player/abilities/Crouch.h"
#include "player/abilities/Dash.h"
#include "player/abilities/GrabCliffLede.h"
#include "player/abilities/GrabLadder.h"
#include "player/abilities/RunAndJump.h"
#include "player/abilities/WallJump.h"
#include "player/sword/ChargedAttack.h"
#include "player/sword/Combo.h"
#include "progression/DemakeManager.h"

DESCRIBE(AnimatorInyector, FIELDS(SpriteAnimator, MaxVSpeedFallStunt) UPDATES(UpdateOrder::AnimatorDrivers))

void AnimatorInyector::Wake() {
  // The leading colons name the class; without them the member of the same name would be found.
  PlatformCharacterController = Get<::PlatformCharacterController>();
  PlatformCharacterInput = Get<::PlatformCharacterInput>();
  _zerizazu = Get<Zerizazu>();
}

// ---- what others ask

bool AnimatorInyector::IsDemakeMode() const { return DemakeManager::IsRunning(); }
bool AnimatorInyector::IsHoldingChargeAttack() const {
  return _zerizazu->ChargedAttack->ReleaseChargedAttack() || _zerizazu->ChargedAttack->Casting();
}
EntityOrientation AnimatorInyector::GetPlayerInputOrientation() const {
  return PlatformCharacterInput->faceRight ? EntityOrientation::Right : EntityOrientation::Left;
}

void AnimatorInyector::PlayerGetDamage(DamageType damageType) {
  // Other kinds of damage, and hits in the air away from a ladder, do not start the hurt
  // animation.
  if (damageType == DamageType::Normal && (_zerizazu->Status.IsGrounded || _zerizazu->IsClimbingLadder()))
    SpriteAnimator->SetTrigger("HURT");
}

bool AnimatorInyector::IsAirAttacking() const {
  return !_isGrounded && (SpriteAnimator->IsName("Air Attack 1") || SpriteAnimator->IsName("Air Attack 2") ||
                          SpriteAnimator->IsName("AirUpwardAttack"));
}
bool AnimatorInyector::IsJumpingForward() const {
  return !_isGrounded && (SpriteAnimator->IsName("Jump Forward") || SpriteAnimator->IsName("Falling Forward"));
}
void AnimatorInyector::EnableAnimator(bool enable) { SpriteAnimator->SetEnabled(enable); }
void AnimatorInyector::SetOrientation(EntityOrientation orientation) { _zerizazu->SetOrientation(orientation); }

// ---- in every frame

void AnimatorInyector::Tick() {
  // Comes first because the fall check and the choice between OnGround and InTheAir depend on it.
  _isGrounded = _zerizazu->Status.IsGrounded = PlatformCharacterController->IsGrounded();
  _zerizazu->SlopeAngle = PlatformCharacterController->SmartPlatformCollider()->CalculateSlopeAngle();
  CheckStuntFall();
  // The fall is judged even without an animator; only the steps that write to it are skipped.
  if (!SpriteAnimator) return;
  JoystickAxisInput();
  UpdateActions();
}

// Falling speeds are negative. With MaxVSpeedFallStunt at 20, a speed of -20 sets both flags, -5
// only IsFalling, and -0.05 neither. IsFalling is worked out anew each time, while _isFallingStunt
// is only ever set here, so it outlasts the landing.
void AnimatorInyector::CheckStuntFall() {
  const float speed = PlatformCharacterController->PlatformCharacterPhysics().VSpeed();
  IsFalling = !_isGrounded && speed <= -0.1f;
  if (!_isGrounded && speed <= -MaxVSpeedFallStunt && !IsDemakeMode()) _isFallingStunt = true;
}

void AnimatorInyector::JoystickAxisInput() {
  const ::PlatformCharacterInput& input = *PlatformCharacterInput;
  // Both comparisons are strict, so an axis resting exactly on the threshold counts as neither up
  // nor down.
  SpriteAnimator->Set("JOYSTICK_UP", input.FVerAxis > input.AxisMovingThreshold);
  SpriteAnimator->Set("JOYSTICK_DOWN", input.FVerAxis < -input.AxisMovingThreshold);
}

void AnimatorInyector::UpdateActions() {
  engine::Animator& graph = *SpriteAnimator;
  graph.Set("FALLING", IsFalling);
  graph.Set("GROUNDED", _isGrounded);
  graph.Set("CAN_AIR_ATTACK", !_isGrounded);
  graph.Set("IS_HURT", _zerizazu->Status.IsHurt);
  graph.Set("IS_DEAD", _zerizazu->Status.Dead);
  graph.Set("DEMAKE", IsDemakeMode());
  // The common parameters are set above, so an ability that reads them from the graph finds this
  // frame's values.
  _isGrounded ? OnGround() : InTheAir();
  _zerizazu->RunAndJump->Anywhere(graph);
  IsDead();
}

void AnimatorInyector::OnGround() {
  engine::Animator& graph = *SpriteAnimator;
  // Adds up the seconds since the landing; the first frame in the air sets the sum back to 0.
  TimeGrounded += engine::Time::delta;
  _zerizazu->RunAndJump->OnGround();
  _zerizazu->GrabLadder->OnGround(graph);
  _zerizazu->GrabCliffLede->OnGround(graph);
  _zerizazu->WallJump->OnGround();
  _zerizazu->Dash->OnGround(graph);
  _zerizazu->Combo->OnGround(graph);
  _zerizazu->ChargedAttack->OnGround(graph);
  _zerizazu->Crouch->OnGround(graph);
}

void AnimatorInyector::InTheAir() {
  engine::Animator& graph = *SpriteAnimator;
  TimeGrounded = 0;
  // A jump trigger that was not used up is dropped, or it could still fire after the landing. On a
  // ladder it is kept.
  if (!_zerizazu->IsClimbingLadder()) graph.ResetTrigger("JUMP");
  _zerizazu->Crouch->InTheAir(graph);
  _zerizazu->Dash->InTheAir(graph);
  _zerizazu->Combo->InTheAir(graph);
  _zerizazu->GrabLadder->InTheAir(graph);
  _zerizazu->GrabCliffLede->InTheAir(graph);
  _zerizazu->WallJump->InTheAir();
}

// ---- the end

void AnimatorInyector::IsDead() {
  engine::Animator& graph = *SpriteAnimator;
  if (_zerizazu->Status.Dead) {
    // Fires DEATH once per death: exchange returns false in the first frame and true afterwards.
    // While IsDeadInAir holds, the exchange is not reached, so the trigger is only put off until
    // that ends.
    if (!_zerizazu->IsDeadInAir && !std::exchange(_setDeadAnimation, true)) graph.SetTrigger("DEATH");
  } else if (std::exchange(_setDeadAnimation, false)) {
    // Reached once when the player is alive again. The animator may have been disabled through
    // EnableAnimator, and a leftover DEATH must not start the animation again.
    graph.SetEnabled(true);
    graph.ResetTrigger("DEATH");
  }
  // The parameter is written only when the impaled state changes, in either direction.
  if (_zerizazu->IsImpaled == _setImpaledAnimation) return;
  _setImpaledAnimation = _zerizazu->IsImpaled;
  graph.Set("DEATH_SPIKE", _setImpaledAnimation);
}
