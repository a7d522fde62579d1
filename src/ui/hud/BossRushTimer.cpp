#include "ui/hud/BossRushTimer.h"

#include "core/Core.h"
#include "progression/GameModeManager.h"
#include "progression/BossRushManager.h"

DESCRIBE(BossRushTimer, FIELDS(text))

void BossRushTimer::Tick() {
  if (!Core::GameModeManager->IsCurrentMode(GameModeManager::GAME_MODES::BOSS_RUSH)) Hide();
  text->text = Core::BossRushManager->GetCurrentRunDurationString();
}
