// A one-time repair of PersistentManager. Older versions unlocked the palette for a completed penitence but forgot its
// bead; this adds the bead to every slot that has earned it.
#include <algorithm>
#include <nlohmann/json.hpp>

#include "core/LogicManager.h"
#include "inventory/InventoryManager.h"
#include "persistence/AppSettings.h"
#include "persistence/FileTools.h"
#include "persistence/PersistentManager.h"
#include "progression/GameModeManager.h"
#include "progression/PenitenceManager.h"

namespace {
struct PenitenceReward {
  std::string_view palette, bead;
  std::string_view Penitence() const { return palette.substr(palette.find('_') + 1); }
};
constexpr PenitenceReward SkinsAndObjects[] = {
    {"ZERIZAZU_PE01", "RB101"}, {"ZERIZAZU_PE02", "RB102"}, {"ZERIZAZU_PE03", "RB103"}};

bool IsTrueIn(const engine::Json& settings, const std::string& key) {
  return settings.contains(key) && settings[key] == true;
}

// Adds the missing beads to the game that has just been loaded from this slot, and saves it. False if that failed.
bool RepairLoadedSlot(int slot, const std::vector<PenitenceReward>& unlocked) {
  PersistentManager& saves = *Core::Persistence;
  const int conversions = Core::GameModeManager->GetNewGamePlusUpgrades();
  const IPenitence* current = Core::PenitenceManager->GetCurrentPenitence();
  SnapShot saved;
  if (conversions < 1 || !(saves.LoadGameSnapShot(slot, saved) || saves.LoadGameBackupSnapShot(slot, saved)))
    return true;
  // In the first new game plus, only the current penitence can have been completed, and only at the ending.
  if (conversions == 1 && (!current || !GameModeManager::CanConvertToNewGamePlus(saved))) return true;

  bool added = false;
  for (const PenitenceReward& reward : unlocked) {
    if (conversions == 1 && reward.Penitence() != current->Id()) continue;
    if (!Core::InventoryManager->AddRosaryBead(reward.bead)) continue;
    if (conversions == 1)
      Core::PenitenceManager->MarkCurrentPenitenceAsCompleted();
    else
      Core::PenitenceManager->MarkPenitenceAsCompleted(reward.Penitence());
    added = true;
  }
  if (!added) return true;

  saves.SaveGame(slot, false);
  if (FileTools::GaveUp(PersistentManager::GetSaveGameFile(slot)) || !saves.LoadGameSnapShot(slot, saved)) return false;
  const auto inventory =
      saved.Find<InventoryManager::InventoryPersistenceData>(Core::InventoryManager->GetPersistenID());
  return inventory->ownBeads.size() == Core::InventoryManager->GetRosaryBeadOwned().size();
}
}  // namespace

// It loads the slots over whatever the game systems hold, so it may only run in the main menu.
void PersistentManager::ApplyBeadRewardsFix() {
  const engine::Json settings = AppSettings::Read("CheckInFileIfBeadsRewarded: parsing error: ");
  if (settings.empty() || IsTrueIn(settings, std::string(REWARDS_FIX_KEY))) return;
  std::vector<PenitenceReward> unlocked;
  for (const PenitenceReward& reward : SkinsAndObjects)
    if (IsTrueIn(settings, std::string(reward.palette) + "_UNLOCKED")) unlocked.push_back(reward);

  bool allSaved = true;
  if (!unlocked.empty()) {
    const int slotBefore = CurrentSaveSlot;
    const GameModeManager::GAME_MODES modeBefore = Core::GameModeManager->GetCurrentGameMode();
    for (int slot = 0; slot < MAX_SLOTS; ++slot)
      if (LoadGameWithOutRespawn(slot) && !RepairLoadedSlot(slot, unlocked)) allSaved = false;
    Core::Logic->ResetAllData();
    Core::GameModeManager->ChangeMode(modeBefore);
    CurrentSaveSlot = slotBefore;
  }
  if (allSaved) WriteAppSettings({{REWARDS_FIX_KEY, true}});
}
