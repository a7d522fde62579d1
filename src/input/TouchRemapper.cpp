/*
 * Lets one touch control be dragged and resized without overlapping another. Positions arrive in
 * window pixels and are converted to the parent's units, where controls are treated as circles. A
 * move or resize that would make two circles touch is refused, and the controls in the way are
 * coloured. The other controls come from TouchRemapManager, so its Instance must exist before a
 * drag or resize. The stick adds a limit on how far right it may go.
 */
#include "input/TouchRemapper.h"

#include "engine/picture/Window.h"
#include "input/TouchRemapManager.h"

DESCRIBE(TouchRemapper)
DESCRIBE(TouchJoystickRemapper)
DESCRIBE(ReplicatePositionScale, FIELDS(target, scaleFactor))

void TouchRemapper::Initialize() {
  touchButton = Get<TouchButton>();
  rectTransform = Get<engine::ScreenRect>();
  // The baseline for Restore and HasChanges, so it has to be taken before anything moves or
  // resizes the control.
  originalPosition = rectTransform->At();
  originalSize = Host().LocalScale();
  for (engine::Image* image : Host().GetAllBelow<engine::Image>(engine::Search::All))
    if (image->sprite) images.emplace_back(image);  // the region has none, and stays clear
}

void TouchRemapper::RemapMode(bool remapMode) {
  SetEnabled(remapMode);
  // During editing the button itself is off, so a finger drags the control and doesn't press it.
  // The stick has no TouchButton and is handled in its own override.
  if (touchButton) touchButton->SetEnabled(!remapMode);
}

bool TouchRemapper::HasChanges() const {
  constexpr float kRounding = 0.01f;  // the options file keeps two decimals
  // Rounding a scale to two decimals shifts it by at most 0.005 on each axis, about 0.007 in
  // distance, and so doesn't count as a change. Scale writes 0 to z, which is left out of the
  // comparison.
  return glm::distance(rectTransform->At(), originalPosition) > kRounding ||
         glm::distance(glm::vec2(Host().LocalScale()), glm::vec2(originalSize)) > kRounding;
}

void TouchRemapper::Restore() {
  rectTransform->SetAt(originalPosition);
  Host().SetLocalScale(originalSize);
}

void TouchRemapper::EnableRegion(bool enable) {
  if (touchButton && touchButton->region) touchButton->region->SetActive(enable);
}

void TouchRemapper::SetColor(engine::Colour color) {
  for (const auto& image : images) image->colour = color;
}

// ---- moving and resizing

static glm::vec2 OnScreen(glm::vec2 position) {
  return glm::clamp(position, glm::vec2(0), glm::vec2(engine::Window::Size()));
}

void TouchRemapper::MoveTo(glm::vec2 position) {
  // At() is counted from the anchor and not from the parent's origin, so only the difference
  // between two local positions is added. From 100 to 120 in the parent, an At() of -30 becomes
  // -10.
  rectTransform->SetAt(rectTransform->At() + ToAnchoredPosition(OnScreen(position)) - AnchoredPosition());
}

void TouchRemapper::OnBeginDrag(engine::PointerEvent* event) {
  // Keeps the control from jumping to the finger. A control at 500 touched at 510 has an offset of
  // -10, and a finger at 560 puts it at 550.
  positionDragOffset = glm::vec2(Position()) - (event->position - event->moved);  // where the finger came down
  TouchRemapManager::Instance->ResetTouchRemappersColor();
  SetColor(ACTIVE_COLOR);
}

void TouchRemapper::OnDrag(engine::PointerEvent* event) {
  TouchRemapManager& manager = *TouchRemapManager::Instance;
  const glm::vec2 target = OnScreen(event->position + positionDragOffset);
  // The control stays at its last free place while the ghost shows the refused one. The target is
  // already limited to the window, so the place tested is the place used.
  if (Collides(target, Host().LocalScale())) return manager.ShowGhost(images.front()->sprite, target, 2 * Radius());
  manager.HideGhost();
  MoveTo(target);
}

void TouchRemapper::Scale(float delta, float minSize, float maxSize) {
  const glm::vec2 scale = glm::clamp(glm::vec2(Host().LocalScale()) + delta, minSize, maxSize);
  // Growing into a neighbour is refused as a whole, and the old scale stays.
  if (!Collides(Position(), scale)) Host().SetLocalScale({scale, 0});
}

// ---- overlaps

glm::vec2 TouchRemapper::ToAnchoredPosition(glm::vec2 targetPosition) const {
  return Host().Parent()->ToLocal({targetPosition, 0});
}

float TouchRemapper::Radius(glm::vec2 scale) const {
  const glm::vec2 size = rectTransform->Size();
  // The circle goes by the longer side and the larger scale: 40 by 30 at a scale of 1.5 gives 30.
  return std::max(scale.x, scale.y) * std::max(size.x, size.y) / 2;
}

float TouchRemapper::DistanceTo(const TouchRemapper& touchRemapper, glm::vec2 anchoredPosition, glm::vec2 scale) const {
  // The gap between the two circles: centres 60 apart with radii of 30 and 20 leave 10. Zero means
  // that they touch, which Collides counts as an overlap.
  return glm::distance(anchoredPosition, touchRemapper.AnchoredPosition()) - Radius(scale) - touchRemapper.Radius();
}

bool TouchRemapper::Collides(glm::vec2 position, glm::vec2 scale) {
  bool collides = false;
  // The loop doesn't stop at the first hit, because each of the other controls has to get its
  // colour for this position.
  for (const auto& other : TouchRemapManager::Instance->TouchRemappers()) {
    if (other == this) continue;
    const bool inTheWay = DistanceTo(*other, ToAnchoredPosition(position), scale) <= 0;
    other->SetColor(inTheWay ? COLLIDING_COLOR : INACTIVE_COLOR);
    collides |= inTheWay;
  }
  return collides;
}

// ---- the stick

void TouchJoystickRemapper::Initialize() {
  TouchRemapper::Initialize();
  touchJoystickoystick = Get<TouchJoystick>();
}

void TouchJoystickRemapper::RemapMode(bool remapMode) {
  TouchRemapper::RemapMode(remapMode);
  touchJoystickoystick->SetEnabled(!remapMode);
}

// The position is limited before TouchRemapper looks for collisions; afterwards it could push the stick onto a button.
void TouchJoystickRemapper::OnDrag(engine::PointerEvent* event) {
  engine::PointerEvent limited = *event;
  // The base class adds the drag offset again, so it is taken off here to make the limit hold for
  // the stick's position and not the finger's. With a limit of 960 and an offset of -10, the
  // finger counts up to 970.
  const float rightmost = TouchRemapManager::Instance->JoystickMaxPositionX() - positionDragOffset.x;
  limited.position.x = std::min(limited.position.x, rightmost);
  TouchRemapper::OnDrag(&limited);
}

void ReplicatePositionScale::OnEnable() {
  // Copied only on enabling; a target that moves later is followed the next time this is enabled.
  SetPosition(target->Position());
  Host().SetLocalScale(target->LocalScale() * scaleFactor);
}
