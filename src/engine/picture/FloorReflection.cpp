#include "engine/picture/FloorReflection.h"

#include "engine/picture/Painter.h"

namespace engine {

DESCRIBE(FloorReflection, FIELDS(size))

Rect FloorReflection::Bounds() const {
  const glm::vec2 edge = Position();
  return {edge - glm::vec2(size.x / 2, size.y), edge + glm::vec2(size.x / 2, 0)};
}

void FloorReflection::Paint() const {
  static const Material water("reflection");
  if (!_seen) _seen = std::make_unique<RenderTexture>();
  _seen->size = Painter::TargetSize();
  const Rect shown = Painter::Shown(), floor = Bounds();
  Painter::Copy(shown, *_seen);
  // The lower edge shows what is as far above the upper one.
  const auto spot = [&](glm::vec2 point) { return (point - shown.low) / shown.Size(); };
  const Rect mirrored{spot({floor.low.x, floor.high.y + size.y}), spot(floor.high)};
  const Material* shared = SharedMaterial();
  Painter::Quad({_seen.get(), mirrored}, floor, {colour, shared ? shared : &water});
}

}  // namespace engine
