/*
 * Shows the owned items of one type at a time in a grid of cells that is created once and refilled
 * for each tab and page. ShowLayout fills the cells and asks Focus for a selection, which arrives
 * some frames later in SelectGridElement; that updates the panel, the cells and the equip slots.
 * Pressing a cell equips or removes its item and selects it again. An item that blocks swords
 * first raises a question, and until it is closed InConfirmationNotUnequipable holds back
 * selecting and pressing cells.
 */
#include "ui/inventory/NewInventory_LayoutGrid.h"

#include <algorithm>

#include "audio/FMODAudioManager.h"
#include "core/LogicManager.h"
#include "engine/content/Copy.h"
#include "input/InputManager.h"
#include "input/TouchHiddenButton.h"
#include "inventory/InventoryManager.h"
#include "player/Zerizazu.h"
#include "progression/GameModeManager.h"
#include "ui/UIController.h"
#include "ui/controls/CustomScrollView.h"
#include "ui/controls/KeepFocus.h"
#include "ui/controls/MenuButton.h"
#include "ui/hud/PlayerPurgePoints.h"
#include "ui/inventory/NewInventory_Description.h"
#include "ui/inventory/NewInventory_GridItem.h"

DESCRIBE(NewInventory_LayoutGrid::TypeConfiguration, FIELDS(rootLayout, equipablesRoot, slots))
DESCRIBE(NewInventory_LayoutGrid,
         FIELDS(gridElementBase, description, purgeControl, previousPageButton, nextPageButton, removeEquippedSprite,
                selectedEquippedSprite, numGridElements, colsInGrid, visibleRowsForScroll, cellHeightForScroll,
                scrollRect, scrollBar, currentMaxScrolls, typeConfiguration, soundElementChange, equipSounds,
                unequipSounds, swordHeartText, swordHeartTextLocked, NotUnequipableRoot, dialogResponse,
                optionNormalColor, optionHighligterColor, NotUnequipableFadeTime, NotUnequipableWaitTime,
                NotUnequipableFadeResponseTime, NotUnequipableEndFadeTime)
             CALLS(ActivateSelected, SelectEquipped, NextPage, PreviousPage, CheckScroll, NoEquipableOptionSelected,
                   NoEquipableResponsePressed))

namespace {
struct ItemTab {
  ItemType type;
  NewInventoryWidget::TabType tab;
};
// Read in both directions: TabOf goes from type to tab, ShowLayout from tab to type. TabOf uses
// the result without a check, so an item type that can reach it needs a row here. Abilities has
// none, since it shows no items.
constexpr ItemTab kItemTabs[] = {{ItemType::Relic, NewInventoryWidget::TabType::Reliquary},
                                 {ItemType::Prayer, NewInventoryWidget::TabType::Prayers},
                                 {ItemType::Bead, NewInventoryWidget::TabType::Rosary},
                                 {ItemType::Quest, NewInventoryWidget::TabType::Quest},
                                 {ItemType::Collectible, NewInventoryWidget::TabType::Collectables},
                                 {ItemType::Sword, NewInventoryWidget::TabType::Sword}};

bool InBossRush() { return Core::GameModeManager->IsCurrentMode(GameModeManager::GAME_MODES::BOSS_RUSH); }
// Without a Zerizazu the answer is no.
bool SwordsAllowed() { return Core::Logic->Zerizazu && Core::Logic->Zerizazu->AllowEquipSwords; }

// Only a finger or the mouse can choose an equip slot.
bool PressedByPadOrKeys() {
  const engine::ControllerKind device = Core::Input->ActiveControllerType();
  // A joystick counts at once. For other devices except Custom, the submit action tells a key
  // press from a click, so this has to be asked while the press is being handled.
  return device == engine::ControllerKind::Joystick ||
         (device != engine::ControllerKind::Custom && engine::Input::Player().WentDown(InputActions::UI_Submit));
}
}  // namespace

NewInventoryWidget::TabType NewInventory_LayoutGrid::TabOf(ItemType type) {
  return std::ranges::find(kItemTabs, type, &ItemTab::type)->tab;
}

// ---- creation

void NewInventory_LayoutGrid::Wake() {
  // Comes first: LinkNavigation refers to cells further on in the grid, and EndDialog needs the
  // _cells group that is found here.
  CreateCells();
  // Only the cells of the first view are linked, and their links wrap within that view.
  for (int slot = 0; slot < colsInGrid * visibleRowsForScroll; ++slot) LinkNavigation(slot);
  if (NotUnequipableRoot) responsesUI = dialogResponse.at(0)->Host().Parent();
  EndDialog();
}

void NewInventory_LayoutGrid::CreateCells() {
  KeepFocus& focus = Host().NeedBelow<KeepFocus>(engine::Search::All);
  // The frames of the new cells replace whatever the list held, so KeepFocus accepts these cells.
  focus.AllowedObjects().clear();
  _cells = focus.checkGroup;
  const glm::vec2 first = gridElementBase->Need<engine::ScreenRect>().At();
  for (int slot = 0; slot < numGridElements; ++slot) {
    engine::Object& made = engine::Copy(*gridElementBase, gridElementBase->Parent());
    made.name = "Grid_Element" + std::to_string(slot);
    made.SetActive(true);
    // Rows grow downwards, hence the minus, and one size serves both axes. With 8 columns, slot 10
    // is column 2 of row 1 and lies 2 sizes to the right of the first cell and 1 below it.
    made.Need<engine::ScreenRect>().SetAt(first +
                                          glm::vec2(slot % colsInGrid, -(slot / colsInGrid)) * cellHeightForScroll);
    NewInventory_GridItem& cell = *cachedGridElements.emplace_back(made.Get<NewInventory_GridItem>());
    cell.SetObject(nullptr);
    // The slot is captured by value, so each cell goes on reporting its own number after the loop.
    cell.Button()->onClick.Add(this, [this, slot] { ActivateGridElement(slot); });
    cell.Button()->onSelected.Add(this, [this, slot] { SelectGridElement(slot, true); });
    focus.AllowedObjects().push_back(cell.frameObj);
  }
}

// A move out of an edge column wraps within the row, and then turns the page if there is one.
void NewInventory_LayoutGrid::LinkNavigation(int slot) {
  const int column = slot % colsInGrid, row = slot / colsInGrid;
  const auto beside = [&](int right, int down) {
    // The count is added before the remainder because in C++ the remainder of a negative number is
    // not positive. With 3 rows, going up from row 0 gives (0 - 1 + 3) % 3 = 2, the bottom row.
    const int itsRow = (row + down + visibleRowsForScroll) % visibleRowsForScroll;
    return cachedGridElements.at(size_t(itsRow * colsInGrid + (column + right + colsInGrid) % colsInGrid))->Button();
  };
  EventsButton& button = *beside(0, 0);
  button.left = beside(-1, 0);
  button.right = beside(1, 0);
  button.up = beside(0, -1);
  button.down = beside(0, 1);
  if (column == 0)
    button.OnMoveCallback = {this, &NewInventory_LayoutGrid::PreviousPageCallback};
  else if (column == colsInGrid - 1)
    button.OnMoveCallback = {this, &NewInventory_LayoutGrid::NextPageCallback};
}

// ---- showing a page

void NewInventory_LayoutGrid::ShowLayout(TabType tabType, bool) {
  // The page is kept when the same tab is shown again. TurnTo depends on this, since it sets the
  // page and then calls here with the current tab.
  if (std::exchange(currentTab, tabType) != tabType) currentPage = 0;
  if (const auto kind = std::ranges::find(kItemTabs, tabType, &ItemTab::tab); kind != std::end(kItemTabs))
    currentItemType = kind->type;
  // With 40 cells, page 1 needs at least 41 items: 40 <= 40 sends it back to page 0, while 41 lets
  // it stay.
  if (std::ssize(Core::InventoryManager->GetOwned(currentItemType)) <= numGridElements * currentPage)
    currentPage = 0;  // another save slot may own fewer items
  // CheckScroll skips its work if the view is unchanged, so the old view is forgotten here along
  // with the scroll position.
  currentViewScroll = 0;
  currentSelectedEquiped = -1;
  pendingEquipableObject = nullptr;
  if (scrollRect) scrollRect->SetVertical(1);
  if (scrollBar) {
    scrollBar->SetScrollbar(0);
    scrollBar->Host().SetActive(currentMaxScrolls > 1);
  }
  description->SetObject(nullptr, EquipAction::None);
  purgeControl->Host().Parent()->SetActive(!InBossRush());
  if (!InBossRush()) purgeControl->RefreshPoints(true);

  FillGridElements();
  // Gathers the equip slots of the new item type, which UpdateEquipped below goes through.
  CacheEquipped();
  UpdateItemsBySwordHeartEquipability(tabType);
  // Has to come before the focus is set, because SelectGridElement does nothing while the question
  // is open.
  EndDialog();
  Focus(currentSelected, false);
  UpdateEquipped();
  SetShown(nextPageButton, NextPageAvailable());
  SetShown(previousPageButton, PreviousPageAvailable());
}

void NewInventory_LayoutGrid::FillGridElements() {
  const InventoryManager::Items& owned = Core::InventoryManager->GetOwned(currentItemType);
  // A number below 1 sets no limit, so all cells are shown.
  const int shown = typeConfiguration[currentItemType].slots;
  for (int slot = 0; NewInventory_GridItem * cell : cachedGridElements) {
    const size_t index = size_t(numGridElements * currentPage + slot);
    cell->Host().SetActive(shown < 1 || slot < shown);
    // Cells past the last item are emptied, since they may still hold one from another tab or
    // page. With 40 cells, slot 3 of page 1 shows item 43.
    cell->SetObject(index < owned.size() ? owned[index].Get() : nullptr);
    // Follows SetObject, since both the background and the IsInSlot test depend on the new item.
    cell->UpdateStatus(Enabled(), false, Core::InventoryManager->IsInSlot(cell->inventoryObject));
    ++slot;
  }
}

void NewInventory_LayoutGrid::UpdateCells() {
  for (int slot = 0; NewInventory_GridItem * cell : cachedGridElements)
    cell->UpdateStatus(true, slot++ == currentSelected, Core::InventoryManager->IsInSlot(cell->inventoryObject));
}

void NewInventory_LayoutGrid::CacheEquipped() {
  for (const auto& [type, config] : typeConfiguration) SetShown(config.rootLayout, type == currentItemType);
  cachedEquipped.clear();
  if (const engine::Object* root = typeConfiguration[currentItemType].equipablesRoot)
    for (const engine::Object* child : root->Children())
      if (auto* cell = child->Get<NewInventory_GridItem>()) cachedEquipped.push_back(cell);
}

void NewInventory_LayoutGrid::UpdateEquipped() {
  for (int slot = 0; NewInventory_GridItem * cell : cachedEquipped) {
    BaseInventoryObject* occupant = Core::InventoryManager->GetInSlot(currentItemType, slot);
    // An occupied slot gets the sprite for removing, since touching the chosen slot again takes
    // its item out.
    cell->frameSelected = occupant ? removeEquippedSprite : selectedEquippedSprite;
    // With no sprite, UpdateSelect makes the frame transparent, so slots other than the chosen one
    // stay unlit.
    if (slot != ChosenSlot()) cell->frameSelected = nullptr;
    cell->SetObject(occupant);
    const bool holdsSelected = slot == currentSelectedEquiped;
    const bool trueHeart = occupant && occupant->id == InventoryManager::TRUE_SWORD_ID;
    // Slots from UsableSlots on look disabled. The equipped background marks just the slot that
    // holds the item selected in the grid, and the true sword heart gets that background but no
    // frame.
    cell->UpdateStatus(slot < UsableSlots(), holdsSelected && !trueHeart, holdsSelected);
    ++slot;
  }
  if (TouchPrayerButton::Instance) TouchPrayerButton::Instance->UpdateVisibility();
}

void NewInventory_LayoutGrid::UpdateEquipedSelected(const BaseInventoryObject* item) {
  currentSelectedEquiped = Core::InventoryManager->GetBaseObjectEquippedSlot(item);
  UpdateEquipped();
}

void NewInventory_LayoutGrid::UpdateItemsBySwordHeartEquipability(TabType tabType) {
  const bool hearts = tabType == TabType::Sword;
  // At most one of the two texts shows: this one when swords are allowed but the UI refuses a
  // change, the next when swords are not allowed. Other tabs hide both.
  SetShown(swordHeartText, hearts && SwordsAllowed() && !UIController::instance->CanEquipSwordHearts());
  SetShown(swordHeartTextLocked, hearts && !SwordsAllowed());
  // The cells are shared by the tabs, so the grey has to be taken off again as well as put on.
  for (NewInventory_GridItem* cell : cachedGridElements)
    if (hearts && !MayChangeSwordHearts())
      cell->ActivateGrayscale();
    else
      cell->DeactivateGrayscale();
}

// ---- pages

bool NewInventory_LayoutGrid::NextPageAvailable() const {
  // With 40 cells, 40 items fill page 0 and there is no next page; the 41st makes one.
  return int(Core::InventoryManager->GetOwned(currentItemType).size()) > numGridElements * (currentPage + 1);
}

void NewInventory_LayoutGrid::TurnTo(int page) {
  currentPage = page;
  ShowLayout(currentTab, false);
}

void NewInventory_LayoutGrid::NextPage() {
  if (NextPageAvailable()) TurnTo(currentPage + 1);
}

void NewInventory_LayoutGrid::PreviousPage() {
  if (PreviousPageAvailable()) TurnTo(currentPage - 1);
}

void NewInventory_LayoutGrid::NextPageCallback(engine::MoveEvent* event) {
  // An edge cell also reports moves in other directions, and those must not turn the page.
  if (event && event->direction == engine::MoveDirection::Right) NextPage();
}

void NewInventory_LayoutGrid::PreviousPageCallback(engine::MoveEvent* event) {
  if (event && event->direction == engine::MoveDirection::Left) PreviousPage();
}

void NewInventory_LayoutGrid::CheckScroll() {
  const int view = ViewOf(Clamped(currentSelected));
  // The exchange stores the new view while comparing it with the old one. Without a scrollRect it
  // is not reached, and nothing is stored.
  if (!scrollRect || std::exchange(currentViewScroll, view) == view) return;
  if (scrollBar) scrollBar->SetScrollbar(currentMaxScrolls > 1 ? float((view - 1) / (currentMaxScrolls - 1)) : 0);
  engine::Object& content = scrollRect->content->Host();
  glm::vec3 place = content.LocalPosition();
  // Moves the content up by whole views: with 3 visible rows of height 60, view 2 puts it at 180.
  place.y = cellHeightForScroll * float(visibleRowsForScroll * (view - 1));
  content.SetLocalPosition(place);
}

// ---- the selection

int NewInventory_LayoutGrid::Clamped(int slot) const { return std::clamp(slot, 0, numGridElements - 1); }

BaseInventoryObject* NewInventory_LayoutGrid::ItemIn(int slot) const {
  // Out of range slots give the nearest cell, so -1 reads the first one. Callers that mean no
  // selection have to test for it themselves.
  return cachedGridElements[size_t(Clamped(slot))]->inventoryObject;
}

void NewInventory_LayoutGrid::Focus(int slot, bool ignoreSound) {
  ignoreSelectSound = ignoreSound;  // set before the sequence starts, since KeepFocus may select a cell first
  // Only the latest request counts. When the screen opens, several may follow each other before
  // the first has waited out its frames.
  _focus.Stop();
  Start(FocusSlotSecure(Clamped(slot)), _focus);
}

engine::Sequence NewInventory_LayoutGrid::FocusSlotSecure(int slot) {
  co_await engine::EndOfFrame();
  co_await engine::EndOfFrame();
  const int cellsInView = visibleRowsForScroll * colsInGrid;
  if (slot >= currentMaxScrolls * cellsInView) slot -= cellsInView * (ViewOf(slot) - 1);
  cachedGridElements[size_t(slot)]->Button()->Select();
  // Called directly as well, so that the panel and the slots are refreshed whether or not Select
  // reports a selection.
  SelectGridElement(slot, false);
  // Lifted only now, so that selections reported during the wait or by Select stay silent too when
  // silence was asked for.
  ignoreSelectSound = false;
}

void NewInventory_LayoutGrid::SelectGridElement(int slot, bool playSound) {
  // The selection belongs to the answers while the question is open, and currentSelected keeps the
  // cell that raised it.
  if (InConfirmationNotUnequipable) return;
  // Set before UpdateCells, which reads it to decide which cell is lit.
  currentSelected = slot;
  description->SetObject(ItemIn(slot), GetInventoryObjectAction(ItemIn(slot)));
  if (playSound && !ignoreSelectSound) Core::Audio->PlayOneShot(soundElementChange);
  UpdateCells();
  UpdateEquipedSelected(ItemIn(slot));
}

int NewInventory_LayoutGrid::GetLastSlotSelected() {
  currentSelected = Clamped(currentSelected);
  // An empty cell is not worth returning to, so the first one is given instead.
  return ItemIn(currentSelected) ? currentSelected : 0;
}

int NewInventory_LayoutGrid::GetItemPosition(const BaseInventoryObject* item) {
  const InventoryManager::Items& owned = Core::InventoryManager->GetOwned(currentItemType);
  const auto found = std::ranges::find(owned, item, &engine::Ref<BaseInventoryObject>::Get);
  // An item that is not owned, or is of another type than the one on show, falls back to the last
  // selection.
  if (found == owned.end()) return GetLastSlotSelected();
  const int index = int(found - owned.begin());
  // Turning the page refills the cells, so the returned slot is valid for the page now on show.
  // With 40 cells, item 85 turns to page 2 and returns 5.
  if (index / numGridElements != currentPage) TurnTo(index / numGridElements);
  return index % numGridElements;
}

void NewInventory_LayoutGrid::GetSelectedLoreData(std::string& caption, std::string& lore) const {
  // Tested here because ItemIn would turn a negative slot into the first cell. Without an item or
  // lore both strings come back empty, and ShowLore then does not open the page.
  const BaseInventoryObject* item = currentSelected < 0 ? nullptr : ItemIn(currentSelected);
  caption = item && item->HasLore() ? item->caption : "";
  lore = item && item->HasLore() ? item->lore : "";
}

// ---- equipping

bool NewInventory_LayoutGrid::MayChangeSwordHearts() {
  // The UI has to agree in either case; boss rush only stands in for swords being allowed.
  return UIController::instance->CanEquipSwordHearts() && (SwordsAllowed() || InBossRush());
}

NewInventoryWidget::EquipAction NewInventory_LayoutGrid::GetInventoryObjectAction(
    const BaseInventoryObject* obj) const {
  if (!obj || !obj->IsEquipable()) return EquipAction::None;
  // Comes before the slot test, so a heart that is already worn cannot be removed either while
  // changes are barred.
  if (obj->GetItemType() == ItemType::Sword && !MayChangeSwordHearts()) return EquipAction::None;
  return Core::InventoryManager->IsInSlot(obj) ? EquipAction::UnEquip : EquipAction::Equip;
}

int NewInventory_LayoutGrid::UsableSlots() const {
  const int slots = Core::InventoryManager->GetSlotCount(currentItemType);
  // Beads may have fewer slots open than exist: with 8 slots and 3 of them open, only 0 to 2 can
  // be used.
  return currentItemType == ItemType::Bead ? std::min(slots, Core::InventoryManager->GetRosaryBeadSlots()) : slots;
}

int NewInventory_LayoutGrid::GetFirstEmptySlot() const {
  for (int slot = 0; slot < UsableSlots(); ++slot)
    if (!Core::InventoryManager->GetInSlot(currentItemType, slot)) return slot;
  // No free slot; EquipObject then does nothing.
  return -1;
}

void NewInventory_LayoutGrid::ActivateGridElement(int slot) {
  BaseInventoryObject* item = ItemIn(slot);
  if (InConfirmationNotUnequipable || !item) return;
  // Read once, before anything changes. Asked again after the removal below, it would answer Equip
  // and the item would go straight back in.
  const EquipAction action = GetInventoryObjectAction(item);
  if (action == EquipAction::UnEquip) UnEquipObject(item);
  if (action == EquipAction::Equip && item->WillBlockSwords() && !InBossRush()) {
    pendingEquipableObject = item;
    pendingEquipableSlot = slot;
    // Nothing is equipped yet. The item waits for the answer, and the slot is kept so that the
    // focus can return to it.
    return ShowNotUnequipableDialog();
  }
  if (action == EquipAction::Equip) EquipObject(*item);
  // Selecting the cell again brings the panel's hints, the cell backgrounds and the equip slots in
  // line with the change.
  SelectGridElement(Clamped(slot), false);
}

void NewInventory_LayoutGrid::EquipObject(BaseInventoryObject& obj) {
  InventoryManager& inventory = *Core::InventoryManager;
  const bool single = inventory.GetSlotCount(currentItemType) == 1;
  if (single) UnEquipObject(inventory.GetInSlot(currentItemType, 0));
  // A type with a single slot uses it. Otherwise pad and keys fill the first empty slot, while
  // touch and mouse fill the one chosen beforehand.
  const int slot = single ? 0 : PressedByPadOrKeys() ? GetFirstEmptySlot() : ChosenSlot();
  if (slot < 0 || slot >= UsableSlots()) return;
  inventory.SetInSlot(currentItemType, slot, &obj);
  // The slot is checked afterwards, so the sound plays only if the item really went in.
  if (inventory.IsInSlot(&obj)) Core::Audio->PlaySfx(equipSounds[currentItemType]);
}

void NewInventory_LayoutGrid::UnEquipObject(const BaseInventoryObject* obj) {
  if (InConfirmationNotUnequipable) return;
  InventoryManager& inventory = *Core::InventoryManager;
  if (inventory.SetInSlot(currentItemType, inventory.GetBaseObjectEquippedSlot(obj), nullptr))
    Core::Audio->PlaySfx(unequipSounds[currentItemType]);
}

void NewInventory_LayoutGrid::SelectEquipped(int slot) {
  if (slot < 0 || slot >= UsableSlots()) return;
  // The first touch chooses a slot, and a second touch on the same one removes its item.
  if (slot == ChosenSlot()) {
    const BaseInventoryObject* occupant = Core::InventoryManager->GetInSlot(currentItemType, slot);
    // Outside boss rush the true sword heart cannot be taken out by touching its slot.
    if (occupant && occupant->id == InventoryManager::TRUE_SWORD_ID && !InBossRush()) return;
    if (currentItemType == ItemType::Sword && !MayChangeSwordHearts()) return;
    UnEquipObject(occupant);
  }
  currentTouchEquipped = slot;
  SelectGridElement(Clamped(currentSelected), false);
  // UpdateEquipped lights a slot only if it holds the item selected in the grid, so the touched
  // slot is lit afterwards, even when it is empty or holds another item.
  cachedEquipped.at(size_t(slot))->UpdateSelect(true);
}

// ---- the question before an item that locks the sword heart

void NewInventory_LayoutGrid::FadeDialog(engine::Object& part, float to, float seconds) {
  engine::Group& group = part.Need<engine::Group>();
  // A fade still running on this group would work against the new one.
  engine::Tween::Kill(group);
  // Real time, because the game is paused while the inventory is open.
  engine::Tween::Alpha(group, to, seconds, {.realTime = true});
}

void NewInventory_LayoutGrid::ShowNotUnequipableDialog() {
  InConfirmationNotUnequipable = true;
  _cells->interactable = false;  // or KeepFocus would take the selection back from the answers
  // Both parts are made transparent before the dialog is switched on, so that it does not flash up
  // with the opacity it had last.
  FadeDialog(*NotUnequipableRoot, 0, 0);
  FadeDialog(*responsesUI, 0, 0);
  NotUnequipableRoot->SetActive(true);
  Start(Ask(), _dialog);
}

engine::Sequence NewInventory_LayoutGrid::Ask() {
  FadeDialog(*NotUnequipableRoot, 1, NotUnequipableFadeTime);
  co_await engine::EndOfFrame();
  co_await engine::EndOfFrame();
  // The first answer is selected before the answers have faded in, and is marked by hand so that
  // the mark does not depend on the selection being reported.
  engine::Interface::Select(*dialogResponse[0]);
  NoEquipableOptionSelected(0);
  co_await engine::RealSeconds(NotUnequipableFadeTime + NotUnequipableWaitTime);
  FadeDialog(*responsesUI, 1, NotUnequipableFadeResponseTime);
}

void NewInventory_LayoutGrid::NoEquipableOptionSelected(int response) {
  // While the dialog fades out, the marked answer stays as it was.
  if (WaitingToCloseNotUnequipable) return;
  for (int answer = 0; answer < MAX_RESPONSES; ++answer) {
    engine::Text& text = *dialogResponse.at(size_t(answer));
    text.Host().NeedChild("Img").SetActive(answer == response);
    text.colour = answer == response ? optionHighligterColor : optionNormalColor;
  }
}

void NewInventory_LayoutGrid::NoEquipableResponsePressed(int response) {
  if (WaitingToCloseNotUnequipable) return;
  // Answer 0 accepts; any other just closes the question and leaves the equipment alone.
  if (response == 0 && pendingEquipableObject) {
    EquipObject(*pendingEquipableObject);
    // SelectGridElement is held back while the question is open, so the slots and the grey cells
    // are refreshed directly. The new item may have changed whether hearts can be exchanged.
    UpdateEquipped();
    UpdateItemsBySwordHeartEquipability(currentTab);
  }
  HideNotUnequipableDialog();
}

bool NewInventory_LayoutGrid::CanGoBack() {
  if (!InConfirmationNotUnequipable) return true;
  // Going back counts as a refusal: the item is not equipped and the inventory stays open.
  HideNotUnequipableDialog();
  return false;
}

void NewInventory_LayoutGrid::HideNotUnequipableDialog() {
  // The first call wins, so a second press during the fade does not start it over.
  if (std::exchange(WaitingToCloseNotUnequipable, true)) return;
  // Ask may still be waiting to fade the answers in, which must not happen once the dialog is
  // closing.
  _dialog.Stop();
  Start(StopAsking(), _dialog);
}

engine::Sequence NewInventory_LayoutGrid::StopAsking() {
  FadeDialog(*NotUnequipableRoot, 0, NotUnequipableEndFadeTime);
  co_await engine::RealSeconds(NotUnequipableEndFadeTime);
  EndDialog();
  // The question has to be over by now, or the selection would be ignored. The focus returns in
  // silence to the cell that raised it.
  Focus(pendingEquipableSlot, true);
}

void NewInventory_LayoutGrid::EndDialog() {
  // Also serves as the reset on waking and whenever a page is shown, so it has to work with no
  // question open.
  _dialog.Stop();
  SetShown(NotUnequipableRoot, false);
  _cells->interactable = true;
  InConfirmationNotUnequipable = WaitingToCloseNotUnequipable = false;
}
