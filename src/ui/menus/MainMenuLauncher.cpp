#include "ui/menus/MainMenuLauncher.h"

#include "core/Core.h"
#include "core/LogicManager.h"
#include "levels/SpawnManager.h"
#include "persistence/PersistentManager.h"
#include "player/Zerizazu.h"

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
  Core::SpawnManager->InitialScene = initialSceneName;
  Core::LevelManager->ActivatePrecachedScene();
  if (ContinueGame()) co_return;
  Core::Logic->ResetAllData();
  Core::SpawnManager->FirstSpanw = true;
  Core::SpawnManager->SetInitialSpawn(initialSceneName);
  Core::SpawnManager->PrepareForSpawnFromEditor();
  Core::LevelManager->ChangeLevel(initialSceneName);
}

// In the first slot that can be played: a saved game goes on, and an empty slot takes a new one. A slot that can't be
// read is left alone.
bool MainMenuLauncher::ContinueGame() {
  PersistentManager& saves = *Core::Persistence;
  for (int slot = 0; slot < PersistentManager::MAX_SLOTS; ++slot) {
    if (saves.LoadGame(slot)) return true;
    if (saves.ExistSlot(slot) || saves.ExistBackupSlot(slot)) continue;
    PersistentManager::SetAutomaticSlot(slot);
    return false;
  }
  Log::Error("Persistence", "No slot can be read or written: this game won't be saved");
  return false;
}
