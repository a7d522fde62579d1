#pragma once
#include "core/EventManager.h"
#include "persistence/PersistentManager.h"
#include "progression/AchievementsManager.h"
#include "progression/PenitenceManager.h"

// The summary of a save slot that GetSlotData gives to the menus. Each record may be null.
struct PersistentManager::PublicSlotData {
  int diskError = 0;  // errno's value if the slot's file can't be read now; the records are then those of its backup
  std::shared_ptr<PersitentPersistenceData> persistence;
  std::shared_ptr<const PenitenceManager::PenitencePersistenceData> penitence;
  std::shared_ptr<const EventManager::FlagPersistenceData> flags;
  std::shared_ptr<const AchievementsManager::AchievementPersistenceData> achievement;
};
