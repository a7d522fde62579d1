#pragma once
#include "core/GameSystem.h"
#include "map/MapData.h"

class Level;

// The cells of the world map, and which of them the player has seen.
class NewMapManager : public GameSystem {
 public:
  ZoneKey CurrentScene;      // empty in a level that is on no map
  ZoneKey CurrentSafeScene;  // where the player last came into a zone that has a name

  void RevealCellInPosition(glm::vec2 position);
  std::optional<CellKey> GetPlayerCell() const;  // where the player was seen last
  std::optional<CellKey> GetCellKeyFromPosition(std::string_view scene, glm::vec2 position) const;
  std::optional<CellKey> GetCellKeyFromPosition(glm::vec2 position) const;  // in whatever level
  float GetCellPercentage(bool forNgPlus) const;                            // the share that is revealed, from 0 to 1
  float GetPercentageCompletition() const;
  bool ZoneHasName(const ZoneKey& sceneKey) const;  // the term Map/D01_Z01

  void Initialize() override;

 private:
  static constexpr std::string_view MAP_DIRECTORY = "New Maps/";

  void LoadAllMaps();
  void OnLevelLoaded(Level* oldLevel, Level* newLevel);
  const std::vector<CellData*>& CellsOf(const ZoneKey& scene) const;  // on the current map

  std::vector<std::unique_ptr<MapData>> Maps;
  engine::Ref<MapData> CurrentMap;
  engine::Ref<CellData> LastPlayerCell;
};
