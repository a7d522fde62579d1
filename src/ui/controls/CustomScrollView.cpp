/*
 * Scrolls a pane and shows its position on a bar. NewContentSetted measures the pane and decides
 * whether scrolling is needed; until it has run, Tick does nothing. The view counts from 1 at the
 * top to 0 at the bottom, the bar the other way, hence the 1 - Vertical() between them.
 */
#include "ui/controls/CustomScrollView.h"

#include <algorithm>

#include "engine/scene/Time.h"
#include "input/InputManager.h"

DESCRIBE(FixedScrollBar, FIELDS(barElement, handleElement, alphaWhenDisabled))
DESCRIBE(CustomScrollView, FIELDS(scrollRect, scrollBar, scrollBarSpeed, inputThreshold, axis))
DESCRIBE(CustomScrollBar, FIELDS(filledImage, slidingdBar, pointer, initialValue))

void FixedScrollBar::SetScrollbar(float percent) {
  const float height = barElement->Size().y;
  glm::vec3 at = handleElement->Host().LocalPosition();
  // Positions count from the bar's centre. With a bar of 100 and a handle of 20, the handle's top
  // goes from 50 at percent 0 to -30 at percent 1, where its lower end meets the bar's at -50.
  at.y = height / 2 - (height - handleElement->Size().y) * percent;
  handleElement->Host().SetLocalPosition(at);
}

void FixedScrollBar::SetEnabled(bool enabled) {
  if (auto* group = Get<engine::Group>()) group->alpha = enabled ? 1 : alphaWhenDisabled;
}

void CustomScrollView::NewContentSetted() {
  if (!scrollRect || !scrollRect->content) return;
  // The layout must be brought up to date before the sizes are compared, or they would be those of
  // the old content.
  engine::Canvas::UpdateLayout(scrollRect->content->Host());
  ScrollBarNeeded = scrollRect->Area().Size().y <= scrollRect->content->Size().y + SIZE_EPSILON;
  scrollRect->SetVertical(1);
  if (!scrollBar) return;
  scrollBar->SetScrollbar(0);
  scrollBar->SetEnabled(ScrollBarNeeded);
}

float CustomScrollView::ReadInput() const {
  const engine::InputPlayer& player = engine::Input::Player();
  const float stick = player.Axis(InputActions::UI_Vertical);
  // With Both, the stick counts only beyond the threshold; otherwise the scroll keys decide.
  if (axis == AxisEnum::Movement || (axis == AxisEnum::Both && std::abs(stick) > inputThreshold)) return stick;
  if (player.Held(InputActions::Inventory_Scroll_Up)) return 1;
  return player.Held(InputActions::Inventory_Scroll_Down) ? -1 : 0;
}

void CustomScrollView::Tick() {
  if (!scrollRect || !InputEnabled || !ScrollBarNeeded) return;
  const float value = ReadInput(), height = scrollRect->content->Size().y;
  // Dividing by the height turns points into a share of the content: at speed 200 and height 1000,
  // a full push scrolls 0.2 a second.
  if (std::abs(value) > inputThreshold && height > 0)
    scrollRect->SetVertical(scrollRect->Vertical() + value * scrollBarSpeed * engine::Time::unscaledDelta / height);
  if (scrollBar) scrollBar->SetScrollbar(1 - scrollRect->Vertical());
}

void CustomScrollBar::SetCurrentValue(float value) {
  _value = std::clamp(value, 0.f, 1.f);
  if (!filledImage || !pointer || !slidingdBar) return;
  filledImage->amount = _value;
  pointer->Host().SetLocalPosition({slidingdBar->Size().x * (_value - 0.5f), 0, 0});
}
