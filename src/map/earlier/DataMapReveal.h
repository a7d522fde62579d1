#pragma once
#include <map>
#include <memory>

#include "engine/picture/Sprite.h"

struct DataMapReveal;
class PersistentObject;

// One cell of a zone of the earlier map.
struct DataMapCell {
  DataMapCell(const DataMapReveal& reference, const engine::Rect& cell);

  engine::Rect worldBounds;
  engine::Rect textureBounds;  // whole pixels of the zone's picture, from its lower left
  engine::Rect mapBounds;
  bool crawled = false;
};

// One zone of the earlier map (see MapManager): its picture, and the part of it that has been uncovered.
struct DataMapReveal {
  enum class MapElementType { Reclinatory, Gate, Door, Teleport, SwordGrade };  // a reclinatory is an altar
  struct ElementsRevealed {
    glm::vec3 pos{0};
    MapElementType element = MapElementType::Reclinatory;
    bool activatedOrOpen = false;
  };
  using SceneObjects = std::vector<std::pair<MapElementType, engine::Ref<PersistentObject>>>;

  engine::Pixels map;
  std::shared_ptr<engine::Sprite> mask;  // none before anything was uncovered
  glm::vec3 pos{0};                      // the place in the world at the picture's centre
  std::string domain, zone;
  float orthogonalFactor = 1;                    // pixels to a unit
  int width = 0, height = 0;                     // of the picture
  bool updated = false, updatedAnyTime = false;  // updated is unused so far
  engine::Rect mapBounds;
  std::vector<DataMapCell> cells;
  std::map<std::string, ElementsRevealed> elements;  // by persistent id

  glm::vec2 GetWorldPosition2() const { return glm::vec2(pos) * orthogonalFactor; }
  glm::vec3 GetWorldPosition() const { return {GetWorldPosition2(), 0}; }
  glm::vec3 WorldToTexture(const glm::vec3& world) const { return {glm::vec2(world) * orthogonalFactor, world.z}; }
  glm::vec2 WorldToMaskCoordinates(glm::vec2 world) const;
  bool CellContainsMapPos(glm::vec2 mapPos) const;

  std::vector<const DataMapCell*> MarkAndGetMapCellFromWorld(glm::vec2 world, bool forceUpdate);
  bool Uncover(const DataMapCell& cell);  // false for one that reaches the picture's edge
  void UncoverAll();
  void CheckNewElements(const engine::Rect& worldBounds, const SceneObjects& sceneData);
  void UpdateElementsStatus();

 private:
  engine::Pixels _uncovered;
};
