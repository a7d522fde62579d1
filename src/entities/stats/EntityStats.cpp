/*
 * Drives the stats of an entity from one table, kStats, whose rows tie an attribute to the
 * authored numbers that build it. Building, lookup by type, clearing of bonuses, saving and
 * resetting all go through that table, so a new stat needs a row but no new code in them.
 * Initialize has to run before a saved state is applied, because building wipes upgrades and
 * current values.
 */
#include "entities/stats/EntityStats.h"

#include "input/TouchControllerVisibility.h"

DESCRIBE(EntityStats::StatsPersistenceData,
         FIELDS(currentValues, permanetBonus)
             SAVED_AS("Gameplay.GameControllers.Entities.EntityStats+StatsPersistenceData"))

DESCRIBE(EntityStats,
         FIELDS(AttackSpeedBase, AttackSpeedUpgrade, AttackSpeedMaximum, LifeBase, LifeUpgrade, LifeMaximun, FervorBase,
                FervorUpgrade, FervorMaxValue, FlaskBase, FlaskUpgrade, FlaskMaximun, InitialPurge, PurgeUpgrade,
                FervourStrengthBase, FervourStrengthUpgrade, RangedStrengthBase, RangedStrengthUpgrade, AgilityBase,
                AgilityUpgrade, DefenseBase, DefenseUpgrade, ResistanceBase, ResistanceUpgrade, StrengthBase,
                StrengthUpgrade, SpeedBase, SpeedUpgrade, FlaskHealthBase, FlaskHealthUpgrade, BeadSlotsBase,
                BeadSlotsUpgrade, CriticalChanceBase, CriticalChanceUpgrade, CriticalMultiplierBase,
                CriticalMultiplierUpgrade, DamageMultiplierBase, DamageMultiplierUpgrade, InitialSwordGrade,
                SwordGradeUpgrade, PurgeStrengthBase, PurgeStrengthUpgrade, ParryWindowBase, ParryWindowUpgrade,
                RiposteWindowBase, RiposteWindowUpgrade, DashCooldownBase, DashCooldownUpgrade, DashRideBase,
                DashRideUpgrade, FireDmgReductionBase, FireDmgReductionUpgrade, ToxicDmgReductionBase,
                ToxicDmgReductionUpgrade, MagicDmgReductionBase, MagicDmgReductionUpgrade, LightningDmgReductionBase,
                LightningDmgReductionUpgrade, ContactDmgReductionBase, ContactDmgReductionUpgrade,
                NormalDmgReductionBase, NormalDmgReductionUpgrade, AirImpulsesBase, AirImpulsesUpgrade))

namespace {
// A stat: its attribute, and the authored numbers that build it.
struct Stat {
  // A function rather than a member pointer, because a pointer to a member of type Life does not
  // convert to a pointer to a member of type Attribute. The returned reference does convert.
  Attribute& (*attribute)(EntityStats&);
  // These three may be null. Initialize then uses fixedBase for the base, 1 for the upgrade and 0
  // for the maximum, which only variable attributes read.
  float EntityStats::*base = nullptr;
  float EntityStats::*upgrade = nullptr;
  float EntityStats::*maximum = nullptr;
  float fixedBase = 0;  // without authored numbers
};

// Makes one plain function for each member, so that the table can be constexpr and hold them all
// as the same type.
template <auto member>
Attribute& Of(EntityStats& stats) {
  return stats.*member;
}

using S = EntityStats;
// The row number is the StatsTypes value: Life is 5 and has the sixth row. Two swapped rows still
// compile, but GetByType would return the wrong attribute and values would be saved under the
// wrong type.
constexpr Stat kStats[] = {
    // in the order of StatsTypes
    {&Of<&S::AttackSpeed>, &S::AttackSpeedBase, &S::AttackSpeedUpgrade, &S::AttackSpeedMaximum},
    {&Of<&S::Agility>, &S::AgilityBase, &S::AgilityUpgrade},
    {&Of<&S::Defense>, &S::DefenseBase, &S::DefenseUpgrade},
    {&Of<&S::DashCooldown>, &S::DashCooldownBase, &S::DashCooldownUpgrade},
    {&Of<&S::Fervour>, &S::FervorBase, &S::FervorUpgrade, &S::FervorMaxValue},
    {&Of<&S::Life>, &S::LifeBase, &S::LifeUpgrade, &S::LifeMaximun},
    {&Of<&S::DashRide>, &S::DashRideBase, &S::DashRideUpgrade},
    {&Of<&S::Resistance>, &S::ResistanceBase, &S::ResistanceUpgrade},
    {&Of<&S::Strength>, &S::StrengthBase, &S::StrengthUpgrade},
    {&Of<&S::Speed>, &S::SpeedBase, &S::SpeedUpgrade},
    {&Of<&S::FervourStrength>, &S::FervourStrengthBase, &S::FervourStrengthUpgrade},
    {&Of<&S::Flask>, &S::FlaskBase, &S::FlaskUpgrade, &S::FlaskMaximun},
    {&Of<&S::BeadSlots>, &S::BeadSlotsBase, &S::BeadSlotsUpgrade},
    {&Of<&S::CriticalChance>, &S::CriticalChanceBase, &S::CriticalChanceUpgrade},
    {&Of<&S::CriticalMultiplier>, &S::CriticalMultiplierBase, &S::CriticalMultiplierUpgrade},
    {&Of<&S::DamageMultiplier>, &S::DamageMultiplierBase, &S::DamageMultiplierUpgrade},
    {&Of<&S::FlaskHealth>, &S::FlaskHealthBase, &S::FlaskHealthUpgrade},
    {&Of<&S::Purge>, &S::InitialPurge, &S::PurgeUpgrade},
    {&Of<&S::SwordGrade>, &S::InitialSwordGrade, &S::SwordGradeUpgrade},
    {&Of<&S::PurgeStrength>, &S::PurgeStrengthBase, &S::PurgeStrengthUpgrade},
    {&Of<&S::ParryWindow>, &S::ParryWindowBase, &S::ParryWindowUpgrade},
    {&Of<&S::FireDmgReduction>, &S::FireDmgReductionBase, &S::FireDmgReductionUpgrade},
    {&Of<&S::ToxicDmgReduction>, &S::ToxicDmgReductionBase, &S::ToxicDmgReductionUpgrade},
    {&Of<&S::MagicDmgReduction>, &S::MagicDmgReductionBase, &S::MagicDmgReductionUpgrade},
    {&Of<&S::LightningDmgReduction>, &S::LightningDmgReductionBase, &S::LightningDmgReductionUpgrade},
    {&Of<&S::RangedStrength>, &S::RangedStrengthBase, &S::RangedStrengthUpgrade},
    {&Of<&S::PrayerDurationAddition>, nullptr, nullptr, nullptr, 0},
    {&Of<&S::PrayerStrengthMultiplier>, nullptr, nullptr, nullptr, 1},
    {&Of<&S::PrayerCostAddition>, nullptr, nullptr, nullptr, 0},
    {&Of<&S::ContactDmgReduction>, &S::ContactDmgReductionBase, &S::ContactDmgReductionUpgrade},
    {&Of<&S::ActiveRiposteWindow>, &S::RiposteWindowBase, &S::RiposteWindowUpgrade},
    {&Of<&S::AirImpulses>, &S::AirImpulsesBase, &S::AirImpulsesUpgrade},
    {&Of<&S::NormalDmgReduction>, &S::NormalDmgReductionBase, &S::NormalDmgReductionUpgrade},
};
// Catches a forgotten or surplus row, not one in the wrong place.
static_assert(std::size(kStats) == EntityStats::kStatsCount);
}  // namespace

// Build is virtual, so each attribute starts in its own way from the same three numbers: with the
// defaults Life starts at 100, Fervour at 0 although its base is 40, and Purge at InitialPurge.
void EntityStats::Initialize() {
  for (const Stat& stat : kStats)
    stat.attribute(*this).Build(stat.base ? this->*stat.base : stat.fixedBase, stat.upgrade ? this->*stat.upgrade : 1,
                                stat.maximum ? this->*stat.maximum : 0);
}

// The cast to size_t turns a negative value into a huge one, so one comparison rejects both ends
// of the range.
Attribute* EntityStats::GetByType(StatsTypes nameType) {
  return size_t(nameType) < std::size(kStats) ? &kStats[size_t(nameType)].attribute(*this) : nullptr;
}

// Clears raw and final bonuses but keeps upgrades. A current value above the lowered maximum is
// cut at its next read.
void EntityStats::ResetAllBonus() {
  for (const Stat& stat : kStats) stat.attribute(*this).ResetBonus();
}

// Bonuses from items and timers are not stored, only upgrades and current values.
std::unique_ptr<PersistentData> EntityStats::GetCurrentPersistentState(const std::string&, bool) {
  auto data = std::make_unique<StatsPersistenceData>();
  for (int type = 0; type < kStatsCount; ++type) {
    const Attribute& attribute = kStats[type].attribute(*this);
    data->permanetBonus[StatsTypes(type)] = attribute.PermanetBonus;
    // IsVariable guards the cast: only VariableAttribute and the classes derived from it return
    // true. Current() clamps first, so no value above its maximum is saved.
    if (attribute.IsVariable())
      data->currentValues[StatsTypes(type)] = static_cast<const VariableAttribute&>(attribute).Current();
  }
  return data;
}

// The upgrades first: they raise the maxima that hold the current values.
void EntityStats::SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string&) {
  // Throws std::bad_cast if the data belongs to another kind of object.
  const auto& saved = dynamic_cast<const StatsPersistenceData&>(data);
  // Stats absent from the data keep their present bonus, and types outside the table are skipped.
  for (const auto& [type, value] : saved.permanetBonus)
    if (Attribute* attribute = GetByType(type)) attribute->SetPermanentBonus(value);
  // With Life at base 100 and one upgrade of 20, a saved 110 fits under 120; without the upgrade
  // it would be cut to 100.
  for (const auto& [type, value] : saved.currentValues)
    if (Attribute* attribute = GetByType(type); attribute && attribute->IsVariable())
      static_cast<VariableAttribute*>(attribute)->SetCurrent(value);
  // Otherwise the saved current values stand. When loading, those of Fervour, Life and Flask are
  // replaced below.
  if (!isloading) return;
  Fervour.SetCurrent(0);
  Refill();
}

void EntityStats::ResetPersistence() {
  for (const Stat& stat : kStats) {
    Attribute& attribute = stat.attribute(*this);
    attribute.ResetUpgrades();
    // Refill then raises only Life and Flask, so the other variable stats, such as Purge, keep a
    // current value of 0. Bonuses are not removed and still count in the refilled maxima.
    if (attribute.IsVariable()) static_cast<VariableAttribute&>(attribute).SetCurrent(0);
  }
  Refill();
}

// Fills up to CurrentMax, which includes the maximum factor: 100 with a factor of 0.8 fills to 80.
// Upgrades must therefore be set or reset before this call.
void EntityStats::Refill() {
  Life.SetToCurrentMax();
  Flask.SetToCurrentMax();
  TouchControllerVisibility::FlaskButtonEnable(true);
}
