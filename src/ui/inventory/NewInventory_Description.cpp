/*
 * Fills one panel with either an item or a skill. SetObject and SetKill both begin with ShowItem,
 * which sets the picture and the item hints, or clears them when there is no item. They then write
 * the texts, and tell the scroll view of new content last, once those texts are in place.
 */
#include "ui/inventory/NewInventory_Description.h"

#include "core/Core.h"
#include "inventory/Items.h"
#include "localization/LocalizationManager.h"
#include "progression/SkillManager.h"
#include "ui/controls/CustomScrollView.h"

DESCRIBE(NewInventory_Description,
         FIELDS(objectImage, bigImageSkill, caption, description, colorDisable, colorTextNormal, customScrollView,
                instructions, instructionsPro, buttonEquip, buttonUnEquip, buttonDechiper, buttonLore, buttonUnlock,
                buttonExit, helpText))

static void ShowHint(engine::Object* hint, bool shown) {
  if (hint) hint->SetActive(shown);
}

void NewInventory_Description::SetObject(const BaseInventoryObject* invObj, NewInventoryWidget::EquipAction action) {
  ShowItem(invObj, action);
  caption->text = invObj ? invObj->caption : "";
  description->text = invObj ? invObj->description : "";
  // Only Equip gives the lit colours. An equipable item whose action is None, such as a sword
  // heart that may not be changed now, still shows the hint, but dimmed.
  if (invObj && action == NewInventoryWidget::EquipAction::Equip)
    SetColorButton(buttonEquip, {1, 1, 1, 1}, colorTextNormal);
  else
    SetColorButton(buttonEquip, colorDisable, colorDisable);
  customScrollView->NewContentSetted();
}

void NewInventory_Description::ShowItem(const BaseInventoryObject* item, NewInventoryWidget::EquipAction action) {
  if (objectImage) {
    objectImage->SetEnabled(item != nullptr);
    if (item) objectImage->sprite = item->picture;
  }
  const bool equipable = item && item->IsEquipable(), worn = action == NewInventoryWidget::EquipAction::UnEquip;
  ShowHint(buttonEquip, equipable && !worn);
  ShowHint(buttonUnEquip, equipable && worn);
  ShowHint(buttonDechiper, false);
  ShowHint(buttonLore, item && item->HasLore());
}

void NewInventory_Description::SetKill(const std::string& skillId, bool editmode) {
  ShowItem(nullptr, NewInventoryWidget::EquipAction::None);
  const UnlockableSkill* skill = Core::SkillManager->GetSkill(skillId);
  if (!skill) return;
  caption->text = skill->caption;
  description->text = skill->description + "\n";
  if (instructionsPro)
    instructionsPro->text =
        LocalizationManager::ParseRichText(skill->instructions, "SKILL_" + skillId, instructionsPro);
  else if (instructions)
    instructions->text = skill->instructions;
  ShowHint(helpText, !editmode);
  ShowHint(buttonUnlock, editmode && Core::SkillManager->CanUnlockSkill(skillId));
  ShowHint(buttonExit, editmode);
  if (bigImageSkill) {
    // A skill without a big picture switches the whole object off, so that the picture of the
    // skill shown before it does not stay on view.
    bigImageSkill->Host().SetActive(bool(skill->bigImage));
    bigImageSkill->sprite = skill->bigImage;
  }
  customScrollView->NewContentSetted();
}

void NewInventory_Description::SetColorButton(engine::Object* button, engine::Colour buttonColor,
                                              engine::Colour textColor) {
  if (!button) return;
  // SetObject colours the button even when ShowItem has just switched it off, so an image and a
  // text have to be found below it in either state.
  button->NeedBelow<engine::Image>(engine::Search::All).colour = buttonColor;
  button->NeedBelow<engine::Text>(engine::Search::All).colour = textColor;
}

void NewInventory_Description::EnabledInput(bool value) { customScrollView->InputEnabled = value; }
