#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/classes/Reader.h"

namespace engine {

// What the whole game shares, from content/project.json.
class Project {
 public:
  // The part that a service reads for itself: Project::Section("input"). One that is missing is empty.
  static const Reader& Section(std::string_view name);
  static bool HasTag(std::string_view tag);
};

// The layers of objects, 0 to 31: "layers" lists them in this order, each with those that it meets.
class Layers {
 public:
  static int Number(std::string_view name);  // -1: there is none
  static const std::string& Name(int layer);
  static uint32_t Meeting(int layer);  // in physics; as the bits of a mask
};

// A set of layers, written as a list of their names.
struct LayerMask {
  uint32_t bits = 0;
  bool Has(int layer) const { return bits >> layer & 1; }
  bool operator==(const LayerMask&) const = default;
};
void Read(LayerMask& mask, const Reader& from);
void Write(const LayerMask& mask, Json& to);

}  // namespace engine
