/*
 * Draws a sprite or a posed figure at its object's place. Bounds, Reaches and Paint share
 * WorldTransform, so that flips affect what is drawn and the area it is said to cover alike. A
 * figure takes precedence over a sprite in all three.
 */
#include "engine/picture/SpriteRenderer.h"

#include "engine/picture/Painter.h"

namespace engine {

DESCRIBE(SpriteRenderer, FIELDS(sprite, figure, flipX, flipY, fill, size, masked))

std::span<PartPose> SpriteRenderer::CurrentPose() {
  // Fits the pose to the figure that is set now: poses of remaining parts are kept, added ones
  // start at rest. Ask again after changing the figure, since resizing can invalidate an older
  // span.
  _pose.resize(figure ? figure->Parts().size() : 0);
  return _pose;
}

Affine SpriteRenderer::WorldTransform() const {
  Affine transform(Host().World());
  // Turning an axis round mirrors about the object's own origin, which is where the pivot lies, so
  // a flipped picture stays on its spot.
  if (flipX) transform.right = -transform.right;
  if (flipY) transform.up = -transform.up;
  return transform;
}

// Needs a figure, and a part from 0 to one less than its number of parts.
Affine SpriteRenderer::PartTransform(int part) const {
  return WorldTransform() * figure->PosedParts(_pose)[size_t(part)].transform;
}

void SpriteRenderer::ShowLike(const SpriteRenderer& other) {
  sprite = other.sprite;
  figure = other.figure;
  // The pose is copied, so later movements of the other one don't show here.
  _pose.assign(other._pose.begin(), other._pose.end());
}

Rect SpriteRenderer::SpriteRect() const {
  if (!sprite) return {};
  // With a size of 4 by 2 and a pivot of 0.5, 0 the rectangle begins at -2, 0 and ends at 2, 2.
  // Simple sprites ignore the size.
  return fill == Fill::Simple ? sprite->Bounds() : Rect::At(-sprite->pivot * size, size);
}

Rect SpriteRenderer::Bounds() const {
  return figure ? figure->Bounds(_pose, WorldTransform()) : WorldTransform().Around(SpriteRect());
}

bool SpriteRenderer::Reaches(const Rect& area) const {
  return area.Overlaps(figure ? figure->Bounds(_pose, WorldTransform(), &area) : Bounds());
}

void SpriteRenderer::Paint() const {
  using Mask = Painter::Mask;
  // Indexed by the number of Masked, so the order must match No, Inside, Outside, IsMask.
  static constexpr Mask kMasks[] = {Mask::Off, Mask::Inside, Mask::Outside, Mask::Mark};
  constexpr float kPixel = 1 / Sprite::kPixelsPerUnit;
  const Brush brush(colour, SharedMaterial(), WorldTransform());
  Painter::SetMask(kMasks[int(masked)]);
  if (figure)
    figure->Paint(_pose, brush);
  else if (sprite && fill == Fill::Simple)
    Painter::Quad(sprite->Region(), SpriteRect(), brush);
  else if (sprite && fill == Fill::Tiled)
    Painter::Tiled(*sprite, SpriteRect(), kPixel, brush);
  else if (sprite)
    Painter::Sliced(*sprite, SpriteRect(), kPixel, brush);
  // The mask is a state of the painter; left on, it would apply to whatever is painted next.
  Painter::SetMask(Mask::Off);
}

}  // namespace engine
