/*
 * Connects used objects in the world to the inventory: two of the handlers pass their authored id
 * to Give, which looks it up, adds the item or pays tears, saves and then shows a pop-up.
 */
#include "inventory/ItemGivers.h"

#include "inventory/InventoryManager.h"
#include "persistence/PersistentManager.h"
#include "ui/UIController.h"

DESCRIBE(InteractableInvAdd, FIELDS(itemType, item, showMessage) CALLS(OnUsePost))
DESCRIBE(InteractableInventoryAddQuestItem, FIELDS(questItem, showMessage) CALLS(OnUsePost))
DESCRIBE(InteractableInventoryShowUnlockSkills, CALLS(OnUsePost))

static void Give(const std::string& id, ItemType type, bool showMessage) {
  InventoryManager& inventory = *Core::InventoryManager;
  BaseInventoryObject* found = inventory.GetBaseObject(id, type);
  if (!found)
    return Log::Error("Inventory", "nothing is given: no " + std::string(engine::NameOf(type)) + " has the id " + id);
  // This may be TearsGenericObject instead of the item found, so the pop-up takes name, picture
  // and description from it; the type passed is still that of the item.
  const BaseInventoryObject* given = inventory.AddBaseObjectOrTears(found);
  Core::Persistence->SaveGame(true);
  if (showMessage)
    UIController::instance->ShowObjectPopUp(UIController::PopupItemAction::GetObejct, given->NameWhenFound(),
                                            given->picture, type, 3, false, given->description);
}

void InteractableInvAdd::OnUsePost() { Give(item, itemType, showMessage); }
void InteractableInventoryShowUnlockSkills::OnUsePost() { UIController::instance->ShowUnlockSKill(); }
void InteractableInventoryAddQuestItem::OnUsePost() { Give(questItem, ItemType::Quest, showMessage); }
