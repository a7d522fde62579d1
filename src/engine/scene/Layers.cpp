/*
 * Keeps the names of the layers and converts layer masks between bits and the names used in files.
 * Reading and writing both go through the one table of names, so names must be set before masks
 * are read.
 */
#include "engine/scene/Layers.h"

#include <array>
#include <nlohmann/json.hpp>

#include "engine/base/Log.h"

namespace engine {

static std::array<std::string, Layers::kCount>& Names() {
  // Layer 0 starts as "Default"; the others start with empty names.
  static auto& names = *new std::array<std::string, Layers::kCount>{"Default"};
  return names;
}

void Layers::SetName(int layer, std::string name) { Names().at(layer) = std::move(name); }
// A number outside 0 to 31 makes at() throw.
const std::string& Layers::Name(int layer) { return Names().at(layer); }

int Layers::Find(std::string_view name) {
  // An empty name is never found, though unnamed layers hold one. Of equal names the lowest layer
  // wins.
  for (int layer = 0; layer < kCount; ++layer)
    if (!name.empty() && Names()[layer] == name) return layer;
  return -1;
}

LayerMask LayerMask::Named(std::string_view name) {
  const int layer = Layers::Find(name);
  if (layer >= 0) return Only(layer);
  WarnOnce("there is no layer \"" + std::string(name) + '"');
  return {};
}

void Read(LayerMask& value, const Reader& from) {
  const Json& json = from.json();
  if (json == "all") return void(value = LayerMask::All());
  // Starts from no layers, so the file's list replaces the old mask.
  value = {};
  const auto add = [&value](const Reader& at) {
    if (!at.json().is_string()) return at.Expected("the name of a layer");
    const auto name = at.json().get<std::string>();
    const int layer = Layers::Find(name);
    if (layer < 0) return at.Wrong("there is no layer \"" + name + '"');
    value = value | LayerMask::Only(layer);
  };
  // A single name may stand without a list.
  if (!json.is_array()) return add(from);
  for (size_t i = 0; i < json.size(); ++i) add(from.At(std::to_string(i), json[i]));
}

void Write(const LayerMask& value, Json& to) {
  // A full mask becomes "all", which also covers layers without a name.
  if (value == LayerMask::All()) return void(to = "all");
  to = Json::array();
  for (int layer = 0; layer < Layers::kCount; ++layer)
    if (value.Has(layer)) to.push_back(Layers::Name(layer));
}

}  // namespace engine
