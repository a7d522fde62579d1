#include "world/terrain/GroundRenderer.h"

#include <algorithm>

#include "engine/physics/Collider.h"
#include "engine/picture/Painter.h"
#include "engine/scene/Layers.h"
#include "world/scenery/ZoneTheme.h"

DESCRIBE(GroundRenderer)

using engine::Rect;

// What fills each unit of the level.
class GroundRenderer::Plan {
 public:
  enum Cell : char { Air, Slope, Stone };

  explicit Plan(const Rect& bounds) : _low(glm::round(bounds.low)), _size(glm::ivec2(glm::round(bounds.high)) - _low) {
    _cells.resize(size_t(_size.x * _size.y));
  }

  Cell At(glm::ivec2 place) const {
    const glm::ivec2 cell = place - _low;
    const bool inside = cell.x >= 0 && cell.y >= 0 && cell.x < _size.x && cell.y < _size.y;
    return inside ? _cells[size_t(cell.y * _size.x + cell.x)] : Air;
  }

  void Mark(const Rect& area, Cell as) {
    const glm::ivec2 low = glm::ivec2(glm::round(area.low)) - _low, high = glm::ivec2(glm::round(area.high)) - _low;
    for (int y = low.y; y < high.y; ++y)
      for (int x = low.x; x < high.x; ++x) {
        Cell& cell = _cells[size_t(y * _size.x + x)];
        cell = std::max(cell, as);
      }
  }

  // Calls back with each row of stones that meet the air on that side.
  template <class F>
  void ForEdges(glm::ivec2 side, F&& call) const {
    const glm::ivec2 along = glm::abs(glm::ivec2(side.y, side.x)), across = glm::abs(side);
    const int length = side.x ? _size.y : _size.x, lines = side.x ? _size.x : _size.y;
    for (int line = 0; line < lines; ++line)
      for (int i = 0, start = 0; i <= length; ++i) {
        const glm::ivec2 first = _low + across * line, place = first + along * i;
        if (i < length && At(place) == Stone && At(place + side) == Air) continue;
        if (i > start) call(Rect{first + along * start, place + across});
        start = i + 1;
      }
  }

 private:
  glm::ivec2 _low, _size;
  std::vector<Cell> _cells;
};

static bool RisesToRight(const engine::PolygonCollider& slope) {
  const auto& points = slope.Points();
  const auto top = std::max_element(points.begin(), points.end(), [](auto a, auto b) { return a.y < b.y; });
  return slope.Host().ToWorld({*top + slope.Offset(), 0}).x > slope.WorldBounds().Centre().x;
}

void GroundRenderer::Wake() {
  const int floor = engine::Layers::Find("Floor");
  std::vector<engine::Collider*> ground = Host().GetAllBelow<engine::Collider>();
  std::erase_if(ground, [floor](auto* piece) { return piece->Host().Layer() != floor || piece->IsTrigger(); });
  _theme = Host().GetAbove<ZoneTheme>();
  if (ground.empty() || !_theme) return;
  _bounds = ground.front()->WorldBounds();
  for (auto* piece : ground) _bounds = _bounds.Joined(piece->WorldBounds());

  Plan plan(_bounds);
  std::vector<engine::PolygonCollider*> slopes;
  for (auto* piece : ground) {
    if (auto* slope = dynamic_cast<engine::PolygonCollider*>(piece)) {
      slopes.push_back(slope);
      continue;
    }
    plan.Mark(piece->WorldBounds(), Plan::Stone);
    Show("ground-fill", piece->WorldBounds());
  }
  for (auto* slope : slopes) ShowSlope(*slope, plan);
  ShowEdges(plan);
}

void GroundRenderer::Show(const char* picture, const Rect& area, bool mirrored) {
  if (engine::Sprite* sprite = _theme->FindOrDefault(picture)) _strips.push_back({sprite, area, mirrored});
}

// Shows one picture for each unit of height, which also covers the unit below it. The inside of the slope is dark.
void GroundRenderer::ShowSlope(const engine::PolygonCollider& slope, Plan& plan) {
  const Rect area = slope.WorldBounds();
  const bool toRight = RisesToRight(slope);
  const float run = area.Size().x / area.Size().y;
  for (float row = 0; row < area.Size().y - 0.5f; ++row) {
    const float near = row * run, far = near + run;  // from the foot
    const glm::vec2 across = toRight ? area.low.x + glm::vec2(near, far) : area.high.x - glm::vec2(far, near);
    const float y = area.low.y + row;
    plan.Mark({{across.x, y}, {across.y, y + 1}}, Plan::Slope);
    const Rect deep{{toRight ? across.y : area.low.x, y}, {toRight ? area.high.x : across.x, y + 1}};
    plan.Mark(deep, Plan::Stone);
    Show("ground-fill", deep);
    Show(run < 1.5f ? "slope-45" : "slope-26", {{across.x, y - 1}, {across.y, y + 1}}, !toRight);
  }
}

// Roots and graves, wherever the ground below a floor is deep enough and they keep clear of its walls.
void GroundRenderer::ShowBuried(const Plan& plan, const Rect& floor) {
  constexpr int kHeight = 2, kShortest = 3;  // units
  const int left = int(floor.low.x), right = int(floor.high.x), top = int(floor.low.y);
  const auto isDeep = [&](int x) {
    for (int y = top - kHeight - 1; y < top; ++y)
      for (int side = -1; side <= 1; ++side)
        if (plan.At({x + side, y}) != Plan::Stone) return false;
    return true;
  };
  for (int x = left, start = left; x <= right; ++x) {
    if (x < right && isDeep(x)) continue;
    if (x - start >= kShortest) Show("ground-buried", {glm::vec2(start, top - kHeight), glm::vec2(x, top)});
    start = x + 1;
  }
}

void GroundRenderer::ShowEdges(const Plan& plan) {
  plan.ForEdges({-1, 0}, [this](const Rect& edge) { Show("ground-wall", edge); });
  plan.ForEdges({1, 0}, [this](const Rect& edge) { Show("ground-wall", edge, true); });
  plan.ForEdges({0, -1}, [this](const Rect& edge) { Show("ground-bottom", edge); });
  plan.ForEdges({0, 1}, [&](const Rect& edge) {
    Show("ground-top", edge);
    ShowBuried(plan, edge);
    // The last flagstone stands out where the wall below it is bare.
    constexpr glm::vec2 kSize(0.125f, 0.25f);
    const glm::ivec2 left(edge.low), right(edge.high.x, left.y);
    if (plan.At(left - glm::ivec2(1, 0)) == Plan::Air)
      Show("ground-end", Rect::At({edge.low.x - kSize.x, edge.high.y - kSize.y}, kSize));
    if (plan.At(right) == Plan::Air) Show("ground-end", Rect::At(edge.high - glm::vec2(0, kSize.y), kSize), true);
  });
}

void GroundRenderer::Paint() const {
  const Rect shown = engine::Painter::ViewBounds();
  const engine::Affine mirror({-1, 0}, {0, 1}, {0, 0});
  for (const Strip& strip : _strips) {
    if (!strip.area.Overlaps(shown)) continue;
    const Rect area = strip.mirrored ? mirror.Around(strip.area) : strip.area;
    const engine::Brush brush(colour, SharedMaterial(), strip.mirrored ? mirror : engine::Affine());
    engine::Painter::Tiled(*strip.picture, area, 1 / engine::Sprite::kPixelsPerUnit, brush);
  }
}
