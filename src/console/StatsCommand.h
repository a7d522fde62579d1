#pragma once
#include "console/ConsoleCommand.h"

class Attribute;
class VariableAttribute;

// Reads and changes seven of the player's stats. It has a name for each.
class StatsCommand : public ConsoleCommand {
 public:
  Words GetNames() const override;
  void Execute(const std::string& command, const Words& parameters) override;

 private:
  std::vector<Subcommand> CommonRows(Attribute& stat, VariableAttribute* variable) const;
  std::vector<Subcommand> VariableRows(VariableAttribute& stat) const;
};

// Fills the fervour once.
class MaxFervour : public NamedCommand<"maxfervour"> {
 public:
  void Execute(const std::string& command, const Words& parameters) override;
};
