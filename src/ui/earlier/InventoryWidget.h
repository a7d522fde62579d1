/*
 * Declares the pieces of the earlier inventory screen. Two of the classes just carry authored
 * references, colours and sound names. The other two act: one switches between message objects,
 * and one draws a cell from the object it was given and its selected and equipped state.
 */
#pragma once
#include <array>
#include <map>

#include "engine/interface/Text.h"

// Names suffice here because the classes below merely hold references; a source that uses their
// members needs the full headers.
class BaseInventoryObject;
class EventsButton;
class Prayer;

// What is left of the inventory before NewInventoryWidget: its settings, and no behaviour.
class InventoryWidget : public engine::Component {
  COMPONENT(InventoryWidget, engine::Component)
  enum class GridType { Beads, Relics, QuestItems, CollectibleItems };
  static constexpr int MAX_SWORD_GRADE_LEVELS = 2;
  using Part = engine::Ref<engine::Object>;

  Part gridElementBase, descriptionBase, buttonEquip, buttonUnEquip, buttonLore;
  Part prayerItemTemplate, PrayerUnlockButton, playerDecipher, playerFervour;
  std::map<GridType, Part> tabElements;
  std::vector<Part> beadElements, beadsLinkOn, relicElements;
  engine::Ref<engine::Text> gridLabel, descriptionLabel, descriptionText, loreLabel, loreText;
  engine::Ref<engine::Text> prayerDescriptionLabel, prayerDescriptionText, prayerLore, swordgradeCaption;
  engine::Ref<engine::Image> descriptionImage, loreImage;
  std::vector<engine::Ref<engine::Image>> swordgradeImages;
  engine::Colour prayersTextNormal, prayersTextLocked, prayerUnlockImgColor, prayerUnlockTextColor;
  std::string soundElementChange = "event:/SFX/UI/ChangeSelection", soundSpendFervour = "event:/SFX/UI/SpendFervour";
  std::string soundEquip = "event:/SFX/UI/EquipItem", soundUnequip = "event:/SFX/UI/UnequipItem";
  std::string soundEquipBead = "event:/SFX/UI/EquipBead", soundUnequipBead = "event:/SFX/UI/UnEquipBead";
  // Members are initialised in the order of declaration, so soundUnequip has to stay above this
  // line. The default is a copy: authoring another soundUnequip later leaves this one as it is.
  std::string soundEquipPrayer = "event:/SFX/UI/EquipPrayer", soundUnequipPrayer = soundUnequip;
  std::string soundChangeTab = "event:/SFX/UI/ChangeTab", soundLore = soundChangeTab, soundBack = soundChangeTab;
};

// Shows one of its children, which are named like the messages.
class InventoryMessages : public engine::Component {
  COMPONENT(InventoryMessages, engine::Component)
  enum class Messages {
    // Begin looks up the children by these names, so renaming a value here means renaming its
    // child too.
    Msg_Default,
    Msg_Relics1,
    Msg_Relics2,
    Msg_Rosary1,
    Msg_Rosary2,
    Msg_QuestItem,
    Msg_Prayer1,
    Msg_Prayer2,
    // The loop in Begin ends at this value; one added after it would not be cached.
    Msg_Prayer3
  };

  void ShowMessage(Messages message);

 protected:
  void Begin() override;

 private:
  Messages currentMessage = Messages::Msg_Default;
  // Filled in Begin. A ShowMessage before that shows nothing, and Begin then goes back to
  // Msg_Default.
  std::map<Messages, engine::Ref<engine::Object>> cacheObjs;
};

// A cell of that inventory's grid.
class Inventory_GridItem : public engine::Component {
  COMPONENT(Inventory_GridItem, engine::Component)
  // Authored.
  engine::Ref<engine::Object> frameObj;
  engine::Ref<engine::Image> image;
  // The first is the picture of a cell without an object; the other five are frames, of which
  // UpdateStatus picks one.
  engine::Ref<engine::Sprite> emptyItem, emptyFrame, objectFrame, equipedFrame, selectedFrame, selectedFrameEmpty;

  // Taken from frameObj by SetObject, not authored.
  engine::Ref<EventsButton> Button;
  // Null marks an empty cell.
  engine::Ref<BaseInventoryObject> inventoryObject;

  // Null empties the cell. The frame keeps its old sprite until UpdateStatus is called.
  void SetObject(BaseInventoryObject* invObj);
  void UpdateStatus(bool selected, bool equiped);

 private:
  engine::Ref<engine::Image> frameImage;
};

// A line of its list of prayers; only its settings are left.
class Inventory_PrayerItem : public engine::Component {
  COMPONENT(Inventory_PrayerItem, engine::Component)
  engine::Ref<engine::Image> image, imageLocked;
  engine::Ref<engine::Text> caption;
  engine::Ref<engine::Object> buttonRoot, buttonEquip, buttonUnEquip, buttonLocked, frameEquipped;
  engine::Ref<engine::Sprite> normalBackground, selectedBackground, normalBackgroundEquiped, selectedBackgroundEquiped;
  engine::Colour colourEquipped, colourNoEquipped, colourLocked;

  engine::Ref<EventsButton> Button;
  // The member has the same name as its class, so the type needs the leading colons.
  engine::Ref<::Prayer> Prayer;
};
