#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "engine/classes/Describe.h"

// A level's name in its three parts: "D01", "Z02", "S01". Two levels of one zone have different keys.
struct ZoneKey {
  RECORD(ZoneKey)
  std::string District, Zone, Scene;

  static std::optional<ZoneKey> Of(std::string_view levelName);  // nothing unless the name is like "D01Z02S01"
  std::string GetKey() const { return District + "_" + Zone + "_" + Scene; }
  std::string GetLevelName() const { return District + Zone + Scene; }
  std::string GetLocalizationKey() const { return District + "_" + Zone; }  // the zone's name is the term Map/<this>
  int GetSceneInt() const;                                                  // 7 for "S07"; 0 if there is no number
  bool IsEmpty() const { return District.empty() || Zone.empty() || Scene.empty(); }
  auto operator<=>(const ZoneKey&) const = default;
};
