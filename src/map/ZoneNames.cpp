// The part of NewMapManager that knows the names of districts and zones, and announces a zone that is entered.
#include <algorithm>

#include "core/Core.h"
#include "core/GameConstants.h"
#include "core/LogicManager.h"
#include "core/util/Text.h"
#include "engine/texts/Texts.h"
#include "levels/LevelInitializer.h"
#include "map/NewMapManager.h"
#include "progression/AchievementsManager.h"
#include "ui/UIController.h"

static bool IsNameless(const std::string& district) {
  return std::ranges::count(GameConstants::DistrictsWithoutName, district) > 0;
}

void NewMapManager::CreateLocaliztionDicts() {
  DistrictLocalization.clear();
  ZonesLocalization.clear();
  for (const std::string& scene : engine::Scenes::Build()) {
    // A scene's name may carry an ending after an underscore: "D01Z02S01_X" is cut to "D01Z02S01"
    // before it is parsed. Without an underscore, find gives npos and the whole name is kept.
    const std::optional<ZoneKey> key = ZoneKey::Of(scene.substr(0, scene.find('_')));
    if (!key || IsNameless(key->District)) continue;
    // The entries start blank and OnLocalizationChange fills in the texts. It looks up just the
    // keys that are here, so this has to run before it. Several scenes of one zone share an entry.
    DistrictLocalization.try_emplace(key->District);
    ZonesLocalization.try_emplace(key->GetLocalizationKey());
  }
}

void NewMapManager::OnLocalizationChange() {
  const std::string& language = engine::Texts::Current().name;
  if (language == CurrentLanguage) return;
  if (!CurrentLanguage.empty()) Log::Debug("MapManager", "Language change, localize items to: " + language);
  CurrentLanguage = language;
  for (auto* names : {&DistrictLocalization, &ZonesLocalization})
    for (auto& [key, name] : *names) {
      // The keys double as terms: "D01" asks for Map/D01 and "D01_Z02" for Map/D01_Z02. A missing
      // term leaves the entry as it was.
      const std::string term = "Map/" + key;
      if (const std::string* text = engine::Texts::Find(term))
        name = *text;
      else
        Log::Warning("Term " + term + " not found in Maps Localization");
    }
}

bool NewMapManager::GetZoneKeyFromBundleName(std::string_view bundle, ZoneKey& zoneKey) {
  const std::optional<ZoneKey> key = ZoneKey::Of(bundle);
  if (key) zoneKey = *key;
  return key.has_value();
}

// The result is empty just for a district without a name, which is what OnLevelLoaded tests for. A
// missing key or a blank text gives a bracketed message instead.
std::string NewMapManager::GetZoneName(const ZoneKey& sceneKey) const {
  if (IsNameless(sceneKey.District)) return "";
  const std::string key = sceneKey.GetLocalizationKey();
  const auto found = ZonesLocalization.find(key);
  if (found == ZonesLocalization.end()) return "![ERROR NO KEY " + key + "]";
  return IsBlank(found->second) ? "[!ERROR NO LOC FOR " + key + "]" : found->second;
}

std::string NewMapManager::GetZoneNameFromBundle(std::string_view bundle) const {
  const std::optional<ZoneKey> key = ZoneKey::Of(bundle);
  return key ? GetZoneName(*key) : "";
}

std::string NewMapManager::GetDistrictName(const std::string& district) const {
  if (IsNameless(district)) return "";
  const auto found = DistrictLocalization.find(district);
  return found == DistrictLocalization.end() ? "![NO_LOC_" + district + "]" : found->second;
}

bool NewMapManager::ZoneHasName(const ZoneKey& sceneKey) const {
  const auto found = ZonesLocalization.find(sceneKey.GetLocalizationKey());
  return found != ZonesLocalization.end() && !IsBlank(found->second);
}

void NewMapManager::OnLevelLoaded(Level* oldLevel, Level* newLevel) {
  if (newLevel->LevelName == "NONE") return;
  // The scene is replaced before the checks below, so the next level is compared with this one
  // even if no title is shown. From "D01Z02S01" to "D01Z02S03" the key stays "D01_Z02" and nothing
  // is announced. A level that doesn't parse empties the scene, so a return to the same zone
  // counts as entering it.
  const ZoneKey before = std::exchange(CurrentScene, ZoneKey::Of(newLevel->LevelName).value_or(ZoneKey()));
  if (CurrentScene.IsEmpty() || CurrentScene.GetLocalizationKey() == before.GetLocalizationKey()) return;
  const LevelInitializer* level = Core::Logic->CurrentLevelConfig;
  const bool forCutscene = Core::LevelManager->InCinematicsChangeLevel != LevelManager::CinematicsChangeLevel::No;
  if (!level || !level->ShowZoneTitle(oldLevel) || forCutscene || GetCurrentZoneName().empty()) return;
  CurrentSafeScene = CurrentScene;
  DisplayZoneName();
}

void NewMapManager::DisplayZoneName() const {
  AddProgressToAC21(CurrentScene);
  DisplayZoneName(GetCurrentZoneName());
}

void NewMapManager::DisplayZoneName(const std::string& zone) { UIController::instance->ShowAreaPopUp(zone, 3, false); }

void NewMapManager::AddProgressToAC21(const ZoneKey& zone) const {
  if (!ZonesForAC21 || !ZonesForAC21->AllowZoneForAc21(zone)) return;
  // The zone is passed on as "D01Z02", without an underscore, with a share of 100 / 23, about
  // 4.35.
  Core::AchievementsManager->CountZoneForAC21(zone.District + zone.Zone, 100.f / TOTAL_NUMBER_OF_ZONES_FOR_AC21, true);
  // The parish has fewer zones than that number, so their shares don't add up to 100.
  if (std::ranges::all_of(ZonesForAC21->ZonesConfig, [](const auto& one) {
        // An entry whose value is false or null doesn't hold the achievement back. The count above
        // comes first so that the zone just entered can be the last one needed.
        return !one.second || AchievementsManager::WasCountedForAC21(one.first);
      }))
    Core::AchievementsManager->GrantAchievement("AC21");
}
