/*
 * Spends a flask on life or fervour and holds the player still while he drinks. LateTick checks
 * the button and the conditions and starts the cast; OnCastStart applies the effect, plays the
 * clip and blocks the input. StopHeal takes back the block, the aura and the protection. Damage,
 * the end of the animator state and LateTick can all call it, and IsHealing lets just the first
 * call act.
 */
#include "player/abilities/Healing.h"

#include "camera/CameraPan.h"
#include "core/LogicManager.h"
#include "engine/content/Copy.h"
#include "engine/scene/Scene.h"
#include "entities/motion/PlatformCharacterController.h"
#include "input/InputManager.h"
#include "inventory/InventoryManager.h"
#include "player/PlatformCharacterInput.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuAudio.h"
#include "player/ZerizazuDamageArea.h"
#include "player/abilities/GrabLadder.h"
#include "player/effects/HealingAura.h"
#include "player/states/PlayerStateBehaviour.h"
#include "progression/PenitenceManager.h"
#include "ui/UIController.h"
#include "ui/hud/PlayerFervour.h"
#include "ui/hud/PlayerHealth.h"

DESCRIBE(Healing, FIELDS(HealingAura))

void Healing::OnStart() {
  Ability::OnStart();
  _zerizazu = dynamic_cast<Zerizazu*>(EntityOwner.Get());
  // The leading colons are needed because the member has the same name as the type. Without a
  // template an error is logged, and he drinks without an aura.
  if (HealingAura)
    _healingAura = engine::Copy(*HealingAura, &Host()).Get<::HealingAura>();
  else
    engine::Error("A healing aura template is needed");
  _zerizazu->OnDeath.Add(this, &Healing::EntityOwnerOnEntityDie);
  _zerizazu->OnDamaged.Add(this, &Healing::OnOwnerDamaged);
  CameraPan = engine::Scene::FindAny<::CameraPan>();
}

void Healing::LateTick() {
  if (!_zerizazu) return;
  if (_healingAura) _healingAura->SetPosition(Animator->Position());
  // Another move can replace "Healing" before the animator has entered it; then no state exit calls StopHeal.
  if (IsHealing && !Animator->IsName("Healing")) StopHeal();
  if (!GetHealingInput() || !MayDrink()) return;
  // Tested after MayDrink, so the empty sound is heard just when he could have drunk.
  if (_zerizazu->Stats.Flask.Current() < 1) return _zerizazu->Audio->Play("EmptyFlask");
  Cast();
}

bool Healing::GetHealingInput() const {
  return CameraPan && InputPlayer->WentDown(InputActions::Flask) &&
         !_zerizazu->PlatformCharacterController->GetActionState(eControllerActions::Jump);
}

bool Healing::MayDrink() const {
  const EntityStatus& status = _zerizazu->Status;
  // IsHealing keeps a second press from spending another flask during the clip. StepsDown is
  // needed because he still counts as grounded when he starts down a ladder.
  return !Core::Input->InputBlocked() && !UIController::instance->IsShowingMenu() && !Animator->IsName("HardLanding") &&
         !IsHealing && status.IsGrounded && !_zerizazu->GrabLadder->StepsDown() && !status.IsHurt && !status.Dead &&
         !Core::InventoryManager->IsSwordEquipped("HE06");
}

void Healing::OnCastStart() {
  Ability::OnCastStart();
  Heal();
  Animator->Play("Healing");
  IsHealing = true;
  // StopHeal must lift this block again, or the player could no longer be controlled.
  Core::Input->SetBlocker(PlatformCharacterInput::PlayerInputBlocker, true);
  _zerizazu->HoldStill();
  if (_healingAura) _healingAura->StartAura(_zerizazu->Status.Orientation);
  _zerizazu->Audio->Play("UseFlask");
  // Stores the result and passes it on in one step; StopHeal does the same with false.
  _zerizazu->DamageArea->Protect("FLASK", InvincibleEffect = Core::InventoryManager->IsRosaryBeadEquipped("RB28"));
  OnHealingStart();
}

void Healing::Heal() {
  EntityStats& stats = _zerizazu->Stats;
  // This method is public, so it tests the stock itself and doesn't rely on LateTick.
  if (stats.Flask.Current() < 1) return;
  stats.Flask.SetCurrent(stats.Flask.Current() - 1);
  PenitenceManager& penitences = *Core::PenitenceManager;
  // Fervour comes first if both penitence flags are set. With a flask value of 40, fervour of 20
  // is set to 60 and life is unchanged.
  if (penitences.UseFervourFlasks) {
    stats.Fervour.SetCurrent(stats.Fervour.Current() + stats.FlaskHealth.Final());
    if (PlayerFervour::Instance) PlayerFervour::Instance->ShowSpark();
  } else if (penitences.UseStocksOfHealth) {
    stats.Life.SetCurrent(stats.Life.Current() + PlayerHealthPE02::StocksHeal());
    penitences.ResetRegeneration();
  } else {
    stats.Life.SetCurrent(stats.Life.Current() + stats.FlaskHealth.Final());
  }
}

void Healing::StopHeal() {
  // Reads and clears the flag in one step, so a second call, such as the state's exit after a hit,
  // changes nothing.
  if (!std::exchange(IsHealing, false)) return;
  Core::Input->SetBlocker(PlatformCharacterInput::PlayerInputBlocker, false);
  if (_healingAura) _healingAura->StopAura();
  _zerizazu->Audio->Play("StopUseFlask");
  StopCast();
  _zerizazu->DamageArea->Protect("FLASK", InvincibleEffect = false);
}

void Healing::OnOwnerDamaged() {
  if (!IsHealing) return;
  Animator->SetTrigger("HURT");
  StopHeal();
}

void Healing::EntityOwnerOnEntityDie() {
  if (!_healingAura) return;
  _healingAura->Host().Destroy();
  SetEnabled(false);
}

// ---- its state

class HealingBehaviour : public PlayerStateBehaviour {
  DESCRIBED(HealingBehaviour, PlayerStateBehaviour)
 protected:
  void Exit() override {
    // Also the normal end: when the clip is over and the state is left, this gives control back.
    if (_zerizazu->Healing) _zerizazu->Healing->StopHeal();
  }
};
DESCRIBE(HealingBehaviour)
