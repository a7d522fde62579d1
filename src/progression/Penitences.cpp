/*
 * Switches each handicap on and off by changing state that other systems read: the player's
 * strength multiplier, flags of the penitence and guilt managers, and subscriptions to damage and
 * level events. Activate and Deactivate mirror each other, so what one sets or adds the other
 * resets or removes. PE01 also runs a routine that gives fervour back, while its damage handler
 * takes some away.
 */
#include "progression/Penitences.h"

#include <algorithm>

#include "core/LogicManager.h"
#include "enemies/spawning/EnemySpawner.h"
#include "levels/LevelManager.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"
#include "progression/GuiltManager.h"
#include "progression/PenitenceManager.h"

DESCRIBE(Pe01Balance, FIELDS(normalStrengthMultiplier, pe01StrengthMultiplier, timePerRegenerationTick,
                             fervourRecoveryAmount, fervourLostAmount))

// ---- PE01

PenitencePE01::PenitencePE01() : balance(engine::Assets::Get<Pe01Balance>(BALANCE_PATH)) {
  // A missing asset isn't fatal: Balance() then returns _builtIn, whose defaults halve the
  // strength and give 10 fervour every 3 seconds.
  if (!balance) Log::Error("Can't find PE01 balance at " + std::string(BALANCE_PATH));
}

// Each level has a new player object. PenitenceManager activates the penitence again at every level change, and so
// sets this for the new one too.
static void ScaleStrength(float multiplier) {
  if (Zerizazu* player = Core::Logic->Zerizazu) player->Stats.Strength.FinalStrengthMultiplier = multiplier;
}

void PenitencePE01::Activate() {
  // Clears the earlier subscription and routine first, so that a repeated activation can't charge
  // one hit twice.
  Deactivate();
  ScaleStrength(Balance().pe01StrengthMultiplier);
  ZerizazuDamageArea::OnDamagedGlobal.Add(this, &PenitencePE01::OnDamaged);
  // The routine is continued, not started anew. If it was stopped within its wait, the next thing
  // it does is to give the recovery amount.
  _regaining = Core::Instance()->Resume(_fervourRoutine);
}

void PenitencePE01::Deactivate() {
  ScaleStrength(Balance().normalStrengthMultiplier);
  ZerizazuDamageArea::OnDamagedGlobal.Remove(this, &PenitencePE01::OnDamaged);
  _regaining.Stop();
}

void PenitencePE01::OnDamaged(Zerizazu& player, const Hit& hit) {
  VariableAttribute& fervour = player.Stats.Fervour;
  // Fervour stops at zero: with a loss of 10, 6 becomes 0 and not -4. A hit without damage costs
  // nothing.
  if (hit.DamageAmount > 0) fervour.SetCurrent(std::max(fervour.Current() - Balance().fervourLostAmount, 0.f));
}

engine::Sequence PenitencePE01::RegainFervour() {
  for (;;) {
    co_await engine::Seconds(Balance().timePerRegenerationTick);
    // Looked up after the wait, since the player may have been replaced or removed during it. The
    // loop has no end of its own; Deactivate stops it.
    if (Zerizazu* player = Core::Logic->Zerizazu)
      player->Stats.Fervour.SetCurrent(player->Stats.Fervour.Current() + Balance().fervourRecoveryAmount);
  }
}

// ---- PE02

void PenitencePE02::Activate() {
  Core::PenitenceManager->UseStocksOfHealth = true;
  LevelManager::OnLevelLoaded.Add(this, &PenitencePE02::OnLevelLoaded);
  Core::PenitenceManager->AddFlasksPassiveHealthRegen(PenitenceRegenFactor);
}

void PenitencePE02::Deactivate() {
  Core::PenitenceManager->UseStocksOfHealth = false;
  LevelManager::OnLevelLoaded.Remove(this, &PenitencePE02::OnLevelLoaded);
  Core::PenitenceManager->AddFlasksPassiveHealthRegen(-PenitenceRegenFactor);
}

void PenitencePE02::OnLevelLoaded(Level*, Level*) { Core::Logic->EnemySpawner->RespawnDeadEnemies(); }

// ---- PE03

void PenitencePE03::Switch(bool on) {
  Core::GuiltManager->DropSingleGuilt = on;
  Core::GuiltManager->DropTearsAlongWithGuilt = on;
  Core::PenitenceManager->UseFervourFlasks = on;
}
