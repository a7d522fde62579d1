/*
 * Draws life in two ways. PlayerHealth is a bar that wakes at the player's spawn and lets
 * LifeFills::Follow ease both fills, with a hit resetting their common clock. HealthStocks is a
 * row of stocks that runs while a level other than the menu is loaded; its Tick sets the number of
 * stocks, then the filled ones, then the one that is regenerating. That last amount comes through
 * Filling from a static in each subclass, and HealthStocks also resets it.
 */
#include "ui/hud/PlayerHealth.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "core/LogicManager.h"
#include "engine/scene/Time.h"
#include "levels/SpawnManager.h"
#include "player/Zerizazu.h"
#include "player/ZerizazuDamageArea.h"
#include "progression/GameModeManager.h"
#include "progression/PenitenceManager.h"

DESCRIBE(LifeFills, FIELDS(health, loss, HealthLossAnimationCurve))
DESCRIBE(PlayerHealth, FIELDS(backgroundFillTransform, backgroundMid, speed, backgroundStartSize, endFillSize))
DESCRIBE(HealthStocks, FIELDS(stocks, links, fillingColor))
DESCRIBE(PlayerHealthPE02)
DESCRIBE(PlayerHealthDemake)

// ---- LifeFills

bool LifeFills::Near(float one, float other) {
  const float larger = std::max(std::abs(one), std::abs(other));
  // The tolerance is relative: 0.5 and 0.5000001 differ by about 1e-7, less than 5e-7, and match.
  // The tiny second term lets two zeros match, as the strict comparison would otherwise fail at 0
  // < 0.
  return std::abs(one - other) < std::max(1e-6f * larger, 8 * std::numeric_limits<float>::denorm_min());
}

// While both fills move, the clock advances twice in a frame. In PlayerHealth only a hit sets it
// back, so a heal goes on from the time it has reached. At speed 1 and a clock of 0.25, the life
// fill covers a quarter of its remaining distance.
void LifeFills::Follow(float target, float speed) {
  if (!Near(loss->amount, target)) {
    _damageTimeElapsed += engine::Time::delta;
    const float share = std::clamp(HealthLossAnimationCurve.At(_damageTimeElapsed), 0.f, 1.f);
    loss->amount += (target - loss->amount) * share;
  }
  if (!Near(health->amount, target)) {
    _damageTimeElapsed += engine::Time::delta;
    health->amount += (target - health->amount) * std::clamp(_damageTimeElapsed * speed, 0.f, 1.f);
  }
}

// ---- PlayerHealth

void PlayerHealth::Wake() {
  SetEnabled(false);
  SpawnManager::OnPlayerSpawn.Add(this, &PlayerHealth::OnPlayerSpawn);
}

void PlayerHealth::OnPlayerSpawn(Zerizazu* zerizazu) {
  SetEnabled(true);
  if (!zerizazu->DamageArea) return;
  zerizazu->DamageArea->OnDamaged.Remove(this, &PlayerHealth::OnDamaged);  // a respawn can keep the player
  zerizazu->DamageArea->OnDamaged.Add(this, &PlayerHealth::OnDamaged);
}

void PlayerHealth::Tick() {
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (player && player->Stats.Life.Final() != lastBarWidth) SetLength(player->Stats.Life.Final());
  Follow(player ? player->Stats.Life.MissingRatio() : 0, speed);
}

void PlayerHealth::SetLength(float length) {
  lastBarWidth = length;
  backgroundMid->SetWidth(std::max(length - backgroundStartSize - endFillSize, 0.f));
  loss->Area().SetWidth(length);
  health->Area().SetWidth(length);
  backgroundFillTransform->SetSize({length, health->Area().Size().y});
}

// ---- HealthStocks

static constexpr int kLifePerStock = PenitenceManager::HealthPerStock;

static const VariableAttribute& PlayerLife() { return Core::Logic->Zerizazu->Stats.Life; }
// A started stock counts as one: with 30 points each, 31 life gives 2 stocks, 30 gives 1 and 0
// gives none.
static int Stocks(float life) { return int(std::ceil(life / kLifePerStock)); }

int HealthStocks::CurrentStocks() { return Stocks(PlayerLife().Current()); }
int HealthStocks::MaxStocks() { return Stocks(PlayerLife().CurrentMax()); }

float HealthStocks::StocksDamage() {
  const float rest = std::fmod(PlayerLife().Current(), float(kLifePerStock));
  // At 75 life the current stock holds 15. At 60 the remainder is 0, but the stock is full, so the
  // answer is 30.
  return LifeFills::Near(rest, 0) ? kLifePerStock : rest;
}

float HealthStocks::StocksHeal() {
  // The target is the end of the stock after the current one: at 75 life that is 120, a heal of
  // 45, but a maximum of 90 cuts it to 15.
  const float next = float((CurrentStocks() + 1) * kLifePerStock);
  return std::min(next, PlayerLife().CurrentMax()) - PlayerLife().Current();
}

void HealthStocks::Wake() {
  SetEnabled(false);
  for (const auto& stock : stocks) _fills.push_back(&stock->NeedChild("fill").Need<engine::Image>());
  for (const auto& link : links) _linkImages.push_back(link->Get<engine::Image>());
  LevelManager::OnBeforeLevelLoad.Add(this, &HealthStocks::OnBeforeLevelLoad);
  LevelManager::OnLevelLoaded.Add(this, &HealthStocks::OnLevelLoaded);
}

void HealthStocks::OnBeforeLevelLoad(Level*, Level*) {
  SetEnabled(false);
  zerizazu = nullptr;
}

void HealthStocks::OnLevelLoaded(Level*, Level*) {
  ForceUpdate();
  if (Core::GameModeManager->IsCurrentMode(GameModeManager::GAME_MODES::MENU)) {
    zerizazu = nullptr;
    return;
  }
  Filling() = 0;
  SetEnabled(true);
}

void HealthStocks::ForceUpdate() {
  // No stock count or normal fill amount is -1, so the next Tick draws both anew.
  lastMaxStocks = -1;
  prevFrameFillAmount = -1;
  zerizazu = Core::Logic->Zerizazu;
}

void HealthStocks::Tick() {
  if (!zerizazu) return;
  if (MaxStocks() != lastMaxStocks) ShowStocks();
  const int filled = Stocks(zerizazu->Stats.Life.Current());
  // ShowFilled goes first because it may reset all fills, including the one that ShowFilling then
  // colours.
  ShowFilled(filled);
  if (Filling() != prevFrameFillAmount) ShowFilling(filled);
  prevFrameFillAmount = Filling();
}

engine::Image* HealthStocks::Fill(int stock) const {
  return stock >= 0 && stock < int(_fills.size()) ? _fills[stock] : nullptr;
}

void HealthStocks::ShowStocks() {
  lastMaxStocks = MaxStocks();
  for (int i = 0; i < int(stocks.size()); ++i) stocks[i]->SetActive(i < lastMaxStocks);
  for (int i = 0; i < int(links.size()); ++i) links[i]->SetActive(i + 1 < lastMaxStocks);
}

void HealthStocks::ShowFilled(int filled) {
  int shown = 0;
  // A regenerating stock is below 1 and is not counted, so it keeps its colour and amount as long
  // as the number of full ones is right.
  for (int i = 0; i < int(stocks.size()); ++i) shown += Fill(i)->Host().ActiveSelf() && Fill(i)->amount == 1;
  for (int i = 0; i + 1 < int(links.size()); ++i)
    if (engine::Image* link = _linkImages[i]) link->colour.a = filled > i ? 1 : 0;
  if (shown == filled) return;
  for (int i = 0; i < int(stocks.size()); ++i) {
    Fill(i)->amount = 1;
    Fill(i)->colour = engine::Colour::White();
    Fill(i)->Host().SetActive(i < filled);
  }
}

void HealthStocks::ShowFilling(int filled) {
  // At 1 the regenerated stock is taken to be part of the life already, so it is the last filled
  // one: with 2 filled, index 1 turns white. Below 1 it is the one after, index 2.
  if (Filling() >= 1) {
    if (engine::Image* whole = Fill(filled - 1)) {
      whole->colour = engine::Colour::White();
      whole->amount = 1;
    }
    Filling() = 0;
    return;
  }
  engine::Image* next = Fill(filled);
  if (!next) return;
  next->Host().SetActive(Filling() > 0);
  if (Filling() <= 0) return;
  next->colour = fillingColor;
  next->amount = Filling();
}
