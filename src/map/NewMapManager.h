#pragma once
#include "core/GameSystem.h"
#include "core/PersistentInterface.h"
#include "map/MapData.h"

class Level;

// Owns the world map: which cells the player has seen, the secrets and marks on them, and the names of the zones.
// Without a current map every query answers nothing and nothing is revealed.
class NewMapManager : public GameSystem, public PersistentInterface {
 public:
  using MarkType = MapData::MarkType;
  static constexpr std::string_view PERSITENT_ID = "ID_NEW_MAPS";

  struct SavedMark {
    RECORD(SavedMark)
    CellKey Key;
    MarkType Value = MarkType::Question;
  };
  struct NewMapPersistenceDataItem {
    RECORD(NewMapPersistenceDataItem)
    std::vector<CellKey> RevealedCells;
    std::vector<std::string> Secrets;
    std::vector<SavedMark> Marks;
  };
  struct NewMapPersistenceData : PersistentData {
    DESCRIBED(NewMapPersistenceData, PersistentData)
    NewMapPersistenceData() : PersistentData(std::string(PERSITENT_ID)) {}
    std::string currentMapId;
    std::map<std::string, NewMapPersistenceDataItem> Maps;
  };

  ZoneKey CurrentScene;      // empty in a level that is not named like "D01Z02S01"
  ZoneKey CurrentSafeScene;  // the level in which a zone's name was shown last; a save slot is labelled with it
  std::string DefaultMapID;

  // ---- maps, by their ids
  std::vector<std::string> GetAllMaps() const;
  std::string GetCurrentMap() const { return CurrentMap ? CurrentMap->Name : ""; }
  bool SetCurrentMap(const std::string& mapId);
  MapData* DEBUG_GetCurrentMap() const { return CurrentMap; }

  // ---- cells
  std::optional<CellKey> GetPlayerCell() const;  // the cell that was revealed by position last
  std::optional<CellKey> GetCellKeyFromPosition(std::string_view scene, glm::vec2 position) const;
  std::optional<CellKey> GetCellKeyFromPosition(glm::vec2 position) const;  // in any level
  std::optional<EditorMapCellData::CellType> GetCellType(CellKey key) const;
  // To be drawn: where a revealed secret has a version of a cell, that one is listed.
  std::vector<const CellData*> GetAllRevealedCells() const { return GetAllRevealedCells(CurrentMap.Get()); }
  std::vector<const CellData*> GetAllRevealedCells(const std::string& mapId) const;
  static std::vector<const CellData*> GetAllRevealedCells(const MapData* map);

  // ---- revealing
  void RevealCellInPosition(glm::vec2 position);  // of the current level; MapShow calls it as he walks
  void RevealCellInCurrentPlayerPosition();
  void RevealAllMap();
  void RevealAllNGMap();  // all but the cells of a new game plus
  void RevealAllDistrict(const std::string& district);
  void RevealAllZone(const std::string& district, const std::string& zone);

  // ---- secrets; setting one answers whether that changed it
  bool SetSecret(const std::string& secretId, bool enable) { return SetSecret(GetCurrentMap(), secretId, enable); }
  bool SetSecret(const std::string& mapId, const std::string& secretId, bool enabled);
  std::vector<const SecretData*> GetAllSecrets() const;
  std::vector<CellKey> GetAllRevealSecretsCells() const;

  // ---- marks; a cell takes one
  bool CanAddMark(CellKey key) const;
  bool AddMarkOnCell(CellKey key, MarkType type);
  bool RemoveMarkOnCell(CellKey key);
  bool IsMarkOnCell(CellKey key) const;  // one of the player's kinds
  std::optional<MarkType> GetMarkOnCell(CellKey key) const;
  // For each cell: guilt, the mark of its type, the player's mark. A guilt drop without a cell resets the guilt.
  std::map<CellKey, std::vector<MarkType>> GetAllMarks() const;

  // ---- completion
  int GetTotalCells() const;
  float GetCellPercentage(bool forNgPlus) const;  // the share that is revealed, from 0 to 1
  float GetPercentageCompletition() const;
  std::vector<const CellData*> GetUnrevealedCellsForCompletion() const;

  // ---- names, in the player's language
  static bool GetZoneKeyFromBundleName(std::string_view bundle, ZoneKey& zoneKey);
  std::string GetZoneName(const ZoneKey& sceneKey) const;
  std::string GetCurrentZoneName() const { return GetZoneName(CurrentScene); }
  std::string GetZoneNameFromBundle(std::string_view bundle) const;
  std::string GetDistrictName(const std::string& district) const;
  std::string GetCurrentDistrictName() const { return GetDistrictName(CurrentScene.District); }
  bool ZoneHasName(const ZoneKey& sceneKey) const;
  bool CanShowMapInCurrentZone() const { return ZonesLocalization.contains(CurrentScene.GetLocalizationKey()); }
  static void DisplayZoneName(const std::string& zone);
  void DisplayZoneName() const;  // of the current zone, which counts as discovered
  void AddProgressToAC21(const ZoneKey& zone) const;

  void Initialize() override;
  void AllInitialized() override;
  void Dispose() override;
  void OnGUI() override;

  std::string GetPersistenID() const override { return std::string(PERSITENT_ID); }
  int GetOrder() const override { return -10; }
  std::unique_ptr<PersistentData> GetCurrentPersistentState(const std::string& dataPath, bool fullSave) override;
  void SetCurrentPersistentState(const PersistentData& data, bool isloading, const std::string& dataPath) override;
  void ResetPersistence() override { LoadAllMaps(); }

 private:
  static constexpr int TOTAL_NUMBER_OF_ZONES_FOR_AC21 = 23;
  static constexpr std::string_view MAP_DIRECTORY = "New Maps/", AC21_CONFIG_PATH = "New Maps/ZonesAC21";
  static constexpr std::string_view kPlayedMapEnding = "DLC3";  // the game is played on the first map whose id ends so

  void LoadAllMaps();
  MapData* FindMap(const std::string& mapId) const;
  MapData* PlayedMap() const;
  const std::vector<CellData*>& CellsOf(const ZoneKey& scene) const;  // on the current map
  template <class F>
  void RevealWhere(F holds);
  void OnLevelLoaded(Level* oldLevel, Level* newLevel);
  void CreateLocaliztionDicts();
  void OnLocalizationChange();
  static void PassRevealedCells(const NewMapPersistenceDataItem& saved, const std::string& savedId, MapData& target);
  static void PassRevealedSecrets(const NewMapPersistenceDataItem& saved, const std::string& savedId, MapData& target);
  static void PassMarks(const NewMapPersistenceDataItem& saved, MapData& target);

  std::map<std::string, std::unique_ptr<MapData>> Maps;
  engine::Ref<MapData> CurrentMap;
  engine::Ref<CellData> LastPlayerCell;
  std::map<std::string, std::string> DistrictLocalization, ZonesLocalization;  // by "D01" and by "D01_Z02"
  std::string CurrentLanguage;
  engine::Ref<ZonesAC21> ZonesForAC21;
};
