#include "map/MapData.h"

DESCRIBE(CellKey, FIELDS(X, Y))
DESCRIBE(ZoneKey, FIELDS(District, Zone, Scene))
DESCRIBE(EditorMapCellData, FIELDS(key, level, at, size, Type, Walls, Doors, NGPlus, IgnoredForMapPercentage))
DESCRIBE(EditorMapData, FIELDS(Cells, Secrets))

std::optional<ZoneKey> ZoneKey::Of(std::string_view levelName) {
  constexpr std::string_view kPattern = "D00Z00S00";
  const auto fits = [](char letter, char wanted) {
    return wanted == '0' ? letter >= '0' && letter <= '9' : letter == wanted;
  };
  if (!std::ranges::equal(levelName, kPattern, fits)) return {};
  const auto part = [&](size_t from) { return std::string(levelName.substr(from, 3)); };
  return ZoneKey{part(0), part(3), part(6)};
}

CellData::CellData(const EditorMapCellData& authored)
    : cell(authored), ZoneId(ZoneKey::Of(authored.level).value_or(ZoneKey())) {}

bool CellData::Holds(glm::vec2 place) const {
  const glm::vec2 inside = place - cell.at;
  return inside.x >= 0 && inside.y >= 0 && inside.x < cell.size.x && inside.y < cell.size.y;
}

MapData::MapData(const EditorMapData& authored) : Name(authored.Name()) {
  for (const EditorMapCellData& one : authored.Cells) {
    CellData* cell = Cells.emplace_back(std::make_unique<CellData>(one)).get();
    CellsByZone[cell->ZoneId].push_back(cell);
    CellsByCellKey[cell->Key()] = cell;
  }
  for (const auto& [id, cells] : authored.Secrets)
    for (const EditorMapCellData& one : cells) Secrets[id].Cells[one.key] = std::make_unique<CellData>(one);
}
