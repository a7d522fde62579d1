#include "engine/interface/Column.h"

#include "engine/content/ObjectKey.h"

namespace engine {

DESCRIBE(Column, FIELDS(gap, margin, side, fits, links))
static const ObjectKey column("column", {&ScreenRect::StaticClass(), &Column::StaticClass()},
                              [](Object& object, const Reader& from) {
                                ReadRecord(static_cast<Described*>(object.Get<Column>()), Column::StaticClass(), from);
                              });

void Column::Look() {
  _parts.clear();
  for (const Object* child : Host().Children())
    if (child->ActiveSelf())
      if (auto* part = child->Get<ScreenRect>()) _parts.push_back(part);
  if (links != Links::None) Link();
}

// A control may lie deeper inside a part, beside its label.
void Column::Link() {
  std::vector<Selectable*> controls;
  for (const ScreenRect* part : _parts)
    if (auto* control = part->Host().GetBelow<Selectable>(Search::All)) controls.push_back(control);
  const size_t count = controls.size();
  for (size_t i = 0; i < count; ++i) {
    const bool wraps = links == Links::Wrap && count > 1;
    controls[i]->up = i > 0 || wraps ? controls[(i + count - 1) % count] : nullptr;
    controls[i]->down = i + 1 < count || wraps ? controls[(i + 1) % count] : nullptr;
  }
}

void Column::Arrange() {
  const auto* own = Get<ScreenRect>();
  const Rect room = own->Local();
  const float low = room.low.x + margin.left, high = room.high.x - margin.right;
  float top = room.high.y - margin.top;
  for (ScreenRect* part : _parts) {
    if (part->Host().Destroyed()) continue;
    if (side == Side::Stretched && part->Size().x != high - low) {
      part->SetWidth(high - low);
      if (auto* inner = part->Host().Get<Arranged>()) inner->Arrange();  // a text breaks its lines elsewhere
    }
    const glm::vec2 size = part->Size();
    const float left = side == Side::Right    ? high - size.x
                       : side == Side::Centre ? std::round((low + high - size.x) / 2)
                                              : low;
    part->SetInParent(Rect::At({left, top - size.y}, size));
    top -= size.y + gap;
  }
  if (!fits) return;
  const float height = room.high.y - top - (_parts.empty() ? 0 : gap) + margin.bottom;
  if (height != room.Size().y) const_cast<ScreenRect*>(own)->SetHeight(height);
}

}  // namespace engine
