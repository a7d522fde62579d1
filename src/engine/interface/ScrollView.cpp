/*
 * Scrolls content by moving its rectangle within the view, and keeps a bar in step. Drags, the
 * wheel, the bar and a newly selected control end in SetPart, which turns a share from 0 to 1 into
 * a position. UpdateLayout then glides, corrects the content after changes of size and hands the
 * share to the bar. The view stores no share: it is read back from the content's position.
 */
#include "engine/interface/ScrollView.h"

#include "engine/content/ObjectKey.h"
#include "engine/interface/Interface.h"
#include "engine/scene/Time.h"

namespace engine {

DESCRIBE(ScrollView, FIELDS(content, bar, vertical, horizontal, wheel))
DESCRIBE(ScrollBar, FIELDS(handle))
static const ObjectKey scroll("scroll", {&ScreenRect::StaticClass(), &ScrollView::StaticClass()},
                              [](Object& object, const Reader& from) {
                                ReadRecord(static_cast<Described*>(object.Get<ScrollView>()), ScrollView::StaticClass(),
                                           from);
                              });

static ScreenRect* FirstBelow(const Object& object) {
  return object.Children().empty() ? nullptr : object.Children()[0]->Get<ScreenRect>();
}

void ScrollView::Wake() {
  if (!content) content = FirstBelow(Host());
  if (bar) bar->_view = this;
}

// How much of the content has no room, along one axis.
static float Hidden(const ScrollView& view, int axis) {
  return view.content ? std::max(view.content->Size()[axis] - view.Area().Size()[axis], 0.f) : 0;
}

// With 300 points of content in a room of 100, 200 are hidden. Content whose low edge lies 200
// below the room's gives 200 / 200 = 1; equal low edges give 0. With nothing hidden it returns the
// resting end instead of dividing by zero.
float ScrollView::Part(int axis) const {
  const float hidden = Hidden(*this, axis);
  if (!hidden) return axis ? 1 : 0;
  return (Area().Local().low[axis] - content->InParent().low[axis]) / hidden;
}

void ScrollView::SetPart(int axis, float part) {
  if (!content) return;
  const Rect room = Area().Local(), now = content->InParent();
  const float hidden = Hidden(*this, axis);
  // What is smaller than its room lies at the top and the left.
  const float low =
      hidden || !axis ? room.low[axis] - std::clamp(part, 0.f, 1.f) * hidden : room.high[axis] - now.Size()[axis];
  glm::vec2 by(0);
  by[axis] = low - now.low[axis];
  if (by[axis]) content->SetAt(content->At() + by);
}

// Moving the content up lowers its share: with 200 hidden points, 50 points up take 0.25 off.
// SetPart clamps the result at the ends.
void ScrollView::MoveBy(glm::vec2 points) {
  if (!content) return;
  const bool moves[] = {horizontal, vertical};
  for (int axis = 0; axis < 2; ++axis)
    if (const float hidden = Hidden(*this, axis); moves[axis] && hidden)
      SetPart(axis, Part(axis) - points[axis] / hidden);
}

void ScrollView::OnDrag(PointerEvent* event) {
  MoveBy(event->moved);
  _drag += event->moved;
}

void ScrollView::OnDisable() {
  Graphic::OnDisable();
  _dragged = false;
  velocity = _drag = glm::vec2(0);
}

void ScrollView::Glide() {
  constexpr float kKeptAfterASecond = 0.1f, kStopsBelow = 4, kFollowsFinger = 0.3f;
  const float seconds = Time::unscaledDelta;
  // OnDrag has already moved the content by these points; here they measure speed. They are taken
  // before the return, so a frame without time does not pass them on.
  const glm::vec2 drag = std::exchange(_drag, glm::vec2(0)) * glm::vec2(horizontal, vertical);
  if (seconds <= 0 || (!_dragged && velocity == glm::vec2(0))) return;
  if (_dragged) {
    // 10 points in 0.02 seconds are 500 a second: from rest the velocity becomes 150, then 255. A
    // finger that rests before it lifts lets it sink again.
    velocity = glm::mix(velocity, drag / seconds, kFollowsFinger);
    return;
  }
  const glm::vec2 before = content->At();
  MoveBy(velocity * seconds);
  velocity *= std::pow(kKeptAfterASecond, seconds);
  if (content->At() == before || glm::length(velocity) < kStopsBelow) velocity = glm::vec2(0);
}

void ScrollView::OnScroll(PointerEvent* event) { MoveBy({0, -event->wheel * wheel}); }

void ScrollView::Show(const ScreenRect& inside) {
  const Rect room = Area().World(), wanted = inside.World();
  MoveBy(glm::max(room.low - wanted.low, 0.f) + glm::min(room.high - wanted.high, 0.f));
}

void ScrollView::UpdateLayout() {
  if (!content) return;
  Glide();
  // Only a change of selection scrolls, or the player could not scroll away from the selected
  // control.
  if (Object* selected = Interface::Selected(); selected != _selected) {
    _selected = selected;
    if (selected && selected->IsWithin(content->Host()))
      if (const auto* rect = selected->Get<ScreenRect>()) Show(*rect);
  }
  const bool moves[] = {horizontal, vertical};
  for (int axis = 0; axis < 2; ++axis)
    if (const float part = Part(axis); moves[axis] && (!Hidden(*this, axis) || part < 0 || part > 1))
      SetPart(axis, part);
  if (!bar) return;
  const float all = content->Size().y;
  // Follow, not SetValue, which would scroll the view again and raise OnChanged.
  bar->Follow(Part(1), all > 0 ? std::min(Area().Size().y / all, 1.f) : 1);
}

// ---- the bar

void ScrollBar::Wake() {
  if (!handle) handle = FirstBelow(Host());
}

void ScrollBar::SetValue(float value) {
  value = std::clamp(value, 0.f, 1.f);
  if (value == _value) return;
  _value = value;
  if (_view) _view->SetVertical(value);
  Follow(value, _size);
  OnChanged(value);
}

void ScrollBar::Follow(float value, float size) {
  _value = value, _size = size;
  if (!handle) return;
  const Rect room = Need<ScreenRect>().Local();
  // In a bar 100 high, a size of 0.25 gives a handle of 25, and a value of 0.5 puts it at
  // round(37.5) = 38.
  const float height = std::max(std::round(room.Size().y * size), std::min(room.Size().y, 8.f));
  const float low = room.low.y + std::round((room.Size().y - height) * value);
  const Rect wanted{{room.low.x, low}, {room.high.x, low + height}};
  if (handle->InParent() != wanted) handle->SetInParent(wanted);
}

void ScrollBar::OnPointerDown(PointerEvent* event) {
  if (!handle) return;
  const Rect room = Need<ScreenRect>().World();
  const float height = handle->Size().y, way = room.Size().y - height;
  // Brings the handle's middle under the pointer; SetValue clamps what lies beyond the ends.
  if (way > 0) SetValue((event->position.y - height / 2 - room.low.y) / way);
}

}  // namespace engine
