#include "player/sword/Parry.h"

#include "analytics/MetricManager.h"
#include "audio/FMODAudioManager.h"
#include "core/EventManager.h"
#include "engine/scene/Time.h"
#include "input/InputManager.h"
#include "player/PlatformCharacterInput.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuAudio.h"
#include "player/ZerizazuDamageArea.h"
#include "player/effects/ZerizazuCancelEffect.h"
#include "player/states/PlayerStateBehaviour.h"
#include "player/sword/GuardSlide.h"
#include "player/sword/ZerizazuAttack.h"
#include "screen/ScreenFreezeManager.h"
#include "ui/UIController.h"
#include "world/interactables/Interactable.h"

DESCRIBE(Parry, FIELDS(Sword, slowTimeDuration, slowTimeCurve, ParryGuardFx))

void Parry::OnStart() {
  Ability::OnStart();
  _zerizazu = dynamic_cast<Zerizazu*>(EntityOwner.Get());
  if (!Sword) engine::Error("This component needs and Zerizazu Attack Component");
  Interactable::SInteractionStarted.Add(this, &Parry::OnSInteractionStarted);
}

// ---- when it may begin

bool Parry::IsGrounded() {
  constexpr float kStandsFirmly = 0.1f;
  _timeGrounded = _zerizazu->Status.IsGrounded ? _timeGrounded + engine::Time::delta : 0;
  return _timeGrounded > kStandsFirmly;
}

bool Parry::IsRunningParryAnim() const {
  return Animator->IsName("ParryStart") || Animator->IsName("ParryChance") || Animator->IsName("ParrySuccess");
}

bool Parry::ReadyToCast() const {
  return !_zerizazu->Status.IsHurt && !_zerizazu->IsClimbingLadder() && !Animator->IsName("HardLanding") &&
         !Animator->IsName("Charged Attack");
}

// ---- in every frame

void Parry::OnUpdate() {
  const bool grounded = IsGrounded();
  if (UIController::instance->IsTutorialActive()) StopParry();
  if (InputPlayer->WentDown(InputActions::Parry)) {
    if (!grounded || IsRunningParryAnim() || !ReadyToCast() || SuccessParry || Core::Input->InputBlocked()) return;
    RaiseParryEvent();
    Cast();
  } else {
    if (!Casting() || (_zerizazu->GuardSlide && _zerizazu->GuardSlide->Casting())) return;
    CheckParryWindow();
    IsOnParryChance = Animator->IsName("ParryStart") || Animator->IsName("ParryChance");
    if (Animator->IsName("Idle")) ReturnToIdle();
    _attackPressed = InputPlayer->WentDown(InputActions::Attack);
  }
  if (_zerizazu->Status.Dead || _zerizazu->Status.IsHurt) return StopCast();
  if (!_zerizazu->Status.IsGrounded) LoseGround();
}

// The input is still blocked in the two frames around the end of a successful parry. An attack press in them counts.
void Parry::ReturnToIdle() {
  const bool strikes = SuccessParry && (_attackPressed || InputPlayer->WentDown(InputActions::Attack));
  StopCast();
  if (strikes && !Core::Input->InputBlocked()) Animator->Play("Attack");
}

// The animator's parry states have no way out in the air, so "Falling" is played here.
void Parry::LoseGround() {
  if (Casting() && IsRunningParryAnim()) Animator->Play("Falling");
  StopCast();
}

void Parry::CheckParryWindow() {
  ParryWindow -= engine::Time::delta;
  if (ParryWindow <= 0 && !Animator->IsName("ParryFailed") && !Animator->IsName("Idle") && !_zerizazu->Status.IsHurt &&
      !SuccessParry)
    Animator->Play("ParryFailed");
}

// ---- the guard goes up, and down

void Parry::OnCastStart() {
  Ability::OnCastStart();
  StartParry();
}

// A running parry is stopped and cast again, since only a cast ends "ParryChance" and clears "PARRY".
void Parry::CastAtOnce() {
  if (!Enabled()) return;
  if (_zerizazu->CancelEffect) _zerizazu->CancelEffect->PlayCancelEffect();
  StopCast();
  Cast();
  if (!Casting()) return;
  Animator->Set("PARRY", true);
  Animator->Play("ParryChance");
}

void Parry::StartParry() {
  Core::Metrics->CustomEvent("PARRY_USED");
  Core::Input->SetBlocker(PlatformCharacterInput::PlayerInputBlocker, true);
  const bool cutsShort = _zerizazu->ZerizazuAttack && _zerizazu->ZerizazuAttack->IsRunningCombo();
  if (cutsShort && _zerizazu->CancelEffect) _zerizazu->CancelEffect->PlayCancelEffect();
  _zerizazu->HoldStill();
  Animator->Play("ParryStart");
  ParryWindow = _zerizazu->Stats.ParryWindow.Final();
  Core::Audio->EventOneShotPanned(ParryGuardFx, _zerizazu->Position());
}

void Parry::OnCastEnd(float castingTime) {
  Ability::OnCastEnd(castingTime);
  // Nothing else leads out of these two, as when a script walks him away. A guard that was struck stays up.
  const bool guards = Animator->IsName("ParryStart") || Animator->IsName("ParryChance");
  const bool slides = _zerizazu->GuardSlide && _zerizazu->GuardSlide->Casting();
  if (guards && !slides) Animator->Play("ParryFailed");
  StopParry();
}

void Parry::StopParry() {
  Core::Input->SetBlocker(PlatformCharacterInput::PlayerInputBlocker, false);
  Protect(false);
  SuccessParry = IsOnParryChance = false;
  Animator->Set("PARRY", false);
  Animator->ResetTrigger("PARRIED");
  if (_zerizazu->Audio) _zerizazu->Audio->Play("StopParryFx");
}

// ---- a blow arrives

bool Parry::IsHitParryable(const Hit& hit) {
  return hit.DamageType != DamageType::Heavy && hit.DamageType != DamageType::Simple &&
         hit.DamageElement == DamageElement::Normal;
}

void Parry::Protect(bool on) { _zerizazu->DamageArea->Protect("PARRY", on); }

bool Parry::CheckParry(const Hit& hit) {
  IsOnParryChance = false;
  if (!IsHitParryable(hit)) return false;
  ParrySuccess(Sword && Sword->SuccessParryChance(hit));
  if (!SuccessParry) return false;
  Core::Events->LaunchEvent("PARRY");
  constexpr float kSlow = 0.1f;
  ScreenFreezeManager::SlowTime(kSlow, slowTimeDuration, slowTimeCurve);
  return true;
}

void Parry::ParrySuccess(bool success) {
  SuccessParry = success;
  Core::Metrics->CustomEvent("PARRY_SUCCESS");
  Animator->Set("PARRY", success);
  if (!success) return;
  Animator->SetTrigger("PARRIED");  // "PARRY" can't lead to "ParrySuccess": a cancelled combo sets it too
  Protect(true);
  if (_zerizazu->Audio) _zerizazu->Audio->Play("PlayParryAttack");
}

// ---- its states

// The player can't be hurt, and an attack press at any time in this state strikes the counter.
class ParrySuccessBehaviour : public PlayerStateBehaviour {
  DESCRIBED(ParrySuccessBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float) override;
  void Exit() override { _zerizazu->Parry->Protect(false); }

 private:
  bool AttackPressed() const;
  bool _counters = false;  // the press came in the frame of the clash
};
DESCRIBE(ParrySuccessBehaviour)

void ParrySuccessBehaviour::Enter() {
  _zerizazu->Parry->Protect(true);
  _counters = AttackPressed();
}

// Reads the button from InputPlayer, since PlatformCharacterInput reports nothing while the parry blocks it.
bool ParrySuccessBehaviour::AttackPressed() const {
  return _zerizazu->PlatformCharacterInput->Player().WentDown(InputActions::Attack);
}

void ParrySuccessBehaviour::Update(float) {
  _zerizazu->Parry->Protect(true);
  if (_counters || AttackPressed()) _animator->Play("ParryRiposte");
}

class ParryRepostBehaviour : public PlayerStateBehaviour {
  DESCRIBED(ParryRepostBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override { _zerizazu->Parry->Protect(true); }
  void Exit() override { _zerizazu->Parry->Protect(false); }
};
DESCRIBE(ParryRepostBehaviour)
