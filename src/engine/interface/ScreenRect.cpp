/*
 * Places an object's rectangle within its parent's and keeps the stored layout and the object's
 * local position in step. Recompute turns pin, offset, size and fill into a position and passes a
 * changed size down to the children; Moved goes the other way and turns a new position into the
 * offset. Placed computes a layout that is needed before Wake has run.
 */
#include "engine/interface/ScreenRect.h"

#include <nlohmann/json.hpp>

#include "engine/content/ObjectKey.h"
#include "engine/interface/Canvas.h"

namespace engine {

// ---- reading files

struct RectKey {
  static void Read(Object& object, const Reader& from) {
    ScreenRect& rect = object.Need<ScreenRect>();
    ReadRecord(static_cast<Described*>(&rect), ScreenRect::StaticClass(), from);
    // Pinned by its own left edge to that of its parent, unless the author says otherwise.
    if (from.json().contains("pin") && !from.json().contains("pivot")) rect._pivot = rect._pin;
  }
};
static const ObjectKey rect("rect", {&ScreenRect::StaticClass()}, &RectKey::Read);

DESCRIBE(ScreenRect, info.AddField<Self>("pin", &Self::_pin); info.AddField<Self>("pivot", &Self::_pivot);
         info.AddField<Self>("at", &Self::_at); info.AddField<Self>("size", &Self::_size);
         info.AddField<Self>("fill", &Self::_fill);)

static constexpr std::pair<std::string_view, glm::vec2> kAnchors[] = {
    {"centre", {0.5f, 0.5f}}, {"left", {0, 0.5f}},     {"right", {1, 0.5f}},
    {"top", {0.5f, 1}},       {"bottom", {0.5f, 0}},   {"top left", {0, 1}},
    {"top right", {1, 1}},    {"bottom left", {0, 0}}, {"bottom right", {1, 0}}};

void Read(Anchor& anchor, const Reader& from) {
  if (!from.json().is_string()) return TypeOf<glm::vec2>().read(&anchor.point, from);
  const auto name = from.json().get<std::string>();
  const auto found = std::ranges::find(kAnchors, name, &std::pair<std::string_view, glm::vec2>::first);
  if (found == std::end(kAnchors)) return from.Expected("a corner such as \"top left\", or [x, y]");
  anchor.point = found->second;
}

// Names are not kept: "top left" is written as its point, x 0 and y 1.
void Write(const Anchor& anchor, Json& to) { TypeOf<glm::vec2>().write(&anchor.point, to); }

// ---- layout

Rect ScreenRect::ParentRect() const {
  const Object* parent = Host().Parent();
  const ScreenRect* outer = parent ? parent->Get<ScreenRect>() : nullptr;
  return outer ? outer->Local() : Rect();
}

const ScreenRect& ScreenRect::Placed() const {
  if (!_placed) const_cast<ScreenRect*>(this)->Recompute();
  return *this;
}

void ScreenRect::Recompute() {
  const bool first = !std::exchange(_placed, true);
  const Rect around = ParentRect();
  // Fill adds a share of the parent to the own size: in a parent 400 wide, fill 1 and size -20
  // make 380.
  const glm::vec2 before = std::exchange(_actualSize, _size + _fill * around.Size());
  _pinned = around.low + Pin() * around.Size();
  _parent = Host().Parent();
  // Keeps Moved from answering the position set here, which would derive the offset anew from its
  // own result.
  _recomputing = true;
  const glm::vec3 position(_pinned + _at, Host().LocalPosition().z);
  if (position != Host().LocalPosition()) Host().SetLocalPosition(position);
  _recomputing = false;
  // Children lie in local space, so a mere move doesn't concern them. Those not placed yet are
  // left until they are needed.
  if (first || _actualSize == before) return;
  for (const Object* child : Host().Children())
    if (auto* inner = child->Get<ScreenRect>(); inner && inner->_placed) inner->Recompute();
}

void ScreenRect::Wake() {
  WatchMoves();
  Recompute();
}

void ScreenRect::OnEnable() { Canvas::Invalidate(Host()); }
void ScreenRect::OnDisable() { Canvas::Invalidate(Host()); }

// Moving the object moves its rectangle.
void ScreenRect::Moved() {
  if (!_placed || _recomputing) return;
  // Under a new parent the offset is kept and the position follows. Under the same parent the
  // position rules: pinned at 100 and moved to 130, the offset becomes 30.
  if (Host().Parent() != _parent) return Recompute();
  _at = glm::vec2(Host().LocalPosition()) - _pinned;
}

void ScreenRect::SetAt(glm::vec2 at) {
  if (at == At()) return;
  _at = at;
  Recompute();
}

void ScreenRect::SetSize(glm::vec2 size) {
  if (size == Size()) return;
  // Adds the difference so that fill keeps working: to get from 380 to 300, a size of -20 becomes
  // -100.
  _size += size - _actualSize;
  Recompute();
}

void ScreenRect::SetPivot(glm::vec2 pivot) {
  _pivot.point = pivot;
  _actualSize = {};  // so that Recompute places the children, too
  Recompute();
}

void ScreenRect::SetInParent(const Rect& rect) {
  SetSize(rect.Size());
  // The offset leads from the pin to the pivot: low 10, size 100 and pivot 0.5 put the pivot at
  // 60, less the pin's place.
  SetAt(rect.low + Pivot() * rect.Size() - _pinned);
}

Rect ScreenRect::World() const {
  const Rect local = Local();
  Rect around;
  // The two bits of corner choose the sides. All four are needed, since in a turned object any of
  // them can be outermost.
  for (int corner = 0; corner < 4; ++corner) {
    const glm::vec2 point(corner & 1 ? local.high.x : local.low.x, corner & 2 ? local.high.y : local.low.y);
    const glm::vec2 there = Host().ToWorld(glm::vec3(point, 0));
    around = corner ? around.Joined({there, there}) : Rect{there, there};
  }
  return around;
}

bool ScreenRect::Contains(glm::vec2 point) const {
  return Local().Contains(glm::vec2(Host().ToLocal(glm::vec3(point, Position().z))));
}

}  // namespace engine
