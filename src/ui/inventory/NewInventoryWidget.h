#pragma once
#include <map>

#include "engine/interface/Text.h"

class BaseInventoryObject;
class CustomScrollView;
class NewInventory_Layout;
namespace engine {
class Animator;
}

// The inventory screen over the paused game: seven tabs and the lore page. In its second mode it shows only the skills,
// and sells them.
class NewInventoryWidget : public engine::Component {
  COMPONENT(NewInventoryWidget, engine::Component)
  enum class MenuState { OFF, Normal, UnlockSkills, Lore };
  enum class TabType { Rosary, Reliquary, Quest, Sword, Prayers, Abilities, Collectables };
  enum class EquipAction { None, Equip, UnEquip, Decipher };  // the effect of pressing submit on the selected item
  using InventoryStateChanged = engine::Event<>;

  struct TypeConfig {
    RECORD(TypeConfig)
    engine::Ref<NewInventory_Layout> layout;
    std::string caption;  // the term of the title
    engine::Ref<engine::Object> cachedButtonOn, cachedButtonOff;
  };

  // Authored.
  engine::Ref<engine::Object> screen;  // all that is seen; switched off while the inventory is closed
  engine::Ref<engine::Object> pages;   // the parent of the layouts; switched off under the lore page
  engine::Ref<engine::Object> normalHeader, unlockHeader;
  engine::Ref<engine::Text> tabLabel;
  engine::Ref<engine::Object> tabParent;
  std::string tabPrefix = "Tab_";  // the tab buttons count from 1
  engine::Ref<engine::Text> loreCaption, loreDescription;
  engine::Ref<CustomScrollView> loreScroll;
  engine::Ref<engine::Object> LoreRoot;
  std::string soundChangeTab = "event:/SFX/UI/ChangeTab", soundLore = soundChangeTab, soundBack = soundChangeTab;
  std::map<TabType, TypeConfig> TypeConfiguration;
  std::vector<TabType> tabOrder{TabType::Rosary,  TabType::Reliquary, TabType::Quest,       TabType::Sword,
                                TabType::Prayers, TabType::Abilities, TabType::Collectables};

  static inline InventoryStateChanged OnInventoryStateChanged;
  static MenuState CurrentMenuState() { return _state; }
  static bool currentlyActive() { return _state != MenuState::OFF; }
  TabType CurrentTab() const { return currentTabType; }

  bool IsGUILocked() const;  // it would refuse to open now
  void Show(bool active);
  void ShowSkills(bool active);
  void SetTab(TabType tab) { lastOpenTabType = tab; }  // for the next opening; an item found since then wins
  void SelectTab(TabType tabType, bool playSound);
  void SelectNextCategory() { StepCategory(1); }
  void SelectPreviousCategory() { StepCategory(-1); }
  void ShowLore();
  void GoBack();

 protected:
  void Wake() override;

 private:
  static constexpr std::string_view ANIMATOR_STATE = "STATE";

  void SetState(MenuState state);
  void Open(MenuState state, TabType tab);
  void Close();
  void StepCategory(int step);
  void LoreSet(bool enable);

  static inline MenuState _state = MenuState::OFF;
  MenuState previoudMenuState = MenuState::OFF;
  TabType currentTabType = TabType::Rosary, lastOpenTabType = TabType::Rosary;
  int lastSlot = 0;
  engine::Ref<NewInventory_Layout> currentLayout;
  engine::Ref<engine::Animator> animator;
};

// Base of the pages, one for each tab.
class NewInventory_Layout : public engine::Component {
  COMPONENT(NewInventory_Layout, engine::Component)
  virtual void ShowLayout(NewInventoryWidget::TabType, bool /*editMode*/) {}  // editMode: skills can be bought
  virtual void RestoreFromLore() {}
  virtual void RestoreSlotPosition(int) {}
  virtual int GetLastSlotSelected() { return 0; }
  virtual void GetSelectedLoreData(std::string& caption, std::string& lore) const = 0;
  virtual bool CanGoBack() { return true; }  // false: it used the back button itself
  virtual bool CanLore() const { return true; }
  virtual int GetItemPosition(const BaseInventoryObject* item) = 0;

 protected:
  static void SetShown(engine::Object* object, bool shown) {
    if (object) object->SetActive(shown);
  }
};

// A page with nothing to select. Unused so far.
class NewInventory_LayoutStatus : public NewInventory_Layout {
  COMPONENT(NewInventory_LayoutStatus, NewInventory_Layout)
  void GetSelectedLoreData(std::string& caption, std::string& lore) const override { caption = lore = ""; }
  int GetItemPosition(const BaseInventoryObject*) override { return 0; }
};

// The button of a tab, for fingers and the mouse.
class TouchInventoryTab : public engine::Component {
  COMPONENT(TouchInventoryTab, engine::Component)
  // Authored.
  engine::Ref<NewInventoryWidget> inventoryWidget;
  NewInventoryWidget::TabType type{};

  void OpenLayout() { inventoryWidget->SelectTab(type, true); }
};
