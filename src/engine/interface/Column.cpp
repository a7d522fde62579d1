/*
 * Stacks the child rectangles of its object and can link their controls for moving up and down.
 * OnChildrenChanged collects the parts and must run before UpdateLayout, which first sets widths
 * and adds up the height, then gives out places from the top.
 */
#include "engine/interface/Column.h"

#include "engine/content/ObjectKey.h"

namespace engine {

DESCRIBE(Column, FIELDS(gap, margin, side, fits, links, left, right))
static const ObjectKey column("column", {&ScreenRect::StaticClass(), &Column::StaticClass()},
                              [](Object& object, const Reader& from) {
                                ReadRecord(static_cast<Described*>(object.Get<Column>()), Column::StaticClass(), from);
                              });

void Column::OnChildrenChanged() {
  _parts.clear();
  for (const Object* child : Host().Children())
    if (child->ActiveSelf())
      if (auto* part = child->Get<ScreenRect>()) _parts.push_back(part);
  if (links != Links::None || left || right) Link();
}

// A control may lie deeper inside a part, beside its label.
void Column::Link() {
  // One control for each part; parts without one are passed over by the links.
  std::vector<Selectable*> controls;
  for (const ScreenRect* part : _parts)
    if (auto* control = part->Host().GetBelow<Selectable>(Search::All)) controls.push_back(control);
  for (Selectable* control : controls) {
    if (left) control->left = left;
    if (right) control->right = right;
  }
  if (links != Links::None) Selectable::Link(controls, MoveDirection::Down, links == Links::Wrap);
}

void Column::UpdateLayout() {
  ScreenRect& own = Need<ScreenRect>();
  // Parts may have been destroyed since they were collected.
  std::erase_if(_parts, [](const ScreenRect* part) { return part->Host().Destroyed(); });
  const float width = own.Size().x - margin.left - margin.right;
  // Gaps lie only between parts: three of height 20 with a gap of 8 and no margin need 76. The max
  // keeps an empty column from getting a negative gap.
  float height = margin.top + margin.bottom + gap * float(std::max<int>(int(_parts.size()) - 1, 0));
  for (ScreenRect* part : _parts) {
    if (side == Side::Stretched && part->Size().x != width) {
      part->SetWidth(width);
      if (auto* inner = part->Host().Get<LayoutComponent>())
        inner->UpdateLayout();  // a text breaks its lines elsewhere
    }
    // Added after the inner layout, which may have changed the height.
    height += part->Size().y;
  }
  if (fits && height != own.Size().y) own.SetHeight(height);

  // Read after SetHeight, or the parts would hang from the old upper edge.
  const Rect room = own.Local();
  float top = room.high.y - margin.top;
  for (ScreenRect* part : _parts) {
    const glm::vec2 size = part->Size();
    const float left = side == Side::Right    ? width - size.x
                       : side == Side::Centre ? std::round((width - size.x) / 2)
                                              : 0;
    part->SetInParent(Rect::At({room.low.x + margin.left + left, top - size.y}, size));
    top -= size.y + gap;
  }
}

}  // namespace engine
