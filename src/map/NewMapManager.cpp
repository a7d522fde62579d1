#include "map/NewMapManager.h"

#include "core/Core.h"
#include "core/GameConstants.h"
#include "core/LogicManager.h"
#include "core/util/Text.h"
#include "engine/texts/Texts.h"
#include "levels/LevelInitializer.h"
#include "levels/LevelManager.h"
#include "progression/AchievementsManager.h"
#include "progression/GameModeManager.h"

void NewMapManager::Initialize() {
  LevelManager::OnLevelLoaded.Add(this, &NewMapManager::OnLevelLoaded);
  LoadAllMaps();
}

// The game is played on the map of the last extension.
void NewMapManager::LoadAllMaps() {
  Maps.clear();
  for (const EditorMapData* map : engine::Assets::All<EditorMapData>(MAP_DIRECTORY))
    Maps.push_back(std::make_unique<MapData>(*map));
  const auto last = std::ranges::find_if(Maps, [](const auto& map) { return map->Name.ends_with("DLC3"); });
  CurrentMap = last == Maps.end() ? nullptr : last->get();
  Log::Debug("New Map", std::to_string(Maps.size()) + " maps loaded succesfully.");
}

void NewMapManager::OnLevelLoaded(Level* oldLevel, Level* newLevel) {
  const ZoneKey scene = ZoneKey::Of(newLevel->LevelName).value_or(ZoneKey());
  const LevelInitializer* level = Core::Logic->CurrentLevelConfig;
  const bool isOther = scene.GetLocalizationKey() != CurrentScene.GetLocalizationKey();
  const bool isShown = Core::LevelManager->InCinematicsChangeLevel == LevelManager::CinematicsChangeLevel::No;
  if (isOther && isShown && level && level->ShowZoneTitle(oldLevel) && ZoneHasName(scene)) CurrentSafeScene = scene;
  CurrentScene = scene;
}

bool NewMapManager::ZoneHasName(const ZoneKey& sceneKey) const {
  if (std::ranges::find(GameConstants::DistrictsWithoutName, sceneKey.District) !=
      GameConstants::DistrictsWithoutName.end())
    return false;
  const std::string* name = engine::Texts::Find("Map/" + sceneKey.GetLocalizationKey());
  return name && !IsBlank(*name);
}

const std::vector<CellData*>& NewMapManager::CellsOf(const ZoneKey& scene) const {
  static const std::vector<CellData*> none;
  if (!CurrentMap) return none;
  const auto found = CurrentMap->CellsByZone.find(scene);
  return found == CurrentMap->CellsByZone.end() ? none : found->second;
}

void NewMapManager::RevealCellInPosition(glm::vec2 position) {
  bool isNew = false;
  for (CellData* cell : CellsOf(CurrentScene)) {
    if (!cell->Holds(position)) continue;
    isNew |= !std::exchange(cell->Revealed, true);
    LastPlayerCell = cell;
  }
  if (isNew) Core::AchievementsManager->CheckProgressToAC46();
}

std::optional<CellKey> NewMapManager::GetPlayerCell() const {
  if (!LastPlayerCell) return {};
  return LastPlayerCell->Key();
}

std::optional<CellKey> NewMapManager::GetCellKeyFromPosition(std::string_view scene, glm::vec2 position) const {
  const std::optional<ZoneKey> key = ZoneKey::Of(scene);
  if (!key) return {};
  for (const CellData* cell : CellsOf(*key))
    if (cell->Holds(position)) return cell->Key();
  return {};
}

std::optional<CellKey> NewMapManager::GetCellKeyFromPosition(glm::vec2 position) const {
  if (!CurrentMap) return {};
  for (const auto& cell : CurrentMap->Cells)
    if (cell->Holds(position)) return cell->Key();
  return {};
}

float NewMapManager::GetCellPercentage(bool forNgPlus) const {
  int all = 0, revealed = 0;
  if (CurrentMap)
    for (const auto& cell : CurrentMap->Cells) {
      if (cell->cell.NGPlus != forNgPlus || cell->cell.IgnoredForMapPercentage) continue;
      ++all, revealed += cell->Revealed;
    }
  return all ? float(revealed) / float(all) : 0;
}

float NewMapManager::GetPercentageCompletition() const {
  const auto weight = [](PercentageType type) { return GameConstants::PercentageValues.at(type); };
  const float story = GetCellPercentage(false) * weight(PercentageType::Map);
  if (!Core::GameModeManager->IsCurrentMode(GameModeManager::GAME_MODES::NEW_GAME_PLUS)) return story;
  return story + GetCellPercentage(true) * weight(PercentageType::Map_NgPlus);
}
