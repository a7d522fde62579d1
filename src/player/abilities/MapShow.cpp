#include "player/abilities/MapShow.h"

#include <glm/geometric.hpp>

#include "core/Core.h"
#include "engine/scene/Time.h"
#include "entities/Entity.h"
#include "levels/LevelManager.h"
#include "map/NewMapManager.h"

DESCRIBE(MapShow, FIELDS(updateTime, minMovementToDig))

void MapShow::OnAwake() { LevelManager::OnLevelLoaded.Add(this, &MapShow::OnLevelLoaded); }

void MapShow::OnUpdate() {
  // A cutscene in another level has a hidden player there, but he has not been to it.
  if (Core::LevelManager->InCinematicsChangeLevel != LevelManager::CinematicsChangeLevel::No) return;
  if (!forceUpdate) {
    currentWaitTime += engine::Time::delta;
    if (currentWaitTime <= updateTime) return;
    currentWaitTime = 0;
    if (glm::distance(EntityOwner->Position(), lastDigPos) < minMovementToDig) return;
  }
  forceUpdate = false;
  currentWaitTime = 0;
  lastDigPos = EntityOwner->Position();
  Core::NewMapManager->RevealCellInPosition(lastDigPos);
}
