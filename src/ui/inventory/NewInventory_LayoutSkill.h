#pragma once
#include "engine/sound/Sound.h"
#include "ui/inventory/NewInventoryWidget.h"

class EventsButton;
class NewInventory_Description;
class PlayerPurgePoints;

// One button of the skill tree.
class NewInventory_Skill : public engine::Component {
  COMPONENT(NewInventory_Skill, engine::Component)
  // Authored.
  std::string skill;                                                                    // its id
  engine::Colour nomalColor, disabledColor;                                             // of the price
  engine::Ref<engine::Sprite> backgorundLocked, backgorundUnLocked, backgorundEnabled;  // locked, owned, buyable
  engine::Ref<engine::Image> skillImage;
  engine::Ref<engine::Object> focus, cost;
  engine::Ref<engine::Text> costText, tierText;

  const std::string& GetSkillId() const { return skill; }
  EventsButton* GetEventButton() const;
  void UpdateStatus();
  void SetFocus(bool bFocus, bool editMode);

 protected:
  void Wake() override { focus->SetActive(false); }
};

// The layout of the skills tab. At a shrine the player buys the selected skill here, by holding a button.
class NewInventory_LayoutSkill : public NewInventory_Layout {
  COMPONENT(NewInventory_LayoutSkill, NewInventory_Layout)
  // Authored.
  engine::Ref<engine::Object> skillsRoot;
  engine::Ref<NewInventory_Description> description;
  engine::Ref<engine::Text> maxTier;  // shows the sword's level
  engine::Ref<PlayerPurgePoints> purgeControl;
  float timeToUnlockSKill = 2;  // real seconds
  engine::Ref<engine::Image> unlockMask;
  std::string soundElementChange = "event:/SFX/UI/ChangeSelection", soundUnlockSkill = "event:/SFX/UI/EquipPrayer";
  std::string initialSkill;  // should be the first button, which a change of tab selects

  void ShowLayout(NewInventoryWidget::TabType tabType, bool editMode) override;
  void RestoreFromLore() override { RestoreSlotPosition(std::max(currentSelected, 0)); }
  void RestoreSlotPosition(int slotPosition) override;  // ignores one that is out of range
  int GetLastSlotSelected() override { return currentSelected; }
  void GetSelectedLoreData(std::string& caption, std::string& lore) const override { caption = lore = ""; }
  int GetItemPosition(const BaseInventoryObject*) override { return GetLastSlotSelected(); }

  void SelectSkill(int skill, bool playSound);
  void UpdateAllSKills();
  void TouchUnlockPressed() { touchUnlockPressed = true; }  // one touch counts as holding until the skill is bought
  void CancelEditMode() { inEditMode = false; }

 protected:
  void Wake() override;
  void Tick() override;
  void OnDisable() override { StopBuying(); }

 private:
  static constexpr const char* loadingPurchaseFx = "event:/SFX/UI/BuySkill";

  NewInventory_Skill* ButtonAt(int index) const;
  engine::Sequence FocusSkillSecure(int skill);
  void GoOnBuying(const std::string& skill);
  void StopBuying();
  void PlayLoadingPurchaseFx();
  void StopLoadingPurchaseFx();

  std::vector<engine::Ref<NewInventory_Skill>> cachedSkills;
  int currentSelected = -1, initialSlot = 0;
  bool ignoreSelectSound = false, inEditMode = false, touchUnlockPressed = false;
  float timePressingUnlock = 0;
  engine::EventInstance _loadingPurchaseFxEvent;
  engine::SequenceHandle _focus;
};
