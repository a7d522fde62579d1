// The key "size" stretches a template's colliders and tiled sprites, so that few templates build many rooms:
//
//   {"like": "level/ground", "at": [12, 0], "size": [20, 6]}
#include <nlohmann/json.hpp>

#include "engine/content/ObjectKey.h"
#include "engine/physics/Collider.h"
#include "engine/picture/SpriteRenderer.h"

using namespace engine;

static Rect AreaOf(const BoxCollider& box) { return Rect::Around(box.Offset(), box.Size()); }

static Rect AreaOf(const PolygonCollider& slope) {
  Rect area{slope.Points().front(), slope.Points().front()};
  for (glm::vec2 point : slope.Points()) area = area.Joined({point, point});
  return area;
}

static Rect AreaOf(const SpriteRenderer& picture) {
  glm::vec2 pivot = picture.sprite ? picture.sprite->pivot : glm::vec2(0.5f);
  if (picture.flipX) pivot.x = 1 - pivot.x;
  if (picture.flipY) pivot.y = 1 - pivot.y;
  return Rect::At(-pivot * picture.size, picture.size);
}

static SpriteRenderer* WithSize(const Object& object) {
  auto* picture = object.Get<SpriteRenderer>();
  return picture && picture->fill != SpriteRenderer::Fill::Simple ? picture : nullptr;
}

namespace {

// What lies in the left half of a piece keeps its distance from the left edge, what lies in the right half from the
// right one, and what reaches from one half into the other grows. The same from top to bottom.
class Resizing {
 public:
  Resizing(const Rect& from, glm::vec2 size) : _from(from), _to(from) {
    const glm::vec2 share = size / from.Size();
    _to = {from.low * share, from.high * share};
  }

  // `was` and `is` are the object's old and new place in the piece.
  void Apply(const Object& object, glm::vec2 was = {0, 0}, glm::vec2 is = {0, 0}) const {
    if (SpriteRenderer* picture = WithSize(object)) picture->size = Moved(AreaOf(*picture).Moved(was)).Size();
    for (auto* box : object.GetAll<BoxCollider>()) {
      const Rect area = Moved(AreaOf(*box).Moved(was)).Moved(-is);
      box->SetSize(area.Size());
      box->SetOffset(area.Centre());
    }
    for (auto* slope : object.GetAll<PolygonCollider>()) {
      std::vector<glm::vec2> points = slope->Points();
      for (glm::vec2& point : points) point = Moved(point + was) - is;
      slope->SetPoints(std::move(points));
    }
    for (Object* child : object.Children()) {
      const glm::vec2 childWas = was + glm::vec2(child->LocalPosition()), childIs = NewPlace(*child, childWas);
      Apply(*child, childWas, childIs);
      child->SetLocalPosition({childIs - is, child->LocalPosition().z});
    }
  }

 private:
  glm::vec2 NewPlace(const Object& object, glm::vec2 was) const {
    const SpriteRenderer* picture = WithSize(object);
    if (!picture) return Moved(was);
    const Rect old = AreaOf(*picture), area = Moved(old.Moved(was));
    return area.low - old.low / old.Size() * area.Size();
  }
  float Moved(float place, int axis) const {
    const float middle = _from.Centre()[axis];
    if (place == middle) return _to.Centre()[axis];
    return place < middle ? _to.low[axis] + place - _from.low[axis] : _to.high[axis] + place - _from.high[axis];
  }
  glm::vec2 Moved(glm::vec2 place) const { return {Moved(place.x, 0), Moved(place.y, 1)}; }
  Rect Moved(const Rect& area) const { return {Moved(area.low), Moved(area.high)}; }

  Rect _from, _to;
};

}  // namespace

// The piece's own size is that of its box or, without one, of its picture.
static const ObjectKey size("size", [](Object& piece, const Reader& from) {
  glm::vec2 wanted{0};
  TypeOf<glm::vec2>().read(&wanted, from);
  if (wanted.x <= 0 || wanted.y <= 0) return from.Expected("[width, height]");
  if (const auto* box = piece.Get<BoxCollider>())
    Resizing(AreaOf(*box), wanted).Apply(piece);
  else if (const auto* slope = piece.Get<PolygonCollider>())
    Resizing(AreaOf(*slope), wanted).Apply(piece);
  else if (const SpriteRenderer* picture = WithSize(piece))
    Resizing(AreaOf(*picture), wanted).Apply(piece);
  else
    from.Wrong("only a piece with a box or a tiled picture has a size");
});
