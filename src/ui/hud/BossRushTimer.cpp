/*
 * Checks the game mode in each Tick and copies the run's duration, already formatted by
 * BossRushManager, into the text.
 */
#include "ui/hud/BossRushTimer.h"

#include "core/Core.h"
#include "progression/BossRushManager.h"
#include "progression/GameModeManager.h"

DESCRIBE(BossRushTimer, FIELDS(text))

void BossRushTimer::Tick() {
  if (!Core::GameModeManager->IsCurrentMode(GameModeManager::GAME_MODES::BOSS_RUSH)) Hide();
  text->text = Core::BossRushManager->GetCurrentRunDurationString();
}
