/*
 * Draws the revealed cells as tiles below one root object, and scrolls the map by moving that
 * root. Render picks a sprite for each cell from its walls and doors, takes over tiles from the
 * previous call through CachedImages, and then rebuilds the marks. It also creates markRoot, so it
 * has to run before marks are updated, shown or hidden. The view methods turn cells into root
 * positions with the sign reversed: to centre a cell that lies at p, the root goes to -p.
 */
#include "ui/map/MapRenderer.h"

#include <algorithm>
#include <cmath>

DESCRIBE(MapRendererConfig, FIELDS(Sprites, SpriteMaterial, SpriteMaterialSelected, PlayerBackgoundColor, MovementSpeed,
                                   CenterAtPlayer, centerCell, minCell, maxCell, ZonesColor, UseMarks, Marks))
DESCRIBE(MapTile)

engine::Colour MapRendererConfig::GetZoneColor(const ZoneKey& zoneKey) const {
  // A zone without an entry is drawn in white.
  const auto found = ZonesColor.find(zoneKey.GetLocalizationKey());
  return found == ZonesColor.end() ? engine::Colour::White() : found->second;
}

// An existing child of the same name is taken over, so constructing again for the same parent and
// name does not add a second root.
MapRenderer::MapRenderer(MapRendererConfig& config, engine::Object& parent, const std::string& name) : Config(&config) {
  const std::string rootName = std::string(RootName) + "_" + name;
  Root = parent.Child(rootName);
  if (!Root) Root = &CreateRectTranform(parent, rootName).Host();
  // Adds an empty entry for each needed key that the config lacks and leaves present ones alone.
  // This also guarantees that begin() below is valid. The cell size comes from the first sprite in
  // key order, "DDDD" if there are only the needed keys, and stays 1 by 1 if that entry is empty.
  for (const std::string_view key : MapRendererConfig::NeededSprites) config.Sprites.try_emplace(std::string(key));
  if (const engine::Sprite* first = config.Sprites.begin()->second) {
    CellSizeX = float(first->PixelSize().x);
    CellSizeY = float(first->PixelSize().y);
  }
}

engine::ScreenRect& MapRenderer::CreateRectTranform(engine::Object& parent, std::string name) {
  return *engine::Object::Create(std::move(name), &parent).Add<engine::ScreenRect>();
}

// ---- drawing

MapRenderer::SpriteTransform MapRenderer::GetSprite(const EditorMapCellData::Sides& walls,
                                                    const EditorMapCellData::Sides& doors) {
  // A door takes precedence over a wall on the same side. A door in the west and a wall in the
  // north give "DW__".
  std::string key;
  for (const auto side : MapRendererConfig::spriteKeyOrder) key += doors[side] ? 'D' : walls[side] ? 'W' : '_';
  const auto& sprites = Config->Sprites;
  if (const auto own = sprites.find(key); own != sprites.end()) return {own->second, false, false, key};
  if (const auto known = spriteTransforms.find(key); known != spriteTransforms.end()) return known->second;
  // Flipping in x swaps west and east, flipping in y swaps north and south. With only the needed
  // sprites, "__W_" is found as "W___" flipped in x, while "__DW" fails both single flips and is
  // found as "DW__" flipped in both. The result is stored under the original key, so the search
  // runs once for each shape.
  for (const auto& [flipX, flipY] : {std::pair(true, false), std::pair(false, true), std::pair(true, true)}) {
    std::string mirrored = key;
    if (flipX) std::swap(mirrored[0], mirrored[2]);
    if (flipY) std::swap(mirrored[1], mirrored[3]);
    if (const auto found = sprites.find(mirrored); found != sprites.end())
      return spriteTransforms[key] = {found->second, flipX, flipY, key};
  }
  engine::Error("Renderer config: Can find sprite for cell " + key);
  return {nullptr, false, false, key};
}

static std::string NameOfCell(CellKey cell) { return std::to_string(cell.X) + "_" + std::to_string(cell.Y); }

template <class T>
T& MapRenderer::CreateImage(engine::Object& parent, std::string name, CellKey cell, engine::Sprite& sprite) const {
  // The sprite has to be set before SetNativeSize, which takes the size from it.
  engine::ScreenRect& rect = CreateRectTranform(parent, std::move(name));
  rect.SetAt(GetPosition(cell));
  T& image = *rect.Host().Add<T>();
  image.sprite = &sprite;
  image.touchable = false;
  image.SetNativeSize();
  return image;
}

void MapRenderer::Render(const std::vector<const CellData*>& revealedCells, const std::vector<CellKey>& secrets,
                         const Marks& marks, std::optional<CellKey> playerCell) {
  // Tiles that are used again are extracted from the old map, so whatever remains in it after the
  // loop is no longer wanted and is destroyed. A secret cell is never extracted: it gets a new
  // tile and its old one goes with the rest.
  auto old = std::exchange(CachedImages, {});
  for (const CellData* cell : revealedCells) {
    const CellKey key = cell->CellKey;
    const SpriteTransform look = GetSprite(cell->Walls, cell->Doors);
    if (!look.BaseSprite) {
      engine::Error("Map renderer sprite null KEY:" + look.Key + " CELL:" + NameOfCell(key) +
                    "  ZONE:" + cell->ZoneId.GetKey());
      continue;
    }
    const bool reused = old.contains(key) && std::ranges::find(secrets, key) == secrets.end();
    MapTile& tile =
        reused ? *old.extract(key).mapped() : CreateImage<MapTile>(*Root, NameOfCell(key), key, *look.BaseSprite);
    // Also on a reused tile: in another saved game the cell's secret may be hidden again.
    tile.Host().SetLocalScale({look.FlipX ? -1 : 1, look.FlipY ? -1 : 1, 1});
    tile.sprite = look.BaseSprite;
    tile.material = Config->SpriteMaterial;
    // Without a player cell the comparison is false for every tile, and all get their zone's
    // colour.
    tile.colour = playerCell == key ? Config->PlayerBackgoundColor : Config->GetZoneColor(cell->ZoneId);
    CachedImages[key] = &tile;
  }
  for (const auto& [key, tile] : old) tile->Host().Destroy();
  if (markRoot) markRoot->Destroy();
  markRoot = &CreateRectTranform(*Root, "Marks").Host();
  UpdateMarks(marks);
}

// Can be called on its own to redraw the marks without touching the tiles. Mark types that have no
// icon in the config are skipped. Several marks of one cell share its position, and the index only
// keeps their names apart.
void MapRenderer::UpdateMarks(const Marks& marks) {
  while (!markRoot->Children().empty()) markRoot->Children().back()->Destroy();
  for (const auto& [cell, types] : marks)
    for (size_t i = 0; i < types.size(); ++i)
      if (const auto icon = Config->Marks.find(types[i]); icon != Config->Marks.end() && icon->second)
        CreateImage<engine::Image>(*markRoot, NameOfCell(cell) + "_" + std::to_string(i), cell, *icon->second);
}

// Cells that have no tile are ignored. The next Render puts the plain material back on each tile,
// so a selection has to be set again after it.
void MapRenderer::SetSelected(const std::vector<CellKey>& cells, bool selected) {
  for (const CellKey key : cells)
    if (const auto found = CachedImages.find(key); found != CachedImages.end())
      found->second->material = selected ? Config->SpriteMaterialSelected : Config->SpriteMaterial;
}

void MapRenderer::ResetSelection() {
  for (const auto& [key, tile] : CachedImages) tile->material = Config->SpriteMaterial;
}

// ---- the view

// A position halfway between two cells belongs to the one with the even number.
CellKey MapRenderer::CellAtCenterOf(glm::vec3 rootPosition) const {
  // With cells 16 wide, a root at x = -40 gives 2.5 and so cell 2, and one at -56 gives 3.5 and so
  // cell 4.
  return {int(std::nearbyint(-rootPosition.x / CellSizeX)), int(std::nearbyint(-rootPosition.y / CellSizeY))};
}

// Judges each axis by itself, limits included, so that MoveCenter can drop one component and keep
// the other. Since the rounded cell is tested, the centre may pass the middle of the last cell by
// almost half a cell: with maxCell.x = 5, 5.4 still passes but 5.6 does not.
glm::bvec2 MapRenderer::InRange(glm::vec3 rootPosition) const {
  const glm::vec2 cell = CellAtCenterOf(rootPosition).GetVector2();
  return {cell.x >= Config->minCell.x && cell.x <= Config->maxCell.x,
          cell.y >= Config->minCell.y && cell.y <= Config->maxCell.y};
}

// Without a cell the view stays where it is.
void MapRenderer::SetCenterCell(std::optional<CellKey> cellKey) {
  if (cellKey) Root->SetLocalPosition({-GetPosition(*cellKey), 0});
}

void MapRenderer::MoveCenter(glm::vec3 movement) {
  // The target is tested, not the present position, so a step that would leave the range is
  // dropped whole on that axis rather than shortened to the edge.
  const glm::bvec2 allowed = InRange(Center() + movement);
  Root->SetLocalPosition(Center() + glm::vec3(allowed.x ? movement.x : 0, allowed.y ? movement.y : 0, movement.z));
}

void MapRenderer::MoveCenterTo(glm::vec3 position) {
  if (const glm::bvec2 allowed = InRange(position); allowed.x && allowed.y) Root->SetLocalPosition(position);
}
