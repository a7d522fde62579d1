/*
 * Fills a list with a button per altar and door, stops the level's time while it shows, and moves
 * the player to the place of the pressed button. Show builds the list and sets the pause,
 * CreateButton gives the copy its destination, and ButtonPressed uses that and closes the widget
 * again. firstButton is null when there is nothing to choose.
 */
#include "console/NavigationWidget.h"

#include "core/LogicManager.h"
#include "engine/content/Copy.h"
#include "engine/interface/Controls.h"
#include "engine/interface/Interface.h"
#include "levels/LevelInitializer.h"
#include "levels/LevelManager.h"
#include "player/Zerizazu.h"
#include "world/interactables/Door.h"
#include "world/interactables/PrieDieu.h"

DESCRIBE(NavigationWidget, FIELDS(buttonTemplate, list, ButtonFontSize) CALLS(Show))
DESCRIBE(NavigationButton, CALLS(ButtonPressed))
DESCRIBE(NavigationRotation, FIELDS(selectables) CALLS(RotateNavigation))

void NavigationWidget::Wake() {
  Show(false);
  LevelManager::OnBeforeLevelLoad.Add(this, [this](Level*, Level*) {
    if (list->Active()) Show(false);  // its buttons lead to places in the old level
  });
}

// Selects a button again after the console has closed, which clears the selection.
void NavigationWidget::Tick() {
  if (list->Active() && firstButton && !engine::Interface::Selected()) firstButton->Select();
}

// The list is built before firstButton is tested, since the test is about the new list. Hiding
// also sets the time scale to 1, even when nothing was shown.
void NavigationWidget::Show(bool b) {
  if (b) GenerateList();
  if (!firstButton) b = false;  // without a button nobody could end the pause
  if (LevelInitializer* level = Core::Logic->CurrentLevelConfig) level->SetTimeScale(b ? 0 : 1);
  for (engine::Object* part : Host().Children()) part->SetActive(b);
}

void NavigationWidget::GenerateList() {
  const auto altars = engine::Scene::FindAll<PrieDieu>();
  const auto doors = engine::Scene::FindAll<Door>();
  // Cleared before the early return, so that Show finds null in a level without places.
  firstButton = previousButton = nullptr;
  if (altars.empty() && doors.empty()) return;
  DestroyList();
  for (const PrieDieu* altar : altars) CreateButton(altar->Host().name, altar->Position());
  for (const Door* door : doors)
    CreateButton(door->Host().name, door->spawnPoint ? door->spawnPoint->Position() : door->Position());
  firstButton->Select();
}

// The loop needs Destroy to take the child out of Children at once, or it would not end.
void NavigationWidget::DestroyList() {
  firstButton = nullptr;
  while (!list->Children().empty()) list->Children().back()->Destroy();
}

void NavigationWidget::CreateButton(const std::string& identificativeName, const glm::vec3& position) {
  engine::Object& made = engine::Copy(*buttonTemplate, list);
  made.SetLocalScale({1, 1, 1});
  auto& label = made.NeedBelow<engine::Text>(engine::Search::All);
  label.text = identificativeName;
  label.size = ButtonFontSize;
  made.NeedBelow<NavigationButton>(engine::Search::All).destination = position;

  auto* button = made.GetBelow<engine::Button>(engine::Search::All);
  if (!firstButton) firstButton = button;
  if (previousButton) {
    previousButton->down = button;
    button->up = previousButton.Get();
  }
  previousButton = button;
}

void NavigationButton::ButtonPressed() {
  if (Zerizazu* player = Core::Logic->Zerizazu)
    player->Teleport(destination);
  else
    Log::Error("Navigation", "Zerizazu is null.");
  // Closes the list even when there was no player, so the pause ends.
  if (auto* widget = Host().GetAbove<NavigationWidget>()) widget->Show(false);
}

void NavigationRotation::RotateNavigation() {
  for (const auto& control : selectables) {
    // The right side is a tuple of copies, so the four old links are read before one is
    // overwritten. If B was to the right of A, it is now above A; four turns restore the start.
    std::tie(control->up, control->down, control->left, control->right) =
        std::tuple(control->right, control->left, control->up, control->down);
    engine::Note(control->Host().name + " navigation rotated");
  }
}
