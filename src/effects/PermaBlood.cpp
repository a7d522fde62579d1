/*
 * Keeps the blood stains of each scene and puts them back when its spawner begins. The storage
 * files type, position and rotation under the scene's build index. The spawner fetches the list of
 * its own scene and copies the matching template for each entry. Its Wake must run before Begin,
 * since it sorts the templates by type.
 */
#include "effects/PermaBlood.h"

#include <algorithm>

#include "core/LogicManager.h"
#include "engine/content/Copy.h"
#include "engine/content/Scenes.h"

DESCRIBE(PermaBlood, FIELDS(permaBloodType))
DESCRIBE(PermaBloodSpawner, FIELDS(permaBloods))

engine::Object& PermaBlood::Instance(const glm::vec3& position, const glm::quat& rotation) {
  engine::Object& stain = engine::Copy(Host(), position);
  stain.SetRotation(rotation);
  return stain;
}

// ---- PermaBloodStorage

int PermaBloodStorage::IndexOf(const engine::Scene& scene) {
  const std::vector<std::string>& build = engine::Scenes::Build();
  const auto found = std::ranges::find(build, scene.name);
  return found == build.end() ? -1 : int(found - build.begin());
}

// The list runs from oldest to newest, so a 25th stain pushes out the first of the 24.
void PermaBloodStorage::AddPermaBloodToSceneList(int sceneIndex, const PermaBloodMemento& memento) {
  std::vector<PermaBloodMemento>& stains = generalStore[sceneIndex];
  if (stains.size() == kMostInAScene) stains.erase(stains.begin());
  stains.push_back(memento);
}

// Null means that the scene has no entry; a cleared scene gives an empty list. The pointer leads
// into the store, so it must not be kept past RemoveGeneralStore.
const std::vector<PermaBloodStorage::PermaBloodMemento>* PermaBloodStorage::GetPermaBloodSceneList(
    int sceneIndex) const {
  const auto found = generalStore.find(sceneIndex);
  return found == generalStore.end() ? nullptr : &found->second;
}

void PermaBloodStorage::ClearSceneStore(int sceneIndex) {
  if (const auto found = generalStore.find(sceneIndex); found != generalStore.end()) found->second.clear();
}

// ---- PermaBloodSpawner

void PermaBloodSpawner::Wake() {
  // The first template of a type stays; a second is only logged.
  for (PermaBlood* stain : permaBloods)
    if (stain && !permaBloodDic.emplace(stain->permaBloodType, stain).second)
      Log::Error(Host().name + " has two stains of one type");
}

// Asks for its own scene, since the active one is still another. When the stains were stored, it was the active one.
void PermaBloodSpawner::Begin() {
  const int currentSceneIndex = PermaBloodStorage::IndexOf(Host().InScene());
  const auto* mementos = Core::Logic->PermaBloodStore->GetPermaBloodSceneList(currentSceneIndex);
  if (!mementos) return;
  for (const auto& [type, position, rotation] : *mementos)
    if (const auto stain = permaBloodDic.find(type); stain != permaBloodDic.end())
      stain->second->Instance({position, 0}, rotation).SetParent(&Host());
}
