/*
 * Reads the project file once, at the first question about it, and keeps it for the rest of the
 * run. Its top-level keys become sections, and two of them are worked out further: the layers get
 * numbers and masks of which ones meet, the tags become a set. Project and Layers answer from
 * these tables, and layer masks are read and written by the same names.
 */
#include "engine/content/Project.h"

#include <array>
#include <deque>
#include <nlohmann/json.hpp>
#include <set>

#include "engine/base/Log.h"
#include "engine/classes/ValueType.h"
#include "engine/content/AuthoredFile.h"
#include "engine/scene/Layers.h"

namespace engine {

namespace {
struct LayerTable {
  std::array<std::string, Layers::kCount> names;
  std::array<LayerMask, Layers::kCount> meeting;
  int count = 0;

  int Find(std::string_view name) const {
    for (int layer = 0; layer < count; ++layer)
      if (names[layer] == name) return layer;
    return -1;
  }
};

struct SharedByAll {
  // The order matters: top looks into file or nothing, and the sections are made from top.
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

// Numbers all names first, so that a layer may list one that stands further down. With A: [] and
// B: [A], A is 0 and B is 1; A's mask gets bit 1 and B's gets bit 0.
void ReadLayers(LayerTable& layers, const Reader& from) {
  if (!from.json().is_object()) return from.Expected("{ } with the layers in their order");
  for (const auto& [name, meets] : from.json().items()) {
    // Leaves before the masks are filled, so with one layer too many no pair is recorded.
    if (layers.count == Layers::kCount) return from.At(name, meets).Wrong("there can't be more than 32 layers");
    layers.names[layers.count++] = name;
  }
  int layer = 0;
  const auto meet = [&layers](int one, int other) {
    layers.meeting[one].bits |= 1u << other;
    layers.meeting[other].bits |= 1u << one;
  };
  for (const auto& [name, meets] : from.json().items()) {
    const Reader at = from.At(name, meets);
    std::vector<std::string> others;
    if (meets == "all")
      others.assign(layers.names.begin(), layers.names.begin() + layers.count);
    else
      TypeOf<std::vector<std::string>>().read(&others, at);
    for (const std::string& other : others)
      if (const int number = layers.Find(other); number >= 0)
        meet(layer, number);
      else
        at.Wrong("there is no layer \"" + other + '"');
    ++layer;
  }
}

// Nothing called in here may lead back to Shared(), as Layers::Find would, while the static is
// still being set up.
SharedByAll& Shared() {
  static SharedByAll& shared = []() -> SharedByAll& {
    auto& made = *new SharedByAll;
    ReadLayers(made.layers, made.Section("layers"));
    std::vector<std::string> tags;
    // A missing section is an empty object, not a list, so it is skipped.
    if (const Reader& given = made.Section("tags"); !given.json().empty())
      TypeOf<std::vector<std::string>>().read(&tags, given);
    made.tags.insert(tags.begin(), tags.end());
    return made;
  }();
  return shared;
}
}  // namespace

const Reader& Project::Section(std::string_view name) { return Shared().Section(name); }
bool Project::HasTag(std::string_view tag) { return tag.empty() || Shared().tags.contains(tag); }

// ---- layers

const std::string& Layers::Name(int layer) { return Shared().layers.names.at(layer); }
int Layers::Find(std::string_view name) { return Shared().layers.Find(name); }
// Throws for -1, which Find gives for an unknown name.
LayerMask Layers::CollidingWith(int layer) { return Shared().layers.meeting.at(layer); }

LayerMask LayerMask::Named(std::string_view name) {
  const int layer = Layers::Find(name);
  if (layer >= 0) return Only(layer);
  WarnOnce("there is no layer \"" + std::string(name) + '"');
  return {};
}

// Unknown names are reported and left out, so [A, X] without a layer X gives A alone. A plain
// string counts as a list of one.
void Read(LayerMask& value, const Reader& from) {
  const Json& json = from.json();
  if (json == "all") return void(value = LayerMask::All());
  value = {};
  const auto add = [&value](const Reader& at) {
    if (!at.json().is_string()) return at.Expected("the name of a layer");
    const auto name = at.json().get<std::string>();
    const int layer = Layers::Find(name);
    if (layer < 0) return at.Wrong("there is no layer \"" + name + '"');
    value = value | LayerMask::Only(layer);
  };
  if (!json.is_array()) return add(from);
  for (size_t i = 0; i < json.size(); ++i) add(from.At(std::to_string(i), json[i]));
}

// Gives a list even for a single layer, which Read takes back the same.
void Write(const LayerMask& value, Json& to) {
  if (value == LayerMask::All()) return void(to = "all");
  to = Json::array();
  for (int layer = 0; layer < Layers::kCount; ++layer)
    if (value.Has(layer)) to.push_back(Layers::Name(layer));
}

}  // namespace engine
