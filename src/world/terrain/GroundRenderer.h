#pragma once
#include <array>
#include <span>

#include "engine/picture/Renderer.h"
#include "engine/picture/Sprite.h"

namespace engine {
class Collider;
class PolygonCollider;
}  // namespace engine

// Shows all solid ground below it as one mass: an edge wherever it meets the air, a body that darkens with the depth,
// things buried below the floors, and posts under boards. So ground is laid out as bare boxes and slopes, in half
// units. The pictures come from the nearest ZoneTheme above it; art/world/ground draws them.
class GroundRenderer : public engine::Renderer {
  COMPONENT(GroundRenderer, engine::Renderer)
  engine::Rect Bounds() const override { return _bounds; }

 protected:
  void Wake() override;
  void Paint() const override;

 private:
  class Plan;
  using Corners = std::array<float, 4>;  // of a rectangle: lower left, lower right, upper right, upper left
  static constexpr Corners kLit = {1, 1, 1, 1};

  std::vector<engine::Collider*> SolidOnLayer(const char* name) const;  // and that doesn't move
  void Show(engine::Sprite* picture, const engine::Rect& area, bool mirrored = false);
  void Repeat(engine::Sprite* picture, const engine::Rect& area, bool mirrored, const Corners& light = kLit);
  void ShowBody(const Plan& plan);
  void ShowSlope(const engine::PolygonCollider& slope, Plan& plan);
  void ShowBuried(Plan& plan, const engine::Rect& floor, std::span<engine::Sprite* const> kinds);
  void ShowSupport(engine::Sprite* picture, const engine::Rect& area, bool mirrored);
  void ShowSupports(const Plan& plan);
  void ShowEdges(Plan& plan);

  struct Piece {
    size_t picture;           // in _pictures
    engine::Rect area, part;  // part: of the picture, from 0, 0 to 1, 1; mirrored if its low.x is the greater one
    Corners light;
    bool isSlope = false;  // only the triangle below the line from the part's low to its high corner
  };
  engine::Ref<class ZoneTheme> _theme;
  size_t NumberOf(engine::Sprite* picture);
  std::vector<engine::Ref<engine::Sprite>> _pictures;
  std::vector<Piece> _pieces;  // the hindmost first
  engine::Rect _bounds;
};
