/*
 * Turns a long press of the shot button into a cast that takes life and tears and gives fervour.
 * OnUpdate follows the button, switches the shots off once a press counts as long, and casts if
 * the player is free, grounded and able to pay. OnCastStart settles the price and plays the
 * animation; when that animation is left, OnUpdate stops the cast.
 */
#include "player/prayers/FervourPenance.h"

#include "audio/FMODAudioManager.h"
#include "core/EventManager.h"
#include "core/LogicManager.h"
#include "core/UpdateOrder.h"
#include "input/InputManager.h"
#include "player/PlatformCharacterInput.h"
#include "player/Zerizazu.h"
#include "player/shots/RangeAttack.h"
#include "progression/PenitenceManager.h"
#include "ui/UIController.h"
#include "ui/hud/PlayerFervour.h"
#include "ui/hud/PlayerHealth.h"

DESCRIBE(FervourPenance, FIELDS(BasePurgeConsumption, PurgeCostScaleByLevel, MinLifeConsumption, FervourRestored,
                                EventFired, FervourPenanceFx) UPDATES(UpdateOrder::FervourPenance))

void FervourPenance::OnUpdate() {
  // Both the last state and the present one are needed: the press that lets go of a ladder may
  // already have ended the climb by this update.
  const bool wasTaken = std::exchange(_buttonIsTaken, IsButtonTaken());
  if (!InputPlayer->Held(InputActions::Range_Attack)) _releaseTriggerButton = true;
  // A gamepad's same button lets go of ladders and ledges, and closes menus. Such a press asks for nothing else.
  if (InputPlayer->WentDown(InputActions::Range_Attack) && (wasTaken || _buttonIsTaken)) _releaseTriggerButton = false;
  if (!Casting() && _releaseTriggerButton) AllowShots(true);
  if (Casting() && !Animator->IsName(_fervourPenanceAnim)) StopCast();
  if (Casting() || !_releaseTriggerButton || !InputPlayer->HeldFor(InputActions::Range_Attack, kShortPressSeconds))
    return;
  // The press is spent even if no cast follows, so shots stay off until the button is let go.
  _releaseTriggerButton = false;
  AllowShots(false);
  const bool free = !Core::Input->InputBlocked() && !UIController::instance->IsShowingMenu();
  if (free && EntityOwner->Status.IsGrounded && CanDoPenanceForFervour()) Cast();
}

bool FervourPenance::IsButtonTaken() const {
  const auto& player = static_cast<Zerizazu&>(*EntityOwner);
  return Core::Logic->IsPaused() || player.IsClimbingLadder() || player.IsGrabbingCliffLede();
}

void FervourPenance::OnDisable() {
  StopCast();
  // OnUpdate can't give the shots back while this is disabled.
  AllowShots(true);
}

void FervourPenance::AllowShots(bool allowed) {
  // Acts on a change only, so the repeated calls from OnUpdate don't enable shots that something
  // else has switched off.
  if (std::exchange(_disabledAbilities, !allowed) == !allowed || !EntityOwner) return;
  if (RangeAttack* shots = static_cast<Zerizazu&>(*EntityOwner).RangeAttack) shots->SetEnabled(allowed);
}

float FervourPenance::GetPurgeCost() const {
  // With a base of 100, a scale of 0.5 and grade 2, the cost is 100 + 2 * 100 * 0.5 = 200.
  return BasePurgeConsumption + EntityOwner->Stats.SwordGrade.Final() * BasePurgeConsumption * PurgeCostScaleByLevel;
}

bool FervourPenance::CanDoPenanceForFervour() const {
  const float life = Core::PenitenceManager->UseStocksOfHealth ? PenitenceManager::HealthPerStock : MinLifeConsumption;
  // Both tests are strict: having exactly the price is not enough.
  return life < EntityOwner->CurrentLife() && EntityOwner->Stats.Purge.Current() > GetPurgeCost();
}

void FervourPenance::OnCastStart() {
  Ability::OnCastStart();
  Core::Events->LaunchEvent(EventFired);
  Core::Input->SetBlocker(PlatformCharacterInput::PlayerInputBlocker, true);
  // Paid at the start; a cast that is cut short gives nothing back.
  DrainResources();
  RestoreFervour(FervourRestored);
  Animator->Play(_fervourPenanceAnim);
  Core::Audio->PlaySfx(FervourPenanceFx);
  OnPenanceStart();
}

void FervourPenance::OnCastEnd(float castingTime) {
  Ability::OnCastEnd(castingTime);
  Core::Input->SetBlocker(PlatformCharacterInput::PlayerInputBlocker, false);
}

// Checks nothing itself; CanDoPenanceForFervour must have held before.
void FervourPenance::DrainResources() {
  VariableAttribute& tears = EntityOwner->Stats.Purge;
  tears.SetCurrent(tears.Current() - GetPurgeCost());
  const bool stocks = Core::PenitenceManager->UseStocksOfHealth;
  EntityOwner->SetCurrentLife(EntityOwner->CurrentLife() -
                              (stocks ? PlayerHealthPE02::StocksDamage() : MinLifeConsumption));
  if (stocks) Core::PenitenceManager->ResetRegeneration();
}

void FervourPenance::RestoreFervour(float fervour) {
  // A negative amount counts as zero, so this never takes fervour away.
  EntityOwner->SetCurrentFervour(EntityOwner->CurrentFervour() + std::max(fervour, 0.f));
  if (PlayerFervour::Instance) PlayerFervour::Instance->ShowSpark();
}
