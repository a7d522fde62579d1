/*
 * Runs the player's sword states: what each does on entry, which inputs can cut it short, and what
 * it puts back on exit. Ground blows remember an attack press and start over if they hit nothing,
 * while the combo starter buffers the press and the stick to choose a finisher. Several states
 * resize the shared attack area or hold a blocker, so their Enter() and Exit() work as pairs. The
 * landing and cancel states can pass straight into a dash.
 */
#include "player/states/Attacking.h"

#include "audio/FMODAudioManager.h"
#include "engine/scene/Time.h"
#include "entities/combat/AttackArea.h"
#include "input/InputManager.h"
#include "player/PlatformCharacterInput.h"
#include "player/ZerizazuMoveAnimations.h"
#include "player/abilities/Dash.h"
#include "player/abilities/RunAndJump.h"
#include "player/effects/ZerizazuCancelEffect.h"
#include "player/sword/Combo.h"
#include "player/sword/LungeAttack.h"
#include "player/sword/Parry.h"
#include "player/sword/SwordAnimatorInyector.h"
#include "player/sword/ZerizazuAttack.h"
#include "progression/DemakeManager.h"
#include "progression/SkillManager.h"

DESCRIBE(AttackBehaviour, FIELDS(desiredBackwardTime, desiredPlayBackTime, swordSpark))
DESCRIBE(AirAttackBehaviour)
DESCRIBE(AirUpwardAttackBehaviour, FIELDS(AttackAreaOffset, AttackAreaSize))
DESCRIBE(GroundUpwardAttackBehaviour,
         FIELDS(AttackAreaOffset, AttackAreaSize, DesiredBackwardTime, DesiredPlayBackTime))
DESCRIBE(FinishingComboStarterBehaviour)
DESCRIBE(FarReachingBlow, FIELDS(AttackAreaDimensions))
DESCRIBE(LungeAttackBehaviour)
DESCRIBE(VerticalAttackLandingBehaviour)
DESCRIBE(CancelComboBehaviour)

// ---- blows that start again

void RepeatedBlow::Listen(const Zerizazu& player) {
  // Only ever sets the flag: a press early in the blow must still count when the replay time
  // comes, many updates later.
  if (player.PlatformCharacterInput->Attack) _isAttackFired = true;
}

// A blow that has hit a target isn't restarted, whatever was pressed.
bool RepeatedBlow::Wanted(const Zerizazu& player) const { return _isAttackFired && !player.AttackArea->IsTargetHit; }

// ---- on the ground

void AttackBehaviour::Enter() {
  if (_zerizazu->SwordSparkSpawner) _zerizazu->SwordSparkSpawner->CurrentSwordSparkSpawningType = swordSpark;
  _repeated.Begin();
  _zerizazu->OnAttackBehaviour_OnEnter(*this);
  Sound("StopLoadingChargedAttack");
}

void AttackBehaviour::Update(float time) {
  // Later blows of a combo run through this same behaviour, and they must not jump back to the
  // first one.
  const bool first = _animator->IsName("Attack") || _animator->IsName("Attack_Running");
  TurnWithStick();
  _repeated.Listen(*_zerizazu);
  // With the stick up, the press is left alone here, as the upward blow has its own replay test.
  if (first && time >= desiredPlayBackTime && _repeated.Wanted(*_zerizazu) &&
      !_zerizazu->PlatformCharacterInput->isJoystickUp)
    _animator->Play("Attack", desiredBackwardTime);
  CancelIntoCrouch();
}

void AttackBehaviour::TurnWithStick() {
  constexpr float kStick = 0.2f;
  // The third blow keeps the direction in which it began.
  if (!_zerizazu->Status.IsGrounded || _animator->IsName("Combo_3")) return;
  const ::PlatformCharacterInput& input = *_zerizazu->PlatformCharacterInput;
  const float stick = input.Player().Axis(InputActions::Move_Horizontal);
  // A centred stick yields Right here, but the next line discards it: 0.15 is within the dead zone
  // of 0.2, while -0.6 turns a player who faces right to the left.
  const EntityOrientation wanted = stick < 0 ? EntityOrientation::Left : EntityOrientation::Right;
  if (std::abs(stick) <= kStick || wanted == _zerizazu->Status.Orientation) return;
  _zerizazu->SetOrientation(wanted);
  // A turn breaks the chain, so a press in the same update starts again from the first blow.
  _zerizazu->ZerizazuAttack->ResetCombo();
  if (input.Attack) _animator->Play("Attack");
}

void AttackBehaviour::CancelIntoCrouch() {
  if (!_zerizazu->Status.IsGrounded || !_zerizazu->PlatformCharacterInput->isJoystickDown ||
      _zerizazu->ZerizazuAttack->IsRunningCombo || DemakeManager::IsRunning())
    return;
  // The swing is abandoned, so its sounds are cut rather than left to play over the crouch.
  Core::Audio->StopSfx("ZerizazuAttack1", false);
  Core::Audio->StopSfx("ZerizazuAttack2", false);
  _animator->Play("Crouch Down");
}

void GroundUpwardAttackBehaviour::Enter() {
  _repeated.Begin();
  _ladders.Begin(*_zerizazu);
}

void GroundUpwardAttackBehaviour::Update(float time) {
  // Applied on each update, not just on entry, so the upward area holds for the whole state.
  // Exit() restores the former one.
  _area.Set(*_zerizazu, AttackAreaOffset, AttackAreaSize);
  _repeated.Listen(*_zerizazu);
  // The opposite stick test to the one in AttackBehaviour: the blow repeats upward only while the
  // stick is still up.
  if (time >= DesiredPlayBackTime && _repeated.Wanted(*_zerizazu) && _zerizazu->PlatformCharacterInput->isJoystickUp)
    _animator->Play("GroundUpwardAttack", DesiredBackwardTime);
}

void GroundUpwardAttackBehaviour::Exit() {
  _area.Restore();
  _ladders.End(*_zerizazu);
}

// ---- in the air

void AirAttackBehaviour::Enter() { _zerizazu->OnAirAttackBehaviour_OnEnter(*this); }

// ---- the end of a combo

void FinishingComboStarterBehaviour::Enter() {
  // Zero means "pressed just now", so the press that led into this state counts for the first 0.25
  // seconds.
  _attackBuffer = _joyStickBuffer = 0;
  _comboDirection = JoyStickDirection::Center;
  _zerizazu->AttackArea->SetSize({3.57f, 2.25f});
  _zerizazu->AttackArea->SetOffset({1.69f, 1.75f});
}

void FinishingComboStarterBehaviour::Update(float time) {
  constexpr float COMBO_BUFFER_TIME = 0.25f, kDecided = 0.65f, kStickCounts = 0.5f;
  const ::PlatformCharacterInput& input = *_zerizazu->PlatformCharacterInput;
  // Seconds since the last press. A press 0.2 seconds old still triggers the finisher once the
  // state time passes 0.65; one 0.3 seconds old has expired.
  _attackBuffer = input.Attack ? 0 : _attackBuffer + engine::Time::delta;
  // Centring the stick doesn't clear the direction, so a short flick is remembered until the timer
  // below runs out.
  if (input.FVerAxis != 0) _comboDirection = input.FVerAxis > 0 ? JoyStickDirection::Up : JoyStickDirection::Down;
  if (time > kDecided && _attackBuffer <= COMBO_BUFFER_TIME) PlayFinisher();
  if (_comboDirection == JoyStickDirection::Center) return;
  // Counts from the moment a direction was first noted, and a change from up to down doesn't
  // restart it. After 0.5 seconds the direction is forgotten, though a stick still held sets it
  // again in the next update.
  _joyStickBuffer += engine::Time::delta;
  if (_joyStickBuffer < kStickCounts) return;
  _joyStickBuffer = 0;
  _comboDirection = JoyStickDirection::Center;
}

void FinishingComboStarterBehaviour::PlayFinisher() {
  const Combo* combo = _zerizazu->ZerizazuAttack->Combo;
  const std::string skill = combo && combo->IsAvailable() ? combo->GetMaxSkill() : "";
  // With no combo available there is no finisher, and the blow simply plays out.
  if (skill.empty()) return;
  _attackBuffer = 0;
  // A direction that the skill doesn't cover falls through to the plain finisher: up with COMBO_1
  // and down with COMBO_2 both play Combo_4.
  if (_comboDirection == JoyStickDirection::Up && skill != UnlockableSkillId::COMBO_1)
    return _animator->Play("ComboFinisherUp");
  if (_comboDirection == JoyStickDirection::Down && skill == UnlockableSkillId::COMBO_3)
    return _animator->Play("ComboFinisherDown");
  _animator->Play("Combo_4");
}

void FarReachingBlow::Enter() {
  _blocker.Hold();
  _zerizazu->AttackArea->SetSize(AttackAreaDimensions.AttackAreaSize);
  _zerizazu->AttackArea->SetOffset(AttackAreaDimensions.AttackAreaOffset);
}

void LungeAttackBehaviour::Exit() {
  if (_zerizazu->LungeAttack) _zerizazu->LungeAttack->StopCast();
  if (_zerizazu->ZerizazuMoveAnimations)
    _zerizazu->ZerizazuMoveAnimations->EnabledGhostTrail(AttackAnimationsEvents::Activation::False);
  // The base class must still do its own exit work, since its Enter() took the blocker.
  FarReachingBlow::Exit();
}

// ---- the end of a plunge

void VerticalAttackLandingBehaviour::Enter() {
  _ladders.Begin(*_zerizazu);
  // Paired with SetDefaultAttackAreaDimensions() in Exit(). Without that call, later blows would
  // keep the size of the plunge.
  if (_zerizazu->VerticalAttack) _zerizazu->VerticalAttack->SetAttackAreaDimensionsBySkill();
}

void VerticalAttackLandingBehaviour::Update(float time) {
  constexpr float kRises = 0.5f;
  // The first part of the landing can't be cut short. From here on, the actions and inputs are
  // reset on each update until the state ends.
  if (time <= kRises) return;
  _zerizazu->RunAndJump->ResetActions();
  _zerizazu->PlatformCharacterInput->ResetInputs();
  // Tests for a held button, so a dash pressed during the locked part starts as soon as it is
  // over.
  if (_zerizazu->PlatformCharacterInput->Player().Held(InputActions::Dash)) CancelIntoDash(*_zerizazu);
}

void VerticalAttackLandingBehaviour::Exit() {
  _ladders.End(*_zerizazu);
  if (_zerizazu->VerticalAttack) _zerizazu->VerticalAttack->SetDefaultAttackAreaDimensions();
}

// ---- cut short

void CancelComboBehaviour::Cancel() {
  const engine::InputPlayer& buttons = _zerizazu->PlatformCharacterInput->Player();
  // A parry needs a fresh press in this update, while a dash also accepts a button held from
  // before.
  if (buttons.WentDown(InputActions::Parry) && _zerizazu->Parry) _zerizazu->Parry->CastAtOnce();
  if (buttons.Held(InputActions::Dash)) CancelIntoDash(*_zerizazu);
}
