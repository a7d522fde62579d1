#pragma once
#include "ui/inventory/NewInventoryWidget.h"

// The panel that describes the selected item or skill, with the hints for what can be done with it.
class NewInventory_Description : public engine::Component {
  COMPONENT(NewInventory_Description, engine::Component)
  // Authored. All hints are optional, and so are the fields for skills in an item's panel, and the reverse.
  engine::Ref<engine::Image> objectImage, bigImageSkill;
  engine::Ref<engine::Text> caption, description;
  engine::Colour colorDisable{0.243f, 0.243f, 0.243f, 1}, colorTextNormal{0.545f, 0.522f, 0.376f, 1};
  engine::Ref<CustomScrollView> customScrollView;
  engine::Ref<engine::Text> instructions, instructionsPro;  // the second shows keys, and is preferred
  engine::Ref<engine::Object> buttonEquip, buttonUnEquip, buttonDechiper, buttonLore, buttonUnlock, buttonExit;
  engine::Ref<engine::Object> helpText;  // says where skills are bought

  void SetObject(const BaseInventoryObject* invObj, NewInventoryWidget::EquipAction action);  // nullptr clears it
  void SetKill(const std::string& skillId, bool editmode);
  void EnabledInput(bool value);

 private:
  static void SetColorButton(engine::Object* button, engine::Colour buttonColor, engine::Colour textColor);
  void ShowItem(const BaseInventoryObject* item, NewInventoryWidget::EquipAction action);
};
