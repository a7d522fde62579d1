/*
 * Keeps a running total of the tears given as alms and derives the tier from it. SetTearsGiven
 * writes both numbers together, so a gift, a load and a reset all leave them in step. ConsumeTears
 * takes the price from the player's Purge before it raises the total. A save holds just the total,
 * and a load works the tier out again from Config, which must be there by then or the tier is 0.
 */
#include "progression/AlmsManager.h"

#include <algorithm>

#include "core/Core.h"
#include "core/LogicManager.h"
#include "persistence/PersistentManager.h"
#include "player/Zerizazu.h"
#include "progression/ColorPaletteManager.h"

DESCRIBE(AlmsConfigData,
         FIELDS(Level2PrieDieus, Level3PrieDieus, SoundAddedOk, SoundChange, SoundNewTier, SoundChangeUpdate,
                InitialDelay, NumberSpeed, MaxNumber, NumberFactorByTime, TearsToUnlock))
DESCRIBE(AlmsManager::AlmsPersistenceData, FIELDS(tears) SAVED_AS("Framework.Managers.AlmsManager+AlmsPersistenceData"))

std::vector<int> AlmsConfigData::GetTearsList() const {
  // Sorts a copy, so the shared asset keeps the order it was written in.
  std::vector<int> tears = TearsToUnlock;
  std::ranges::sort(tears);
  return tears;
}

void AlmsManager::Start() {
  Config = engine::Assets::Get<AlmsConfigData>(ALMS_RESOURCE_CONFIG);
  SetTearsGiven(0);
}

void AlmsManager::AllInitialized() { Core::Persistence->AddPersistentManager(*this); }

void AlmsManager::SetTearsGiven(int tears) {
  tearsGiven = tears;
  // The tier is the number of thresholds at or below the total, so their order does not matter.
  // With the default list, 250 tears give tier 2 and exactly 300 give tier 3.
  curentTier =
      Config ? int(std::ranges::count_if(Config->TearsToUnlock, [&](int needed) { return needed <= tears; })) : 0;
}

bool AlmsManager::CanConsumeTears(int tears) {
  const Zerizazu* player = Core::Logic->Zerizazu;
  return player && player->Stats.Purge.Current() >= float(tears);
}

bool AlmsManager::ConsumeTears(int tears) {
  if (!CanConsumeTears(tears)) return false;
  // Kept from before the gift, so that one gift across several tiers still counts as a change and
  // the palette is unlocked just when tier 7 is crossed.
  const int before = curentTier;
  VariableAttribute& purse = Core::Logic->Zerizazu->Stats.Purge;
  purse.SetCurrent(purse.Current() - float(tears));
  SetTearsGiven(tearsGiven + tears);
  if (before < kTierWithPalette && curentTier >= kTierWithPalette) Core::ColorPaletteManager->UnlockAlmsColorPalette();
  return curentTier != before;
}

int AlmsManager::GetPrieDieuLevel() const {
  if (!Config) return 1;
  // The higher bound is tested first. With the defaults, tiers 0 to 2 give level 1, tiers 3 and 4
  // give level 2, and tier 5 on gives level 3.
  return curentTier >= Config->Level3PrieDieus ? 3 : curentTier >= Config->Level2PrieDieus ? 2 : 1;
}

std::unique_ptr<PersistentData> AlmsManager::GetCurrentPersistentState(const std::string&, bool) {
  auto data = std::make_unique<AlmsPersistenceData>();
  data->tears = tearsGiven;
  return data;
}

void AlmsManager::SetCurrentPersistentState(const PersistentData& data, bool, const std::string&) {
  // A cast to a reference throws std::bad_cast if the data is of another type.
  SetTearsGiven(dynamic_cast<const AlmsPersistenceData&>(data).tears);
}

void AlmsManager::OnGUI() {
  DebugResetLine();
  DebugDrawTextLine("AlmsManager -------------------------------------");
  DebugDrawTextLine("TearsGiven: " + std::to_string(tearsGiven));
  DebugDrawTextLine("Tier: " + std::to_string(curentTier));
  const std::vector<int> tiers = Config ? Config->GetTearsList() : std::vector<int>();
  DebugDrawTextLine("Num Tiers: " + std::to_string(tiers.size()) + "  IsMax:" + (IsMaxTier() ? "True" : "False"));
  DebugDrawTextLine("PrieDieu Level: " + std::to_string(GetPrieDieuLevel()));
  DebugDrawTextLine("Altar Level: " + std::to_string(GetAltarLevel()));
  DebugDrawTextLine("Levels:");
  for (int i = 1; const int needed : tiers) {
    DebugDrawTextLine((i == curentTier ? "--->Tier " : "Tier ") + std::to_string(i) + "  " + std::to_string(needed));
    ++i;
  }
}
