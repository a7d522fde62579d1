/*
 * Runs the item steps of level scripts: it gives, takes, equips and tests items, and shows their
 * pop-ups. For the class-based steps, InventoryBase::Enter checks the id, calls the subclass's
 * executeAction and turns the bool it returns into onSuccess or onFailure. FoundItemAction changes
 * that flow, so that a step which shows a found item ends when the pop-up closes. Boss keys, the
 * test for wearing nothing and the test for an open inventory need no class and are rows of tables
 * instead. Items are looked up by id and type, and the inventory manager holds what the player
 * owns and wears.
 */
#include "actions/Actions.h"
#include "inventory/InventoryManager.h"
#include "ui/UIController.h"
#include "ui/overlays/PopUpWidget.h"

namespace actions {
namespace {

constexpr const char* kItems = "Items";
using PopUp = UIController::PopupItemAction;

InventoryManager& Inventory() { return *Core::InventoryManager; }

// A script may give any number as the type.
BaseInventoryObject* FindItem(const Text& id, ItemType type) {
  // An empty name marks a number that is no ItemType, and then the manager is not asked at all.
  // The result can be null for that reason as well as for an unknown id. ItemIsOwned,
  // ItemIsEquiped and ItemEquip pass the null on to the manager, while ItemSubstraction tests it
  // first.
  return engine::NameOf(type).empty() ? nullptr : Inventory().GetBaseObject(id, type);
}

// Empties a slot by setting null through the setter of that type, and returns what the setter
// reports.
bool EmptySlot(ItemType type, int slot) {
  switch (type) {
    case ItemType::Relic:
      return Inventory().SetRelicInSlot(slot, nullptr);
    case ItemType::Prayer:
      return Inventory().SetPrayerInSlot(slot, nullptr);
    case ItemType::Bead:
      return Inventory().SetRosaryBeadInSlot(slot, nullptr);
    case ItemType::Sword:
      return Inventory().SetSwordInSlot(slot, nullptr);
    default:
      // Other types have no setter here, so ItemUnequip raises onFailure for them, as it does for
      // a number that is no ItemType.
      return false;
  }
}

// A null item still gives a pop-up, with an empty name and no picture. The description is passed
// only for a found item; one given away shows none.
void ShowItem(PopUp kind, const BaseInventoryObject* item, ItemType type) {
  UIController::instance->ShowObjectPopUp(kind, item ? item->NameWhenFound() : "", item ? item->picture : nullptr, type,
                                          kItemPopUpSeconds, true,
                                          item && kind == PopUp::GetObejct ? item->description : "");
}

// Base of the actions on one item: does its step, then raises onSuccess or onFailure and finishes.
class InventoryBase : public ScriptAction {
  DESCRIBED(InventoryBase, ScriptAction)
  engine::ScriptValue<ItemType> itemType;
  engine::ScriptValue<Text> objectId;
  // Of the actions below, only ItemEquip and ItemUnequip use the slot; the others ignore that
  // argument.
  engine::ScriptValue<int> slot;
  engine::ScriptEvent onSuccess, onFailure;

 protected:
  // An override that returns false lets a blank id through to executeAction.
  virtual bool UseObject() const { return true; }  // it needs an id
  // The bool picks the event: true raises onSuccess, false onFailure.
  virtual bool executeAction(const Text& id, ItemType type, int slot) = 0;

  void Enter() override {
    // With a blank id neither event is raised and the action is not finished here; the log gets a
    // warning instead.
    if (!WarnIfNoId()) Finish(executeAction(objectId, itemType, slot) ? onSuccess : onFailure);
  }
  // True means the caller must stop: an id is needed and it is blank.
  bool WarnIfNoId() const {
    if (!UseObject() || !objectId.Get().empty()) return false;
    Warn(Text(kRuntime) + " Inventory Action - objectId is blank");
    return true;
  }
};
DESCRIBE(InventoryBase, FIELDS(itemType, objectId, slot, onSuccess, onFailure))

class ItemIsOwned : public InventoryBase {
  DESCRIBED(ItemIsOwned, InventoryBase)
  Help About() const override { return {kItems, "Branches on whether the player owns the item."}; }
  bool executeAction(const Text& id, ItemType type, int) override { return Inventory().IsOwned(FindItem(id, type)); }
};
DESCRIBE(ItemIsOwned, SAVED_AS("Tools.Script2.Condition.ItemIsOwned"))

class ItemIsEquiped : public InventoryBase {
  DESCRIBED(ItemIsEquiped, InventoryBase)
  Help About() const override { return {kItems, "Branches on whether the player wears the item."}; }
  bool executeAction(const Text& id, ItemType type, int) override { return Inventory().IsInSlot(FindItem(id, type)); }
};
DESCRIBE(ItemIsEquiped, SAVED_AS("Tools.Script2.Condition.ItemIsEquiped"))

class IsItemEquipped : public ItemIsEquiped {
  // Behaves exactly as ItemIsEquiped and carries that behaviour under a second saved name.
  DESCRIBED(IsItemEquipped, ItemIsEquiped)
};
DESCRIBE(IsItemEquipped, SAVED_AS("Tools.Script2.Action.IsItemEquipped"))

class ItemEquip : public InventoryBase {
  DESCRIBED(ItemEquip, InventoryBase)
  Help About() const override { return {kItems, "Puts the item into a slot."}; }
  bool executeAction(const Text& id, ItemType type, int place) override {
    return Inventory().EquipBaseObject(FindItem(id, type), place);
  }
};
DESCRIBE(ItemEquip, SAVED_AS("Tools.Script2.Action.ItemEquip"))

class ItemUnequip : public InventoryBase {
  DESCRIBED(ItemUnequip, InventoryBase)
  Help About() const override { return {kItems, "Empties a slot; needs no id."}; }
  // Without this, the blank id of an unequip step would stop Enter before the slot is emptied.
  bool UseObject() const override { return false; }
  bool executeAction(const Text&, ItemType type, int place) override { return EmptySlot(type, place); }
};
DESCRIBE(ItemUnequip, SAVED_AS("Tools.Script2.Action.ItemUnequip"))

class ItemSubstraction : public InventoryBase {
  DESCRIBED(ItemSubstraction, InventoryBase)
  engine::ScriptValue<bool> showMessage;
  Help About() const override {
    return {kItems, "Takes the item away; fails if it is not owned. Doesn't wait for its pop-up."};
  }
  bool executeAction(const Text& id, ItemType type, int) override {
    BaseInventoryObject* item = FindItem(id, type);
    // The null test must come first. A failed removal returns before the pop-up, so the player is
    // not told of a loss that did not happen.
    if (!item || !Inventory().RemoveBaseObject(item)) return false;
    if (showMessage) ShowItem(PopUp::GiveObject, item, type);
    return true;
  }
};
DESCRIBE(ItemSubstraction, FIELDS(showMessage) SAVED_AS("Tools.Script2.Action.ItemSubstraction"))

class ItemSubstractionMessage : public InventoryBase {
  DESCRIBED(ItemSubstractionMessage, InventoryBase)
  Help About() const override { return {kItems, "Only shows the pop-up of an item that is given away."}; }
  bool executeAction(const Text& id, ItemType type, int) override {
    // The lookup is not checked, since ShowItem accepts null; the step succeeds either way and
    // leaves the inventory as it is.
    ShowItem(PopUp::GiveObject, FindItem(id, type), type);
    return true;
  }
};
DESCRIBE(ItemSubstractionMessage, SAVED_AS("Tools.Script2.Action.ItemSubstractionMessage"))

// Base of the actions that may show a found item: they succeed when a pop-up closes.
class FoundItemAction : public InventoryBase {
  DESCRIBED(FoundItemAction, InventoryBase)
 protected:
  // False sends Enter down the plain InventoryBase path, which finishes at once.
  virtual bool ShowsPopUp() const { return true; }
  void Enter() override {
    // Listening starts before anything is shown, so a pop-up that closes early is not missed.
    Listen(PopUpWidget::OnDialogClose, [this] { Finish(onSuccess); });
    if (!ShowsPopUp()) return InventoryBase::Enter();
    // Success finishes nothing here, because the listener above does that when the pop-up closes.
    // A failure finishes only if onFailure is set. The slot is a plain 0, as the subclasses below
    // ignore it.
    if (!WarnIfNoId() && !executeAction(objectId, itemType, 0) && onFailure) Finish(onFailure);
  }
  // Wraps FindItem so that a failed lookup leaves the id and type in the log; the caller still has
  // to handle the null.
  static BaseInventoryObject* FindOrReport(const Text& id, ItemType type) {
    BaseInventoryObject* item = FindItem(id, type);
    if (!item) Log::Error(kRuntime, "Object " + id + " of type " + Text(engine::NameOf(type)) + " not found");
    return item;
  }
};
DESCRIBE(FoundItemAction)

class ItemAddition : public FoundItemAction {
  DESCRIBED(ItemAddition, FoundItemAction)
  engine::ScriptValue<bool> showMessage;
  Help About() const override {
    return {kItems, "Gives the item, or tears if it is owned. With a message it finishes when the pop-up closes."};
  }
  bool ShowsPopUp() const override { return showMessage; }
  bool executeAction(const Text& id, ItemType type, int) override {
    BaseInventoryObject* item = FindOrReport(id, type);
    if (!item) return false;
    // What is given need not be what was asked for: if the item is already owned, this returns the
    // tears. The pop-up must therefore show "given" and not "item".
    const BaseInventoryObject* given = Inventory().AddBaseObjectOrTears(item);
    if (showMessage) ShowItem(PopUp::GetObejct, given, type);
    return true;
  }
};
DESCRIBE(ItemAddition, FIELDS(showMessage) SAVED_AS("Tools.Script2.Action.ItemAddition"))

class ItemAdditionMessage : public FoundItemAction {
  DESCRIBED(ItemAdditionMessage, FoundItemAction)
  Help About() const override {
    return {kItems, "Only shows the pop-up of an item that was given before; finishes when it closes."};
  }
  bool executeAction(const Text& id, ItemType type, int) override {
    // An unknown id has to fail here, before the next call, which may answer with tears instead of
    // the item.
    if (!FindOrReport(id, type)) return false;
    ShowItem(PopUp::GetObejct, Inventory().GetBaseObjectOrTears(id, type), type);
    return true;
  }
};
DESCRIBE(ItemAdditionMessage, SAVED_AS("Tools.Script2.Action.ItemAdditionMessage"))

const ScriptCall kBossKeyRows[] = {
    {"BossKeySet",
     "Gives or takes one of the boss keys 0 to 3.",
     {"slot", {"value", true}},
     [](int slot, bool owned) { owned ? Inventory().AddBossKey(slot) : Inventory().RemoveBossKey(slot); }},
    {"BossKeyCheck",
     "Branches on a boss key, and stores the answer only after that.",
     {"slot", "outValue", "bossKeyFound", "bossKeyNotFound"},
     [](ScriptAction& action, int slot, Field<bool> outValue, Event found, Event notFound) {
       const bool owned = Inventory().CheckBossKey(slot);
       // The event goes out before outValue is written, so whatever runs during Raise still reads
       // the old value. Moving the assignment up would change what such scripts see.
       action.Raise(owned ? found : notFound);
       outValue = owned;
       action.Finish();
     }},
};
const ScriptTable kBossKeyTable(kItems, kAction, kBossKeyRows);

const ScriptCall kItemConditionRows[] = {
    {"NoItemEquiped",
     "Succeeds if the player wears nothing at all. Never finishes.",
     {"onSuccess", "onFailure"},
     [](ScriptAction& action, Event nothing, Event something) {
       // One worn thing of the four kinds is enough: with a single bead and nothing else, "any" is
       // true and onFailure is raised.
       const bool any = Inventory().IsAnyPrayerEquipped() || Inventory().IsAnyRelicEquipped() ||
                        Inventory().IsAnySwordHeartEquiped() || Inventory().IsAnyRosaryBeadEquiped();
       action.Raise(any ? something : nothing);
     }},
};
const ScriptTable kItemConditionTable(kItems, kCondition, kItemConditionRows);

// The function gets neither the action nor the events; it returns the answer, and the branch is
// not made here.
const ScriptCall kInventoryScreenRows[] = {
    {"IsShowingInventory",
     "Branches on whether the inventory is open.",
     {"isShowing", "notShowing"},
     [] { return UIController::instance->IsShowingInventory(); }},
};
const ScriptTable kInventoryScreenTable(kItems, "Tools.Script2", kInventoryScreenRows);

}  // namespace
}  // namespace actions
