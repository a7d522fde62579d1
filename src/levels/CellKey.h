#pragma once
#include "engine/classes/Describe.h"

// The place of a cell on the grid of the world map.
struct CellKey {
  RECORD(CellKey)
  int X = 0, Y = 0;
  auto operator<=>(const CellKey&) const = default;
};
