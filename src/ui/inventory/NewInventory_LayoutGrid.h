#pragma once
#include "engine/interface/Handlers.h"
#include "engine/tween/Tween.h"
#include "inventory/Items.h"
#include "ui/inventory/NewInventoryWidget.h"

class FixedScrollBar;
class NewInventory_Description;
class NewInventory_GridItem;
class PlayerPurgePoints;

// The layout of the six item tabs: a page of the owned items of one kind, and the slots in which that kind is worn.
class NewInventory_LayoutGrid : public NewInventory_Layout {
  COMPONENT(NewInventory_LayoutGrid, NewInventory_Layout)
  using TabType = NewInventoryWidget::TabType;
  using EquipAction = NewInventoryWidget::EquipAction;
  static constexpr int MAX_RESPONSES = 2;

  struct TypeConfiguration {
    RECORD(TypeConfiguration)
    engine::Ref<engine::Object> rootLayout;      // shown only for this kind
    engine::Ref<engine::Object> equipablesRoot;  // the parent of its equip slots, in their order
    int slots = 0;                               // how many cells of a page are shown; 0: all
  };

  // Authored.
  engine::Ref<engine::Object> gridElementBase;  // the cells are copies of it, set out in rows from its place
  engine::Ref<NewInventory_Description> description;
  engine::Ref<PlayerPurgePoints> purgeControl;
  engine::Ref<engine::Object> previousPageButton, nextPageButton;
  engine::Ref<engine::Sprite> removeEquippedSprite, selectedEquippedSprite;  // frame the chosen slot: full, empty
  int numGridElements = 10, colsInGrid = 8;
  int visibleRowsForScroll = 3;                // at most numGridElements / colsInGrid
  float cellHeightForScroll = 33;              // points from one cell to the next
  engine::Ref<engine::ScrollView> scrollRect;  // these three only for a page that is taller than its view
  engine::Ref<FixedScrollBar> scrollBar;
  int currentMaxScrolls = 0;
  std::map<ItemType, TypeConfiguration> typeConfiguration;
  std::string soundElementChange = "event:/SFX/UI/ChangeSelection";
  std::map<ItemType, std::string> equipSounds{{ItemType::Bead, "event:/SFX/UI/EquipBead"},
                                              {ItemType::Prayer, "event:/SFX/UI/EquipPrayer"},
                                              {ItemType::Relic, "event:/SFX/UI/EquipItem"},
                                              {ItemType::Sword, "event:/SFX/UI/EquipItem"}};
  std::map<ItemType, std::string> unequipSounds{{ItemType::Bead, "event:/SFX/UI/UnEquipBead"},
                                                {ItemType::Prayer, "event:/SFX/UI/UnequipItem"},
                                                {ItemType::Relic, "event:/SFX/UI/UnequipItem"},
                                                {ItemType::Sword, "event:/SFX/UI/UnequipItem"}};
  engine::Ref<engine::Object> swordHeartText, swordHeartTextLocked;  // say why no heart can be changed

  // Authored: the question before an item that locks the sword heart.
  engine::Ref<engine::Object> NotUnequipableRoot;
  std::vector<engine::Ref<engine::Text>> dialogResponse;  // equip, cancel
  engine::Colour optionNormalColor{0.972549f, 0.89411765f, 0.78039217f, 1};
  engine::Colour optionHighligterColor{0.80784315f, 0.84705883f, 0.49803922f, 1};
  float NotUnequipableFadeTime = 0.3f, NotUnequipableWaitTime = 1.5f;  // real seconds
  float NotUnequipableFadeResponseTime = 0.3f, NotUnequipableEndFadeTime = 0.2f;

  static TabType TabOf(ItemType type);

  void ShowLayout(TabType tabType, bool editMode) override;
  void RestoreFromLore() override { Focus(currentSelected, true); }
  void RestoreSlotPosition(int slotPosition) override { Focus(ItemIn(slotPosition) ? Clamped(slotPosition) : 0, true); }
  int GetLastSlotSelected() override;
  void GetSelectedLoreData(std::string& caption, std::string& lore) const override;
  bool CanGoBack() override;
  bool CanLore() const override { return !InConfirmationNotUnequipable; }
  int GetItemPosition(const BaseInventoryObject* item) override;  // turns to the item's page

  void SelectGridElement(int slot, bool playSound);
  void ActivateGridElement(int slot);  // equips or unequips its item
  void ActivateSelected() { ActivateGridElement(currentSelected); }
  void SelectEquipped(int slot);  // a touch chooses an equip slot; a touch on the chosen one empties it

  bool NextPageAvailable() const;
  bool PreviousPageAvailable() const { return currentPage > 0; }
  void NextPage();
  void PreviousPage();
  void CheckScroll();  // keeps the selected row in view

  void NoEquipableOptionSelected(int response);
  void NoEquipableResponsePressed(int response);

 protected:
  void Wake() override;

 private:
  void CreateCells();
  void LinkNavigation(int slot);
  void NextPageCallback(engine::MoveEvent* event);
  void PreviousPageCallback(engine::MoveEvent* event);
  void TurnTo(int page);

  int Clamped(int slot) const;
  BaseInventoryObject* ItemIn(int slot) const;
  int ViewOf(int slot) const { return slot / colsInGrid / visibleRowsForScroll + 1; }
  void FillGridElements();
  void UpdateCells();
  void CacheEquipped();
  void UpdateEquipped();
  void UpdateEquipedSelected(const BaseInventoryObject* item);
  void UpdateItemsBySwordHeartEquipability(TabType tabType);
  void Focus(int slot, bool ignoreSound);
  engine::Sequence FocusSlotSecure(int slot);

  static bool MayChangeSwordHearts();
  EquipAction GetInventoryObjectAction(const BaseInventoryObject* obj) const;
  int UsableSlots() const;
  int ChosenSlot() const { return currentTouchEquipped < UsableSlots() ? currentTouchEquipped : 0; }
  int GetFirstEmptySlot() const;
  void EquipObject(BaseInventoryObject& obj);
  void UnEquipObject(const BaseInventoryObject* obj);

  void ShowNotUnequipableDialog();
  void HideNotUnequipableDialog();
  void EndDialog();
  engine::Sequence Ask();
  engine::Sequence StopAsking();
  void FadeDialog(engine::Object& part, float to, float seconds);

  std::vector<engine::Ref<NewInventory_GridItem>> cachedGridElements, cachedEquipped;
  engine::Ref<engine::Group> _cells;
  int currentSelected = -1, currentPage = 0, currentViewScroll = 0;
  TabType currentTab = TabType::Rosary;
  ItemType currentItemType = ItemType::Bead;
  int currentSelectedEquiped = -1;  // the equip slot that holds the selected item
  int currentTouchEquipped = 0;     // the equip slot that was touched last, of any kind
  bool ignoreSelectSound = false;
  engine::SequenceHandle _focus;

  engine::Ref<BaseInventoryObject> pendingEquipableObject;
  int pendingEquipableSlot = 0;
  bool InConfirmationNotUnequipable = false, WaitingToCloseNotUnequipable = false;
  engine::Ref<engine::Object> responsesUI;
  engine::SequenceHandle _dialog;
};
