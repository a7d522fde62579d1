/*
 * Turns an authored type and id into the inventory's object, looked up anew at each call.
 */
#include "world/interactables/InventoryObjectInspector.h"

#include "core/Core.h"
#include "inventory/InventoryManager.h"

DESCRIBE(InventoryObjectInspector, FIELDS(type, id))

BaseInventoryObject* InventoryObjectInspector::GetInvObject() const {
  return Core::InventoryManager->GetBaseObject(id, type);
}
