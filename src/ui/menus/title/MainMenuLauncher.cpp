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

// The menu shows no player, but loading and converting a slot write to his stats.
void MainMenuLauncher::OnPlayerSpawn(Zerizazu* zerizazu) { zerizazu->Host().SetActive(false); }

void MainMenuLauncher::OnLevelLoaded(Level*, Level*) {
  UIController::instance->ShowMainMenu(OverwriteInitialScene ? initialSceneName : "");
}

// The attract mode and the console leave the level without asking the menu.
void MainMenuLauncher::OnBeforeLevelLoad(Level* oldLevel, Level*) {
  if (oldLevel) UIController::instance->HideMainMenu();
}
