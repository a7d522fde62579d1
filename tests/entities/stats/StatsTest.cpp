/*
 * Checks the arithmetic and the saving of a block of stats. An Attribute works out a final value
 * from its base, bonuses and upgrades; a VariableAttribute also has a current value that moves
 * below a maximum. The tests go from the starting numbers through bonuses and limits to a block
 * that is stored and restored, where upgrades and current values have to fit together again.
 */
#include <gtest/gtest.h>

#include "entities/stats/EntityStats.h"

using Stats = EntityStats;
using Type = EntityStats::StatsTypes;

// Only for types whose IsVariable holds: the cast to a reference throws std::bad_cast for others,
// and GetByType must not have returned null.
static VariableAttribute& Variable(EntityStats& stats, Type type) {
  return dynamic_cast<VariableAttribute&>(*stats.GetByType(type));
}

TEST(Stats, AFreshBlockHasTheUsualNumbers) {
  EntityStats stats;
  stats.Initialize();
  const std::map<Type, float> finals = {{Type::AttackSpeed, 1},
                                        {Type::Life, 100},
                                        {Type::Fervour, 40},
                                        {Type::Flask, 2},
                                        {Type::Strength, 10},
                                        {Type::Defense, 0},
                                        {Type::DashRide, 0.35f},
                                        {Type::ParryWindow, 0.5f},
                                        {Type::AirImpulses, 2},
                                        {Type::ActiveRiposteWindow, 0.15f},
                                        {Type::CriticalMultiplier, 2},
                                        {Type::FlaskHealth, 20},
                                        {Type::PrayerStrengthMultiplier, 1},
                                        {Type::PrayerCostAddition, 0},
                                        {Type::BeadSlots, 2},
                                        {Type::NormalDmgReduction, 0}};
  for (const auto& [type, value] : finals)
    EXPECT_FLOAT_EQ(stats.GetByType(type)->Final(), value) << engine::NameOf(type);
  // A current value isn't always the maximum: Fervour starts at 0 of 40.
  const std::map<Type, float> currents = {
      {Type::AttackSpeed, 1}, {Type::Life, 100}, {Type::Fervour, 0}, {Type::Flask, 2}, {Type::Purge, 0}};
  // Goes through the whole enumeration, so a type that becomes variable without an entry above
  // fails here.
  for (int type = 0; type < Stats::kStatsCount; ++type) {
    const auto found = currents.find(Type(type));
    EXPECT_EQ(stats.GetByType(Type(type))->IsVariable(), found != currents.end());
    if (found == currents.end()) continue;
    EXPECT_EQ(Variable(stats, Type(type)).Current(), found->second);
  }
  // One past the last type gives null instead of reading beyond the end.
  EXPECT_EQ(stats.GetByType(Type(Stats::kStatsCount)), nullptr);
}

TEST(Stats, BonusesCountBeforeUpgrades) {
  Attribute attribute;
  attribute.Build(10, 3);
  RawBonus flat(5, 1), doubled(0, 2);
  attribute.AddRawBonus(flat);
  attribute.AddRawBonus(doubled);
  attribute.Upgrade();
  // (10 + 5) * 2 + 3: the flat bonus is doubled with the base, the upgrade is added afterwards.
  EXPECT_EQ(attribute.Final(), 33);
  EXPECT_EQ(attribute.Bonus(), 8);
  // The same bonus may be added twice and then counts twice, (10 + 5 + 5) * 2 + 3 = 43; removing
  // it takes away one of the two.
  attribute.AddRawBonus(flat);
  EXPECT_EQ(attribute.Final(), 43);
  attribute.RemoveRawBonus(flat);
  EXPECT_EQ(attribute.Final(), 33);
  {
    // Destroyed at the end of this block while still added. It must stop counting by itself, or
    // the result would be 233.
    RawBonus lost(100, 1);
    attribute.AddRawBonus(lost);
  }
  EXPECT_EQ(attribute.Final(), 33);
  // Upgrades outlive the reset: 10 + 3.
  attribute.ResetBonus();
  EXPECT_EQ(attribute.Final(), 13);
}

TEST(Stats, CurrentValuesStayBelowTheirMaximum) {
  EntityStats stats;
  stats.Initialize();
  struct Counter : engine::Referable {
    int count = 0;
    void Up() { ++count; }
  } changes;
  stats.Life.OnChanged.Add(&changes, &Counter::Up);

  // Raises the maximum by 20 and leaves the current value alone.
  stats.Life.Upgrade();
  EXPECT_EQ(stats.Life.CurrentMax(), 120);
  EXPECT_EQ(stats.Life.Current(), 100);
  // Half of 120 is 60, and the current 100 is cut down to it without a call to OnChanged.
  stats.Life.SetMaxFactor(0.5f);
  stats.Life.SetCurrent(100);
  EXPECT_EQ(stats.Life.Current(), 60);
  EXPECT_EQ(changes.count, 0);  // it was held at that already
  stats.Life.SetMaxFactor(0.25f);
  // What the smaller maximum of 30 cut off doesn't come back with the larger one.
  stats.Life.SetMaxFactor(1);
  EXPECT_EQ(stats.Life.Current(), 30);
  // There is no lower limit; the value goes below zero as given.
  stats.Life.SetCurrent(-5);
  EXPECT_EQ(changes.count, 1);
  EXPECT_EQ(stats.Life.Current(), -5);

  stats.Purge.SetCurrent(1e6f);
  EXPECT_EQ(stats.Purge.Current(), 1e6f);
}

TEST(Stats, ASavedBlockComesBack) {
  EntityStats saved;
  saved.Initialize();
  for (int i = 0; i < 3; ++i) saved.Life.Upgrade();
  saved.Flask.Upgrade();
  saved.Life.SetToCurrentMax();
  // Above the unupgraded maximum of 100, so it only survives if the upgrades are restored before
  // the current value is limited.
  saved.Life.SetCurrent(137);
  saved.Purge.SetCurrent(500);
  saved.Fervour.SetCurrent(12);
  const auto record = saved.GetCurrentPersistentState("", false);

  // Both ways bring back upgrades and Purge; from a file, Life and Flask are filled up and Fervour
  // is emptied.
  for (const bool fromFile : {false, true}) {
    EntityStats restored;
    restored.Initialize();
    restored.SetCurrentPersistentState(*record, fromFile, "");
    EXPECT_EQ(restored.Life.CurrentMax(), 160);
    EXPECT_EQ(restored.Life.GetUpgrades(), 3);
    EXPECT_EQ(restored.Flask.CurrentMax(), 3);
    EXPECT_EQ(restored.Purge.Current(), 500);
    // Who loads a game stands at an altar.
    EXPECT_EQ(restored.Life.Current(), fromFile ? 160 : 137);
    EXPECT_EQ(restored.Flask.Current(), fromFile ? 3 : 2);
    EXPECT_EQ(restored.Fervour.Current(), fromFile ? 0 : 12);

    // Back to the starting numbers, without the three upgrades.
    restored.ResetPersistence();
    EXPECT_EQ(restored.Life.Current(), 100);
    EXPECT_EQ(restored.Purge.Current(), 0);
  }
}
