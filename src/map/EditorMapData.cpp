/*
 * Turns the letter drawings of rooms into map cells with walls, doors and bounds. MapRoom::AddTo
 * walks one drawing, has CellAt read each letter and its neighbours, and puts the result into a
 * grid keyed by column and row. EditorMapData::Cells does this for the plain rooms and adds the
 * cells that just a secret has, while Secrets compares both drawings of a room and keeps the
 * differences. Mistakes in the content are logged, and the rest is still loaded.
 */
#include "map/EditorMapData.h"

#include <algorithm>

#include "core/Log.h"
#include "core/util/Text.h"

DESCRIBE(CellKey, FIELDS(X, Y))
DESCRIBE(MapRoomShape, FIELDS(rows, doors))
DESCRIBE(MapRoom, FIELDS(corner, cells, secrets))
DESCRIBE(EditorMapData, FIELDS(rooms))
DESCRIBE(ZonesAC21, FIELDS(ZonesConfig))

namespace {
// CellAt uses a letter's position here as its CellType, so both lists must change together: S at 3
// is SwordGrade.
constexpr std::string_view kTypeLetters = ".ATSDVCFP";  // in the order of CellType
constexpr std::string_view kSideLetters = "NSWE";       // in the order of CellSide
// Also in the order of CellSide. y grows to the north, so North is (0, 1).
constexpr glm::ivec2 kSteps[] = {{0, 1}, {0, -1}, {-1, 0}, {1, 0}};
constexpr char kRock = '#', kUncounted = '?', kNewGamePlus = '+';

// Places outside the room count as rock.
char LetterAt(const MapRoomShape& shape, glm::ivec2 place) {
  if (place.x < 0 || place.y < 0 || size_t(place.y) >= shape.rows.size()) return kRock;
  // The file lists the top row first, while y counts from the bottom: of two rows, y = 0 reads
  // rows[1].
  const std::string& row = shape.rows[shape.rows.size() - 1 - size_t(place.y)];
  return size_t(place.x) < row.size() ? row[size_t(place.x)] : kRock;
}

glm::ivec2 SizeOf(const MapRoomShape& shape) {
  glm::ivec2 size(0, shape.rows.size());
  for (const std::string& row : shape.rows) size.x = std::max(size.x, int(row.size()));
  return size;
}

// A door lies in the last cell of its row or column.
bool HasDoor(const MapRoomShape& shape, glm::ivec2 place, size_t side) {
  const glm::ivec2 step = kSteps[side], size = SizeOf(shape);
  // Anything but rock further out means that the row or column goes on. In a row of four, E1 fits
  // only x = 3; from x = 2 the first step finds a cell.
  for (int far = 1; far < std::max(size.x, size.y); ++far)
    if (LetterAt(shape, place + step * far) != kRock) return false;
  return std::ranges::count(shape.doors, kSideLetters[side] + std::to_string(step.x ? place.y : place.x)) > 0;
}

EditorMapCellData CellAt(const MapRoomShape& shape, glm::ivec2 place) {
  const char letter = LetterAt(shape, place);
  EditorMapCellData cell;
  cell.NGPlus = letter == kNewGamePlus;
  cell.IgnoredForMapPercentage = letter == kUncounted;
  // The letters ? and + aren't in the list, so such cells keep the type Normal.
  if (const size_t type = kTypeLetters.find(letter); type != kTypeLetters.npos)
    cell.Type = EditorMapCellData::CellType(type);
  for (size_t side = 0; side < kSideLetters.size(); ++side) {
    cell.CalculateWalls[side] = LetterAt(shape, place + kSteps[side]) == kRock;
    cell.Doors[side] = HasDoor(shape, place, side);
  }
  return cell;
}
}  // namespace

void MapRoom::AddTo(EditorMapCellGrid& grid, const MapRoomShape& shape) const {
  const auto wrong = [this](const std::string& what) { Log::Error("content/data/" + path + ".json: " + what); };
  const std::optional<ZoneKey> level = ZoneKey::Of(Name());
  if (!level) return wrong("is not named like a level on the map");
  const glm::ivec2 size = SizeOf(shape);
  size_t doors = 0;
  for (glm::ivec2 place(0); place.y < size.y; ++place.y)
    for (place.x = 0; place.x < size.x; ++place.x) {
      const char letter = LetterAt(shape, place);
      if (letter == kRock) continue;
      if (kTypeLetters.find(letter) == kTypeLetters.npos && letter != kUncounted && letter != kNewGamePlus)
        wrong(std::string("rows: no cell has the letter ") + letter);
      const glm::vec2 onMap = corner + glm::vec2(place);
      EditorMapCellData cell = CellAt(shape, place);
      cell.ZoneId = *level;
      // The size grows by as much as the origin drops, so the top edge stays: in row 0 a cell
      // covers y from -3 to 9, above rock from -6 to 9.
      const glm::vec2 deeper(0, cell.CalculateWalls[EditorMapCellData::South] ? kPit : 0);
      cell.CalculatedWorldBounding =
          engine::Rect::At(onMap * kCellSize - glm::vec2(0, kBelowFloor) - deeper, kCellSize + deeper);
      doors += size_t(std::ranges::count(cell.Doors, true));
      const CellKey key{int(onMap.x), int(onMap.y)};
      // emplace keeps the cell that came first; the later one is logged and dropped.
      if (const auto [there, added] = grid.CellsDict.emplace(key, cell); !added)
        wrong("the cell " + key.ToString() + " belongs to " + there->second.ZoneId.GetLevelName());
    }
  // A door fits at most one cell, so the counts differ if it names a row or column without cells,
  // or is listed twice.
  if (doors != shape.doors.size()) wrong("doors: one of them lies in no cell");
}

EditorMapCellGrid EditorMapData::Cells() const {
  EditorMapCellGrid grid;
  for (const MapRoom* room : engine::Assets::All<MapRoom>(rooms)) {
    room->AddTo(grid, room->cells);
    for (const auto& [id, shape] : room->secrets) {
      // A grid of its own, since the secret draws the whole room again and its cells would be
      // reported as clashing with those just added.
      EditorMapCellGrid found;
      room->AddTo(found, shape);
      grid.CellsDict.merge(found.CellsDict);  // a cell that only the secret has can be entered, too
    }
  }
  return grid;
}

std::map<std::string, EditorMapCellGrid> EditorMapData::Secrets() const {
  std::map<std::string, EditorMapCellGrid> secrets;
  for (const MapRoom* room : engine::Assets::All<MapRoom>(rooms))
    for (const auto& [id, shape] : room->secrets) {
      EditorMapCellGrid before, after;
      room->AddTo(before, room->cells);
      room->AddTo(after, shape);
      for (const auto& [key, cell] : after.CellsDict) {
        const auto old = before.CellsDict.find(key);
        const bool same = old != before.CellsDict.end() && old->second.Type == cell.Type &&
                          old->second.Doors == cell.Doors && old->second.CalculateWalls == cell.CalculateWalls;
        if (!same) secrets[id].CellsDict[key] = cell;
      }
      if (!secrets.contains(id))
        Log::Error("content/data/" + room->path + ".json: nobody sees on the map that " + id + " is found");
    }
  return secrets;
}

bool ZonesAC21::AllowZoneForAc21(const std::string& district, const std::string& zone) const {
  // The keys of ZonesConfig must be in capitals: d01 and z02 look up D01Z02. A zone without an
  // entry is refused like one set to false.
  const auto found = ZonesConfig.find(UpperCase(district + zone));
  return found != ZonesConfig.end() && found->second;
}
