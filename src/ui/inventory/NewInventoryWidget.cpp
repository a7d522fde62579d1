/*
 * Runs the inventory screen as a small state machine: closed, normal, skill buying and lore, with
 * the state in a static that can be read without the widget. Show and ShowSkills enter through
 * Open, which sets an input blocker, changes the state, picks a tab and pauses the game; Close
 * lifts the blocker and the pause. SelectTab hands the chosen tab to its layout, and the lore page
 * covers the layouts until GoBack returns to the state before it. The last tab and slot are kept
 * for the next opening.
 */
#include "ui/inventory/NewInventoryWidget.h"

#include <algorithm>

#include "analytics/MetricManager.h"
#include "audio/FMODAudioManager.h"
#include "core/LogicManager.h"
#include "engine/animation/Animator.h"
#include "engine/interface/Interface.h"
#include "input/InputManager.h"
#include "inventory/InventoryManager.h"
#include "localization/LocalizationManager.h"
#include "player/PlatformCharacterInput.h"
#include "ui/UIController.h"
#include "ui/controls/CustomScrollView.h"
#include "ui/inventory/NewInventory_LayoutGrid.h"
#include "ui/inventory/NewInventory_LayoutSkill.h"
#include "ui/overlays/FadeWidget.h"

DESCRIBE(NewInventoryWidget::TypeConfig, FIELDS(layout, caption))
DESCRIBE(NewInventoryWidget,
         FIELDS(screen, pages, normalHeader, unlockHeader, tabLabel, tabParent, tabPrefix, loreCaption, loreDescription,
                loreScroll, LoreRoot, soundChangeTab, soundLore, soundBack, TypeConfiguration, tabOrder)
             CALLS(SelectNextCategory, SelectPreviousCategory, ShowLore))
DESCRIBE(NewInventory_Layout)
DESCRIBE(NewInventory_LayoutStatus)
DESCRIBE(TouchInventoryTab, FIELDS(inventoryWidget, type) CALLS(OpenLayout))

void NewInventoryWidget::Wake() {
  animator = Get<engine::Animator>();
  screen->SetActive(true);  // so that the layouts wake
  for (auto& [tab, config] : TypeConfiguration) {
    if (config.layout) {
      config.layout->SetEnabled(true);
      config.layout->Host().SetActive(true);
    }
    // Buttons are found by number, one above the enum value: with the default prefix Rosary, which
    // is 0, gets Tab_1 and Collectables, which is 6, gets Tab_7.
    const engine::Object& button = tabParent->NeedChild(tabPrefix + std::to_string(int(tab) + 1));
    config.cachedButtonOn = button.Child("ButtonOn");
    config.cachedButtonOff = button.Child("ButtonOff");
  }
  screen->SetActive(false);
  _state = MenuState::OFF;
  OnInventoryStateChanged();
}

void NewInventoryWidget::SetState(MenuState state) {
  // The new state is in place before the event goes out, so listeners that read CurrentMenuState
  // get it, while the headers and the screen are still as they were.
  previoudMenuState = std::exchange(_state, state);
  OnInventoryStateChanged();
  animator->Set(ANIMATOR_STATE, int(state));
  normalHeader->SetActive(state == MenuState::Normal || state == MenuState::Lore);
  unlockHeader->SetActive(state == MenuState::UnlockSkills);
  screen->SetActive(currentlyActive());
}

// ---- opening and closing

bool NewInventoryWidget::IsGUILocked() const {
  const InputManager& input = *Core::Input;
  // Either of these two blockers is enough to pass this test, even while some other blocker is
  // held as well.
  const bool blocked = input.InputBlocked() && !input.HasBlocker("INTERACTABLE") &&
                       !input.HasBlocker(PlatformCharacterInput::PlayerInputBlocker);
  return blocked || Core::Logic->IsMenuScene() || FadeWidget::instance->Fading() || UIController::instance->Paused();
}

void NewInventoryWidget::Show(bool active) {
  if (!active) {
    if (currentLayout) lastSlot = currentLayout->GetLastSlotSelected();
    if (auto* skills = dynamic_cast<NewInventory_LayoutSkill*>(currentLayout.Get())) skills->CancelEditMode();
    lastOpenTabType = currentTabType;
    return Close();
  }
  if (IsGUILocked()) return;
  InventoryManager& inventory = *Core::InventoryManager;
  const bool found = inventory.AnyLastUsedObjectUntilLastCalled;
  Open(MenuState::Normal, found ? NewInventory_LayoutGrid::TabOf(inventory.LastAddedObjectType()) : lastOpenTabType);
  // Open has set currentLayout and shown the tab by now, which GetItemPosition needs. This slot
  // replaces the one that SelectTab has just restored.
  currentLayout->RestoreSlotPosition(found ? currentLayout->GetItemPosition(inventory.LastAddedObject)
                                           : currentLayout->GetLastSlotSelected());
}

void NewInventoryWidget::ShowSkills(bool active) {
  if (!active) return Close();
  if (!IsGUILocked()) Open(MenuState::UnlockSkills, TabType::Abilities);
}

void NewInventoryWidget::Open(MenuState state, TabType tab) {
  Core::Input->SetBlocker("INVENTORY", true);
  LoreSet(false);  // it may have been closed over the lore page
  // Has to come before SelectTab, which reads the state to decide whether skills can be bought.
  SetState(state);
  SelectTab(tab, false);
  Core::Audio->PlaySfx(soundChangeTab);
  Core::Logic->PauseGame();
}

void NewInventoryWidget::Close() {
  Core::Input->SetBlocker("INVENTORY", false);
  SetState(MenuState::OFF);
  engine::Interface::Select(nullptr);
  Core::Logic->ResumeGame();
}

void NewInventoryWidget::GoBack() {
  if (_state == MenuState::Lore) {
    // The earlier state may be Normal or UnlockSkills, so leaving the lore page keeps skill buying
    // on.
    SetState(previoudMenuState);
    LoreSet(false);
    currentLayout->RestoreFromLore();
  } else if (currentlyActive()) {
    // The layout used the press itself, for example to dismiss its question, so the screen stays
    // open and no sound is played.
    if (!currentLayout->CanGoBack()) return;
    Show(false);
  }
  Core::Audio->PlaySfx(soundBack);
}

// ---- tabs

void NewInventoryWidget::SelectTab(TabType tabType, bool playSound) {
  for (const auto& [tab, config] : TypeConfiguration) {
    config.layout->Host().SetActive(false);
    config.cachedButtonOn->SetActive(tab == tabType);
    config.cachedButtonOff->SetActive(tab != tabType);
  }
  const TypeConfig& chosen = TypeConfiguration.at(tabType);
  currentTabType = tabType;
  currentLayout = chosen.layout;
  currentLayout->Host().SetActive(true);
  currentLayout->ShowLayout(tabType, _state == MenuState::UnlockSkills);
  if (tabLabel && !chosen.caption.empty()) tabLabel->text = Core::Localization->Get(chosen.caption);
  if (playSound) Core::Audio->PlayOneShot(soundChangeTab);
  currentLayout->RestoreSlotPosition(lastSlot);
}

void NewInventoryWidget::StepCategory(int step) {
  if (_state != MenuState::Normal || tabOrder.empty()) return;
  const int count = int(tabOrder.size()), now = int(std::ranges::find(tabOrder, currentTabType) - tabOrder.begin());
  // A tab missing from tabOrder gives now == count: a step forward then goes to the first tab and
  // a step back to the last. With seven tabs, stepping on from 6 gives 14 % 7 = 0, and back from 0
  // gives 6 % 7 = 6.
  const int next = now == count && step > 0 ? 0 : (now + step + count) % count;
  lastSlot = 0;
  SelectTab(tabOrder[size_t(next)], true);
}

// ---- the lore page

void NewInventoryWidget::ShowLore() {
  if (!currentlyActive() || _state == MenuState::Lore || !currentLayout || !currentLayout->CanLore()) return;
  std::string caption, lore;
  currentLayout->GetSelectedLoreData(caption, lore);
  // Nothing has been changed up to here, so an item without lore leaves the screen as it was.
  if (lore.empty()) return;
  Core::Audio->PlaySfx(soundLore);
  Core::Metrics->CustomEvent("LORE_BUTTON_PRESSED");
  loreCaption->text = caption;
  loreDescription->text = lore;
  engine::Interface::Select(nullptr);
  LoreSet(true);
  loreScroll->NewContentSetted();
  SetState(MenuState::Lore);
}

void NewInventoryWidget::LoreSet(bool enable) {
  LoreRoot->SetActive(enable);
  LoreRoot->Need<engine::Group>().alpha = enable ? 1 : 0;
  UIController::EnableCanvas(*LoreRoot, enable);
  pages->SetActive(!enable);
}
