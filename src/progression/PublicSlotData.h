#pragma once
#include "core/EventManager.h"
#include "persistence/PersistentManager.h"
#include "progression/AchievementsManager.h"
#include "progression/PenitenceManager.h"

// What the menus show of a slot. Each part may be missing.
struct PersistentManager::PublicSlotData {
  std::shared_ptr<PersitentPersistenceData> persistence;
  std::shared_ptr<const PenitenceManager::PenitencePersistenceData> penitence;
  std::shared_ptr<const EventManager::FlagPersistenceData> flags;
  std::shared_ptr<const AchievementsManager::AchievementPersistenceData> achievement;
};
