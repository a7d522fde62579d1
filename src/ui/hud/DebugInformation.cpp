/*
 * Fills two optional labels at different rates: the scene name once for each loaded level, the
 * coordinates in each Tick. Wake enables the labels only in a debug build.
 */
#include "ui/hud/DebugInformation.h"

#include <cstdio>

#include "analytics/MetricManager.h"
#include "core/LogicManager.h"
#include "core/util/Text.h"
#include "engine/app/Application.h"
#include "engine/scene/Scene.h"
#include "levels/LevelManager.h"
#include "player/Zerizazu.h"

DESCRIBE(DebugInformation, FIELDS(currentSceneLabel, currentCoordinatesLabel))

void DebugInformation::Wake() {
  LevelManager::OnLevelLoaded.Add(this, &DebugInformation::OnLevelLoaded);
  // Stays inactive until the subscription above reports the first loaded level.
  Host().SetActive(false);
  for (const auto& label : {currentSceneLabel, currentCoordinatesLabel})
    if (label) label->SetEnabled(engine::Application::IsDebugBuild());
}

void DebugInformation::OnLevelLoaded(Level*, Level*) {
  Host().SetActive(true);
  if (currentSceneLabel) currentSceneLabel->text = UpperCase(engine::Scene::Active().name);
}

void DebugInformation::Tick() {
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (!engine::Application::IsDebugBuild() || !player || !currentCoordinatesLabel) return;
  char line[64];  // so that a frame allocates nothing
  // At (12.34, -5) with a counter of 7 this gives "(12.3, -5.0) 7". Longer output is cut to fit
  // the buffer.
  std::snprintf(line, sizeof line, "(%.1f, %.1f) %d", player->Position().x, player->Position().y,
                Core::Metrics->globalCounter);
  currentCoordinatesLabel->text = line;
}
