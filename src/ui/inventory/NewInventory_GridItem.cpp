/*
 * Draws one cell from its item, its status and its selection. SetObject has to come before
 * UpdateStatus, which chooses the background partly by whether there is an item and then passes
 * the selection on to UpdateSelect.
 */
#include "ui/inventory/NewInventory_GridItem.h"

#include "engine/animation/Animator.h"
#include "inventory/Items.h"
#include "ui/controls/MenuButton.h"

DESCRIBE(GreyableImage, FIELDS(greyMaterial))
DESCRIBE(NewInventory_GridItem, FIELDS(frameBack, objectImage, frameObj, frameSelected, backDisabled, backNothing,
                                       backUnEquipped, backEquipped))

void GreyableImage::Paint(const engine::Brush& brush) {
  Image::Paint({brush.colour, grey ? greyMaterial.Get() : brush.material, brush.transform});
}

EventsButton* NewInventory_GridItem::Button() const { return &frameObj->Need<EventsButton>(); }

void NewInventory_GridItem::SetObject(BaseInventoryObject* invObj) {
  inventoryObject = invObj;
  objectImage->SetEnabled(invObj != nullptr);
  if (invObj) objectImage->sprite = invObj->picture;
}

void NewInventory_GridItem::UpdateStatus(bool p_enabled, bool p_selected, bool p_equiped) {
  // The first match wins: a disabled cell looks disabled even with an item in it, and an empty one
  // does not look equipped.
  frameBack->sprite = !p_enabled         ? backDisabled
                      : !inventoryObject ? backNothing
                      : p_equiped        ? backEquipped
                                         : backUnEquipped;
  UpdateSelect(p_selected);
}

// The frame's image stays switched on, since touches land on it.
void NewInventory_GridItem::UpdateSelect(bool selected) {
  // Without a frameSelected sprite the cell stays unlit even when selected. The equip slots rely
  // on this to light just the chosen one.
  const bool shown = selected && frameSelected;
  engine::Image& frame = frameObj->Need<engine::Image>();
  frame.sprite = frameSelected;
  frame.colour.a = shown ? 1 : 0;
  frameObj->Need<engine::Animator>().SetEnabled(shown);
}

void NewInventory_GridItem::SetGrey(bool grey) {
  for (GreyableImage* image : Host().GetAllBelow<GreyableImage>(engine::Search::All)) image->grey = grey;
}
