/*
 * Copies what the target shows so far into a texture and paints it upside down below the object's
 * place. Three quads side by side let it fade out at the edges.
 */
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
  const Rect shown = Painter::ViewBounds(), floor = Bounds();
  Painter::Copy(shown, *_seen);
  // The lower edge shows what is as far above the upper one. There and at both sides it fades.
  const auto toUv = [&](glm::vec2 point) { return (point - shown.low) / shown.Size(); };
  const Material* material = SharedMaterial() ? SharedMaterial() : &water;
  const Colour clear = colour.WithAlpha(0);
  // A floor narrower than 2 units fades over half its width, and the middle piece shrinks to
  // nothing.
  const float soft = std::min(1.f, size.x / 2);
  const float edges[] = {floor.low.x, floor.low.x + soft, floor.high.x - soft, floor.high.x};
  for (int i = 0; i < 3; ++i) {
    const Rect piece{{edges[i], floor.low.y}, {edges[i + 1], floor.high.y}};
    // The lower v is the greater one, which turns the picture over: with the upper edge at 0 and a
    // height of 2, the floor's lower edge at -2 shows what is at 2.
    const Rect mirrored{toUv({piece.low.x, floor.high.y + size.y}), toUv(piece.high)};
    Painter::Quad({_seen.get(), mirrored},
                  {piece.low, {piece.high.x, piece.low.y}, piece.high, {piece.low.x, piece.high.y}},
                  {clear, clear, i < 2 ? colour : clear, i > 0 ? colour : clear}, material);
  }
}

}  // namespace engine
