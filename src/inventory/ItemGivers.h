#pragma once
#include "inventory/Items.h"

// Stand beside an Interactable and give something to whoever has used it.

class InteractableInvAdd : public engine::Component {
  COMPONENT(InteractableInvAdd, engine::Component)
  // Authored.
  ItemType itemType = ItemType::Relic;
  std::string item;  // its id
  bool showMessage = true;

  void OnUsePost();
};

class InteractableInventoryAdd : public InteractableInvAdd {
  COMPONENT(InteractableInventoryAdd, InteractableInvAdd)
};

class InteractableInventoryAddQuestItem : public engine::Component {
  COMPONENT(InteractableInventoryAddQuestItem, engine::Component)
  // Authored.
  std::string questItem;  // its id
  bool showMessage = true;

  void OnUsePost();
};
