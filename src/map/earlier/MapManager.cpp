/*
 * Follows the player through the zones of the earlier map and uncovers their pictures. When a
 * level has loaded, its doors, altars, gates and teleports are cached and the current zone is set;
 * DigCurrentMask then uncovers the cells at a position and notes the cached objects that lie in
 * them. The cache and the offset belong to one level and are reset before the next is loaded.
 * Zones found in a saved state aren't restored here but revealed on the map of NewMapManager.
 */
#include "map/earlier/MapManager.h"

#include "core/LogicManager.h"
#include "core/util/Text.h"
#include "engine/texts/Texts.h"
#include "levels/LevelInitializer.h"
#include "levels/LevelManager.h"
#include "map/NewMapManager.h"
#include "persistence/PersistentManager.h"
#include "progression/AchievementsManager.h"
#include "world/interactables/Door.h"
#include "world/interactables/PrieDieu.h"
#include "world/interactables/Teleport.h"
#include "world/mechanisms/Gate.h"

DESCRIBE(MapManager::MapPersistenceDataElements, FIELDS(pos, element, activatedOrOpen))
DESCRIBE(MapManager::MapPersistenceDataItem, FIELDS(filename, elements))
DESCRIBE(MapManager::MapPersistenceData, FIELDS(reveal) SAVED_AS("Framework.Managers.MapManager+MapPersistenceData"))

void MapManager::Initialize() {
  engine::Texts::OnLanguageChanged.Add(this, &MapManager::OnLocalizationChange);
  LevelManager::OnLevelLoaded.Add(this, &MapManager::OnLevelLoaded);
  LevelManager::OnBeforeLevelLoad.Add(this, &MapManager::OnBeforeLevelLoad);
  // The event reports later changes, so the language in use at the start is taken up by a direct
  // call.
  OnLocalizationChange();
}

void MapManager::AllInitialized() { Core::Persistence->AddPersistentManager(*this); }

void MapManager::Dispose() {
  cacheObjects.clear();
  engine::Texts::OnLanguageChanged.Remove(this, &MapManager::OnLocalizationChange);
  LevelManager::OnLevelLoaded.Remove(this, &MapManager::OnLevelLoaded);
  LevelManager::OnBeforeLevelLoad.Remove(this, &MapManager::OnBeforeLevelLoad);
}

// ---- old saves

std::unique_ptr<PersistentData> MapManager::GetCurrentPersistentState(const std::string&, bool) {
  // The record goes out as constructed, with nothing of mapReveal copied into it.
  return std::make_unique<MapPersistenceData>();
}

void MapManager::SetCurrentPersistentState(const PersistentData& data, bool, const std::string&) {
  // A saved key such as "D01_Z02" is cut at its underscore into "D01" and "Z02", and that whole
  // zone is revealed, however little of it was uncovered. Keys with no underscore or more than one
  // are skipped. The cast is unchecked, so data has to be a MapPersistenceData.
  for (const auto& [key, zone] : static_cast<const MapPersistenceData&>(data).reveal)
    if (const size_t cut = key.find('_'); std::ranges::count(key, '_') == 1)
      Core::NewMapManager->RevealAllZone(key.substr(0, cut), key.substr(cut + 1));
}

// ---- following the player

void MapManager::OnBeforeLevelLoad(Level*, Level*) {
  // The cached objects belong to the level that is about to go, so they are dropped before it
  // does.
  cacheObjects.clear();
  playerMapOffset = glm::vec3(0);
}

template <class T>
void MapManager::FillSceneCacheObject(MapElementType kind) {
  for (T* object : engine::Scene::FindAll<T>()) {
    // The test is made at compile time because autoEnter is read from a Door and showOnMap from a
    // Teleport; the other kinds needn't have such fields. Doors that are entered by themselves and
    // teleports not meant for the map stay out of the cache.
    if constexpr (std::is_same_v<T, Door>)
      if (object->autoEnter) continue;
    if constexpr (std::is_same_v<T, Teleport>)
      if (!object->showOnMap) continue;
    cacheObjects.emplace_back(kind, object);
  }
}

void MapManager::OnLevelLoaded(Level* oldLevel, Level* newLevel) {
  cacheObjects.clear();
  FillSceneCacheObject<Door>(MapElementType::Door);
  FillSceneCacheObject<PrieDieu>(MapElementType::Reclinatory);
  FillSceneCacheObject<Gate>(MapElementType::Gate);
  FillSceneCacheObject<Teleport>(MapElementType::Teleport);
  if (!newLevel || newLevel->LevelName == "NONE") return;
  std::string domain, zone;
  const LevelInitializer* config = Core::Logic->CurrentLevelConfig;
  // The name is parsed first in this condition because that also fills domain and zone, which are
  // stored below whatever the other tests say. If it doesn't parse, both stay empty, so coming
  // back to the same zone later counts as a change.
  if (GetDomainAndZoneFromBundleName(newLevel->LevelName, domain, zone) && config && config->ShowZoneTitle(oldLevel) &&
      domain + zone != CurrentDomain + CurrentZone)
    Core::AchievementsManager->AddProgressToAC21(domain, zone);
  CurrentDomain = domain;
  CurrentZone = zone;
}

// ---- names

void MapManager::OnLocalizationChange() {
  const std::string& language = engine::Texts::Current().name;
  if (currentLanguage == language) return;
  if (!currentLanguage.empty()) Log::Debug("MapManager", "Language change, localize items to: " + language);
  currentLanguage = language;
  domainLocalization.clear();
  zonesLocalization.clear();
}

bool MapManager::GetDomainAndZoneFromBundleName(std::string_view bundle, std::string& domain, std::string& zone) {
  ZoneKey key;
  // On failure domain and zone are left untouched, so callers have to check the result or start
  // with empty strings.
  if (!NewMapManager::GetZoneKeyFromBundleName(bundle, key)) return false;
  domain = key.District;
  zone = key.Zone;
  return true;
}

std::string MapManager::GetZoneName(const std::string& domain, const std::string& zone) const {
  const std::string key = GetDictKey(domain, zone);
  const auto found = zonesLocalization.find(key);
  if (found == zonesLocalization.end()) return "![ERROR NO KEY " + key + "]";
  return IsBlank(found->second) ? "[!ERROR NO ZONE NAME " + key + "]" : found->second;
}

std::string MapManager::GetZoneNameFromBundle(std::string_view bundle) const {
  std::string domain, zone;
  return GetDomainAndZoneFromBundleName(bundle, domain, zone) ? GetZoneName(domain, zone) : "";
}

std::string MapManager::GetDomainName(const std::string& domain) const {
  const auto found = domainLocalization.find(domain);
  return found == domainLocalization.end() ? "![NO_LOC_" + domain + "]" : found->second;
}

// ---- zones

std::vector<std::string> MapManager::GetZonesList() const {
  std::vector<std::string> keys;
  for (const auto& [key, zone] : mapReveal) keys.push_back(key);
  return keys;
}

DataMapReveal* MapManager::GetZone(const std::string& key) {
  const auto found = mapReveal.find(key);
  // The pointer leads into mapReveal itself, so changes made through it are kept; an unknown key
  // gives null.
  return found == mapReveal.end() ? nullptr : &found->second;
}

DataMapReveal* MapManager::GetNearestZone(glm::vec2 mapPos) {
  const auto distance = [mapPos](const DataMapReveal& zone) { return glm::distance(zone.GetWorldPosition2(), mapPos); };
  DataMapReveal* nearest = nullptr;
  // Distance decides just between zones that have a cell at this point. If two such zones have
  // their centres 10 and 40 away, the first is taken; on a tie the one with the lower key stays.
  // Without a matching cell the result is null, however near a zone may be.
  for (auto& [key, zone] : mapReveal)
    if (zone.CellContainsMapPos(mapPos) && (!nearest || distance(zone) < distance(*nearest))) nearest = &zone;
  return nearest;
}

bool MapManager::DigCurrentMask(const glm::vec3& worldPosition, bool forceUpdate) {
  DataMapReveal* zone = GetCurrentZone();
  if (!zone) return false;
  bool dug = false;
  // Cells crawled before are left out unless forceUpdate is set, so walking about in a known cell
  // copies no pixels and builds no new mask.
  for (const DataMapCell* cell : zone->MarkAndGetMapCellFromWorld(worldPosition + playerMapOffset, forceUpdate)) {
    if (!zone->Uncover(*cell)) {
      Log::Error("*** DigCurrentMask texture asking outside bounds: " + zone->domain + zone->zone);
      // One cell that can't be uncovered doesn't stop the others, but its objects aren't noted and
      // it doesn't count as dug.
      continue;
    }
    zone->CheckNewElements(cell->worldBounds, cacheObjects);
    dug = true;
  }
  if (dug) zone->updated = zone->updatedAnyTime = true;
  // This runs even if nothing was dug, so a gate opened in a cell uncovered long ago still changes
  // its state on the map.
  zone->UpdateElementsStatus();
  return dug;
}

void MapManager::DEBUG_RevealAllMaps(int numberOfReveals) {
  for (auto& [key, zone] : mapReveal) {
    zone.UncoverAll();
    zone.elements.clear();
    // Fills each zone with made-up doors under numbered ids: with 3 reveals, zone "D01Z02" gets
    // "D01Z02_0" to "D01Z02_2", all at the position zero. The real elements were cleared above,
    // and with 0 reveals none remain.
    for (int i = 0; i < numberOfReveals; ++i)
      zone.elements[zone.domain + zone.zone + "_" + std::to_string(i)].element = MapElementType::Door;
    zone.updatedAnyTime = true;
  }
}
