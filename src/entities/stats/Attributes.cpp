/*
 * Computes stats from a base, bonuses and upgrades at each read, so adding or removing a bonus
 * needs no recalculation. A FinalBonus takes itself out of its attribute when its timer ends.
 * VariableAttribute also stores a current value, which it cuts to the maximum of the moment when
 * it is read or set.
 */
#include "entities/stats/Attributes.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "core/Core.h"
#include "progression/AchievementsManager.h"

void FinalBonus::StartTimer(Attribute& parentAttribute) {
  _parentAttribute = &parentAttribute;
  if (Core* core = Core::Instance(); core && !_timer) core->Start(RunOut(), _timer);
}

engine::Sequence FinalBonus::RunOut() {
  co_await engine::RealSeconds(_milliseconds / 1000);
  if (_parentAttribute) _parentAttribute->RemoveFinalBonus(*this);
}

template <class T>
static void RemoveOne(std::vector<engine::Ref<T>>& from, const T& unwanted) {
  // Compares addresses, not values: two bonuses with equal numbers stay distinct.
  const auto found = std::ranges::find_if(from, [&](const engine::Ref<T>& one) { return one == &unwanted; });
  if (found != from.end()) from.erase(found);
}

void Attribute::Build(float baseValue, float upgradeValue, float) {
  Base = baseValue;
  Multiplier = 1;
  PermanetBonus = 0;
  _upgradeValue = upgradeValue;
  ResetBonus();
}

void Attribute::RemoveRawBonus(RawBonus& bonus) { RemoveOne(_rawBonuses, bonus); }
void Attribute::RemoveFinalBonus(FinalBonus& bonus) { RemoveOne(_finalBonuses, bonus); }
void Attribute::ResetBonus() { _rawBonuses.clear(), _finalBonuses.clear(); }

// The raw result is the input of the final stage. Base 10 with a raw bonus of +5 ×2 gives 30; a
// final bonus of +3 ×1.5 then gives 49.5. Destroyed bonuses read as null and are skipped.
float Attribute::BaseWithBonuses() const {
  float value = Base, sum = 0, product = 1;
  for (const RawBonus* bonus : _rawBonuses)
    if (bonus) sum += bonus->Base, product *= bonus->Multiplier;
  value = product * (value + sum);
  sum = 0, product = 1;
  for (const FinalBonus* bonus : _finalBonuses)
    if (bonus) sum += bonus->Base, product *= bonus->Multiplier;
  return product * (value + sum);
}

// Adds up flat amounts only; what the multipliers contribute is left out.
float Attribute::Bonus() const {
  float sum = PermanetBonus;
  for (const RawBonus* bonus : _rawBonuses)
    if (bonus) sum += bonus->Base;
  for (const FinalBonus* bonus : _finalBonuses)
    if (bonus) sum += bonus->Base;
  return sum;
}

void Attribute::Upgrade() {
  PermanetBonus += _upgradeValue;
  if (CallArchivementWhenUpgrade() && Core::AchievementsManager) Core::AchievementsManager->CheckProgressToAC46();
}

// Derived from the total, not counted: 40 at 20 per upgrade is 2.
int Attribute::GetUpgrades() const { return _upgradeValue == 0 ? 0 : int(PermanetBonus / _upgradeValue); }

void DependantAttribute::RemoveAttribute(Attribute& other) { RemoveOne(_otherAttributes, other); }

void VariableAttribute::Build(float baseValue, float upgradeValue, float maxValue) {
  Attribute::Build(baseValue, upgradeValue);
  // Both limits must be set before SetCurrent, which clamps against them.
  _maxValue = maxValue;
  _maxFactor = 1;
  SetCurrent(baseValue);
}

float VariableAttribute::CurrentMaxWithoutFactor() const {
  const float value = CalculateValue();
  // Overflow to infinity times a zero multiplier gives NaN, which std::min would pass on.
  return std::isnan(value) ? _maxValue : std::min(value, _maxValue);
}

// The cut is lasting and raises no event: if a bonus returns later, the lost part does not.
void VariableAttribute::Clamp() const { _currentValue = std::min(_currentValue, CurrentMax()); }

float VariableAttribute::Current() const {
  Clamp();  // a bonus may have gone since
  return _currentValue;
}

void VariableAttribute::SetMaxValue(float value) {
  _maxValue = Base = value;
  Clamp();
}

void VariableAttribute::SetMaxFactor(float factor) {
  _maxFactor = factor;
  Clamp();
}

void VariableAttribute::SetCurrent(float value) {
  const float before = _currentValue;
  _currentValue = value;
  // Compares the clamped value, so setting 120 when already at 100 of 100 raises nothing.
  if (Current() != before) OnChanged();
}

void VariableFixedMaxAttribute::Build(float baseValue, float upgradeValue, float) {
  constexpr float kNoCeiling = std::numeric_limits<float>::max();
  VariableAttribute::Build(kNoCeiling, upgradeValue, kNoCeiling);
  // The build above filled the current value to the ceiling; baseValue is only the starting
  // amount.
  SetCurrent(baseValue);
}

namespace attributes {

float Life::MissingRatio() const {
  const float whole = Final();
  return whole == 0 ? 0 : Current() / whole;
}

void Fervour::Build(float baseValue, float upgradeValue, float maxValue) {
  VariableAttribute::Build(baseValue, upgradeValue, maxValue);
  SetCurrent(0);
}

void Strength::Build(float baseValue, float upgradeValue, float) {
  Attribute::Build(baseValue, upgradeValue);
  FinalStrengthMultiplier = 1;
}

}  // namespace attributes
