/*
 * Scrolls a level upwards without end by reusing its pieces. While scrollActive is set, each frame
 * lifts the scrollable items and the camera limits by the same amount and adds it to a running
 * total. Whenever that total has grown by more than a piece's height since the last exchange, the
 * piece at the front of the list is taken out, placed higher and pushed back in. Modules and
 * backgrounds are counted separately.
 */
#include "world/mechanisms/ScrollableModulesManager.h"

#include "camera/CameraNumericBoundaries.h"
#include "engine/scene/Object.h"
#include "engine/scene/Time.h"

DESCRIBE(ScrollableModulesManager,
         FIELDS(speed, moduleHeight, backgroundHeight, modules, backgrounds, camNumBound, scrollableItems,
                deathTrapCollider, scrollActive) CALLS(ActivateDeathCollider))

// Moves the limits that the template names to the place where it was put.
void ScrollableModulesManager::Begin() { camNumBound->CenterKeepSize(); }

void ScrollableModulesManager::ActivateDeathCollider() {
  if (deathTrapCollider) deathTrapCollider->SetActive(true);
}

void ScrollableModulesManager::LateTick() {
  if (!scrollActive) return;
  const float gained = engine::Time::delta * speed;
  _totalHeight += gained;
  for (const auto& item : scrollableItems) item->SetPosition(item->Position() + glm::vec3(0, gained, 0));
  // Both limits rise equally, so the distance between them stays the same; SetBoundaries follows
  // once both are changed.
  camNumBound->TopBoundary += gained;
  camNumBound->BottomBoundary += gained;
  camNumBound->SetBoundaries();
  OnUpdateHeight(gained);
  UpdateTotalHeight(_totalHeight);
}

void ScrollableModulesManager::UpdateTotalHeight(float totalHeight) {
  // With a moduleHeight of 10 and the last exchange at 20, the next comes once the total passes
  // 30.
  if (totalHeight - _lastHeight > moduleHeight) {
    CycleNewModule();
    _lastHeight = totalHeight;
  }
  if (totalHeight - _lastBg > backgroundHeight) {
    CycleNewBG();
    _lastBg = totalHeight;
  }
}

static engine::Ref<engine::Object> PopLowest(ScrollableModulesManager::Pieces& pieces) {
  // A copy, since the erase destroys the element in the list. The list must not be empty.
  const engine::Ref<engine::Object> lowest = pieces.front();
  pieces.erase(pieces.begin());
  return lowest;
}

engine::Ref<engine::Object> ScrollableModulesManager::PopModule() { return PopLowest(modules); }
engine::Ref<engine::Object> ScrollableModulesManager::PopBG() { return PopLowest(backgrounds); }

void ScrollableModulesManager::CycleNewModule() {
  // After the pop one module must remain, because the new place is measured from it.
  if (modules.size() < 2) return;
  const engine::Ref<engine::Object> lowest = PopModule();
  // Modules at 0, 10 and 20 with a height of 10: the one at 0 goes to 30.
  lowest->SetPosition(modules.back()->Position() + glm::vec3(0, moduleHeight, 0));
  PushModule(*lowest);
}

void ScrollableModulesManager::CycleNewBG() {
  if (backgrounds.size() < 2) return;
  const engine::Ref<engine::Object> lowest = PopBG();
  lowest->SetPosition(backgrounds.front()->Position() + glm::vec3(0, backgroundHeight, 0));
  PushBG(*lowest);
}
