#pragma once
#include <map>

#include "core/GameSystem.h"
#include "core/PersistentInterface.h"
#include "map/earlier/DataMapReveal.h"

class Level;

// The earlier map, in which each zone was a picture that the player uncovered by walking; NewMapManager has taken its
// place. It is given no zones. It only passes the revealed zones of an old save on to NewMapManager, and reports a
// newly entered zone to AchievementsManager. src/ui/earlier has its screen.
class MapManager : public GameSystem, public PersistentInterface {
 public:
  using DataMapReveal = ::DataMapReveal;
  using MapElementType = DataMapReveal::MapElementType;
  static constexpr std::string_view PERSITENT_ID = "ID_MAPS";

  struct MapPersistenceDataElements {
    RECORD(MapPersistenceDataElements)
    glm::vec3 pos{0};
    MapElementType element = MapElementType::Reclinatory;
    bool activatedOrOpen = false;
  };
  struct MapPersistenceDataItem {
    RECORD(MapPersistenceDataItem)
    std::string filename;
    std::map<std::string, MapPersistenceDataElements> elements;
  };
  struct MapPersistenceData : PersistentData {
    DESCRIBED(MapPersistenceData, PersistentData)
    MapPersistenceData() : PersistentData(std::string(PERSITENT_ID)) {}
    std::map<std::string, MapPersistenceDataItem> reveal;  // by "D01_Z02"; only old saves have any
  };

  std::string CurrentDomain, CurrentZone;  // "D01" and "Z02"; empty in a level that is not named so
  glm::vec3 playerMapOffset{0};
  std::map<std::string, DataMapReveal> mapReveal;  // by "D01_Z02"

  // ---- names; it has none, so a level with a zone gives an error text
  static bool GetDomainAndZoneFromBundleName(std::string_view bundle, std::string& domain, std::string& zone);
  static std::string GetDictKey(const std::string& domain, const std::string& zone) { return domain + "_" + zone; }
  std::string GetZoneName(const std::string& domain, const std::string& zone) const;
  std::string GetZoneNameFromBundle(std::string_view bundle) const;
  std::string GetDomainName(const std::string& domain) const;
  std::string GetCurrentDomainName() const { return GetDomainName(CurrentDomain); }
  std::string GetCurrentZoneName() const { return GetZoneName(CurrentDomain, CurrentZone); }

  // ---- zones
  std::vector<std::string> GetZonesList() const;
  DataMapReveal* GetZone(const std::string& key);
  DataMapReveal* GetZone(const std::string& domain, const std::string& zone) {
    return GetZone(GetDictKey(domain, zone));
  }
  DataMapReveal* GetCurrentZone() { return GetZone(CurrentDomain, CurrentZone); }
  DataMapReveal* GetNearestZone(glm::vec2 mapPos);
  bool DigCurrentMask(const glm::vec3& worldPosition, bool forceUpdate);  // whether a cell was uncovered
  void DEBUG_RevealAllMaps(int numberOfReveals);
  void LoadAllMaps() {}
  void DisplayZoneName(const std::string&) {}

  void Initialize() override;
  void AllInitialized() override;
  void Dispose() override;

  std::string GetPersistenID() const override { return std::string(PERSITENT_ID); }
  int GetOrder() const override { return 10; }  // after the new map, which it adds to
  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string& dataPath) override;
  void ResetPersistence() override { playerMapOffset = glm::vec3(0); }

 private:
  void OnBeforeLevelLoad(Level* oldLevel, Level* newLevel);
  void OnLevelLoaded(Level* oldLevel, Level* newLevel);
  void OnLocalizationChange();
  template <class T>
  void FillSceneCacheObject(MapElementType kind);

  std::map<std::string, std::string> domainLocalization, zonesLocalization;
  std::string currentLanguage;
  DataMapReveal::SceneObjects cacheObjects;
};
