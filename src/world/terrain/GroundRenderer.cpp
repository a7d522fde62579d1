/*
 * Turns the colliders of still ground into picture pieces once, in Wake, and paints those in view
 * from back to front. Wake marks boxes and slopes in a Plan, a grid of half-unit cells; the
 * supports, the body and the edges are then read off it, so all stone has to be marked before
 * them. ShowEdges follows the borders and lets ShowBuried turn some stone hollow on the way.
 * Supports become objects of their own, while the rest lands in _pieces, whose order is the order
 * of painting.
 */
#include "world/terrain/GroundRenderer.h"

#include <algorithm>
#include <utility>

#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/picture/Painter.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Scene.h"
#include "world/scenery/ZoneTheme.h"

DESCRIBE(GroundRenderer)

using engine::Rect;

static constexpr float kCell = 0.5f;  // units; an edge is as thick, and so no ground may be thinner

// What fills each cell of the level. Places count in cells from the world's origin.
class GroundRenderer::Plan {
 public:
  // The order counts: Mark keeps the greater value, and IsStone accepts all from Stone up. So a
  // hollow cell is still ground for the body and the edges, and IsMassive alone tells it apart.
  enum Cell : char { Air, Slope, Stone, Hollow };  // hollow: something is buried there

  // _size relies on low and high being declared before it, since members are initialised in that
  // order. The new cells are zero, which is Air.
  explicit Plan(const Rect& bounds) : low(CellAt(bounds.low)), high(CellAt(bounds.high)), _size(high - low) {
    _cells.resize(size_t(_size.x * _size.y));
  }

  const glm::ivec2 low, high;

  // CellAt rounds to the nearest line between cells and suits the sides of a box; CellIn finds the
  // cell around a point. A place at 2.9 gives 6 with the first and 5 with the second.
  static glm::ivec2 CellAt(glm::vec2 place) { return glm::ivec2(glm::round(place / kCell)); }
  static glm::ivec2 CellIn(glm::vec2 place) { return glm::ivec2(glm::floor(place / kCell)); }
  static Rect AreaOf(glm::ivec2 from, glm::ivec2 to) { return {glm::vec2(from) * kCell, glm::vec2(to) * kCell}; }

  Cell At(glm::ivec2 place) const {
    const glm::ivec2 cell = place - low;
    const bool inside = cell.x >= 0 && cell.y >= 0 && cell.x < _size.x && cell.y < _size.y;
    // Beyond the plan all is air, so ground at the border gets its edges without a special case.
    return inside ? _cells[size_t(cell.y * _size.x + cell.x)] : Air;
  }
  bool IsAir(glm::ivec2 place) const { return At(place) == Air; }
  bool IsStone(glm::ivec2 place) const { return At(place) >= Stone; }
  bool IsMassive(glm::ivec2 place) const { return At(place) == Stone; }

  void Mark(const Rect& area, Cell as) {
    // The area has to lie within the plan's bounds, since the cells are indexed without a test.
    // The last row and column are exclusive.
    const glm::ivec2 first = CellAt(area.low) - low, last = CellAt(area.high) - low;
    for (int y = first.y; y < last.y; ++y)
      for (int x = first.x; x < last.x; ++x) {
        Cell& cell = _cells[size_t(y * _size.x + x)];
        cell = std::max(cell, as);
      }
  }

  // How many cells each corner between cells lies inside the ground, row by row.
  std::vector<int> Depths() const {
    const int width = _size.x + 1, height = _size.y + 1;
    // Starts with more than any depth can be. Corners that touch a cell without stone then become
    // 0, and two passes spread the distance from there, first towards the upper right, then back.
    // Across a mass five cells wide and tall enough, the corners end up as 0, 1, 2, 2, 1, 0.
    std::vector<int> depths(size_t(width * height), width + height);
    for (int y = 0; y < height; ++y)
      for (int x = 0; x < width; ++x)
        for (const glm::ivec2 beside : {glm::ivec2(-1, -1), {0, -1}, {-1, 0}, {0, 0}})
          if (!IsStone(low + glm::ivec2(x, y) + beside)) depths[size_t(y * width + x)] = 0;
    const auto spread = [&](int index, int from) {
      depths[size_t(index)] = std::min(depths[size_t(index)], depths[size_t(from)] + 1);
    };
    // The passes may leave out the outermost corners: these touch cells beyond the plan, so they
    // are 0 already.
    for (int y = 1; y < height; ++y)
      for (int x = 1; x < width; ++x)
        for (const int step : {1, width, width + 1}) spread(y * width + x, y * width + x - step);
    for (int y = height - 2; y >= 0; --y)
      for (int x = width - 2; x >= 0; --x)
        for (const int step : {1, width, width + 1}) spread(y * width + x, y * width + x + step);
    return depths;
  }

 private:
  glm::ivec2 _size;
  std::vector<Cell> _cells;
};

// Pieces with a Body are left out because the pictures are laid out once and would not follow
// them.
std::vector<engine::Collider*> GroundRenderer::SolidOnLayer(const char* name) const {
  std::vector<engine::Collider*> found = Host().GetAllBelow<engine::Collider>();
  std::erase_if(found, [layer = engine::Layers::Find(name)](auto* piece) {
    return piece->Host().Layer() != layer || piece->IsTrigger() || piece->Host().template Get<engine::Body>();
  });
  return found;
}

void GroundRenderer::Wake() {
  std::vector<engine::Collider*> ground = SolidOnLayer("Floor");
  // Gates have pictures of their own.
  std::erase_if(ground, [](auto* piece) { return piece->Host().template Get<engine::SpriteRenderer>(); });
  _theme = Host().GetAbove<ZoneTheme>();
  if (ground.empty() || !_theme) return;
  _bounds = ground.front()->WorldBounds();
  for (auto* piece : ground) _bounds = _bounds.Joined(piece->WorldBounds());
  constexpr float kLongest = 2000;  // units; no room comes near it, and its cells still fit into memory
  // Checked before the plan allocates its cells: below 2000 units a side has at most about 4000
  // cells, which makes some 16 million of one byte. The negated comparison also refuses a width
  // that is NaN.
  if (!(std::max(_bounds.Size().x, _bounds.Size().y) < kLongest))
    throw std::runtime_error("a piece of ground in " + Host().InScene().name + " lies too far away or is too large");

  Plan plan(_bounds);
  std::vector<engine::PolygonCollider*> slopes;
  for (auto* piece : ground) {
    if (auto* slope = dynamic_cast<engine::PolygonCollider*>(piece))
      slopes.push_back(slope);
    else
      plan.Mark(piece->WorldBounds(), Plan::Stone);
  }
  // Slopes also mark the stone beneath their line, so all of them come before the first step that
  // reads the plan.
  for (auto* slope : slopes) ShowSlope(*slope, plan);
  const std::vector<Piece> slopePieces = std::exchange(_pieces, {});  // they belong in front of the body
  ShowSupports(plan);
  ShowBody(plan);
  _pieces.insert(_pieces.end(), slopePieces.begin(), slopePieces.end());
  ShowEdges(plan);
}

// ---- one picture

static glm::vec2 Fraction(glm::vec2 value) { return value - glm::floor(value); }

// Pieces name their picture by its index here, so entries must keep their places. Paint uses them
// without a test for null, which is why the callers leave out missing pictures first.
size_t GroundRenderer::NumberOf(engine::Sprite* picture) {
  for (size_t number = 0; number < _pictures.size(); ++number)
    if (_pictures[number] == picture) return number;
  _pictures.emplace_back(picture);
  return _pictures.size() - 1;
}

void GroundRenderer::Show(engine::Sprite* picture, const Rect& area, bool mirrored) {
  if (picture)
    _pieces.push_back({NumberOf(picture), area, mirrored ? Rect{{1, 0}, {0, 1}} : Rect{{0, 0}, {1, 1}}, kLit});
}

// The picture continues from area to area, since it counts from the world's origin.
void GroundRenderer::Repeat(engine::Sprite* picture, const Rect& area, bool mirrored, const Corners& light) {
  const glm::vec2 tile = picture ? picture->Size() : glm::vec2(0);
  // A missing picture counts as one without size. Both must stop here, since the steps below
  // divide by the size.
  if (tile.x <= 0 || tile.y <= 0) return;
  const size_t number = NumberOf(picture);
  glm::vec2 next;
  for (float y = area.low.y; y < area.high.y; y = next.y)
    for (float x = area.low.x; x < area.high.x; x = next.x) {
      // The first part begins in the middle of the picture if the area does. With a picture 4
      // units wide and an area from 6 to 9, start is 0.5 and the part reaches to 8; the next shows
      // the first quarter, from 8 to 9.
      const glm::vec2 start = Fraction(glm::vec2(x, y) / tile);
      next = glm::min(glm::vec2(x, y) + (1.f - start) * tile, area.high);
      Rect part{start, start + (next - glm::vec2(x, y)) / tile};
      if (mirrored) std::swap(part.low.x, part.high.x);
      _pieces.push_back({number, {{x, y}, next}, part, light});
    }
}

// ---- the body

// Stone darkens with its depth, yet never becomes black.
static float LightAt(int depth) {
  constexpr float kDarkest = 0.62f;
  constexpr int kDeepest = 6;  // cells
  // Depth 0 gives 1, depth 3 gives 0.81, and from depth 6 on it stays at 0.62.
  return 1 - (1 - kDarkest) * float(std::min(depth, kDeepest)) / kDeepest;
}

// Joins the cells of a row for as long as their light is the same.
void GroundRenderer::ShowBody(const Plan& plan) {
  engine::Sprite* fill = _theme->FindOrDefault("ground-fill");
  if (!fill) return;
  const std::vector<int> depths = plan.Depths();
  // A row has one corner more than it has cells. This must match the layout in Depths, or the
  // light is read from the wrong row.
  const int width = plan.high.x - plan.low.x + 1;
  const auto light = [&](int x, int y) { return LightAt(depths[size_t((y - plan.low.y) * width + x - plan.low.x)]); };
  for (int y = plan.low.y; y < plan.high.y; ++y)
    for (int x = plan.low.x, end; x < plan.high.x; x = end) {
      end = x + 1;
      if (!plan.IsStone({x, y})) continue;
      const Corners corners = {light(x, y), light(end, y), light(end, y + 1), light(x, y + 1)};
      // Repeat gives the same four lights to all parts of an area, so cells can be joined only if
      // the light doesn't change along the row. In the top row of a large mass, the first cell has
      // depths 0 and 1 at its lower corners and stays alone; the cells after it have 1 and 1 and
      // become one area.
      const bool isEven = corners[0] == corners[1] && corners[2] == corners[3];
      while (isEven && end < plan.high.x && plan.IsStone({end, y}) && light(end + 1, y) == corners[0] &&
             light(end + 1, y + 1) == corners[2])
        ++end;
      Repeat(fill, Plan::AreaOf({x, y}, {end, y + 1}), false, corners);
    }
}

// ---- slopes

static bool RisesToRight(const engine::PolygonCollider& slope) {
  const auto& points = slope.Points();
  // The highest point lies at the upper end of the slope, so its side of the centre tells the
  // direction. Among equally high points the first one decides.
  const auto top = std::max_element(points.begin(), points.end(), [](auto a, auto b) { return a.y < b.y; });
  return slope.Host().ToWorld({*top + slope.Offset(), 0}).x > slope.WorldBounds().Centre().x;
}

// The body below the line is cut from the same picture as all other ground; the edge has a picture for each unit of
// height, which also covers the cell below.
void GroundRenderer::ShowSlope(const engine::PolygonCollider& slope, Plan& plan) {
  engine::Sprite* fill = _theme->FindOrDefault("ground-fill");
  const Rect area = slope.WorldBounds();
  const bool toRight = RisesToRight(slope);
  const float run = area.Size().x / area.Size().y;
  // Gives the left and the right end of the line between two heights, in this order for both
  // directions. On a slope 4 wide and 2 high from x = 0, run is 2, and heights 0.5 to 1 give 1 to
  // 2 if it rises to the right, 2 to 3 if to the left.
  const auto across = [&](float from, float to) {  // heights above the foot
    return toRight ? area.low.x + glm::vec2(from, to) * run : area.high.x - glm::vec2(to, from) * run;
  };
  // Half a cell of tolerance keeps a rounding error in the height from adding a row above the top.
  for (float row = 0; row < area.Size().y - kCell / 2; row += kCell) {
    const glm::vec2 line = across(row, row + kCell);
    const float y = area.low.y + row;
    const Rect cut{{line.x, y}, {line.y, y + kCell}};
    // Slope is neither air nor stone. So the body leaves these cells to the triangle, stone beside
    // them gets no wall, and Depths counts them as outside, which keeps the stone along the line
    // as bright as the triangle.
    plan.Mark(cut, Plan::Slope);
    // From the line to the side where the slope is highest, the row is solid. In the topmost row
    // nothing is left to mark.
    plan.Mark({{toRight ? line.y : area.low.x, y}, {toRight ? area.high.x : line.x, y + kCell}}, Plan::Stone);
    if (!fill) continue;
    const glm::vec2 start = Fraction(cut.low / fill->Size());
    Rect part{start, start + cut.Size() / fill->Size()};
    // Paint also reads the direction of the slope from this swap.
    if (!toRight) std::swap(part.low.x, part.high.x);
    _pieces.push_back({NumberOf(fill), cut, part, kLit, true});
  }
  // A run of 1 is an angle of 45 degrees and a run of 2 one of about 26.6, so 1.5 separates the
  // two.
  engine::Sprite* edge = _theme->FindOrDefault(run < 1.5f ? "slope-45" : "slope-26");
  for (float row = 0; row < area.Size().y - kCell / 2; ++row) {
    const glm::vec2 line = across(row, row + 1);
    Show(edge, {{line.x, area.low.y + row - kCell}, {line.y, area.low.y + row + 1}}, !toRight);
  }
}

// ---- what boards are held by

// Stands behind all that decorates the room, so that a board on a roof seems to be carried by the house.
void GroundRenderer::ShowSupport(engine::Sprite* picture, const Rect& area, bool mirrored) {
  // An object of its own rather than a piece, since a piece can't be sorted into another layer
  // than the ground.
  engine::Object& object = engine::Object::Create("support", &Host());
  object.SetPosition({mirrored ? area.high.x : area.low.x, area.high.y, -0.01f});  // before the wall
  auto* renderer = object.Add<engine::SpriteRenderer>();
  renderer->sprite = picture;
  renderer->fill = engine::SpriteRenderer::Fill::Tiled;
  renderer->size = area.Size();
  renderer->flipX = mirrored;
  renderer->sortingLayer = {"Wall"};
  renderer->order = -10;
}

// The ends that no ground carries stand on posts, or hang from the ceiling if it is nearer or the floor too far. One
// board never does both.
void GroundRenderer::ShowSupports(const Plan& plan) {
  constexpr float kWidth = 6 / engine::Sprite::kPixelsPerUnit, kLongestPost = 9, kLongestChain = 14;
  engine::Sprite *post = _theme->FindOrDefault("platform-post"), *chain = _theme->FindOrDefault("platform-chain");
  std::vector<Rect> boards;
  for (const auto* board : SolidOnLayer("OneWayDown")) boards.push_back(board->WorldBounds());
  // Posts may stand on another board, but the search for a ceiling below accepts stone alone. The
  // places tested lie a little beside or beneath the board, so it doesn't count as its own hold.
  const auto isHeld = [&](glm::vec2 place) {
    return plan.IsStone(Plan::CellIn(place)) ||
           std::ranges::any_of(boards, [&](const Rect& board) { return board.Contains(place); });
  };
  struct End {
    float x, foot, top;
    bool isLeft;
  };
  for (const Rect& board : boards) {
    std::vector<End> ends;
    float down = 0, up = 0;  // the longest post and chain that it would need
    for (const bool isLeft : {true, false}) {
      const float x = isLeft ? board.low.x : board.high.x - kWidth;
      const float middle = x + kWidth / 2, beside = isLeft ? board.low.x - 0.1f : board.high.x + 0.1f;
      if (isHeld({beside, board.Centre().y})) continue;
      float foot = board.low.y, top = board.high.y;
      while (foot > _bounds.low.y && !isHeld({middle, foot - 0.05f})) foot -= 0.0625f;
      while (top < _bounds.high.y && !plan.IsStone(Plan::CellIn({middle, top + 0.05f}))) top += 0.0625f;
      down = std::max(down, board.low.y - foot);
      // Without a ceiling the chain gets the full limit, which the strict comparison below then
      // rules out.
      up = std::max(up, top < _bounds.high.y ? top - board.high.y : kLongestChain);
      ends.push_back({x, foot, top, isLeft});
    }
    // Decided from the longer need of the two ends. A post of 5 and a chain of 3 give chains; 5
    // and 8 give posts; 10 and 12 give chains again, as the post is over its limit. If neither
    // will do, posts are used.
    const bool hangs = up < kLongestChain && (up < down || down > kLongestPost);
    for (const End& end : ends)
      if (hangs)
        ShowSupport(chain, {{end.x, board.high.y}, {end.x + kWidth, end.top}}, !end.isLeft);
      else
        ShowSupport(post, {{end.x, end.foot}, {end.x + kWidth, board.low.y}}, !end.isLeft);
  }
}

// ---- edges

void GroundRenderer::ShowEdges(Plan& plan) {
  // The order counts: kPictures follows it, and the edges from Bottom on stretch along a row. Wall
  // stretches upwards, and the others fill a single cell.
  enum Edge { None, Wall, Corner, LowCorner, Inner, LowInner, Bottom, Top };
  static constexpr const char* kPictures[] = {"",
                                              "ground-wall",
                                              "ground-corner",
                                              "ground-corner-low",
                                              "ground-inner",
                                              "ground-inner-low",
                                              "ground-bottom",
                                              "ground-top"};
  struct Found {
    Edge edge = None;
    bool mirrored = false;
    bool operator==(const Found&) const = default;
  };
  const auto edgeAt = [&plan](glm::ivec2 at) -> Found {
    if (!plan.IsStone(at)) return {};
    const auto air = [&](int x, int y) { return plan.IsAir(at + glm::ivec2(x, y)); };
    const auto stone = [&](int x, int y) { return plan.IsStone(at + glm::ivec2(x, y)); };
    const bool left = air(-1, 0), right = air(1, 0);
    // Air above comes first, so ground one cell thick shows its top and not its bottom. The
    // pictures are used as they are if the air is on the left, and mirrored if it is on the right
    // alone.
    if (air(0, 1)) return left || right ? Found{Corner, !left} : Found{Top};
    if (air(0, -1)) return left || right ? Found{LowCorner, !left} : Found{Bottom};
    if (left || right) return {Wall, !left};
    for (const int side : {-1, 1}) {
      // Air at the sides is ruled out by now, but a neighbour may still be a slope, which is not
      // stone. The tests for stone keep inner corners away from there.
      if (air(side, 1) && stone(side, 0) && stone(0, 1)) return {Inner, side > 0};
      if (air(side, -1) && stone(side, 0) && stone(0, -1)) return {LowInner, side > 0};
    }
    return {};
  };

  // Numbered from 1; the first missing number ends the list.
  std::vector<engine::Sprite*> buried;
  while (engine::Sprite* next = _theme->Find("buried/" + std::to_string(buried.size() + 1))) buried.push_back(next);
  // Collected first and shown after the loop, so that the edges lie in front of the buried things.
  std::vector<std::pair<Found, Rect>> edges;
  for (int y = plan.low.y; y < plan.high.y; ++y)
    for (int x = plan.low.x; x < plan.high.x; ++x) {
      const Found found = edgeAt({x, y});
      const glm::ivec2 along(found.edge >= Bottom, found.edge == Wall);
      // A run is handled at its first cell, and later cells find the same edge behind them and are
      // skipped. A top over cells 3 to 7 yields one area, from 1.5 to 4 units.
      if (found.edge == None || (along != glm::ivec2(0) && edgeAt(glm::ivec2(x, y) - along) == found)) continue;
      glm::ivec2 last(x, y);
      while (along != glm::ivec2(0) && edgeAt(last + along) == found) last += along;
      edges.emplace_back(found, Plan::AreaOf({x, y}, last + 1));
      // This changes the plan during the walk, but only from stone to hollow, which edgeAt treats
      // alike.
      if (found.edge == Top) ShowBuried(plan, edges.back().second, buried);
    }
  engine::Sprite* pictures[std::size(kPictures)] = {};
  for (int edge = Wall; edge <= Top; ++edge) pictures[edge] = _theme->FindOrDefault(kPictures[edge]);
  for (const auto& [found, area] : edges) Repeat(pictures[found.edge], area, found.mirrored);
}

// Vaults, cellars and graves in rows below a floor, wherever the ground holds them whole: a few together, then bare
// stone. The deeper rows are sparse. They are the same at every visit. The kinds come in pairs that look alike, and
// none follows its like.
void GroundRenderer::ShowBuried(Plan& plan, const Rect& floor, std::span<engine::Sprite* const> kinds) {
  constexpr int kRow = 9;                             // cells from one row to the next
  constexpr Corners kDim = {0.7f, 0.7f, 0.7f, 0.7f};  // so that they don't outshine who stands above
  const glm::ivec2 first = Plan::CellAt(floor.low), last = Plan::CellAt(floor.high);
  // The picture fills the rows below place, and a border one cell wide around it must be massive
  // too. For 4 by 3 cells at (10, 20) it fills columns 10 to 13 and rows 17 to 19, while columns 9
  // to 14 and rows 16 to 20 are tested.
  const auto holds = [&plan](glm::ivec2 place, glm::ivec2 size) {
    for (int down = 0; down <= size.y + 1; ++down)
      for (int aside = -1; aside <= size.x; ++aside)
        if (!plan.IsMassive(place + glm::ivec2(aside, -down))) return false;
    return true;
  };
  const auto isBelowFloor = [&](glm::ivec2 place) {  // and not below a room that lies between
    while (place.y < first.y && plan.IsStone(place)) ++place.y;
    return place.y == first.y;
  };
  // Belongs to a pair beyond the last one, so the first choice is free.
  size_t previous = kinds.size() + 1;
  for (int y = first.y; y > plan.low.y; y -= kRow)
    for (int x = first.x; x < last.x; ++x) {
      // Depends on the place alone, which makes the result repeatable. Unsigned numbers wrap, so
      // negative places and overflow do no harm.
      unsigned chance = unsigned(x) * 2654435761u ^ unsigned(y) * 2246822519u;
      chance ^= chance >> 15;
      // Starts at a kind picked by chance and goes round the list until one fits; if none does,
      // the next cell is tried.
      for (size_t i = 0; i < kinds.size(); ++i) {
        const size_t kind = (chance + i) % kinds.size();
        const glm::ivec2 size = Plan::CellAt(kinds[kind]->Size());
        if (kind / 2 == previous / 2 || x + size.x > last.x || !isBelowFloor({x, y}) || !holds({x, y}, size)) continue;
        const Rect area = Plan::AreaOf({x, y - size.y}, {x + size.x, y});
        Show(kinds[kind], area);
        // Show has just added this piece, as kinds holds no null.
        _pieces.back().light = kDim;
        // Hollow cells are no longer massive, so nothing else can be buried over them or right
        // beside them.
        plan.Mark(area, Plan::Hollow);
        previous = kind;
        const int gap = int(chance / 64 % 4);
        // The loop adds one more cell. In the first row a gap of 1 to 3 thus leaves that many
        // cells bare; a gap of 0, or a deeper row, leaves 11 to 22.
        x += size.x + (y == first.y && gap ? gap - 1 : 10 + int(chance / 256 % 12));
        break;
      }
    }
}

void GroundRenderer::Paint() const {
  const Rect shown = engine::Painter::ViewBounds();
  for (const Piece& piece : _pieces) {
    if (!piece.area.Overlaps(shown)) continue;
    const engine::TextureRegion whole = _pictures[piece.picture]->Region();
    const glm::vec2 size = whole.uv.Size();
    // The part counts in shares of the picture, which is itself a section of its texture.
    const engine::TextureRegion part{whole.texture,
                                     {whole.uv.low + piece.part.low * size, whole.uv.low + piece.part.high * size}};
    const glm::vec2 low = piece.area.low, high = piece.area.high;
    const auto& light = piece.light;
    const auto lit = [this](float share) {
      return engine::Colour(colour.r * share, colour.g * share, colour.b * share, colour.a);
    };
    const engine::Colour colours[4] = {lit(light[0]), lit(light[1]), lit(light[2]), lit(light[3])};
    if (!piece.isSlope) {
      engine::Painter::Quad(part, {low, {high.x, low.y}, high, {low.x, high.y}}, colours, SharedMaterial());
      continue;
    }
    const bool toRight = piece.part.low.x < piece.part.high.x;
    const glm::vec2 foot(toRight ? low.x : high.x, low.y), top(toRight ? high.x : low.x, high.y);
    // Naming the foot twice folds the quad into a triangle. If the slope rises to the left, the
    // corners start at the right, and the swapped part starts there too, so the picture is not
    // mirrored and continues into the body.
    engine::Painter::Quad(part, {foot, {top.x, foot.y}, top, foot}, colours, SharedMaterial());
  }
}
