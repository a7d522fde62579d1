/*
 * Lets the console read and change player stats through one command class that answers to several
 * names. The typed name selects an attribute, and the attribute's kind decides which subcommands
 * exist: a common set, plus fill and setmax for a variable one. The rows are built anew for each
 * call, bound to that attribute, and then handed to Dispatch, which picks the one to run.
 */
#include "console/StatsCommand.h"

#include <algorithm>

#include "player/Zerizazu.h"

namespace {

struct NamedStat {
  std::string_view name;
  EntityStats::StatsTypes kind;
};
// Serves both GetNames and the lookup in Execute, so a stat added here gets its name and its
// target together.
constexpr NamedStat kNamedStats[] = {
    {"health", EntityStats::StatsTypes::Life},
    {"flask", EntityStats::StatsTypes::Flask},
    {"fervour", EntityStats::StatsTypes::Fervour},
    {"purge", EntityStats::StatsTypes::Purge},
    {"swordgrade", EntityStats::StatsTypes::SwordGrade},
    {"strength", EntityStats::StatsTypes::Strength},
    {"flaskhealth", EntityStats::StatsTypes::FlaskHealth},
};
constexpr float kLargestStat = 99999;
constexpr int kLargestUpgradeGoal = 9999;

// A final value of 120 with a permanent bonus of 20 reads as "120 (perma:20)", in the number
// format of ConsoleNumber.
std::string FinalText(const Attribute& stat) {
  return ConsoleNumber(stat.Final()) + " (perma:" + ConsoleNumber(stat.PermanetBonus) + ")";
}

std::string CurrentText(const VariableAttribute& stat) {
  return ConsoleNumber(stat.Current()) + ", ATTR_MAX:" + FinalText(stat) + ", MAX:" + ConsoleNumber(stat.MaxValue());
}

// An upgrade that doesn't raise the value is taken back, and ends it.
void UpgradeTo(Attribute& stat, float goal) {
  // Goes up by whole upgrades, so it can pass the goal: from 90 with steps of 20, a goal of 100
  // ends at 110. A goal at or below the present value changes nothing.
  while (stat.Final() < goal) {
    // Both are kept from before the upgrade: the value to see whether it rose, the bonus to put
    // back if it did not. Without that check, a stat that can't rise would keep the loop going
    // forever.
    const float value = stat.Final(), bonus = stat.PermanetBonus;
    stat.Upgrade();
    if (stat.Final() <= value) return stat.SetPermanentBonus(bonus);
  }
}

}  // namespace

ConsoleCommand::Words StatsCommand::GetNames() const {
  Words names;
  for (const NamedStat& stat : kNamedStats) names.emplace_back(stat.name);
  return names;
}

void StatsCommand::Execute(const std::string& command, const Words& parameters) {
  if (!ValidatePlayer()) return;
  // The command must be one of the names from GetNames in the same spelling, because the result of
  // the search is dereferenced directly. The player check has to come first, since the stat
  // belongs to the player.
  Attribute& stat = *Zerizazu->Stats.GetByType(std::ranges::find(kNamedStats, command, &NamedStat::name)->kind);
  // The cast is made only after IsVariable has confirmed the type. Null marks a plain attribute
  // for the code below.
  auto* variable = stat.IsVariable() ? static_cast<VariableAttribute*>(&stat) : nullptr;
  std::vector<Subcommand> rows = CommonRows(stat, variable);
  if (variable) std::ranges::move(VariableRows(*variable), std::back_inserter(rows));
  // Captures the list by reference, so by the time help runs it also sees this last row. The list
  // must therefore outlive the Dispatch call.
  rows.push_back({"help", kUnchecked, "", [&](const Call&) { WriteHelp(command, command, rows); }});
  Dispatch(command, parameters, command, rows);
}

// The handlers hold a reference to the stat, so the rows must not be kept longer than the player's
// stats. The variable pointer is null for a plain attribute, and is the same object as stat
// otherwise.
std::vector<ConsoleCommand::Subcommand> StatsCommand::CommonRows(Attribute& stat, VariableAttribute* variable) const {
  return {
      {"current", kUnchecked, ": Show current value",
       [this, &stat, variable](const Call&) {
         Write("Current: " + (variable ? CurrentText(*variable) : FinalText(stat)));
       }},
      {"set", Exactly(Float(0, kLargestStat)), " VALUE: Set current value",
       [this, &stat, variable](const Call& call) {
         // For a variable stat this moves the current value and not the maximum, which has its own
         // subcommand. A plain stat has no separate current value, so it goes through ConsoleSet.
         variable ? variable->SetCurrent(call.numbers[0]) : stat.ConsoleSet(call.numbers[0]);
         WriteCommandResult(call.label, true);
       }},
      {"reset", kUnchecked, ": Reset the upgrades",
       [this, &stat](const Call&) {
         stat.ResetUpgrades();
         Write("Reset, new value: " + FinalText(stat));
       }},
      {"upgrade", kUnchecked, ": Upgrade stat",
       [this, &stat](const Call&) {
         stat.Upgrade();
         Write("Upgraded, new value: " + FinalText(stat));
       }},
      {"upgradeto", Exactly(Integer(0, kLargestUpgradeGoal)),
       " VALUE: Upgrade stat until final value is less that NUMBER",
       [this, &stat](const Call& call) {
         UpgradeTo(stat, call.numbers[0]);
         Write("Upgraded, new value: " + FinalText(stat));
       }},
  };
}

std::vector<ConsoleCommand::Subcommand> StatsCommand::VariableRows(VariableAttribute& stat) const {
  return {
      {"fill", kUnchecked, ": Fill to max value",
       [this, &stat](const Call& call) {
         stat.SetToCurrentMax();
         WriteCommandResult(call.label, true);
       }},
      {"setmax", Exactly(Float(0, kLargestStat)), " VALUE: Set max value",
       [this, &stat](const Call& call) {
         // The permanent bonus is cleared before the new maximum is set, so a bonus from earlier
         // upgrades does not stay on beside it.
         stat.SetPermanentBonus(0);
         stat.SetMaxValue(call.numbers[0]);
         WriteCommandResult(call.label, true);
       }},
  };
}

// Same effect as the fill subcommand of the fervour stat, but writes no result of its own.
void MaxFervour::Execute(const std::string&, const Words&) {
  if (ValidatePlayer()) Zerizazu->Stats.Fervour.SetToCurrentMax();
}
