#include "ui/hud/PlayerFlask.h"

#include <algorithm>

#include "core/Core.h"
#include "core/Log.h"
#include "core/LogicManager.h"
#include "player/Zerizazu.h"
#include "progression/PenitenceManager.h"

DESCRIBE(PlayerFlask, FIELDS(flasksFull, flasksEmpty, flasksFullFervour))

void PlayerFlask::Begin() {
  while (const engine::Object* flask = Host().Child("Flask" + std::to_string(flasks.size())))
    flasks.push_back(flask->Get<engine::Image>());
  Tick();
}

void PlayerFlask::Tick() {
  const Zerizazu* player = Core::Logic->Zerizazu;
  if (!player) return;
  const EntityStats& stats = player->Stats;
  const float owned = stats.Flask.Final(), full = stats.Flask.Current();
  const int level = int(stats.FlaskHealth.PermanetBonus / stats.FlaskHealthUpgrade);
  const bool holdFervour = Core::PenitenceManager->UseFervourFlasks;
  if (owned != currentFlaskNumber || full != currentFlaskFull || level != currentFlaskLevel ||
      holdFervour != currentFlaskIsFervour)
    Refresh(owned, full, level, holdFervour);
}

void PlayerFlask::Refresh(float owned, float full, int level, bool holdFervour) {
  const int known = int(flasksEmpty.size());
  if (level > known && level != currentFlaskLevel)
    Log::Error("PlayerFlask::RefreshFlask: You have upgraded the flasks more than " + std::to_string(known) +
               " times and we don't have sprites for those upgraded flasks! Current flask upgrade level: " +
               std::to_string(level));
  currentFlaskNumber = owned;
  currentFlaskFull = full;
  currentFlaskLevel = level;
  currentFlaskIsFervour = holdFervour;
  const auto& filled = holdFervour ? flasksFullFervour : flasksFull;
  const int look = std::min(level, known - 1);
  for (int i = 0; i < int(flasks.size()); ++i) {
    flasks[i]->Host().SetActive(float(i) < owned);
    flasks[i]->sprite = float(i) < full ? filled[look] : flasksEmpty[look];
  }
}
