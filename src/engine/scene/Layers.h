#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "engine/classes/Reader.h"

namespace engine {

struct LayerMask;

// The 32 layers of objects. "layers" in content/project.json names them in order, each with those it collides with.
class Layers {
 public:
  static constexpr int kCount = 32;
  static const std::string& Name(int layer);  // empty: this layer has none
  static int Find(std::string_view name);     // -1: there is none
  static LayerMask CollidingWith(int layer);  // the layers it collides with
};

// A choice of layers. In files a list of their names, or "all".
struct LayerMask {
  uint32_t bits = 0;

  constexpr LayerMask() = default;
  constexpr explicit LayerMask(uint32_t itsBits) : bits(itsBits) {}
  static constexpr LayerMask All() { return LayerMask(~0u); }
  static constexpr LayerMask Only(int layer) { return LayerMask(1u << layer); }
  static LayerMask Named(std::string_view layer);  // an unknown name is logged and gives none

  constexpr bool Has(int layer) const { return bits >> layer & 1; }
  constexpr LayerMask operator|(LayerMask other) const { return LayerMask(bits | other.bits); }
  constexpr explicit operator bool() const { return bits; }
  bool operator==(const LayerMask&) const = default;
};

void Read(LayerMask& value, const Reader& from);
void Write(const LayerMask& value, Json& to);

}  // namespace engine
