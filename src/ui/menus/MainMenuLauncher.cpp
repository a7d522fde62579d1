#include "ui/menus/MainMenuLauncher.h"

#include "core/Core.h"
#include "core/SpawnManager.h"
#include "player/Zerizazu.h"
#include "progression/GameModeManager.h"

DESCRIBE(MainMenuLauncher, FIELDS(OverwriteInitialScene, initialSceneName))

void MainMenuLauncher::Begin() {
  SpawnManager::OnPlayerSpawn.Add(this, &MainMenuLauncher::OnPlayerSpawn);
  LevelManager::OnLevelLoaded.Add(this, &MainMenuLauncher::OnLevelLoaded);
}

// The menu level shows no player.
void MainMenuLauncher::OnPlayerSpawn(Zerizazu* zerizazu) { zerizazu->Host().SetActive(false); }

// There is nothing to choose from yet, so the game begins.
void MainMenuLauncher::OnLevelLoaded(Level*, Level*) {
  if (OverwriteInitialScene) Start(StartGame());
}

engine::Sequence MainMenuLauncher::StartGame() {
  co_await engine::Until([] { return !Core::LevelManager->InsideChangeLevel; });
  Core::GameModeManager->ChangeMode(GameModeManager::GAME_MODES::NEW_GAME);
  Core::SpawnManager->InitialScene = initialSceneName;
  Core::SpawnManager->AutomaticRespawn = true;
  Core::SpawnManager->SetInitialSpawn(initialSceneName);
  Core::SpawnManager->PrepareForSpawnFromEditor();
  Core::LevelManager->ChangeLevel(initialSceneName);
}
