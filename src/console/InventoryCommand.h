#pragma once
#include "console/ConsoleCommand.h"

class BaseInventoryObject;

// Lists, adds, removes and equips items. It has a name for each kind, and "invtest", which adds everything.
class InventoryCommand : public ConsoleCommand {
 public:
  Words GetNames() const override {
    return {"relic", "questitem", "bead", "prayer", "collectible", "invtest", "sword", "key"};
  }
  void Execute(const std::string& command, const Words& parameters) override;

 private:
  struct Kind;
  static const Kind& KindNamed(const std::string& command);
  BaseInventoryObject* CheckInvObject(const Kind& kind, const std::string& name) const;  // null: it wrote an error
  std::vector<Subcommand> ItemRows(const Kind& kind);
  std::vector<Subcommand> SlotRows(const Kind& kind);
  Subcommand BeadSlotsRow();
  Subcommand DecipherRow(const Kind& kind);
  void ParseKeys(const Words& parameters);
};
