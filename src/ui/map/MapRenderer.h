#pragma once
#include <map>

#include "engine/interface/Graphic.h"
#include "engine/picture/Material.h"
#include "map/MapData.h"

// How the map looks at one zoom level. The files lie in content/data/MapRenderers.
class MapRendererConfig : public engine::DataAsset {
  DESCRIBED(MapRendererConfig, engine::DataAsset)
  // A tile's key has a letter for each of these sides: D for a door, W for a wall, _ for neither.
  static constexpr std::array spriteKeyOrder = {EditorMapCellData::West, EditorMapCellData::North,
                                                EditorMapCellData::East, EditorMapCellData::South};
  // Every other tile is a mirror image of one of these.
  static constexpr std::array<std::string_view, 36> NeededSprites = {
      "____", "_W__", "_D__", "W___", "D___", "WW__", "DW__", "WD__", "DD__", "W_W_", "D_W_", "D_D_",
      "_W_W", "_D_W", "_D_D", "WWW_", "DWW_", "WDW_", "DDW_", "DWD_", "DDD_", "WW_W", "DW_W", "WD_W",
      "DD_W", "WD_D", "DD_D", "WWWW", "DWWW", "WDWW", "DDWW", "DWDW", "WDWD", "DDDW", "DDWD", "DDDD"};

  std::map<std::string, engine::Ref<engine::Sprite>> Sprites;  // by key; all of one size
  engine::Ref<engine::Material> SpriteMaterial, SpriteMaterialSelected;
  engine::Colour PlayerBackgoundColor = engine::Colour::Black();
  float MovementSpeed = 100;   // points a second
  bool CenterAtPlayer = true;  // or at centerCell
  glm::vec2 centerCell{0};
  glm::vec2 minCell{0}, maxCell{0};                  // the cells that may lie at the view's centre
  std::map<std::string, engine::Colour> ZonesColor;  // by "D01_Z02"
  bool UseMarks = true;
  std::map<MapData::MarkType, engine::Ref<engine::Sprite>> Marks;

  engine::Colour GetZoneColor(const ZoneKey& zoneKey) const;
};

// The image of one cell; unlike other images it has a material.
class MapTile : public engine::Image {
  COMPONENT(MapTile, engine::Image)
  engine::Ref<engine::Material> material;

 protected:
  void Paint(const engine::Brush& brush) override { Image::Paint({brush.colour, material, brush.transform}); }
};

// Draws the revealed cells and their marks on a canvas. The view's centre is the origin of Root's parent.
class MapRenderer {
 public:
  using Marks = std::map<CellKey, std::vector<MapData::MarkType>>;
  struct SpriteTransform {
    engine::Ref<engine::Sprite> BaseSprite;
    bool FlipX = false, FlipY = false;
    std::string Key;
  };
  static constexpr std::string_view RootName = "RootRenderer";

  MapRenderer(MapRendererConfig& config, engine::Object& parent, const std::string& name);

  engine::Ref<MapRendererConfig> Config;
  engine::Ref<engine::Object> Root;  // moving it scrolls the map
  float CellSizeX = 1, CellSizeY = 1;

  // ---- drawing; the tiles of the last call are used again, except those of `secrets`
  void Render(const std::vector<const CellData*>& revealedCells, const std::vector<CellKey>& secrets,
              const Marks& marks, std::optional<CellKey> playerCell);
  SpriteTransform GetSprite(const EditorMapCellData::Sides& walls, const EditorMapCellData::Sides& doors);
  void UpdateMarks(const Marks& marks);
  void ToogleMarks() { SetVisibleMarks(!markRoot->ActiveSelf()); }
  void SetVisibleMarks(bool visible) { markRoot->SetActive(visible); }
  void SetSelected(const std::vector<CellKey>& cells, bool selected);
  void ResetSelection();
  static engine::ScreenRect& CreateRectTranform(engine::Object& parent, std::string name);

  // ---- the view
  glm::vec2 GetPosition(CellKey cellKey) const { return glm::vec2(cellKey.GetVector2()) * CellSize(); }
  CellKey GetCenterCell() const { return CellAtCenterOf(Center()); }
  glm::vec3 Center() const { return Root->LocalPosition(); }
  void SetCenterCell(std::optional<CellKey> cellKey);  // also outside the config's range
  void MoveCenter(glm::vec3 movement);                 // slides along the edges of the range
  void MoveCenterTo(glm::vec3 position);               // does nothing outside the range

 private:
  glm::vec2 CellSize() const { return {CellSizeX, CellSizeY}; }
  CellKey CellAtCenterOf(glm::vec3 rootPosition) const;
  glm::bvec2 InRange(glm::vec3 rootPosition) const;
  template <class T>
  T& CreateImage(engine::Object& parent, std::string name, CellKey cell, engine::Sprite& sprite) const;

  engine::Ref<engine::Object> markRoot;
  std::map<std::string, SpriteTransform> spriteTransforms;  // the mirrored ones
  std::map<CellKey, engine::Ref<MapTile>> CachedImages;
};
