#pragma once
#include "inventory/Items.h"

// These components sit on the object of an Interactable. When it has been used, they give an item and save the game.

class InteractableInvAdd : public engine::Component {
  COMPONENT(InteractableInvAdd, engine::Component)
  // Authored.
  ItemType itemType = ItemType::Relic;
  std::string item;  // its id
  bool showMessage = true;

  void OnUsePost();
};

SUBCLASS(InteractableInventoryAdd, InteractableInvAdd)  // Unused so far.

// Unused so far.
class InteractableInventoryAddQuestItem : public engine::Component {
  COMPONENT(InteractableInventoryAddQuestItem, engine::Component)
  // Authored.
  std::string questItem;  // its id
  bool showMessage = true;

  void OnUsePost();
};

// This one gives nothing: it opens the screen on which skills are bought.
class InteractableInventoryShowUnlockSkills : public engine::Component {
  COMPONENT(InteractableInventoryShowUnlockSkills, engine::Component)
  void OnUsePost();
};
