#pragma once
#include <map>
#include <memory>
#include <optional>

#include "map/EditorMapData.h"

// A cell of the running game. Don't keep a plain pointer to one: a reset makes all maps anew.
struct CellData : engine::Referable {
  CellData(::CellKey key, const EditorMapCellData& authored);

  EditorMapCellData::CellType Type;
  ::CellKey CellKey;
  engine::Rect Bounding;  // in the world
  ZoneKey ZoneId;
  bool Revealed = false;
  bool NGPlus, IgnoredForMapPercentage;
  EditorMapCellData::Sides Walls, Doors;

  bool Holds(glm::vec2 place) const;  // the left and lower edges belong to the cell, the other two don't
};

// Other versions of some cells, which the map shows in their place once the secret is revealed.
struct SecretData {
  std::string Name;
  std::map<CellKey, std::unique_ptr<CellData>> Cells;
  bool Revealed = false;
};

// A map of the running game: its cells, which of them are revealed, and the marks that the player set.
struct MapData : engine::Referable {
  enum class MarkType {
    Teleport,
    SwordGrade,
    PrieDieu,
    Guilt,
    Cherub,
    Npc,
    Blue,
    Chest,
    Enemy,
    Green,
    Question,
    Red,
    Doruvez,
    Vazirodu,
    Confessor,
    FountainFlask,
    VevidaPortal
  };
  // The marks that the game sets. The player chooses among the others.
  static constexpr std::array MarkPrivate = {MarkType::Teleport,  MarkType::SwordGrade,    MarkType::PrieDieu,
                                             MarkType::Guilt,     MarkType::Vazirodu,      MarkType::Doruvez,
                                             MarkType::Confessor, MarkType::FountainFlask, MarkType::VevidaPortal};
  static std::optional<MarkType> MarkOf(EditorMapCellData::CellType type);  // a Normal cell has none

  explicit MapData(const EditorMapData& authored);

  const std::string Name;
  std::vector<std::unique_ptr<CellData>> Cells;
  std::map<std::string, SecretData> Secrets;
  std::map<ZoneKey, std::vector<CellData*>> CellsByZone;  // each list holds the cells of one level
  std::map<CellKey, CellData*> CellsByCellKey;
  std::map<CellKey, MarkType> Marks;

  CellData* Find(CellKey key) const;
};
