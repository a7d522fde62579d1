#include "ui/menus/title/MainMenuLauncher.h"

#include "levels/SpawnManager.h"
#include "player/Zerizazu.h"
#include "ui/UIController.h"

DESCRIBE(MainMenuLauncher, FIELDS(OverwriteInitialScene, initialSceneName))

void MainMenuLauncher::Begin() {
  SpawnManager::OnPlayerSpawn.Add(this, &MainMenuLauncher::OnPlayerSpawn);
  LevelManager::OnLevelLoaded.Add(this, &MainMenuLauncher::OnLevelLoaded);
  LevelManager::OnBeforeLevelLoad.Add(this, &MainMenuLauncher::OnBeforeLevelLoad);
}

// Loading and converting a slot need the player's stats, so he exists in the menu, but is inactive.
void MainMenuLauncher::OnPlayerSpawn(Zerizazu* zerizazu) { zerizazu->Host().SetActive(false); }

void MainMenuLauncher::OnLevelLoaded(Level*, Level*) {
  UIController::instance->ShowMainMenu(OverwriteInitialScene ? initialSceneName : "");
}

// The attract mode and the console change the level while the menu is open.
void MainMenuLauncher::OnBeforeLevelLoad(Level* oldLevel, Level*) {
  if (!oldLevel) return;
  UIController::instance->HideMainMenu();
  UIController::instance->HideExtras();
}
