#include "persistence/PersistentManager.h"

#include <algorithm>

#include "core/EventManager.h"
#include "core/GameConstants.h"
#include "core/LevelManager.h"
#include "core/LogicManager.h"
#include "core/SpawnManager.h"
#include "map/NewMapManager.h"
#include "player/Zerizazu.h"

void PersistentManager::Initialize() {
  persistenceSystems.clear();
  AddPersistentManager(*this);
}

void PersistentManager::AddPersistentManager(PersistentInterface& participant) {
  if (std::ranges::find(persistenceSystems, &participant) == persistenceSystems.end())
    persistenceSystems.push_back(&participant);
}

std::vector<PersistentInterface*> PersistentManager::InOrder() const {
  std::vector<PersistentInterface*> sorted = persistenceSystems;
  std::ranges::stable_sort(sorted, {}, &PersistentInterface::GetOrder);
  return sorted;
}

void PersistentManager::ResetAll() {
  Log::Debug("[Persistence]", "Reset all");
  for (PersistentInterface* participant : InOrder()) participant->ResetPersistence();
  if (Core::Logic->Zerizazu) Core::Logic->Zerizazu->Stats.ResetPersistence();
}

void PersistentManager::RestoreStored() {
  Log::Trace("[Persistence]", "RestoreStored");
  if (Zerizazu* player = Core::Logic->Zerizazu) {
    player->Stats.Life.SetToCurrentMax();
    player->Stats.Flask.SetToCurrentMax();
    player->Stats.Fervour.SetCurrent(0);
  }
}

float PersistentManager::PercentCompleted() const {
  float percent = Core::Events->GetPercentageCompletition() + Core::NewMapManager->GetPercentageCompletition() +
                  Core::SpawnManager->GetPercentageCompletition();
  if (const Zerizazu* player = Core::Logic->Zerizazu) {
    const EntityStats& stats = player->Stats;
    const int upgrades = stats.Life.GetUpgrades() + stats.Fervour.GetUpgrades() + stats.SwordGrade.GetUpgrades();
    percent += float(upgrades) * GameConstants::PercentageValues.at(PercentageType::Upgraded);
  }
  return percent;
}

void PersistentManager::OnBeforeLevelLoad(const Level* oldLevel, const Level*) {
  if (!oldLevel || oldLevel->LevelName == LogicManager::MENU_LEVEL_NAME ||
      oldLevel->LevelName == LogicManager::CREDITS_LEVEL_NAME)
    return;
  Log::Raw("**** PERSITENT EVENT: OnBeforeLevelLoad " + oldLevel->LevelName);
  if (CurrentSaveSlot == NOT_INITIALIZED_SLOT) Log::Error("Trying to save slot without initializing");
}

void PersistentManager::OnLevelLoaded(const Level*, const Level* newLevel) {
  if (newLevel && newLevel->LevelName != LogicManager::MENU_LEVEL_NAME)
    Log::Raw("**** PERSITENT EVENT: OnLevelLoaded " + newLevel->LevelName);
}
