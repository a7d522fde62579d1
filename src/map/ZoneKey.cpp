/*
 * Splits a level's name into its three parts and reads the scene's number back from the last one.
 */
#include "map/ZoneKey.h"

#include <algorithm>
#include <charconv>

DESCRIBE(ZoneKey, FIELDS(District, Zone, Scene))

std::optional<ZoneKey> ZoneKey::Of(std::string_view levelName) {
  constexpr std::string_view kPattern = "D00Z00S00";
  const auto fits = [](char letter, char wanted) {
    return wanted == '0' ? letter >= '0' && letter <= '9' : letter == wanted;
  };
  // The lengths must match too, so "D01Z02S01_X" gives nothing.
  if (!std::ranges::equal(levelName, kPattern, fits)) return {};
  const auto part = [&](size_t from) { return std::string(levelName.substr(from, 3)); };
  return ZoneKey{part(0), part(3), part(6)};
}

int ZoneKey::GetSceneInt() const {
  if (Scene.empty()) return 0;
  int number = 0;
  const char* end = Scene.data() + Scene.size();
  // The letter is skipped and the digits must reach the end: "S12" gives 12, "S1a" gives 0.
  return std::from_chars(Scene.data() + 1, end, number).ptr == end ? number : 0;
}
