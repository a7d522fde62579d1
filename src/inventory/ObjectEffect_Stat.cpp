/*
 * Changes one of the player's stats when the effect is applied and takes the change back when it
 * is removed. A Bonus is attached to the stat as a RawBonus held in _bonuses, while Current adds
 * to the stat's present value. The latest application is kept in bonus and currentValue, which
 * OnRemoveEffect reads. Life given under the penitence of stocks takes another path: the stat
 * stays as it is and flask regeneration rises until the next level has loaded.
 */
#include "inventory/ObjectEffect_Stat.h"

#include "core/util/Text.h"
#include "levels/LevelManager.h"
#include "player/Zerizazu.h"
#include "progression/PenitenceManager.h"
#include "progression/Penitences.h"

DESCRIBE(ObjectEffect_Stat,
         FIELDS(UseHitAsBaseValue, effectMode, statType, valueType, statValueType, value, multiplier))

void ObjectEffect_Stat::OnAwake() {
  if (effectMode == EffectMode::Bonus && !LimitTime && (IsEventTrigger() || effectType == EffectType::OnUse))
    ShowError(std::string(engine::NameOf(effectType)) + " effect bonus without limittime");
}

bool ObjectEffect_Stat::OnApplyEffect() {
  if (GivesLifeUnderStocks()) {
    // The stat is not touched on this path, so a later OnRemoveEffect must have nothing to
    // subtract.
    currentValue = 0;
    AddTemporalRegenFactor();
    return true;
  }
  Attribute& stat = *Player()->Stats.GetByType(statType);
  currentValue = Amount();
  if (effectMode == EffectMode::Bonus) {
    // The list belongs to one stat object. When GetByType gives a different one, the entries made
    // for the former are dropped before the new bonus is added.
    if (std::exchange(_bonusOn, &stat) != &stat) _bonuses.clear();
    // A std::list never moves its elements, so bonus stays valid while more are added. The
    // multiplier travels inside the bonus; currentValue stays unmultiplied here.
    bonus = &_bonuses.emplace_back(currentValue, multiplier);
    stat.AddRawBonus(*bonus);
    return true;
  }
  currentValue *= multiplier;
  if (auto* variable = dynamic_cast<VariableAttribute*>(&stat))
    variable->SetCurrent(variable->Current() + currentValue);
  else
    ShowError("Effect setted as Current needs a variable stat, STAT:" + std::string(engine::NameOf(statType)) +
              "  OBJECT:" + Host().name);
  return true;
}

// With value 3, a hit of 20 and a maximum of 100, BasedOnMaxStat gives 3 + 20 + 100 = 123. For
// Current a multiplier of 0.5 then makes it 61.5.
float ObjectEffect_Stat::Amount() const {
  float amount = value;
  if (UseHitAsBaseValue && (effectType == EffectType::OnHitEnemy || effectType == EffectType::OnHitReceived)) {
    amount += currentHit.DamageAmount;
    Log::Debug("Item Effect", Formatted("**** PRAYER WITH HIT Damage:%g  Final base:%g  Multiplier:%g",
                                        currentHit.DamageAmount, amount, multiplier));
  }
  if (valueType == ValueType::Value) return amount;
  if (const auto* other = dynamic_cast<VariableAttribute*>(Player()->Stats.GetByType(statValueType)))
    return amount + (valueType == ValueType::BasedOnCurrentStat ? other->Current() : other->CurrentMax());
  ShowError("Variable attr " + std::string(engine::NameOf(statValueType)) + " not found when BasedOnStat");
  return amount;
}

void ObjectEffect_Stat::OnRemoveEffect() {
  if (bonus) {
    if (_bonusOn) _bonusOn->RemoveRawBonus(*bonus);
    // Cleared together with its list element, so that a second removal in a row finds no bonus to
    // take off.
    bonus = nullptr;
    _bonuses.pop_back();
  }
  if (effectMode != EffectMode::Current || !Player()) return;
  if (auto* variable = dynamic_cast<VariableAttribute*>(Player()->Stats.GetByType(statType)))
    variable->SetCurrent(variable->Current() - currentValue);
}

// ---- under the penitence that counts life in stocks, an item speeds up regeneration instead, until the next level

bool ObjectEffect_Stat::GivesLifeUnderStocks() const {
  return statType == EntityStats::StatsTypes::Life && effectMode == EffectMode::Current && value > 1 &&
         dynamic_cast<PenitencePE02*>(Core::PenitenceManager->GetCurrentPenitence());
}

void ObjectEffect_Stat::AddTemporalRegenFactor() {
  // A value of 20 adds 20 * 0.1 = 2. It is taken from value, not Amount(), so neither hit nor
  // multiplier counts.
  Core::PenitenceManager->AddFlasksPassiveHealthRegen(value * kRegenerationForEachLife);
  LevelManager::OnLevelLoaded.Add(this, &ObjectEffect_Stat::OnLevelLoaded);
}

void ObjectEffect_Stat::OnLevelLoaded(Level*, Level*) {
  // Stops listening first, so that later levels don't take the factor off again.
  LevelManager::OnLevelLoaded.Remove(this, &ObjectEffect_Stat::OnLevelLoaded);
  Core::PenitenceManager->AddFlasksPassiveHealthRegen(-value * kRegenerationForEachLife);
}
