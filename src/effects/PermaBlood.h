#pragma once
#include <map>
#include <vector>

#include "engine/scene/Component.h"

// A stain that stays on the floor.
class PermaBlood : public engine::Component {
  COMPONENT(PermaBlood, engine::Component)
  enum class PermaBloodType { permablood_1, permablood_2 };
  PermaBloodType permaBloodType = PermaBloodType::permablood_1;  // authored

  engine::Object& Instance(const glm::vec3& position, const glm::quat& rotation);  // a copy of this template
};

// Remembers the last stains of each scene until another game is begun or loaded.
class PermaBloodStorage {
 public:
  static constexpr size_t kMostInAScene = 24;

  struct PermaBloodMemento {
    PermaBlood::PermaBloodType type;
    glm::vec2 position;
    glm::quat rotation;
  };

  static int IndexOf(const engine::Scene& scene);  // index in the build's scene list, or -1

  void AddPermaBloodToSceneList(int sceneIndex, const PermaBloodMemento& memento);
  const std::vector<PermaBloodMemento>* GetPermaBloodSceneList(int sceneIndex) const;  // or nothing
  void ClearSceneStore(int sceneIndex);
  void RemoveGeneralStore() { generalStore.clear(); }

 private:
  std::map<int, std::vector<PermaBloodMemento>> generalStore;
};

// Placed in a level's _LOGIC section; recreates the stains that PermaBloodStorage holds for it.
class PermaBloodSpawner : public engine::Component {
  COMPONENT(PermaBloodSpawner, engine::Component)
  std::vector<engine::Ref<PermaBlood>> permaBloods;  // authored: a template for each type

 protected:
  void Wake() override;
  void Begin() override;

 private:
  std::map<PermaBlood::PermaBloodType, engine::Ref<PermaBlood>> permaBloodDic;
};
