/*
 * Shows the unlocked destinations as icons and travels to the one chosen. OnWidgetShow rebuilds
 * the list and focuses an icon after a short wait. Selecting an icon sends the travel button
 * gliding to it, and only on arrival does UpdateOnDestination show the name and set
 * currentSelected, which ActivateElement requires. Closing without travel raises
 * OnTeleportCancelled if the player backed out or chose the place where he stands.
 */
#include "ui/map/TeleportWidget.h"

#include "core/util/Text.h"
#include "input/InputManager.h"
#include "levels/SpawnManager.h"
#include "map/NewMapManager.h"
#include "ui/UIController.h"
#include "ui/controls/Extensions.h"
#include "ui/controls/MenuButton.h"

DESCRIBE(TeleportWidget, FIELDS(teleportSprite, selectedTeleportSprite, teleportRoot, teleportDestinationText,
                                standsHere, displaceTravelButon, travelButton, travelButtonOffset, movementEaseType,
                                movementTime) CALLS(TouchAccept, TouchBack))

// ---- opening and closing

void TeleportWidget::OnWidgetShow() {
  isCanceled = _travelling = false;
  firstSelectionAfterShow = true;
  currentSelected = -1;
  // An old glide must be stopped before teleports is cleared, since its end would look up an index
  // in that list.
  engine::Tween::Kill(travelButton->Host());
  travelButton->Host().SetActive(false);
  teleportDestinationText->text = "";
  standsHere->SetTerm("");
  for (engine::Object* slot : teleportRoot->Children()) slot->SetActive(false);
  teleports.clear();
  for (const auto& destination : Core::SpawnManager->GetAllUIActiveTeleports()) AddIcon(*destination);
  UpdateNavigation();

  // Starts on the icon of the current scene, or on the first if none matches.
  int initial = 0;
  for (int number = 0; number < std::ssize(teleports); ++number)
    if (teleports[number].destination->sceneName == Core::NewMapManager->CurrentScene.GetLevelName()) initial = number;
  engine::Interface::Select(nullptr);
  Start(FocusSlotSecure(initial, false));
}

// The number passed to the handlers is the place in teleports, not the slot, as slots of locked
// destinations are skipped. A slot out of range, or negative, is reported and gets no icon.
void TeleportWidget::AddIcon(TeleportDestination& destination) {
  const auto slots = teleportRoot->Children();
  if (size_t(destination.selectedSlot) >= slots.size())
    return engine::Error("The teleport " + destination.id + " has no slot on the screen");
  const int number = int(teleports.size());
  engine::Object& slot = *slots[destination.selectedSlot];
  slot.name = Formatted("Teleport_%d: %s", number, destination.teleportName.c_str());
  slot.SetActive(true);
  EventsButton& button = slot.Need<EventsButton>();
  // Slots are used again at each opening, and handlers left from the last one would still run with
  // their old numbers.
  button.onSelected.Clear();
  button.onSelected.Add(this, [this, number] { SelectElement(number); });
  button.onClick.Clear();
  button.onClick.Add(this, [this, number] { ActivateElement(number); });
  teleports.push_back({slot.Get<engine::Image>(), &destination, &button});
}

void TeleportWidget::OnWidgetHide() {
  engine::Interface::Select(nullptr);
  // Back may still be pressed during the fade after a destination was taken, and _travelling keeps
  // that from counting as a cancel.
  if (isCanceled && !_travelling) OnTeleportCancelled();
}

void TeleportWidget::Tick() {
  if (engine::Input::Player().WentDown(InputActions::UI_Back)) isCanceled = true;
}

void TeleportWidget::TouchBack() {
  isCanceled = true;
  UIController::instance->TouchBack();
}

// ---- choosing

void TeleportWidget::UpdateNavigation() {
  // Links the buttons only after all icons are added, so that each can have any other as its
  // neighbour and hidden slots are never reached.
  std::vector<engine::Selectable*> buttons;
  for (const TeleportObject& teleport : teleports) buttons.push_back(teleport.button);
  for (engine::Selectable* button : buttons) UpdateNavigationFor(*button, buttons);
}

void TeleportWidget::UpdateNavigationFor(engine::Selectable& selectable,
                                         std::span<engine::Selectable* const> selectables) {
  selectable.navigation = engine::Selectable::Navigation::Explicit;
  selectable.up = Extensions::FindSelectableFromList(selectable, {0, 1}, selectables);
  selectable.down = Extensions::FindSelectableFromList(selectable, {0, -1}, selectables);
  selectable.left = Extensions::FindSelectableFromList(selectable, {-1, 0}, selectables);
  selectable.right = Extensions::FindSelectableFromList(selectable, {1, 0}, selectables);
}

engine::Sequence TeleportWidget::FocusSlotSecure(int slot, bool /*ignoreSound*/) {
  co_await engine::EndOfFrame();
  co_await engine::EndOfFrame();
  // The check also covers an empty list, for which the caller passes 0.
  if (size_t(slot) < teleports.size()) teleports[slot].button->Select();
}

void TeleportWidget::SelectElement(int elementNumber) {
  if (size_t(elementNumber) >= teleports.size()) return;
  constexpr float kBelowIcon = 8;
  const TeleportObject& chosen = teleports[elementNumber];
  const glm::vec2 size = travelButton->Size();
  // Under the icon, a button of 60 by 20 is offset by (-30, -28): half its width to the left, and
  // its height and a gap of 8 down.
  const glm::vec2 offset =
      chosen.destination->labelUnderIcon ? glm::vec2(-size.x / 2, -kBelowIcon - size.y) : travelButtonOffset;
  const glm::vec3 target = chosen.image->Position() + glm::vec3(offset, 0);
  // The first selection after opening has no earlier icon to glide from, so the button jumps
  // there.
  const bool atOnce = std::exchange(firstSelectionAfterShow, false) || !displaceTravelButon;
  // No icon has the number -1, so all look unselected until the button arrives.
  ShowIcons(-1);
  standsHere->SetTerm("");
  // UpdateOnDestination may have hidden the button at the player's own stone.
  travelButton->Host().SetActive(true);
  engine::Tween::Kill(travelButton->Host());
  engine::Tween::Move(travelButton->Host(), target, atOnce ? 0 : movementTime,
                      {.ease = movementEaseType, .realTime = true, .onComplete = {this, [this, elementNumber] {
                                                                                    UpdateOnDestination(elementNumber);
                                                                                  }}});
}

void TeleportWidget::ShowIcons(int selected) {
  for (int number = 0; number < std::ssize(teleports); ++number) {
    teleports[number].image->sprite = number == selected ? selectedTeleportSprite : teleportSprite;
    teleports[number].image->SetNativeSize();
  }
}

void TeleportWidget::UpdateOnDestination(int targetIdx) {
  ShowIcons(targetIdx);
  teleportDestinationText->text =
      Core::NewMapManager->GetZoneNameFromBundle(teleports[targetIdx].destination->sceneName);
  currentSelected = targetIdx;
  // The current level can't be travelled to, so a message replaces the button; its wording depends
  // on whether there are other stones.
  if (teleports[targetIdx].destination->sceneName != Core::LevelManager->GetCurrentLevelName()) return;
  travelButton->Host().SetActive(false);
  standsHere->SetTerm(teleports.size() > 1 ? "UI_Pause/STONE_HERE" : "UI_Pause/ONLY_STONE");
}

// A newly selected icon can't be activated until the button reaches it. Once the fade has begun
// further presses are ignored, so travel starts only once. Choosing the current level closes the
// screen as a cancel.
void TeleportWidget::ActivateElement(int slot) {
  if (slot != currentSelected || size_t(slot) >= teleports.size() || IsFading) return;
  const TeleportDestination& destination = *teleports[slot].destination;
  isCanceled = destination.sceneName == Core::LevelManager->GetCurrentLevelName();
  _travelling = !isCanceled;
  if (_travelling) Core::SpawnManager->Teleport(destination);
  FadeHide();
}
