/*
 * Keeps the enabled renderers in one list and puts it in drawing order. OnEnable and OnDisable add
 * and remove the plain pointers, so a class that overrides them must call these too. The keys in
 * the entries are copies that Sort refreshes, and the order of All holds only after it. Sorting
 * layers are handled as indices into the list of names, and by name in files.
 */
#include "engine/picture/Renderer.h"

#include <nlohmann/json.hpp>
#include <tuple>

#include "engine/content/Project.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Renderers.h"

namespace engine {

DESCRIBE(Renderer, FIELDS(sortingLayer, order, colour, material))

// ---- sorting layers

static const std::vector<std::string>& LayerNames() {
  // Read once, at the first use. It is never empty, so 0 is a valid index even for a project that
  // lists no layers.
  static const std::vector<std::string> names = [] {
    std::vector<std::string> read;
    if (const Reader& section = Project::Section("sortingLayers"); !section.json().empty())
      TypeOf<std::vector<std::string>>().read(&read, section);
    if (read.empty()) read.push_back("Default");
    return read;
  }();
  return names;
}

static int FindLayer(std::string_view name) {
  const auto found = std::ranges::find(LayerNames(), name);
  return found == LayerNames().end() ? -1 : int(found - LayerNames().begin());
}

SortingLayer::SortingLayer() {
  // Without a layer of that name it is the hindmost, as FindLayer's -1 is raised to 0.
  static const int usual = std::max(0, FindLayer("Default"));
  number = usual;
}

SortingLayer::SortingLayer(std::string_view name) : number(FindLayer(name)) {
  if (number >= 0) return;
  WarnOnce("there is no sorting layer \"" + std::string(name) + '"');
  number = 0;
}

const std::string& SortingLayer::Name() const { return LayerNames()[number]; }

void Read(SortingLayer& value, const Reader& from) {
  if (!from.json().is_string()) return from.Expected("the name of a sorting layer");
  const auto name = from.json().get<std::string>();
  const int number = FindLayer(name);
  // Unlike the constructor, this keeps the former layer when the name is unknown.
  if (number < 0) return from.Wrong("there is no sorting layer \"" + name + '"');
  value.number = number;
}

void Write(const SortingLayer& value, Json& to) { to = value.Name(); }

// ---- the order of drawing

namespace {
std::vector<Renderers::Entry> entries;
int nextAge = 0;
}  // namespace

// The zeros are placeholders until Sort reads the real keys from the renderer.
void Renderers::Add(Renderer& renderer) { entries.push_back({0, 0, 0, nextAge++, &renderer}); }
void Renderers::Remove(Renderer& renderer) {
  std::erase_if(entries, [&](const Entry& entry) { return entry.renderer == &renderer; });
}
void Renderers::MakeYoungest(const Renderer& renderer) {
  const auto entry = std::ranges::find(entries, &renderer, &Entry::renderer);
  // A renderer that isn't enabled has no entry, and nothing happens.
  if (entry != entries.end()) entry->age = nextAge++;
}
std::span<const Renderers::Entry> Renderers::All() { return entries; }

void Renderers::Sort() {
  for (Entry& entry : entries) {
    // Layers from the list count from 0, so -1 puts masks before them.
    entry.layer = entry.renderer->IsMask() ? -1 : entry.renderer->sortingLayer.number;
    entry.order = entry.renderer->order;
    entry.distance = entry.renderer->Position().z;
  }
  const auto before = [](const Entry& one, const Entry& other) {
    // The distance is negated so that the farther one is drawn first: z 5 comes before z 2, as -5
    // is less than -2. Ages differ between entries, so there are no ties that an unstable sort
    // could swap from frame to frame.
    return std::tuple(one.layer, one.order, -one.distance, one.age) <
           std::tuple(other.layer, other.order, -other.distance, other.age);
  };
  // An order that still holds costs one pass over the list.
  if (!std::ranges::is_sorted(entries, before)) std::ranges::sort(entries, before);
}

void Renderer::OnEnable() { Renderers::Add(*this); }
void Renderer::OnDisable() { Renderers::Remove(*this); }
void Renderer::ComeToFront() { Renderers::MakeYoungest(*this); }

// ---- visibility

bool Renderer::VisibleFrom(const Camera& camera) const { return Reaches(camera.ViewBounds()); }

bool Renderer::Visible() const {
  const auto cameras = Camera::All();
  if (cameras.empty()) return true;
  // A camera counts only if it draws the object's layer and its view reaches the bounds.
  return std::ranges::any_of(
      cameras, [this](const Camera* camera) { return camera->layers.Has(Host().Layer()) && VisibleFrom(*camera); });
}

// ---- materials

Material& Renderer::OwnMaterial() {
  // Copied at the first call only; from then on SharedMaterial returns the copy as well, and
  // setting the material field alone changes nothing visible.
  if (!_own) {
    _own = material ? std::make_unique<Material>(*material) : std::make_unique<Material>();
    if (material) _own->path = material->path;
  }
  return *_own;
}

void Renderer::SetMaterial(Material* shared) {
  material = shared;
  // Destroys the copy, so a reference from OwnMaterial must not be kept beyond this call.
  _own.reset();
}

}  // namespace engine
