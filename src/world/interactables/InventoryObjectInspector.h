#pragma once
#include "inventory/Items.h"

// Names an item in a file: {"type": "Quest", "id": "QI01"}
struct InventoryObjectInspector {
  RECORD(InventoryObjectInspector)
  ItemType type = ItemType::Quest;
  std::string id;
  BaseInventoryObject* GetInvObject() const;  // nothing if there is no such item
};
