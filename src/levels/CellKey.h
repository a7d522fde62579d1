#pragma once
#include <glm/vec2.hpp>
#include <string>

#include "engine/classes/Describe.h"

// The column and row of a cell on the world map.
struct CellKey {
  RECORD(CellKey)
  int X = 0, Y = 0;

  glm::ivec2 GetVector2() const { return {X, Y}; }
  std::string ToString() const { return "(" + std::to_string(X) + ", " + std::to_string(Y) + ")"; }
  auto operator<=>(const CellKey&) const = default;
};
