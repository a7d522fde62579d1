/*
 * Holds the list of loaded scenes and moves scenes in and out of it. Add makes one that is loaded
 * at once, while Prepare makes one that WakeUp brings in over one or more calls. The searches go
 * through Visit, which sees the loaded scenes only. Leave takes a scene out at once but hands it
 * to Roster to be deleted later.
 */
#include "engine/scene/Scene.h"

#include <algorithm>

#include "engine/scene/Roster.h"

namespace engine {

namespace {
std::vector<Scene*>& loaded =
    *new std::vector<Scene*>;  // never freed, so that leak checks find the scenes that remain at the end
Scene* active = nullptr;
}  // namespace

Scene::Scene(std::string itsName, bool alive) : name(std::move(itsName)), _alive(alive) {}

void Scene::Leave() {
  std::erase(loaded, this);
  if (active == this) active = nullptr;
  Clear();
  Roster::Remove(*this);
}

// Ends because Destroy takes the object out of _roots at once.
void Scene::Clear() {
  while (!_roots.empty()) _roots.back()->Destroy();
}

Scene& Scene::Add(std::string name) {
  auto* scene = new Scene(std::move(name), true);
  loaded.push_back(scene);
  return *scene;
}

Scene& Scene::Prepare(std::string name) { return *new Scene(std::move(name), false); }

bool Scene::WakeUp(const std::function<bool()>& hasTime) {
  if (!std::exchange(_alive, true))
    for (Object* root : _roots) {
      root->MarkActive(true);
      root->Visit(Search::Active, [this](const Object& object) {
        _sleeping.emplace_back(const_cast<Object*>(&object));
        return false;
      });
    }
  // Loaded while Wake runs, so that a search from there sees this scene too; taken out again if
  // time runs out.
  loaded.push_back(this);
  // hasTime is asked after each entry, so every call gets at least one further. With three objects
  // and no time to spare, three calls answer false and the fourth turns the roots on.
  while (_awake < _sleeping.size()) {
    if (Object* object = _sleeping[_awake++]) object->WakeComponents();
    if (!hasTime()) {
      std::erase(loaded, this);
      return false;
    }
  }
  _sleeping = {};
  for (size_t i = 0; i < _roots.size(); ++i) Object::TurnOn(*_roots[i]);
  return true;
}

std::span<Scene* const> Scene::All() { return loaded; }

Scene& Scene::Active() {
  if (active) return *active;
  const Scene& kept = Kept();  // the first call adds it to the loaded scenes
  // There is no break, so the scene loaded last wins: kept, town, cave gives cave.
  for (Scene* scene : loaded)
    if (scene != &kept) active = scene;
  if (!active) active = &Add("untitled");
  return *active;
}

void Scene::SetActive(Scene& scene) { active = &scene; }

Scene& Scene::Kept() {
  static Scene& kept = Add("kept");
  return kept;
}

Scene& Scene::Templates() {
  static Scene& templates = *new Scene("templates", false);
  return templates;
}

Object* Scene::FindNamed(std::string_view wanted, Search search) {
  Object* found = nullptr;
  Visit(search, [&](const Object& object) {
    if (object.name == wanted) found = const_cast<Object*>(&object);
    return found != nullptr;
  });
  return found;
}

Object* Scene::FindTagged(std::string_view tag, Search search) {
  Object* found = nullptr;
  Visit(search, [&](const Object& object) {
    if (object.tag == tag) found = const_cast<Object*>(&object);
    return found != nullptr;
  });
  return found;
}

std::vector<Object*> Scene::FindAllTagged(std::string_view tag, Search search) {
  std::vector<Object*> found;
  Visit(search, [&](const Object& object) {
    if (object.tag == tag) found.push_back(const_cast<Object*>(&object));
    return false;
  });
  return found;
}

}  // namespace engine
