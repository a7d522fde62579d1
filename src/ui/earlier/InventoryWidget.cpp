/*
 * Describes the earlier inventory's settings to the engine and implements the two parts of it that
 * still act. InventoryMessages finds its children by name at the start and then swaps which one is
 * visible. A grid cell takes its object in SetObject and its frame in UpdateStatus, in that order,
 * since the first looks up the image that the second changes.
 */
#include "ui/earlier/InventoryWidget.h"

#include "inventory/InventoryManager.h"
#include "ui/controls/MenuButton.h"

DESCRIBE(InventoryWidget,
         FIELDS(gridElementBase, descriptionBase, buttonEquip, buttonUnEquip, buttonLore, prayerItemTemplate,
                PrayerUnlockButton, playerDecipher, playerFervour, tabElements, beadElements, beadsLinkOn,
                relicElements, gridLabel, descriptionLabel, descriptionText, loreLabel, loreText,
                prayerDescriptionLabel, prayerDescriptionText, prayerLore, swordgradeCaption, descriptionImage,
                loreImage, swordgradeImages, prayersTextNormal, prayersTextLocked, prayerUnlockImgColor,
                prayerUnlockTextColor, soundElementChange, soundSpendFervour, soundEquip, soundUnequip, soundEquipBead,
                soundUnequipBead, soundEquipPrayer, soundUnequipPrayer, soundChangeTab, soundLore, soundBack))
DESCRIBE(InventoryMessages)
DESCRIBE(Inventory_GridItem,
         FIELDS(frameObj, image, emptyItem, emptyFrame, objectFrame, equipedFrame, selectedFrame, selectedFrameEmpty))
DESCRIBE(Inventory_PrayerItem, FIELDS(image, imageLocked, caption, buttonRoot, buttonEquip, buttonUnEquip, buttonLocked,
                                      frameEquipped, normalBackground, selectedBackground, normalBackgroundEquiped,
                                      selectedBackgroundEquiped, colourEquipped, colourNoEquipped, colourLocked))

void InventoryMessages::Begin() {
  // Relies on the messages being numbered from 0 without gaps and on Msg_Prayer3 being the last.
  for (int number = 0; number <= int(Messages::Msg_Prayer3); ++number)
    if (engine::Object* child = Host().Child(engine::NameOf(Messages(number)))) {
      cacheObjs[Messages(number)] = child;
      child->SetActive(false);
    }
  ShowMessage(Messages::Msg_Default);
}

void InventoryMessages::ShowMessage(Messages message) {
  // Hiding comes before showing, so a message that replaces itself ends up visible, as Msg_Default
  // does in Begin. A message without a child has an empty entry: the old one disappears and
  // nothing takes its place.
  if (cacheObjs[currentMessage]) cacheObjs[currentMessage]->SetActive(false);
  currentMessage = message;
  if (cacheObjs[currentMessage]) cacheObjs[currentMessage]->SetActive(true);
}

void Inventory_GridItem::SetObject(BaseInventoryObject* invObj) {
  inventoryObject = invObj;
  Button = frameObj->Get<EventsButton>();
  frameImage = frameObj->Get<engine::Image>();
  image->sprite = invObj ? invObj->picture : emptyItem;
}

void Inventory_GridItem::UpdateStatus(bool selected, bool equiped) {
  // Empty until SetObject has run, or if the frame object has no Image.
  if (!frameImage) return;
  // Being selected outranks being equipped: a cell that is both gets selectedFrame. An empty cell
  // ignores equiped.
  if (!inventoryObject)
    frameImage->sprite = selected ? selectedFrameEmpty : emptyFrame;
  else
    frameImage->sprite = selected ? selectedFrame : equiped ? equipedFrame : objectFrame;
}
