#include "engine/picture/SpriteRenderer.h"

#include "engine/picture/Painter.h"

namespace engine {

DESCRIBE(SpriteRenderer, FIELDS(sprite, figure, flipX, flipY, fill, size, masked))

std::span<PartPose> SpriteRenderer::CurrentPose() {
  _pose.resize(figure ? figure->Parts().size() : 0);
  return _pose;
}

Affine SpriteRenderer::Place() const {
  Affine place(Host().World());
  if (flipX) place.right = -place.right;
  if (flipY) place.up = -place.up;
  return place;
}

Affine SpriteRenderer::PlaceOf(int part) const { return Place() * figure->Places(_pose)[size_t(part)].place; }

void SpriteRenderer::ShowLike(const SpriteRenderer& other) {
  sprite = other.sprite;
  figure = other.figure;
  _pose.assign(other._pose.begin(), other._pose.end());
}

Rect SpriteRenderer::SpriteRect() const {
  if (!sprite) return {};
  return fill == Fill::Simple ? sprite->Bounds() : Rect::At(-sprite->pivot * size, size);
}

Rect SpriteRenderer::Bounds() const { return figure ? figure->Bounds(_pose, Place()) : Place().Around(SpriteRect()); }

void SpriteRenderer::Paint() const {
  using Mask = Painter::Mask;
  static constexpr Mask kMasks[] = {Mask::Off, Mask::Inside, Mask::Outside, Mask::Mark};
  constexpr float kPixel = 1 / Sprite::kPixelsPerUnit;
  const Brush brush(colour, SharedMaterial(), Place());
  Painter::SetMask(kMasks[int(masked)]);
  if (figure)
    figure->Paint(_pose, brush);
  else if (sprite && fill == Fill::Simple)
    Painter::Quad(sprite->Part(), SpriteRect(), brush);
  else if (sprite && fill == Fill::Tiled)
    Painter::Tiled(*sprite, SpriteRect(), kPixel, brush);
  else if (sprite)
    Painter::Sliced(*sprite, SpriteRect(), kPixel, brush);
  Painter::SetMask(Mask::Off);
}

}  // namespace engine
