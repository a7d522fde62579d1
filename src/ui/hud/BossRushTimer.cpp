#include "ui/hud/BossRushTimer.h"

#include "core/Core.h"
#include "progression/GameModeManager.h"

DESCRIBE(BossRushTimer, FIELDS(text))

void BossRushTimer::Tick() {
  if (!Core::GameModeManager->IsCurrentMode(GameModeManager::GAME_MODES::BOSS_RUSH)) Hide();
  // TODO(BossRushManager): the text is the duration of its current run
}
