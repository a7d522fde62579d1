/*
 * Tracks how much of one zone's picture has been uncovered. A place in the world picks the cells
 * that contain it, their pixels are copied from the full picture into a second one, and the mask
 * is rebuilt from that. Objects inside a cell's bounds are noted as elements, whose state is later
 * refreshed from the scene.
 */
#include "map/earlier/DataMapReveal.h"

#include "engine/scene/Scene.h"
#include "persistence/PersistentObject.h"

DataMapCell::DataMapCell(const DataMapReveal& reference, const engine::Rect& cell)
    : worldBounds(cell),
      textureBounds{glm::floor(reference.WorldToMaskCoordinates(cell.low)),
                    glm::ceil(reference.WorldToMaskCoordinates(cell.high))},
      mapBounds{cell.low * reference.orthogonalFactor, cell.high * reference.orthogonalFactor} {}

glm::vec2 DataMapReveal::WorldToMaskCoordinates(glm::vec2 world) const {
  // With a picture of 200 by 100 pixels and a factor of 2, a point 10 units to the right of pos
  // lands at (120, 50).
  return (world - glm::vec2(pos)) * orthogonalFactor + glm::vec2(width, height) / 2.f;
}

bool DataMapReveal::CellContainsMapPos(glm::vec2 mapPos) const {
  return mapBounds.Contains(mapPos) &&
         std::ranges::any_of(cells, [mapPos](const DataMapCell& cell) { return cell.mapBounds.Contains(mapPos); });
}

std::vector<const DataMapCell*> DataMapReveal::MarkAndGetMapCellFromWorld(glm::vec2 world, bool forceUpdate) {
  std::vector<const DataMapCell*> found;
  for (DataMapCell& cell : cells) {
    if ((cell.crawled && !forceUpdate) || !cell.worldBounds.Contains(world)) continue;
    cell.crawled = true;
    found.push_back(&cell);
  }
  return found;
}

bool DataMapReveal::Uncover(const DataMapCell& cell) {
  const glm::ivec2 low = cell.textureBounds.low, high = cell.textureBounds.high;
  const glm::ivec2 size = glm::min(map.size, glm::ivec2(width, height));
  if (low.x <= 0 || low.y <= 0 || high.x <= low.x || high.y <= low.y || high.x >= size.x || high.y >= size.y)
    return false;
  _uncovered.size = map.size;
  // Resizing to the same size keeps the pixels of cells uncovered earlier; on the first call the
  // bytes start as zero.
  _uncovered.bytes.resize(map.bytes.size());
  // Rows count from the top but the bounds from the bottom: in a picture 100 high, bounds from 10
  // to 30 are the rows 70 to 89.
  for (int row = map.size.y - high.y; row < map.size.y - low.y; ++row)
    std::copy(map.At(low.x, row), map.At(high.x, row), _uncovered.bytes.data() + (map.At(low.x, row) - map.At(0, 0)));
  mask = std::make_shared<engine::Sprite>(_uncovered);
  return true;
}

void DataMapReveal::UncoverAll() {
  _uncovered = map;
  mask = std::make_shared<engine::Sprite>(_uncovered);
  for (DataMapCell& cell : cells) cell.crawled = true;
}

void DataMapReveal::CheckNewElements(const engine::Rect& worldBounds, const SceneObjects& sceneData) {
  for (const auto& [kind, object] : sceneData) {
    if (!object || !worldBounds.Contains(object->Position())) continue;
    const engine::Object* marker = object->Host().Child("MAPELEMENT");
    const glm::vec2 place = marker && marker->Active() ? marker->Position() : object->Position();
    // An id that is already noted keeps its first place and kind. A new one counts as closed until
    // UpdateElementsStatus runs.
    elements.try_emplace(object->GetPersistenID(), ElementsRevealed{{place, 0}, kind});
  }
}

void DataMapReveal::UpdateElementsStatus() {
  // Elements whose objects aren't found in the scene keep the state noted last.
  for (const PersistentObject* object : engine::Scene::FindAll<PersistentObject>())
    if (const auto noted = elements.find(object->GetPersistenID()); noted != elements.end())
      noted->second.activatedOrOpen = object->IsOpenOrActivated();
}
