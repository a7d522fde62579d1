#include "inventory/ItemGivers.h"

#include "inventory/InventoryManager.h"
#include "persistence/PersistentManager.h"

DESCRIBE(InteractableInvAdd, FIELDS(itemType, item, showMessage) CALLS(OnUsePost))
DESCRIBE(InteractableInventoryAdd)
DESCRIBE(InteractableInventoryAddQuestItem, FIELDS(questItem, showMessage) CALLS(OnUsePost))

static void Give(const std::string& id, ItemType type) {
  InventoryManager& inventory = *Core::InventoryManager;
  if (inventory.AddBaseObjectOrTears(inventory.GetBaseObject(id, type))) Core::Persistence->SaveGame(true);
}

void InteractableInvAdd::OnUsePost() { Give(item, itemType); }
void InteractableInventoryAddQuestItem::OnUsePost() { Give(questItem, ItemType::Quest); }
