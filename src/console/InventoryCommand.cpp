/*
 * Turns a console line about items into a table of subcommands for that kind of item and lets
 * Dispatch pick the row. KindNamed finds the texts and the type, ItemRows gives the rows that the
 * kinds share, and SlotRows, BeadSlotsRow and DecipherRow add what suits worn items, beads and
 * prayers. The chosen row turns an id into an item through CheckInvObject, changes the
 * InventoryManager and writes the result. Boss keys are plain numbers, so ParseKeys has a table of
 * its own.
 */
#include "console/InventoryCommand.h"

#include "core/Core.h"
#include "core/util/Text.h"
#include "inventory/InventoryManager.h"
#include "player/Zerizazu.h"

// How the console speaks of one kind of item.
struct InventoryCommand::Kind {
  ItemType type;
  std::string name, heading, id;
  std::string word;          // "… is not a valid rosary bead ID"
  std::string one, many;     // in the help and over the lists
  std::string all;           // "Adding all …"
  std::string slotsHeading;  // none: it is not worn

  // The heading of a result; for some kinds of items that is the label of the call.
  std::string Caption(const std::string& verb, const Call& call) const {
    // Adding or removing a prayer is headed like a relic, "Add prayer", while a slot change of a
    // prayer takes the label of the call. Beads take the label for both.
    const bool ofSlot = verb != "Add" && verb != "Remove";
    return type == ItemType::Bead || (type == ItemType::Prayer && ofSlot) ? call.label : verb + " " + one;
  }
};

// The result of the search is used unchecked, so the command must be one of the six names below;
// Execute takes out "key" and "invtest" before it calls this. A new name in GetNames needs a row
// here too, unless Execute handles it.
const InventoryCommand::Kind& InventoryCommand::KindNamed(const std::string& command) {
  using enum ItemType;
  static const Kind kinds[] = {
      {Relic, "relic", "RELIC", "IDRELIC", "relic", "relic", "relics", "relics", "Relics slots"},
      {Quest, "questitem", "QUEST ITEM", "IDQUESTITEM", "quest item", "quest item", "quest items", "quest items", ""},
      {Collectible, "collectible", "COLLECTIBLE", "IDCOLLECTIBLEITEM", "collectible item", "collectible item",
       "collectible items", "collectibles", ""},
      {Bead, "bead", "BEADS", "IDBEAD", "rosary bead", "bead", "beads", "rosary beads", "Rosary Beads slots"},
      {Prayer, "prayer", "PRAYER", "IDPRAYER", "prayer", "prayer", "prayers", "prayers", "Prayer slots"},
      {Sword, "sword", "SWORD", "IDSWORD", "sword", "sword", "swords", "swords", "Sword slots"}};
  return *std::ranges::find(kinds, command, &Kind::name);
}

void InventoryCommand::Execute(const std::string& command, const Words& parameters) {
  if (command == "key") return ParseKeys(parameters);
  if (command == "invtest") {
    Write("Adding all items:");
    return Core::InventoryManager->TestAddAllObjects();
  }
  const Kind& kind = KindNamed(command);
  std::vector<Subcommand> rows = ItemRows(kind);
  // Lands between "listowned" and "add", so ItemRows has to give at least two rows, with the lists
  // first.
  if (kind.type == ItemType::Bead) rows.insert(rows.begin() + 2, BeadSlotsRow());
  if (!kind.slotsHeading.empty()) std::ranges::copy(SlotRows(kind), std::back_inserter(rows));
  if (kind.type == ItemType::Prayer) rows.push_back(DecipherRow(kind));
  Dispatch(command, parameters, kind.heading, rows);
}

// Ids are looked up in upper case, so "rb01" becomes RB01. A miss is reported here, so callers
// simply stop on null.
BaseInventoryObject* InventoryCommand::CheckInvObject(const Kind& kind, const std::string& name) const {
  BaseInventoryObject* item = Core::InventoryManager->GetBaseObject(UpperCase(name), kind.type);
  if (!item) Write(name + " is not a valid " + kind.word + " ID, please use list subcommand");
  return item;
}

std::vector<ConsoleCommand::Subcommand> InventoryCommand::ItemRows(const Kind& kind) {
  InventoryManager& inventory = *Core::InventoryManager;
  // The bool is copied because list() has returned by the time the row runs. What is held by
  // reference, the manager and the entry of the static table, outlives ItemRows.
  const auto list = [&](bool owned) {
    return [&, owned](const Call&) {
      Write((owned ? "Owned " : "All ") + kind.many + ":");
      for (const auto& item : owned ? inventory.GetOwned(kind.type) : inventory.GetAll(kind.type))
        Write(item->id + " - " + item->caption);
    };
  };
  const auto change = [&](bool add) {
    return [&, add](const Call& call) {
      // Compared before the look-up, since "all" is no id.
      if (call.words[0] == "all") {
        Write((add ? "Adding all " : "Removing all ") + kind.all);
        return add ? inventory.AddAll(kind.type) : inventory.RemoveAll(kind.type);
      }
      if (BaseInventoryObject* item = CheckInvObject(kind, call.words[0]))
        WriteCommandResult(kind.Caption(add ? "Add" : "Remove", call),
                           add ? inventory.AddBaseObject(item) : inventory.RemoveBaseObject(item));
    };
  };
  const std::string listed = ": List all " + (kind.type == ItemType::Sword ? kind.one : kind.many);
  const std::string which = " [" + kind.id + "|all]: ";
  return {{"list", Exactly(), listed, list(false)},
          {"listowned", Exactly(), listed + " owned by player", list(true)},
          {"add", Exactly(Word()), which + "Add a " + kind.one + " (or all)", change(true)},
          {"remove", Exactly(Word()), which + "Remove the " + kind.one + " (or all)", change(false)}};
}

std::vector<ConsoleCommand::Subcommand> InventoryCommand::SlotRows(const Kind& kind) {
  InventoryManager& inventory = *Core::InventoryManager;
  const bool beads = kind.type == ItemType::Bead, prayers = kind.type == ItemType::Prayer;
  const int slots = beads ? inventory.GetRosaryBeadSlots() : inventory.GetSlotCount(kind.type);
  const auto show = [&, slots](const Call&) {
    Write(kind.slotsHeading);
    for (int slot = 0; slot < slots; ++slot) {
      const BaseInventoryObject* item = inventory.GetInSlot(kind.type, slot);
      Write("Slot " + std::to_string(slot) + ": " + (item ? item->id + "  - " + item->caption : "empty"));
    }
  };
  const auto equip = [&](const Call& call) {
    BaseInventoryObject* item = CheckInvObject(kind, call.words[0]);
    // The id is checked first, so a wrong one is reported even without a player. ValidatePlayer
    // has to come before the use of Zerizazu below.
    if (!item || !ValidatePlayer()) return;
    // A prayer is put into the inventory, deciphered by its full amount, and the fervour is
    // filled, before it goes into the slot. The other kinds go straight to the slot.
    if (auto* prayer = dynamic_cast<Prayer*>(item)) {
      inventory.AddPrayer(prayer);
      prayer->AddDecipher(prayer->decipherMax);
      Zerizazu->Stats.Fervour.SetToCurrentMax();
    }
    // numbers has the same index as words: the slot is the second word here and the first in
    // unequip, hence numbers[1] and numbers[0].
    WriteCommandResult(kind.Caption("Equip", call), inventory.SetInSlot(kind.type, int(call.numbers[1]), item));
  };
  const auto unequip = [&](const Call& call) {
    WriteCommandResult(kind.Caption("Unrquip", call), inventory.SetInSlot(kind.type, int(call.numbers[0]), nullptr));
  };
  // Slots count from 0: with 3 slots the numbers 0 to 2 are accepted.
  const Check slot = Integer(0, slots - 1);
  return {
      {"equiped", kUnchecked, (beads || prayers ? ": List the eqquiped " : ": Show the eqquiped ") + kind.many, show},
      {"equip", Exactly(Word(), slot), " " + kind.id + " SLOT: Equip the " + kind.one + (prayers ? "" : " in the slot"),
       equip},
      {"unequip", Exactly(slot), " SLOT: Unequip the " + kind.one + (prayers ? " type" : " in the slot"), unequip}};
}

ConsoleCommand::Subcommand InventoryCommand::BeadSlotsRow() {
  return {"setslots", Exactly(Integer(2, 7)), " SLOTS: Sets the beads slots", [this](const Call& call) {
            if (!ValidatePlayer()) return;
            Zerizazu->Stats.BeadSlots.SetPermanentBonus(call.numbers[0]);
            WriteCommandResult(call.label, true);
          }};
}

ConsoleCommand::Subcommand InventoryCommand::DecipherRow(const Kind& kind) {
  return {"decipher", Exactly(Word(), Integer(1, 20)), " IDPRAYER NUMBER: Add decipher",
          [this, &kind](const Call& call) {
            // The cast is right because DecipherRow is added for prayers alone and the look-up
            // asks for that type. A null stays null through it, so the test below still works.
            auto* prayer = static_cast<Prayer*>(CheckInvObject(kind, call.words[0]));
            if (!prayer) return;
            // Kept from before the change: after AddDecipher the prayer may count as deciphered,
            // and the result would come out as false. A prayer that was deciphered already is left
            // alone.
            const bool unread = !prayer->IsDeciphered();
            if (unread) prayer->AddDecipher(int(call.numbers[1]));
            WriteCommandResult("Decipher prayer", unread);
          }};
}

void InventoryCommand::ParseKeys(const Words& parameters) {
  constexpr int kKeys = InventoryManager::NUM_BOSS_KEYS;
  const auto list = [this](const Call&) {
    Write("Keys:");
    for (int key = 0; key < kKeys; ++key)
      Write("Slot " + std::to_string(key) + ": " + ConsoleTruth(Core::InventoryManager->CheckBossKey(key)));
  };
  const auto change = [this](bool add) {
    return [this, add](const Call& call) {
      const bool all = call.words[0] == "all";
      int named = 0;
      if (!all && !ValidateParam(call.words[0], named, 0, kKeys - 1)) return;
      // One loop serves both cases: "add 2" acts when key is 2, "add all" at each step.
      for (int key = 0; key < kKeys; ++key)
        if (all || key == named)
          add ? Core::InventoryManager->AddBossKey(key) : Core::InventoryManager->RemoveBossKey(key);
      if (all) return Write(add ? "Adding all Boss Keys" : "Removing all Boss Keys");
      Write(add ? "BossKey added" : "BossKey removed");
    };
  };
  Dispatch("key", parameters, "KEY",
           {{"list", Exactly(), ": List all key status", list},
            {"add", Exactly(Word()), " [idx|all]: Add the idx key (or all)", change(true)},
            {"remove", Exactly(Word()), " [idx|all]: Remove the idx key (or all)", change(false)}});
}
