/*
 * Builds a map of the running game from the authored one and finds its cells by key or place.
 * Cells owns the base cells; the lists by zone and by key point to the same objects, so all three
 * must change together. The versions that secrets show are separate cells, owned by their
 * SecretData and not reached through Find.
 */
#include "map/MapData.h"

CellData::CellData(::CellKey key, const EditorMapCellData& authored)
    : Type(authored.Type),
      CellKey(key),
      Bounding(authored.CalculatedWorldBounding),
      ZoneId(authored.ZoneId),
      NGPlus(authored.NGPlus),
      IgnoredForMapPercentage(authored.IgnoredForMapPercentage),
      Walls(authored.CalculateWalls),
      Doors(authored.Doors) {}

bool CellData::Holds(glm::vec2 place) const {
  return place.x >= Bounding.low.x && place.y >= Bounding.low.y && place.x < Bounding.high.x &&
         place.y < Bounding.high.y;
}

MapData::MapData(const EditorMapData& authored) : Name(authored.Name()) {
  const EditorMapCellGrid grid = authored.Cells();
  for (const auto& [key, one] : grid.CellsDict) {
    CellData* cell = Cells.emplace_back(std::make_unique<CellData>(key, one)).get();
    CellsByZone[cell->ZoneId].push_back(cell);
    CellsByCellKey[key] = cell;
  }
  for (const auto& [id, changed] : authored.Secrets()) {
    SecretData& secret = Secrets[id];
    secret.Name = id;
    for (const auto& [key, one] : changed.CellsDict) secret.Cells[key] = std::make_unique<CellData>(key, one);
  }
}

CellData* MapData::Find(CellKey key) const {
  const auto found = CellsByCellKey.find(key);
  return found == CellsByCellKey.end() ? nullptr : found->second;
}

std::optional<MapData::MarkType> MapData::MarkOf(EditorMapCellData::CellType type) {
  using enum MarkType;
  // Indexed by CellType, so the entries must keep its order and a new type needs one here:
  // Teleport, 2, reads the third.
  constexpr std::optional<MarkType> kByCellType[] = {std::nullopt, PrieDieu,  Teleport,      SwordGrade,  Doruvez,
                                                     Vazirodu,     Confessor, FountainFlask, VevidaPortal};
  return kByCellType[size_t(type)];
}
