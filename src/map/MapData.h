#pragma once
#include <map>
#include <memory>
#include <optional>

#include "engine/content/Assets.h"
#include "engine/math/Rect.h"
#include "levels/CellKey.h"

// One level by the parts of its name: "D01", "Z02", "S01".
struct ZoneKey {
  RECORD(ZoneKey)
  std::string District, Zone, Scene;

  static std::optional<ZoneKey> Of(std::string_view levelName);  // nothing for one that is called otherwise
  std::string GetLevelName() const { return District + Zone + Scene; }
  std::string GetLocalizationKey() const { return District + "_" + Zone; }  // of the zone's name
  bool IsEmpty() const { return District.empty() || Zone.empty() || Scene.empty(); }
  auto operator<=>(const ZoneKey&) const = default;
};

// A cell as it was authored: which part of which level it shows.
struct EditorMapCellData {
  RECORD(EditorMapCellData)
  enum class CellType {
    Normal,
    PrieDieu,
    Teleport,
    SwordGrade,
    Doruvez,
    Vazirodu,
    Confessor,
    FountainFlask,
    VevidaPortal
  };
  enum class CellSide { North, South, West, East };

  CellKey key;
  std::string level;
  glm::vec2 at{0}, size{20, 11.25f};  // of the world, from its lower left corner
  CellType Type = CellType::Normal;
  std::vector<CellSide> Walls, Doors;
  bool NGPlus = false;  // only there in a new game plus
  bool IgnoredForMapPercentage = false;
};

// A map, called like its file in content/data/New Maps. Its secrets are other versions of some cells.
class EditorMapData : public engine::DataAsset {
  DESCRIBED(EditorMapData, engine::DataAsset)
  std::vector<EditorMapCellData> Cells;
  std::map<std::string, std::vector<EditorMapCellData>> Secrets;
};

// A cell of the running game.
struct CellData : engine::Referable {
  explicit CellData(const EditorMapCellData& authored);
  const EditorMapCellData& cell;
  const ZoneKey ZoneId;
  bool Revealed = false;

  CellKey Key() const { return cell.key; }
  bool Holds(glm::vec2 place) const;  // its left and lower edges, but not the others
};

struct SecretData {
  std::map<CellKey, std::unique_ptr<CellData>> Cells;
  bool Revealed = false;
};

struct MapData : engine::Referable {
  explicit MapData(const EditorMapData& authored);

  const std::string Name;
  std::vector<std::unique_ptr<CellData>> Cells;
  std::map<std::string, SecretData> Secrets;
  std::map<ZoneKey, std::vector<CellData*>> CellsByZone;  // of one level each
  std::map<CellKey, CellData*> CellsByCellKey;
};
