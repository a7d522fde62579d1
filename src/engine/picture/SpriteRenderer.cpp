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

static Rect BoundsOf(const Rect& rect, const Affine& place) {
  const glm::vec2 centre = place * rect.Centre(), half = rect.Size() / 2.f;
  const glm::vec2 reach = glm::abs(place.right * half.x) + glm::abs(place.up * half.y);
  return {centre - reach, centre + reach};
}

Rect SpriteRenderer::Bounds() const {
  const Affine place = Place();
  if (!figure) return BoundsOf(SpriteRect(), place);
  Rect all{place.origin, place.origin};
  bool first = true;
  for (const Figure::Placed& part : figure->Places(_pose)) {
    if (!part.picture || part.alpha <= 0) continue;
    const Rect bounds = BoundsOf(part.rect, place * part.place);
    all = std::exchange(first, false) ? bounds : all.Joined(bounds);
  }
  return all;
}

void SpriteRenderer::Paint() const {
  using Mask = Painter::Mask;
  Painter::SetMask(masked == Masked::Inside ? Mask::Inside : masked == Masked::Outside ? Mask::Outside : Mask::Off);
  Brush brush{colour, SharedMaterial(), Place()};
  constexpr float kPixel = 1 / Sprite::kPixelsPerUnit;
  if (figure) {
    const Affine place = brush.place;
    for (const Figure::Placed& part : figure->Places(_pose)) {
      if (!part.picture || part.alpha <= 0) continue;
      brush.place = place * part.place;
      brush.colour.a = colour.a * part.alpha;
      Painter::Quad(part.picture->Part(), part.rect, brush);
    }
  } else if (sprite && fill == Fill::Simple) {
    Painter::Quad(sprite->Part(), SpriteRect(), brush);
  } else if (sprite && fill == Fill::Tiled) {
    Painter::Tiled(*sprite, SpriteRect(), kPixel, brush);
  } else if (sprite) {
    Painter::Sliced(*sprite, SpriteRect(), kPixel, brush);
  }
  Painter::SetMask(Mask::Off);
}

}  // namespace engine
