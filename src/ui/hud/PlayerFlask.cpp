/*
 * Tick compares the player's flask numbers, upgrade level and penitence with those last drawn, and
 * calls Refresh only when one differs or the row is hidden. Begin must have collected the images
 * before that, since an empty row ends Tick early. The sword HE06 overrides all this while it is
 * equipped.
 */
#include "ui/hud/PlayerFlask.h"

#include <algorithm>

#include "core/Core.h"
#include "core/Log.h"
#include "core/LogicManager.h"
#include "inventory/InventoryManager.h"
#include "player/Zerizazu.h"
#include "progression/PenitenceManager.h"

DESCRIBE(PlayerFlask, FIELDS(flasksFull, flasksEmpty, flasksFullFervour))

void PlayerFlask::Begin() {
  // The search stops at the first missing number, so a Flask3 without a Flask2 is not found.
  while (const engine::Object* flask = Host().Child("Flask" + std::to_string(flasks.size())))
    flasks.push_back(flask->Get<engine::Image>());
  Tick();
}

void PlayerFlask::Tick() {
  Zerizazu* player = Core::Logic->Zerizazu;
  if (!player || flasks.empty()) return;
  EntityStats& stats = player->Stats;
  if (!swordHeart06) swordHeart06 = Core::InventoryManager->GetSword("HE06");
  if (swordHeart06 && swordHeart06->IsEquiped) {
    for (const auto& flask : flasks) flask->Host().SetActive(false);
    // This runs in each frame while the sword is worn, so flasks refilled meanwhile are emptied
    // again.
    stats.Flask.SetCurrent(0);
    return;
  }
  const float owned = stats.Flask.Final(), full = stats.Flask.Current();
  // The level is the number of upgrades in the permanent bonus: a bonus of 40 at 20 for each gives
  // 2.
  const int level = stats.FlaskHealthUpgrade > 0 ? int(stats.FlaskHealth.PermanetBonus / stats.FlaskHealthUpgrade) : 0;
  const bool holdFervour = Core::PenitenceManager->UseFervourFlasks;
  // The last test brings the row back after the sword has hidden it, even if no number has
  // changed.
  if (owned != currentFlaskNumber || full != currentFlaskFull || level != currentFlaskLevel ||
      holdFervour != currentFlaskIsFervour || !flasks.front()->Host().Active())
    Refresh(owned, full, level, holdFervour);
}

// A level without a sprite of its own uses the last one.
static engine::Sprite* SpriteOfLevel(const std::vector<engine::Ref<engine::Sprite>>& sprites, int level) {
  return sprites.empty() ? nullptr : sprites[std::clamp(level, 0, int(sprites.size()) - 1)].Get();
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
  for (int i = 0; i < int(flasks.size()); ++i) {
    // With 3 owned and 2 full, the first two show as full, the third as empty, and the rest are
    // hidden.
    flasks[i]->Host().SetActive(float(i) < std::max(owned, full));
    flasks[i]->sprite = SpriteOfLevel(float(i) < full ? filled : flasksEmpty, level);
  }
}
