/*
 * Hands a guilt amount from 0 to 7 to the animator, which can jump straight to that level's state.
 */
#include "ui/hud/PlayerGuiltPanel.h"

#include "core/Log.h"

DESCRIBE(PlayerGuiltPanel)

void PlayerGuiltPanel::SetGuiltLevel(int value, bool instantly) {
  if (value < 0 || value > MAX_GUILT) return Log::Error("Invalid guilt amount");
  animator->Set(GUILT_LEVEL_KEY, value);
  if (instantly) animator->Play("LEVEL" + std::to_string(value));
}
