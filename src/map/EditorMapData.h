#pragma once
#include <array>
#include <map>

#include "engine/content/Assets.h"
#include "engine/math/Rect.h"
#include "levels/CellKey.h"
#include "map/ZoneKey.h"

// One cell of the map, as it follows from a room's file.
struct EditorMapCellData {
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
  enum CellSide { North, South, West, East };
  using Sides = std::array<bool, 4>;  // by CellSide

  bool NGPlus = false;  // exists only in a new game plus
  bool IgnoredForMapPercentage = false;
  ZoneKey ZoneId;
  CellType Type = CellType::Normal;
  Sides Doors{}, CalculateWalls{};  // a side with a door is a wall as well
  engine::Rect CalculatedWorldBounding;
};

struct EditorMapCellGrid {
  std::map<CellKey, EditorMapCellData> CellsDict;
};

// The cells of a room, drawn with one letter each; north is up.
struct MapRoomShape {
  RECORD(MapRoomShape)
  // . plain   # solid rock, no cell   ? plain, but not counted for completion   + only in a new game plus
  // A cell into which nobody gets is # or ?, or the map could never be complete.
  // A PrieDieu   T Teleport   S SwordGrade   D Doruvez   V Vazirodu   C Confessor   F FountainFlask   P VevidaPortal
  std::vector<std::string> rows;
  // "E1" is the east end of row 1, "N0" the top of column 0. Rows and columns count from the lower left cell.
  std::vector<std::string> doors;
};

// A room on the map. Its file is named after its level:
//
//   {"MapRoom": {"corner": [-35, -2], "cells": {"rows": ["....", ".A.."], "doors": ["W0", "E1"]}}}
class MapRoom : public engine::DataAsset {
  DESCRIBED(MapRoom, engine::DataAsset)
  static constexpr glm::vec2 kCellSize{20, 12};
  static constexpr float kBelowFloor = 3;  // row r begins this far below y = 12 r, where its floor usually lies
  static constexpr float kPit = 3;         // a cell above rock reaches that much deeper

  glm::vec2 corner{0};  // column and row of the lower left cell
  MapRoomShape cells;
  std::map<std::string, MapRoomShape> secrets;  // by id: the whole room as it is shown once that secret is found

  void AddTo(EditorMapCellGrid& grid, const MapRoomShape& shape) const;
};

// A map. Its id is the name of its file in content/data/New Maps; its rooms have a file each in the folder `rooms`.
class EditorMapData : public engine::DataAsset {
  DESCRIBED(EditorMapData, engine::DataAsset)
  std::string rooms;

  EditorMapCellGrid Cells() const;
  std::map<std::string, EditorMapCellGrid> Secrets() const;  // each holds the cells that it changes
};

// The zones whose discovery counts for the achievement "AC21".
class ZonesAC21 : public engine::DataAsset {
  DESCRIBED(ZonesAC21, engine::DataAsset)
  std::map<std::string, bool> ZonesConfig;  // by district and zone: "D01Z02"

  bool AllowZoneForAc21(const std::string& district, const std::string& zone) const;
  bool AllowZoneForAc21(const ZoneKey& key) const { return AllowZoneForAc21(key.District, key.Zone); }
};
