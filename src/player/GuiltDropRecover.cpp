/*
 * Pays the player back when he recovers his guilt: TriggerEffect shows a pooled effect, plays a
 * sound and then raises life and fervour.
 */
#include "player/GuiltDropRecover.h"

#include "audio/FMODAudioManager.h"
#include "core/LogicManager.h"
#include "core/PoolManager.h"
#include "player/Zerizazu.h"
#include "progression/GuiltManager.h"
#include "progression/PenitenceManager.h"

DESCRIBE(GuiltDropRecover, FIELDS(GuiltDropRecoverEffect, EnergyBlastFx))
DESCRIBE(GuiltRecoverEffect)

void GuiltDropRecover::OnStart() { PreparePoolOnce(GuiltDropRecoverEffect, 1); }

void GuiltDropRecover::TriggerEffect() {
  if (!GuiltDropRecoverEffect) return;
  TakeFromPool(GuiltDropRecoverEffect, EntityOwner->Position());
  PlayBlastFx();
  GiveGuiltBonus();
}

void GuiltDropRecover::PlayBlastFx() { Core::Audio->PlaySfx(EnergyBlastFx); }

// With stocks of health, life grows by one stock's worth. Otherwise it grows by a share of the
// current maximum: at 40 of 100 he gains 33 and has 73. Fervour gains half of its own maximum in
// both cases.
void GuiltDropRecover::GiveGuiltBonus() {
  VariableAttribute &life = EntityOwner->Stats.Life, &fervour = EntityOwner->Stats.Fervour;
  const bool inStocks = Core::PenitenceManager->UseStocksOfHealth;
  life.SetCurrent(life.Current() + (inStocks ? PenitenceManager::HealthPerStock : kShareOfLife * life.CurrentMax()));
  fervour.SetCurrent(fervour.Current() + kShareOfFervour * fervour.CurrentMax());
  Core::GuiltManager->GiveBackTears();
}

void GuiltRecoverEffect::LateTick() {
  if (const Zerizazu* player = Core::Logic->Zerizazu) SetPosition(player->Position());
}
