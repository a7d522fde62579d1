/*
 * Turns a held attack button into a charge and a blow, with the animator as the go-between.
 * OnGround raises the trigger "CHARGE_ATTACK", StartChargingAttackBehaviour casts the ability, and
 * OnUpdate counts down and reports a full charge through "CHARGE_ATTACK_TIER". The state classes
 * play the sounds and set the area of the blow. They share _isCharging with the ability:
 * ChargeAttackSubStateBehaviour keeps it true while its state lasts, and an update that finds it
 * false ends the cast.
 */
#include "player/sword/ChargedAttack.h"

#include "audio/FMODAudioManager.h"
#include "core/PoolManager.h"
#include "engine/scene/Time.h"
#include "entities/combat/AttackArea.h"
#include "entities/motion/RootMotionDriver.h"
#include "input/InputManager.h"
#include "player/AnimatorInyector.h"
#include "player/PlatformCharacterInput.h"
#include "player/abilities/GrabLadder.h"
#include "player/states/PlayerStateBehaviour.h"
#include "player/sword/ZerizazuAttack.h"
#include "player/sword/ZerizazuSword.h"
#include "progression/SkillManager.h"
#include "ui/UIController.h"

DESCRIBE(ChargedAttack,
         FIELDS(BaseChargingTimeTier1, BaseChargingTimeTier2, ChargedAttackProjectile, ChargedAttackProjectileFx))

void ChargedAttack::OnStart() {
  Ability::OnStart();
  _zerizazu = dynamic_cast<Zerizazu*>(EntityOwner.Get());
  RootMotionDriver = _zerizazu->Host().GetBelow<::RootMotionDriver>(engine::Search::All);
  PreparePoolOnce(ChargedAttackProjectile, 1);
}

// Still true during the blow, so that "IS_ATTACK_CHARGED" doesn't drop when the state passes from
// "Charged" to "Charged Attack".
bool ChargedAttack::IsAttackCharged() const { return Animator->IsName("Charged") || ReleaseChargedAttack(); }
bool ChargedAttack::ReleaseChargedAttack() const { return Animator->IsName("Charged Attack"); }

void ChargedAttack::OnGround(engine::Animator& graph) {
  const PlatformCharacterInput& input = *_zerizazu->PlatformCharacterInput;
  // Blocked input leaves the graph's parameters and the latch as they were; it doesn't clear them.
  if (input.Blocked()) return;
  graph.Set("IS_ATTACK_CHARGED", IsAttackCharged());
  graph.Set("IS_ATTACK_HOLD", input.IsAttackButtonHold);
  if (!input.IsAttackButtonHold || ReleaseChargedAttack() || !IsAvailableSkilledAbility()) {
    _isChargeAttackTriggered = false;
    graph.ResetTrigger("CHARGE_ATTACK");
  } else if (!std::exchange(_isChargeAttackTriggered, true)) {
    // Set once for each hold. The latch stays true until the button is let go, the blow begins or
    // the skill becomes unavailable, so the trigger isn't raised again in every frame of a long
    // hold.
    graph.SetTrigger("CHARGE_ATTACK");
  }
}

void ChargedAttack::OnCastStart() {
  Ability::OnCastStart();
  SetChargingTimeByTier();
}

void ChargedAttack::SetChargingTimeByTier() {
  // With the default times, CHARGED_1 needs 1.5 s and a higher skill 0.75 s. The last unlocked
  // skill decides, so a new tier counts from the next cast.
  if (const UnlockableSkill* skill = GetLastUnlockedSkill())
    _currentChargingTime = skill->id == UnlockableSkillId::CHARGED_1 ? BaseChargingTimeTier1 : BaseChargingTimeTier2;
}

void ChargedAttack::OnUpdate() {
  if (!Casting()) return;
  _currentChargingTime -= engine::Time::delta;
  // The countdown goes on below zero, so this is set again in each later frame of the cast, until
  // OnCastEnd clears it.
  if (_currentChargingTime <= 0) Animator->Set("CHARGE_ATTACK_TIER", true);
  // Letting go of the button ends the cast, and so does leaving the charge states, whose Exit
  // clears _isCharging.
  if (!_isCharging || !_zerizazu->PlatformCharacterInput->IsAttackButtonHold) StopCast();
}

void ChargedAttack::OnCastEnd(float castingTime) {
  Ability::OnCastEnd(castingTime);
  Animator->Set("CHARGE_ATTACK_TIER", false);
}

void ChargedAttack::InstantiateProjectile() {
  const UnlockableSkill* skill = GetLastUnlockedSkill();
  // Without CHARGED_3 as the last unlocked skill, or without a template, there is neither a
  // projectile nor its sound.
  if (!skill || skill->id != UnlockableSkillId::CHARGED_3 || !ChargedAttackProjectile) return;
  const bool right = _zerizazu->Status.Orientation == EntityOrientation::Right;
  TakeFromPool(ChargedAttackProjectile, right ? RootMotionDriver->Position() : RootMotionDriver->ReversePosition());
  Core::Audio->PlaySfx(ChargedAttackProjectileFx);
}

// ---- its states

class ChargeAttackSubStateBehaviour : public PlayerStateBehaviour {
  DESCRIBED(ChargeAttackSubStateBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
  void Update(float) override;
  void Exit() override;

 private:
  ClimbSuspension _ladders;
};
DESCRIBE(ChargeAttackSubStateBehaviour)

void ChargeAttackSubStateBehaviour::Enter() {
  _zerizazu->ChargedAttack->_isCharging = true;
  _ladders.Begin(*_zerizazu);
  _zerizazu->GrabLadder->StepBack();
}

void ChargeAttackSubStateBehaviour::Update(float) {
  _animator->speed = AttackSpeed();
  // Whoever begins to talk, or goes through a door, gives it up. A menu only makes him wait.
  const bool busy = Core::Input->InputBlocked() && !UIController::instance->IsShowingMenu();
  // Once "Charged Attack" plays, blocked input can no longer send him to "Idle": the blow is
  // carried through.
  if (busy && !_zerizazu->ChargedAttack->ReleaseChargedAttack()) _animator->Play("Idle");
}

void ChargeAttackSubStateBehaviour::Exit() {
  _zerizazu->ChargedAttack->_isCharging = false;
  _ladders.End(*_zerizazu);
  // The speed belongs to the animator and not to this state, so without this line the attack speed
  // would carry over to whatever plays next.
  _animator->speed = 1;
}

class StartChargingAttackBehaviour : public PlayerStateBehaviour {
  DESCRIBED(StartChargingAttackBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
};
DESCRIBE(StartChargingAttackBehaviour)

void StartChargingAttackBehaviour::Enter() {
  Sound("PlayLoadingChargedAttack");
  // The charging time runs from this state on, not from the press of the button.
  _zerizazu->ChargedAttack->Cast();
}

SUBCLASS(ChargingAttackBehaviour, PlayerStateBehaviour)

class ChargedAttackEffectBehaviour : public PlayerStateBehaviour {
  DESCRIBED(ChargedAttackEffectBehaviour, PlayerStateBehaviour)
 protected:
  void Enter() override;
};
DESCRIBE(ChargedAttackEffectBehaviour)

void ChargedAttackEffectBehaviour::Enter() {
  Sound("StopLoadingChargedAttack");
  Sound("PlayLoadedChargedAttack");
}

class ChargedAttackBehaviour : public PlayerStateBehaviour {
  DESCRIBED(ChargedAttackBehaviour, PlayerStateBehaviour)
  glm::vec2 attackAreaSize{5.25f, 3.26f}, attackAreaOffset{0.82f, 2.26f};

 protected:
  void Enter() override;
  void Update(float time) override;
  void Exit() override;

 private:
  glm::vec2 defaultAttackAreaOffset{0};
};
DESCRIBE(ChargedAttackBehaviour, FIELDS(attackAreaSize, attackAreaOffset))

void ChargedAttackBehaviour::Enter() {
  Core::Audio->StopSfx("ZerizazuLoadingChargedAttack", false);
  _zerizazu->AnimatorInyector->RaiseAttackEvent();
  // Taken before the first Update moves the collider, since Exit needs the old value to put it
  // back.
  defaultAttackAreaOffset = _zerizazu->AttackArea->WeaponCollider->Offset();
}

void ChargedAttackBehaviour::Update(float) {
  // Repeated in every frame, so that a change made elsewhere during the blow doesn't last.
  _zerizazu->AttackArea->SetSize(attackAreaSize);
  _zerizazu->AttackArea->SetOffset(attackAreaOffset);
}

void ChargedAttackBehaviour::Exit() { _zerizazu->AttackArea->SetOffset(defaultAttackAreaOffset); }
