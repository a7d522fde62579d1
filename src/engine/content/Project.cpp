#include "engine/content/Project.h"

#include <array>
#include <deque>
#include <nlohmann/json.hpp>
#include <set>

#include "engine/classes/ValueType.h"
#include "engine/content/AuthoredFile.h"

namespace engine {

namespace {
struct LayerTable {
  std::array<std::string, 32> names;
  std::array<uint32_t, 32> meeting{};
  int count = 0;

  int Number(std::string_view name) const {
    for (int layer = 0; layer < count; ++layer)
      if (names[layer] == name) return layer;
    return -1;
  }
};

struct SharedByAll {
  AuthoredFile file{"content/project.json"};
  const Json nothing = Json::object();
  const Reader top{file ? file.json() : nothing, file.Name()};
  std::map<std::string, Reader, std::less<>> sections;
  std::set<std::string, std::less<>> tags;
  LayerTable layers;

  SharedByAll() {
    if (!top.json().is_object()) top.Expected("{ }");
    for (const auto& [name, json] : top.json().items()) sections.emplace(name, top.At(name, json));
  }
  const Reader& Section(std::string_view name) {
    const auto found = sections.find(name);
    return found != sections.end() ? found->second : sections.emplace(name, Reader(nothing, file.Name())).first->second;
  }
};

void ReadLayers(LayerTable& layers, const Reader& from) {
  if (!from.json().is_object()) return from.Expected("{ } with the layers in their order");
  for (const auto& [name, meets] : from.json().items()) {
    if (layers.count == 32) return from.At(name, meets).Wrong("there can't be more than 32 layers");
    layers.names[layers.count++] = name;
  }
  int layer = 0;
  for (const auto& [name, meets] : from.json().items()) {
    std::vector<std::string> others;
    const Reader at = from.At(name, meets);
    TypeOf<std::vector<std::string>>().read(&others, at);
    for (const std::string& other : others) {
      const int number = layers.Number(other);
      if (number < 0) {
        at.Wrong("there is no layer \"" + other + '"');
        continue;
      }
      layers.meeting[layer] |= 1u << number;
      layers.meeting[number] |= 1u << layer;
    }
    ++layer;
  }
}

SharedByAll& Shared() {
  static SharedByAll& shared = []() -> SharedByAll& {
    auto& made = *new SharedByAll;
    ReadLayers(made.layers, made.Section("layers"));
    std::vector<std::string> tags;
    TypeOf<std::vector<std::string>>().read(&tags, made.Section("tags"));
    made.tags.insert(tags.begin(), tags.end());
    return made;
  }();
  return shared;
}
}  // namespace

const Reader& Project::Section(std::string_view name) { return Shared().Section(name); }
bool Project::HasTag(std::string_view tag) { return tag.empty() || Shared().tags.contains(tag); }

int Layers::Number(std::string_view name) { return Shared().layers.Number(name); }
const std::string& Layers::Name(int layer) { return Shared().layers.names[layer]; }
uint32_t Layers::Meeting(int layer) { return Shared().layers.meeting[layer]; }

void Read(LayerMask& mask, const Reader& from) {
  std::vector<std::string> names;
  TypeOf<std::vector<std::string>>().read(&names, from);
  mask = {};
  for (const std::string& name : names) {
    const int layer = Layers::Number(name);
    if (layer >= 0)
      mask.bits |= 1u << layer;
    else
      from.Wrong("there is no layer \"" + name + '"');
  }
}

void Write(const LayerMask& mask, Json& to) {
  to = Json::array();
  for (int layer = 0; layer < 32; ++layer)
    if (mask.Has(layer)) to.push_back(Layers::Name(layer));
}

}  // namespace engine
