/*
 * Groups an entity's stats with the numbers they are built from and with the form in which they
 * are saved. The floats are only input: changing one has no effect until Initialize runs again,
 * and that also drops bonuses and upgrades. StatsTypes links the parts, as the index of the stat
 * table and as the key of the saved maps.
 */
#pragma once
#include <map>

#include "core/PersistentInterface.h"
#include "entities/stats/Attributes.h"

// The stats of one entity: authored numbers, and the attributes that are built from them when the entity wakes.
class EntityStats : public PersistentInterface {
 public:
  // The values must run from 0 without gaps, since they index the table. A new stat needs an entry
  // here, a row at the same position there and a higher kStatsCount.
  enum class StatsTypes {
    AttackSpeed,
    Agility,
    Defense,
    DashCooldown,
    Fervour,
    Life,
    DashRide,
    Resistance,
    Strength,
    Speed,
    FervourStrength,
    Flask,
    BeadSlots,
    CriticalChance,
    CriticalMultiplier,
    DamageMultiplier,
    FlaskHealth,
    Purge,
    SwordGrade,
    PurgeStrength,
    ParryWindow,
    FireDmgReduction,
    ToxicDmgReduction,
    MagicDmgReduction,
    LightningDmgReduction,
    RangedStrength,
    PrayerDurationAddition,
    PrayerStrengthMultiplier,
    PrayerCostAddition,
    ContactDmgReduction,
    ActiveRiposteWindow,
    AirImpulses,
    NormalDmgReduction
  };
  // One more than the last value, NormalDmgReduction, which is 32. Saving loops up to it, and a
  // static_assert compares it with the table, not with the enum.
  static constexpr int kStatsCount = 33;
  static constexpr std::string_view PERSITENT_ID = "ID_STATS";

  // Keyed by type, so an entry can be missing; applying the data then leaves that stat as it is.
  struct StatsPersistenceData : PersistentData {
    DESCRIBED(StatsPersistenceData, PersistentData)
    StatsPersistenceData() : PersistentData(std::string(PERSITENT_ID)) {}
    std::map<StatsTypes, float> currentValues;  // of the variable ones
    std::map<StatsTypes, float> permanetBonus;  // of all
  };

  RECORD(EntityStats)

  // Authored: base, what an upgrade adds, and the maximum where there is one.
  float AttackSpeedBase = 1, AttackSpeedUpgrade = 1, AttackSpeedMaximum = 1.5f;
  // Twenty upgrades reach the maximum: 100 + 20 × 20 = 500. Later ones still add to the permanent
  // bonus, but CurrentMax stays at 500.
  float LifeBase = 100, LifeUpgrade = 20, LifeMaximun = 500;
  // Four upgrades reach the maximum: 40 + 4 × 20 = 120. The base sets the size of the bar, not its
  // first filling, which is 0.
  float FervorBase = 40, FervorUpgrade = 20, FervorMaxValue = 120;
  // Eight upgrades lead from 2 to 10.
  float FlaskBase = 2, FlaskUpgrade = 1, FlaskMaximun = 10;
  // The amount at the start, not a maximum; Purge has a practically unlimited one.
  float InitialPurge = 0, PurgeUpgrade = 1;
  float FervourStrengthBase = 2, FervourStrengthUpgrade = 1;
  float RangedStrengthBase = 1, RangedStrengthUpgrade = 1;
  float AgilityBase = 10, AgilityUpgrade = 1;
  float DefenseBase = 0, DefenseUpgrade = 1;
  float ResistanceBase = 10, ResistanceUpgrade = 1;
  float StrengthBase = 10, StrengthUpgrade = 1;
  float SpeedBase = 10, SpeedUpgrade = 1;
  float FlaskHealthBase = 20, FlaskHealthUpgrade = 10;
  float BeadSlotsBase = 2, BeadSlotsUpgrade = 1;
  float CriticalChanceBase = 0, CriticalChanceUpgrade = 1;
  float CriticalMultiplierBase = 2, CriticalMultiplierUpgrade = 1;
  float DamageMultiplierBase = 1, DamageMultiplierUpgrade = 1;
  float InitialSwordGrade = 0, SwordGradeUpgrade = 1;
  float PurgeStrengthBase = 1, PurgeStrengthUpgrade = 1;
  float ParryWindowBase = 0.5f, ParryWindowUpgrade = 1;
  float RiposteWindowBase = 0.15f, RiposteWindowUpgrade = 1;
  float DashCooldownBase = 1, DashCooldownUpgrade = 1;
  float DashRideBase = 0.35f, DashRideUpgrade = 1;
  // Four upgrades add up to 1. The attribute itself sets no limit, as it is not a variable one.
  float FireDmgReductionBase = 0, FireDmgReductionUpgrade = 0.25f;
  float ToxicDmgReductionBase = 0, ToxicDmgReductionUpgrade = 0.25f;
  float MagicDmgReductionBase = 0, MagicDmgReductionUpgrade = 0.25f;
  float LightningDmgReductionBase = 0, LightningDmgReductionUpgrade = 0.25f;
  float ContactDmgReductionBase = 0, ContactDmgReductionUpgrade = 0.4f;
  float NormalDmgReductionBase = 0, NormalDmgReductionUpgrade = 0.4f;
  float AirImpulsesBase = 2, AirImpulsesUpgrade = 1;

  // The attributes, in the order of StatsTypes.
  attributes::AttackSpeed AttackSpeed;
  attributes::Agility Agility;
  attributes::Defense Defense;
  attributes::DashCooldown DashCooldown;
  attributes::Fervour Fervour;
  attributes::Life Life;
  attributes::DashRide DashRide;
  attributes::Resistance Resistance;
  attributes::Strength Strength;
  attributes::Speed Speed;
  attributes::FervourStrength FervourStrength;
  attributes::Flask Flask;
  attributes::BeadSlots BeadSlots;
  attributes::CriticalChance CriticalChance;
  attributes::CriticalMultiplier CriticalMultiplier;
  attributes::DamageMultiplier DamageMultiplier;
  attributes::FlaskHealth FlaskHealth;
  attributes::Purge Purge;
  attributes::SwordGrade SwordGrade;
  attributes::PurgeStrength PurgeStrength;
  attributes::ParryWindow ParryWindow;
  attributes::FireDmgReduction FireDmgReduction;
  attributes::ToxicDmgReduction ToxicDmgReduction;
  attributes::MagicDmgReduction MagicDmgReduction;
  attributes::LightningDmgReduction LightningDmgReduction;
  attributes::RangedStrength RangedStrength;
  // These three have no authored numbers. The table gives them the bases 0, 1 and 0, and they
  // change only through bonuses and upgrades.
  Attribute PrayerDurationAddition;
  Attribute PrayerStrengthMultiplier;
  Attribute PrayerCostAddition;
  attributes::ContactDmgReduction ContactDmgReduction;
  attributes::ActiveRiposteWindow ActiveRiposteWindow;
  attributes::AirImpulses AirImpulses;
  attributes::NormalDmgReduction NormalDmgReduction;

  void Initialize();  // rebuilds every attribute from the authored numbers
  // Null for a value outside the enum. The pointer leads into this object, so it must not outlive
  // it.
  Attribute* GetByType(StatsTypes nameType);
  void ResetAllBonus();
  void Refill();  // life and flasks; also shows the flask button of the touch controls, for the player

  std::string GetPersistenID() const override { return std::string(PERSITENT_ID); }
  // Both parameters are ignored: the whole state is returned each time.
  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string& dataPath) override;
  // Takes back the upgrades but leaves the bases and bonuses as they are.
  void ResetPersistence() override;
};
