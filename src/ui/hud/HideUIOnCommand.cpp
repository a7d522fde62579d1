/*
 * Polls one of two UIManager flags, switches the controls when it changes, and applies the last
 * value again after a level has loaded.
 */
#include "ui/hud/HideUIOnCommand.h"

#include "core/Core.h"
#include "levels/LevelManager.h"
#include "ui/UIManager.h"

DESCRIBE(HideUIOnCommand, FIELDS(debugUI, controls))

void HideUIOnCommand::Begin() { LevelManager::OnLevelLoaded.Add(this, &HideUIOnCommand::OnLevelLoaded); }

void HideUIOnCommand::Tick() {
  const bool wanted = debugUI ? Core::UI->ConsoleShowDebugUI : Core::UI->MustShowGamePlayUI();
  // lastValue starts as true, so a first value of true changes nothing here.
  if (std::exchange(lastValue, wanted) != wanted) Apply();
}

void HideUIOnCommand::Apply() {
  for (const auto& control : controls) control->SetActive(lastValue);
}
