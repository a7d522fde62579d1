/*
 * Holds the maps of the running game and what the player has revealed, found and marked on them.
 * LoadAllMaps builds them from the content with nothing revealed; CurrentMap and LastPlayerCell
 * refer into them and are set anew with each load. Revealing, marks and completion work on the
 * base cells of CurrentMap, which may be null, and revealed secrets lay their own versions over
 * these cells. Saving stores just keys, ids and marks; loading first wipes the progress on all
 * maps and then applies the record.
 */
#include "map/NewMapManager.h"

#include <algorithm>

#include "core/Core.h"
#include "core/GameConstants.h"
#include "core/LogicManager.h"
#include "engine/classes/EnumNames.h"
#include "engine/texts/Texts.h"
#include "levels/LevelManager.h"
#include "persistence/PersistentManager.h"
#include "player/Zerizazu.h"
#include "progression/AchievementsManager.h"
#include "progression/GameModeManager.h"
#include "progression/GuiltManager.h"

DESCRIBE(NewMapManager::SavedMark, FIELDS(Key, Value))
DESCRIBE(NewMapManager::NewMapPersistenceDataItem, FIELDS(RevealedCells, Secrets, Marks))
DESCRIBE(NewMapManager::NewMapPersistenceData,
         FIELDS(currentMapId, Maps) SAVED_AS("Framework.Managers.NewMapManager+NewMapPersistenceData"))

void NewMapManager::Initialize() {
  CreateLocaliztionDicts();
  engine::Texts::OnLanguageChanged.Add(this, &NewMapManager::OnLocalizationChange);
  LevelManager::OnLevelLoaded.Add(this, &NewMapManager::OnLevelLoaded);
  CurrentLanguage = "";
  CurrentScene = {};
  LoadAllMaps();
  ZonesForAC21 = engine::Assets::Get<ZonesAC21>(AC21_CONFIG_PATH);
  OnLocalizationChange();
}

void NewMapManager::AllInitialized() { Core::Persistence->AddPersistentManager(*this); }

void NewMapManager::Dispose() {
  // Mirrors the subscriptions in Initialize; an event added there needs its Remove here.
  engine::Texts::OnLanguageChanged.Remove(this, &NewMapManager::OnLocalizationChange);
  LevelManager::OnLevelLoaded.Remove(this, &NewMapManager::OnLevelLoaded);
}

// ---- maps

void NewMapManager::LoadAllMaps() {
  // Destroys all cells, so LastPlayerCell is cleared too and CurrentMap is chosen again below.
  // Progress is gone until a record is applied.
  Maps.clear();
  LastPlayerCell = nullptr;
  CurrentSafeScene = {};
  for (const EditorMapData* map : engine::Assets::All<EditorMapData>(MAP_DIRECTORY))
    Maps[std::string(map->Name())] = std::make_unique<MapData>(*map);
  // Has to follow the loop, as PlayedMap searches Maps. It is null if no id has the ending.
  CurrentMap = PlayedMap();
  DefaultMapID = GetCurrentMap();
  Log::Debug("New Map", std::to_string(Maps.size()) + " maps loaded succesfully.");
  if (!CurrentMap) return;
  const auto inNgPlus = size_t(std::ranges::count_if(CurrentMap->Cells, [](const auto& cell) { return cell->NGPlus; }));
  Log::Debug("******************************************* CELLS");
  Log::Debug(" NG+: " + std::to_string(inNgPlus));
  Log::Debug(" Normal: " + std::to_string(CurrentMap->Cells.size() - inNgPlus));
}

MapData* NewMapManager::FindMap(const std::string& mapId) const {
  const auto found = Maps.find(mapId);
  return found == Maps.end() ? nullptr : found->second.get();
}

MapData* NewMapManager::PlayedMap() const {
  // The first match is taken, so only one map should have an id with this ending.
  for (const auto& [id, map] : Maps)
    if (id.ends_with(kPlayedMapEnding)) return map.get();
  return nullptr;
}

std::vector<std::string> NewMapManager::GetAllMaps() const {
  std::vector<std::string> ids;
  for (const auto& [id, map] : Maps) ids.push_back(id);
  return ids;
}

bool NewMapManager::SetCurrentMap(const std::string& mapId) {
  MapData* map = FindMap(mapId);
  if (map) CurrentMap = map;
  return map != nullptr;
}

// ---- cells

const std::vector<CellData*>& NewMapManager::CellsOf(const ZoneKey& scene) const {
  // Outlives the call, because the method returns a reference even without a map or a matching
  // scene.
  static const std::vector<CellData*> none;
  if (!CurrentMap) return none;
  const auto found = CurrentMap->CellsByZone.find(scene);
  return found == CurrentMap->CellsByZone.end() ? none : found->second;
}

std::optional<CellKey> NewMapManager::GetPlayerCell() const {
  if (!LastPlayerCell) return {};
  return LastPlayerCell->CellKey;
}

std::optional<CellKey> NewMapManager::GetCellKeyFromPosition(std::string_view scene, glm::vec2 position) const {
  const std::optional<ZoneKey> key = ZoneKey::Of(scene);
  if (!key) return {};
  for (const CellData* cell : CellsOf(*key))
    if (cell->Holds(position)) return cell->CellKey;
  return {};
}

std::optional<CellKey> NewMapManager::GetCellKeyFromPosition(glm::vec2 position) const {
  // Searches the default map, whichever one is current. A pit reaches 3 into the row below, so
  // cells of two rooms can hold the same place; the first in Cells is returned.
  const MapData* map = FindMap(DefaultMapID);
  if (!CurrentMap || !map) return {};
  for (const auto& cell : map->Cells)
    if (cell->Holds(position)) return cell->CellKey;
  return {};
}

std::optional<EditorMapCellData::CellType> NewMapManager::GetCellType(CellKey key) const {
  // The base cell answers, even if a revealed secret shows another type there; GetAllMarks does
  // take secrets into account.
  const CellData* cell = CurrentMap ? CurrentMap->Find(key) : nullptr;
  if (!cell) return {};
  return cell->Type;
}

std::vector<const CellData*> NewMapManager::GetAllRevealedCells(const std::string& mapId) const {
  return GetAllRevealedCells(FindMap(mapId));
}

// If several revealed secrets change the cell, the first one is shown.
static const CellData* AsShown(const MapData& map, const CellData& cell) {
  for (const auto& [id, secret] : map.Secrets)
    if (const auto other = secret.Cells.find(cell.CellKey); secret.Revealed && other != secret.Cells.end())
      return other->second.get();
  return &cell;
}

std::vector<const CellData*> NewMapManager::GetAllRevealedCells(const MapData* map) {
  std::vector<const CellData*> cells;
  if (!map) return cells;
  // The base cell's flag decides. The version that a secret puts in its place has a Revealed of
  // its own, which the reveal methods leave false, so don't test it on the result.
  for (const auto& cell : map->Cells)
    if (cell->Revealed) cells.push_back(AsShown(*map, *cell));
  return cells;
}

// ---- revealing

void NewMapManager::RevealCellInPosition(glm::vec2 position) {
  bool isNew = false;
  // There is no break after a hit: a pit may overlap a cell that only a secret has. Then both are
  // revealed, and the last one becomes LastPlayerCell.
  for (CellData* cell : CellsOf(CurrentScene)) {
    if (!cell->Holds(position)) continue;
    // exchange returns the old flag, so isNew tells whether a hidden cell was opened; in known
    // cells the achievement isn't checked again.
    isNew |= !std::exchange(cell->Revealed, true);
    LastPlayerCell = cell;
  }
  if (isNew) Core::AchievementsManager->CheckProgressToAC46();
}

void NewMapManager::RevealCellInCurrentPlayerPosition() {
  if (Core::Logic->Zerizazu) RevealCellInPosition(Core::Logic->Zerizazu->Position());
}

// Reveals the cells of the current map for which holds returns true, and checks the achievement
// once at the end, not per cell.
template <class F>
void NewMapManager::RevealWhere(F holds) {
  if (!CurrentMap) return;
  for (const auto& cell : CurrentMap->Cells)
    if (holds(*cell)) cell->Revealed = true;
  Core::AchievementsManager->CheckProgressToAC46();
}

void NewMapManager::RevealAllMap() {
  RevealWhere([](const CellData&) { return true; });
}
void NewMapManager::RevealAllNGMap() {
  // Leaves the cells that exist only in a new game plus hidden.
  RevealWhere([](const CellData& cell) { return !cell.NGPlus; });
}
void NewMapManager::RevealAllDistrict(const std::string& district) {
  RevealWhere([&](const CellData& cell) { return cell.ZoneId.District == district; });
}
void NewMapManager::RevealAllZone(const std::string& district, const std::string& zone) {
  RevealWhere([&](const CellData& cell) { return cell.ZoneId.District == district && cell.ZoneId.Zone == zone; });
}

// ---- secrets

bool NewMapManager::SetSecret(const std::string& mapId, const std::string& secretId, bool enabled) {
  MapData* map = FindMap(mapId);
  if (!map) return false;
  const auto secret = map->Secrets.find(secretId);
  // True only if the state changed: enabling a hidden secret gives true, enabling it again false.
  return secret != map->Secrets.end() && std::exchange(secret->second.Revealed, enabled) != enabled;
}

std::vector<const SecretData*> NewMapManager::GetAllSecrets() const {
  std::vector<const SecretData*> secrets;
  if (CurrentMap)
    for (const auto& [id, secret] : CurrentMap->Secrets) secrets.push_back(&secret);
  return secrets;
}

std::vector<CellKey> NewMapManager::GetAllRevealSecretsCells() const {
  std::vector<CellKey> keys;
  for (const SecretData* secret : GetAllSecrets())
    if (secret->Revealed)
      for (const auto& [key, cell] : secret->Cells) keys.push_back(key);
  return keys;
}

// ---- marks

bool NewMapManager::CanAddMark(CellKey key) const {
  const CellData* cell = CurrentMap ? CurrentMap->Find(key) : nullptr;
  // Only Normal cells are free for new marks, as MarkOf gives the other types a mark of their own.
  // An old mark has to be removed first.
  return cell && cell->Revealed && cell->Type == EditorMapCellData::CellType::Normal && !GetMarkOnCell(key);
}

bool NewMapManager::AddMarkOnCell(CellKey key, MarkType type) {
  return CanAddMark(key) && CurrentMap->Marks.emplace(key, type).second;
}

bool NewMapManager::RemoveMarkOnCell(CellKey key) { return CurrentMap && CurrentMap->Marks.erase(key) > 0; }

bool NewMapManager::IsMarkOnCell(CellKey key) const {
  const std::optional<MarkType> mark = GetMarkOnCell(key);
  // False for a mark in MarkPrivate, though that one still keeps CanAddMark from allowing another.
  return mark && !std::ranges::count(MapData::MarkPrivate, *mark);
}

std::optional<MapData::MarkType> NewMapManager::GetMarkOnCell(CellKey key) const {
  // Knows only the stored marks; those for guilt and cell types arise in GetAllMarks.
  if (!CurrentMap || !CurrentMap->Marks.contains(key)) return {};
  return CurrentMap->Marks.at(key);
}

// Collects guilt, then cell types, then stored marks: a revealed PrieDieu with a guilt drop gives
// Guilt, PrieDieu.
std::map<CellKey, std::vector<MapData::MarkType>> NewMapManager::GetAllMarks() const {
  std::map<CellKey, std::vector<MarkType>> marks;
  if (!CurrentMap) return marks;
  // This pass must come first, since its assignment replaces the whole list; it also leaves one
  // Guilt for two drops in a cell. A drop without a cell makes this query reset the guilt, so it
  // can change GuiltManager.
  for (const GuiltManager::GuiltDrop& drop : Core::GuiltManager->GetAllCurrentMapDrops()) {  // a copy of the list
    if (drop.cellKey)
      marks[*drop.cellKey] = {MarkType::Guilt};
    else
      Core::GuiltManager->ResetGuilt(true);
  }
  // A revealed secret's type replaces the base type: a Normal cell that it turns into a Teleport
  // gets that mark, but only once the base cell is revealed.
  std::map<CellKey, EditorMapCellData::CellType> secretTypes;
  for (const auto& [id, secret] : CurrentMap->Secrets)
    if (secret.Revealed)
      for (const auto& [key, cell] : secret.Cells) secretTypes[key] = cell->Type;
  for (const auto& cell : CurrentMap->Cells) {
    const auto secret = secretTypes.find(cell->CellKey);
    const std::optional<MarkType> mark = MapData::MarkOf(secret == secretTypes.end() ? cell->Type : secret->second);
    if (cell->Revealed && mark) marks[cell->CellKey].push_back(*mark);
  }
  for (const auto& [key, mark] : CurrentMap->Marks) marks[key].push_back(mark);
  return marks;
}

// ---- completion

static bool InNewGamePlus() { return Core::GameModeManager->IsCurrentMode(GameModeManager::GAME_MODES::NEW_GAME_PLUS); }

int NewMapManager::GetTotalCells() const {
  if (!CurrentMap) return 0;
  const bool firstGame = Core::GameModeManager->IsCurrentMode(GameModeManager::GAME_MODES::NEW_GAME);
  return int(std::ranges::count_if(CurrentMap->Cells, [firstGame](const auto& cell) {
    return !cell->IgnoredForMapPercentage && !(firstGame && cell->NGPlus);
  }));
}

// A share from 0 to 1, in spite of the name: 4 of 10 counted cells give 0.4. It covers either the
// normal or the new game plus cells, and is 0 if there are none.
float NewMapManager::GetCellPercentage(bool forNgPlus) const {
  int all = 0, revealed = 0;
  if (CurrentMap)
    for (const auto& cell : CurrentMap->Cells) {
      if (cell->NGPlus != forNgPlus || cell->IgnoredForMapPercentage) continue;
      ++all, revealed += cell->Revealed;
    }
  return all ? float(revealed) / float(all) : 0;
}

float NewMapManager::GetPercentageCompletition() const {
  // Scales a share to its part of the total, so half of the normal cells bring half of Map's
  // value. New game plus adds its own part on top.
  const auto weight = [](PercentageType type) { return GameConstants::PercentageValues.at(type); };
  const float story = GetCellPercentage(false) * weight(PercentageType::Map);
  return InNewGamePlus() ? story + GetCellPercentage(true) * weight(PercentageType::Map_NgPlus) : story;
}

std::vector<const CellData*> NewMapManager::GetUnrevealedCellsForCompletion() const {
  std::vector<const CellData*> cells;
  if (CurrentMap)
    for (const auto& cell : CurrentMap->Cells)
      if (!cell->Revealed && !cell->IgnoredForMapPercentage && cell->NGPlus == InNewGamePlus())
        cells.push_back(cell.get());
  return cells;
}

// ---- saving

std::unique_ptr<PersistentData> NewMapManager::GetCurrentPersistentState(const std::string&, bool) {
  auto data = std::make_unique<NewMapPersistenceData>();
  data->currentMapId = GetCurrentMap();
  // Writes all maps, not just the current one; a map without progress gets an entry with empty
  // lists.
  for (const auto& [id, map] : Maps) {
    NewMapPersistenceDataItem& saved = data->Maps[id];
    for (const auto& cell : map->Cells)
      if (cell->Revealed) saved.RevealedCells.push_back(cell->CellKey);
    for (const auto& [name, secret] : map->Secrets)
      if (secret.Revealed) saved.Secrets.push_back(name);
    for (const auto& [key, mark] : map->Marks) saved.Marks.push_back({key, mark});
  }
  return data;
}

static void LogLostFromMap(const std::string& what) { Log::Error("*** MAP Persistence: " + what); }

void NewMapManager::SetCurrentPersistentState(const PersistentData& data, bool, const std::string&) {
  // A record of another type throws std::bad_cast here, before anything is wiped.
  const auto& record = dynamic_cast<const NewMapPersistenceData&>(data);
  // Covers the maps that the record lacks as well, or progress from the game played before would
  // remain on them.
  for (const auto& [id, map] : Maps) {
    for (const auto& cell : map->Cells) cell->Revealed = false;
    for (auto& [name, secret] : map->Secrets) secret.Revealed = false;
    map->Marks.clear();
  }
  // savedId and target can name different maps. Both callers make sure that the record has
  // savedId, so at doesn't throw.
  const auto pass = [&record](const std::string& savedId, MapData& target) {
    const NewMapPersistenceDataItem& saved = record.Maps.at(savedId);
    PassRevealedCells(saved, savedId, target);
    PassRevealedSecrets(saved, savedId, target);
    PassMarks(saved, target);
  };
  for (const auto& [id, saved] : record.Maps) {
    if (MapData* map = FindMap(id))
      pass(id, *map);
    else
      LogLostFromMap("Map " + id + " not found");
  }

  const std::string& playedOn = record.currentMapId;
  CurrentMap = playedOn.empty() ? nullptr : PlayedMap();
  // Progress saved on a map without the ending is applied again, to the played map. Its cells and
  // secrets add to those that the loop revealed there, while its marks replace the others, because
  // PassMarks clears first.
  const bool onOlderMap = !playedOn.ends_with(kPlayedMapEnding) && FindMap(playedOn) && record.Maps.contains(playedOn);
  if (CurrentMap && onOlderMap) pass(playedOn, *CurrentMap);
}

void NewMapManager::PassRevealedCells(const NewMapPersistenceDataItem& saved, const std::string& savedId,
                                      MapData& target) {
  // A key that the map lacks is logged and skipped. The next save drops it, as that lists only
  // existing cells.
  for (const CellKey key : saved.RevealedCells) {
    if (CellData* cell = target.Find(key))
      cell->Revealed = true;
    else
      LogLostFromMap("Cell Key " + key.ToString() + " not found in map " + savedId);
  }
}

void NewMapManager::PassRevealedSecrets(const NewMapPersistenceDataItem& saved, const std::string& savedId,
                                        MapData& target) {
  for (const std::string& id : saved.Secrets) {
    if (const auto secret = target.Secrets.find(id); secret != target.Secrets.end())
      secret->second.Revealed = true;
    else
      LogLostFromMap("Secret " + id + " not found in map " + savedId);
  }
}

void NewMapManager::PassMarks(const NewMapPersistenceDataItem& saved, MapData& target) {
  target.Marks.clear();
  // Of two marks with the same key, the later one stays.
  for (const SavedMark& mark : saved.Marks) target.Marks[mark.Key] = mark.Value;
}

// ---- for developers

void NewMapManager::OnGUI() {
  DebugResetLine();
  DebugDrawTextLine("NewMapManager -------------------------------------");
  if (!CurrentMap) return DebugDrawTextLine("  NO MAP");
  DebugDrawTextLine("--Current Map: " + CurrentMap->Name);
  DebugDrawTextLine("--Current SCENE: " + (CurrentScene.IsEmpty() ? "NONE" : CurrentScene.GetKey()));
  // May be a cell that the player has left, since RevealCellInPosition doesn't clear it where no
  // cell holds the position.
  if (const CellData* cell = LastPlayerCell) {
    DebugDrawTextLine("--Current CELL  X:" + std::to_string(cell->CellKey.X) +
                      "   Y:" + std::to_string(cell->CellKey.Y));
    DebugDrawTextLine("    TYPE:" + std::string(engine::NameOf(cell->Type)));
  } else {
    DebugDrawTextLine("--Current CELL: NONE");
  }
  DebugDrawTextLine("--Number of revealed: " + std::to_string(GetAllRevealedCells().size()));
  DebugDrawTextLine("--Secrets");
  for (const auto& [name, secret] : CurrentMap->Secrets)
    DebugDrawTextLine("    " + name + ": " + (secret.Revealed ? "True" : "False"));
}
