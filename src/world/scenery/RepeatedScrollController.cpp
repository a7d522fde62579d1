/*
 * Lays out a row of copies that is wider than the area around the target, and shifts the whole row
 * by a share of the target's horizontal motion. A copy that has left the area then closes the gap
 * at the other end, so a few copies serve for any distance.
 */
#include "world/scenery/RepeatedScrollController.h"

#include <algorithm>

#include "engine/content/Copy.h"
#include "engine/math/Rect.h"
#include "engine/picture/Camera.h"

DESCRIBE(RepeatedScrollController,
         FIELDS(targetReference, scrollArea, PPU, elementToRepeat, elementSize, speed, influenceX))

void RepeatedScrollController::Begin() {
  if (engine::Camera* camera = engine::Camera::Main(); camera && !targetReference) targetReference = &camera->Host();
  if (!targetReference || !elementToRepeat) return;
  if (elementSize.x <= 0) return engine::WarnOnce(Host().name + ": a scroll strip needs an elementSize above 0");
  oldTargetPosition = targetReference->Position();
  glm::vec3 place = elementToRepeat->Position();
  // The first copy's left edge lies on the area's left edge. One copy more than fills the area is
  // made: 20 / 10 gives 2 + 1 = 3.
  place.x = oldTargetPosition.x - scrollArea.x / 2 + elementSize.x / 2;
  for (int count = int(std::ceil(scrollArea.x / elementSize.x)) + 1; count > 0; --count, place.x += elementSize.x)
    elements.emplace_back(&engine::Copy(*elementToRepeat, place, 0, &Host()));
  elementToRepeat->SetActive(false);
}

void RepeatedScrollController::MoveLayers() {
  // The row is empty if Begin gave up early.
  if (!targetReference || elements.empty()) return;
  const glm::vec2 place = targetReference->Position();
  // This also stores the new place, which CheckBounds takes as the centre of the area, so it has
  // to come first.
  Move(place.x - std::exchange(oldTargetPosition, place).x);
  CheckBounds();
}

void RepeatedScrollController::Move(float motion) {
  const glm::vec3 by(influenceX * motion * float(speed), 0, 0);
  for (const auto& element : elements) element->SetPosition(element->Position() + by);
}

// Moves an element that has left the area to the other end of the row; one in each frame.
void RepeatedScrollController::CheckBounds() {
  const engine::Rect area = engine::Rect::Around(oldTargetPosition, scrollArea);
  // Both start at the centre and widen to the outer edges of the copies that still overlap the
  // area.
  float left = oldTargetPosition.x, right = oldTargetPosition.x;
  engine::Object* outside = nullptr;
  for (const auto& element : elements) {
    const engine::Rect covered = engine::Rect::Around(element->Position(), elementSize);
    if (!covered.Overlaps(area)) {
      outside = element.Get();
      continue;
    }
    left = std::min(left, covered.low.x);
    right = std::max(right, covered.high.x);
  }
  if (!outside) return;
  const float y = outside->Position().y;
  // With the default sizes and speeds and a start at 0, a target at 22 has the area 12 to 32 and
  // copies from 1 to 31. The first, 1 to 11, is outside, and as 31 < 32 its centre goes to 31 + 5
  // = 36.
  if (left > area.low.x)
    outside->SetPosition({left - elementSize.x / 2, y, 0});
  else if (right < area.high.x)
    outside->SetPosition({right + elementSize.x / 2, y, 0});
  std::ranges::sort(elements,
                    [](const auto& one, const auto& other) { return SortByXCoord::Compare(*one, *other) < 0; });
}

int RepeatedScrollController::SortByXCoord::Compare(const engine::Object& t1, const engine::Object& t2) {
  return int(t1.Position().x > t2.Position().x) - int(t1.Position().x < t2.Position().x);
}

void RepeatedScrollController::PixelPerfectPosition(engine::Object& object, int ppu) {
  if (ppu > 0)
    object.SetPosition({glm::floor(glm::vec2(object.Position()) * float(ppu)) / float(ppu), object.Position().z});
}
