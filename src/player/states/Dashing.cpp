/*
 * Runs the dash, the run that can follow it and the dash in the air. While the dash plays, its
 * Update tests the ways to cut it short in a fixed order, and the first tests can rule out later
 * ones. Below a low ceiling none of them is tested; near the clip's end a tween pushes the player
 * on instead. The input blocker is held from Enter and given up by Exit, by some of the cancels or
 * by the end of the push.
 */
#include "player/states/Dashing.h"

#include "core/util/GameplayUtils.h"
#include "engine/tween/Tween.h"
#include "entities/motion/PhysicsSwitcher.h"
#include "input/InputManager.h"
#include "player/AnimatorInyector.h"
#include "player/PlatformCharacterInput.h"
#include "player/abilities/Dash.h"
#include "player/effects/DashDustGenerator.h"
#include "player/effects/ZerizazuCancelEffect.h"
#include "player/sword/LungeAttack.h"
#include "player/sword/Parry.h"
#include "player/sword/SwordAnimatorInyector.h"

DESCRIBE(DashBehaviour)
DESCRIBE(RunAfterDashBehaviour)
DESCRIBE(AirDashBehaviour)

static constexpr engine::AnimatorId kAttackRunning = "Attack_Running";

void DashBehaviour::Enter() {
  Sound("PlayDashSound");
  _blocker.Hold();
  if (auto* trail = _zerizazu->Host().GetBelow<SwordAnimatorInyector>(engine::Search::All)) trail->ResetParameters();
  // Forgets how the last dash ended, since Exit chooses by this flag what happens to the blocker.
  _cancelToParry = false;
  if (_zerizazu->Dash) _zerizazu->Dash->CrouchAfterDash = true;
}

void DashBehaviour::Update(float time) {
  if (!_zerizazu->Dash) return;
  constexpr float kNearlyOver = 0.9f;
  const bool low = _zerizazu->Dash->IsUpperBlocked();
  // _addExtraDash limits this to one push for each dash; Exit clears it for the next.
  if (low && time > kNearlyOver && !_addExtraDash) PushOn();
  // A lunge ends the update here, so the same press can't also start one of the moves below.
  if (low || CancelIntoLunge(time)) return;
  CancelIntoParry();
  CancelIntoAttack(time);
  CancelIntoJump(time);
  // Crouch is tested before run: a stick held down and sideways at once gives the crouch.
  if (!CancelIntoCrouch(time)) CancelIntoRun(time);
}

void DashBehaviour::Exit() {
  _zerizazu->Status.Unattacable = false;
  _zerizazu->PlatformCharacterInput->ResetInputs();
  if (_cancelToParry)
    _blocker.PassOn();
  else
    _blocker.Release();
  _addExtraDash = false;
  Sound("StopDashSound");
}

// ---- what it is cut short for

const engine::InputPlayer& DashBehaviour::Buttons() const { return _zerizazu->PlatformCharacterInput->Player(); }

// Needs a Dash; Update returns early without one, so the cancels can rely on it.
void DashBehaviour::StopDash() {
  _zerizazu->Dash->StopCast();
  _zerizazu->Dash->CrouchAfterDash = false;
}

void DashBehaviour::RaiseStopDust(float delay) const {
  if (_zerizazu->DashDustGenerator) _zerizazu->DashDustGenerator->GetStopDashDust(delay);
}

bool DashBehaviour::CancelIntoLunge(float time) {
  constexpr float kHeld = 0.1f;
  LungeAttack* lunge = _zerizazu->LungeAttack;
  // Attack held for kHeld gives the lunge. CancelIntoAttack waits for the button to be let go, so
  // a shorter press gives the running attack.
  if (time >= 1 || !lunge || !lunge->IsAvailable() || !Buttons().PressedFor(InputActions::Attack, kHeld)) return false;
  StopDash();
  lunge->Cast();
  lunge->PlayLungeAnimByLevelReached();
  return true;
}

// The input blocker stays set: the parry removes it when it ends.
void DashBehaviour::CancelIntoParry() {
  if (!_zerizazu->Parry || !_zerizazu->Parry->Enabled() || !Buttons().WentDown(InputActions::Parry)) return;
  _cancelToParry = true;
  StopDash();
  if (_zerizazu->CancelEffect) _zerizazu->CancelEffect->PlayCancelEffect();
  RaiseStopDust(0.1f);
  _zerizazu->Parry->Cast();
  _animator->Play("ParryChance");
}

void DashBehaviour::CancelIntoAttack(float time) {
  constexpr float kFrom = 0.1f, kUp = 0.75f;
  // A held jump button rules out the attack and leaves the dash to CancelIntoJump.
  if (time < kFrom || !Buttons().WentUp(InputActions::Attack) || Buttons().Held(InputActions::Jump)) return;
  StopDash();
  RaiseStopDust(0.2f);
  // A vertical axis of 0.8 gives the upward attack, 0.5 the running one.
  _animator->Play(Buttons().Axis(InputActions::Move_Vertical) < kUp ? kAttackRunning : "GroundUpwardAttack");
}

void DashBehaviour::CancelIntoJump(float time) {
  constexpr float kFrom = 0.1f;
  if (time <= kFrom || !Buttons().Held(InputActions::Jump)) return;
  _zerizazu->AnimatorInyector->IsJumpWhileDashing = true;
  StopDash();
  _blocker.Release();
}

bool DashBehaviour::CancelIntoCrouch(float time) {
  constexpr float kFrom = 0.5f, kDown = -0.5f;
  if (time <= kFrom || time >= 1 || Buttons().Axis(InputActions::Move_Vertical) >= kDown) return false;
  // Calls StopCast itself and not StopDash, which would clear CrouchAfterDash; that keeps the
  // value true from Enter.
  _zerizazu->Dash->StopCast();
  _zerizazu->Dash->StandUpAfterDash = false;
  _blocker.Release();
  if (_zerizazu->Status.IsGrounded) RaiseStopDust(0);
  _animator->Play("Crouch Down", 0.5f);
  return true;
}

void DashBehaviour::CancelIntoRun(float time) {
  constexpr float kFrom = 0.5f, kStick = 0.1f;
  // The sign of the axis doesn't matter: 0.3 and -0.3 both start the run, 0.05 is ignored.
  if (time <= kFrom || time >= 1 || std::abs(Buttons().AxisRaw(InputActions::Move_Horizontal)) < kStick) return;
  // The ability isn't stopped here. RunAfterDashBehaviour does that, half-way through its clip or
  // when it is left.
  _zerizazu->Dash->StandUpAfterDash = true;
  _zerizazu->Dash->CrouchAfterDash = false;
  if (_zerizazu->Status.IsGrounded) RaiseStopDust(0.1f);
  _animator->Play("Start_Run_After_Dash");
}

// ---- below a ceiling that is too low to stand it slides on a little

void DashBehaviour::PushOn() {
  constexpr float kFurther = 2, kSeconds = 0.3f;
  _addExtraDash = true;
  // From x = 10 the target is 12 when the sign is 1, and 8 when it is -1.
  const float to = _zerizazu->Position().x + kFurther * SignOf(_zerizazu->Status.Orientation);
  engine::TweenOptions options{.ease = engine::Ease::OutSine};
  options.onStep = {this, &DashBehaviour::PushedOn};
  options.onComplete = {this, &DashBehaviour::EndPush};
  _push = engine::Tween::MoveX(_zerizazu->Host(), to, kSeconds, options);
}

void DashBehaviour::PushedOn() {
  // Held again at each step of the tween. This comes before the test, so that the release in
  // EndPush has the last word.
  _blocker.Hold();
  // The push ends early once there is room above him or something blocks the way in front.
  if (!_zerizazu->Dash->IsUpperBlocked() || _zerizazu->HasFlag("FRONT_BLOCKED")) EndPush();
}

void DashBehaviour::EndPush() {
  _push.Kill();
  _blocker.Release();
}

// ---- the run out of it

void RunAfterDashBehaviour::Update(float time) {
  constexpr float kSlides = 0.5f;
  if (_zerizazu->PlatformCharacterInput->Player().Held(InputActions::Attack)) _animator->Play(kAttackRunning);
  if (time >= kSlides) EndDash();
}

// Covers a run that is left before kSlides, when Update hasn't stopped the ability yet.
void RunAfterDashBehaviour::Exit() {
  if (_zerizazu->Dash) _zerizazu->Dash->StandUpAfterDash = false;
  EndDash();
}

void RunAfterDashBehaviour::EndDash() {
  // std::exchange sets the flag and returns its old value, so StopCast is called at most once
  // between two calls of Enter, though both Update and Exit come here.
  if (!std::exchange(StopDash, true) && _zerizazu->Dash) _zerizazu->Dash->StopCast();
}

// ---- in the air

void AirDashBehaviour::Enter() { _zerizazu->Physics->EnablePhysics(false); }
// Must follow Enter's switch-off, or the player would go into the next state without physics.
void AirDashBehaviour::Exit() { _zerizazu->Physics->EnablePhysics(true); }
