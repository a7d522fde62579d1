/*
 * Keeps a plain list of ids without duplicates, so that one removal is enough and removing an
 * unknown id does nothing.
 */
#pragma once
#include <algorithm>
#include <vector>

// Remembers what the player broke until he rests.
class BreakableManager {
 public:
  void AddBreakable(int id) {
    if (!ContainsBreakable(id)) breakablesId.push_back(id);
  }
  void RemoveBreakable(int id) { std::erase(breakablesId, id); }
  bool ContainsBreakable(int id) const { return std::ranges::find(breakablesId, id) != breakablesId.end(); }
  void Reset() { breakablesId.clear(); }

 private:
  std::vector<int> breakablesId;
};
