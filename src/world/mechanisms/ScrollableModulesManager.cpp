#include "world/mechanisms/ScrollableModulesManager.h"

#include <algorithm>

#include "camera/CameraNumericBoundaries.h"
#include "engine/scene/Object.h"
#include "engine/scene/Time.h"

DESCRIBE(ScrollableModulesManager,
         FIELDS(speed, moduleHeight, backgroundHeight, modules, backgrounds, camNumBound, scrollableItems,
                deathTrapCollider, scrollActive) CALLS(ActivateDeathCollider))

// Limits that come from a template count from the place that it had there.
void ScrollableModulesManager::Begin() { camNumBound->CenterKeepSize(); }

void ScrollableModulesManager::ActivateDeathCollider() {
  if (deathTrapCollider) deathTrapCollider->SetActive(true);
}

void ScrollableModulesManager::LateTick() {
  if (!scrollActive) return;
  const float gained = engine::Time::delta * speed;
  _totalHeight += gained;
  for (const auto& item : scrollableItems) item->SetPosition(item->Position() + glm::vec3(0, gained, 0));
  camNumBound->TopBoundary += gained;
  camNumBound->BottomBoundary += gained;
  camNumBound->SetBoundaries();
  OnUpdateHeight(gained);
  UpdateTotalHeight(_totalHeight);
}

void ScrollableModulesManager::UpdateTotalHeight(float totalHeight) {
  if (totalHeight - _lastHeight > moduleHeight) {
    CycleNewModule();
    _lastHeight = totalHeight;
  }
  if (totalHeight - _lastBg > backgroundHeight) {
    CycleNewBG();
    _lastBg = totalHeight;
  }
}

static void PutLowestAbove(ScrollableModulesManager::Pieces& pieces, const engine::Object& other, float height) {
  pieces.front()->SetPosition(other.Position() + glm::vec3(0, height, 0));
  std::ranges::rotate(pieces, pieces.begin() + 1);
}

void ScrollableModulesManager::CycleNewModule() {
  if (modules.size() > 1) PutLowestAbove(modules, *modules.back(), moduleHeight);
}

void ScrollableModulesManager::CycleNewBG() {
  if (backgrounds.size() > 1) PutLowestAbove(backgrounds, *backgrounds[1], backgroundHeight);
}
