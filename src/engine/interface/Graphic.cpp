/*
 * Draws pictures or plain colour into an object's ScreenRect and decides whether a pointer hits
 * them. Image first chooses which sprites to paint during a fade, then how to lay each one out:
 * sliced, tiled, whole or cut to a share. Switching a graphic on or off invalidates its canvas.
 */
#include "engine/interface/Graphic.h"

#include <nlohmann/json.hpp>

#include "engine/content/ObjectKey.h"
#include "engine/interface/Canvas.h"

namespace engine {

DESCRIBE(Graphic, FIELDS(colour, touchable))
DESCRIBE(Image, FIELDS(sprite, texture, mode, amount, from, hitAlpha))

static const ObjectKey image("image", {&ScreenRect::StaticClass(), &Image::StaticClass()},
                             [](Object& object, const Reader& from) {
                               Image& image = object.Need<Image>();
                               if (from.json().is_string())
                                 TypeOf<Ref<Sprite>>().read(&image.sprite, from);
                               else
                                 ReadRecord(static_cast<Described*>(&image), Image::StaticClass(), from);
                             });

ScreenRect& Graphic::Area() const {
  // The bare pointer is kept from the first call on, so the ScreenRect must stay on the object as
  // long as the graphic uses it.
  if (!_area) _area = Host().GetOrAdd<ScreenRect>();
  return *_area;
}

void Graphic::OnEnable() { Canvas::Invalidate(Host()); }
void Graphic::OnDisable() { Canvas::Invalidate(Host()); }

void Image::SetNativeSize() {
  if (sprite)
    Area().SetSize(sprite->PixelSize());
  else if (texture)
    Area().SetSize(texture->Size());
}

bool Image::Hit(glm::vec2 point) const {
  if (!Graphic::Hit(point)) return false;
  if (hitAlpha <= 0 || !sprite) return true;
  // The sprite is noted even if reading fails, so a file is tried once per change of sprite and
  // not at each hit. Without pixels the whole rectangle counts.
  if (std::exchange(_pixelsOf, sprite) != sprite)
    _pixels = Pixels::Read(Assets::File("pictures", sprite->path, ".png"));
  if (!_pixels) return true;
  const Rect area = Area().Local();
  const glm::vec2 share = (glm::vec2(Host().ToLocal({point, 0})) - area.low) / glm::max(area.Size(), 1.f);
  const glm::ivec2 at = glm::clamp(glm::ivec2(share * glm::vec2(_pixels.size)), glm::ivec2(0), _pixels.size - 1);
  // The share grows upwards but rows count downwards: in a picture 64 high, y 16 is row 47. With
  // hitAlpha 0.5 the bound is 127.5, so alpha 128 is hit and 127 is not.
  return _pixels.At(at.x, _pixels.size.y - 1 - at.y)[3] >= hitAlpha * 255;
}

// The share of a rectangle that begins at one of its sides.
static Rect Part(Rect rect, Image::Side from, float amount) {
  // For a width of 200, amount 0.25 and side Left, 150 is hidden and the right edge moves in by
  // that much.
  const glm::vec2 hidden = rect.Size() * (1 - std::clamp(amount, 0.f, 1.f));
  switch (from) {
    case Image::Side::Left:
      rect.high.x -= hidden.x;
      break;
    case Image::Side::Right:
      rect.low.x += hidden.x;
      break;
    case Image::Side::Bottom:
      rect.high.y -= hidden.y;
      break;
    case Image::Side::Top:
      rect.low.y += hidden.y;
      break;
  }
  return rect;
}

static bool HasBorder(const Sprite& sprite) {
  const Insets& border = sprite.border;
  return border.left + border.bottom + border.right + border.top > 0;
}

void Image::Paint(const Sprite* picture, const Brush& brush) const {
  const Rect area = Area().Local();
  if (picture && HasBorder(*picture) && mode == Mode::Stretched) return Painter::Sliced(*picture, area, 1, brush);
  if (picture && mode == Mode::Tiled) return Painter::Tiled(*picture, area, 1, brush);
  TextureRegion part = picture ? picture->Region() : TextureRegion{texture ? texture.Get() : &Texture::White()};
  if (mode != Mode::Filled) return Painter::Quad(part, area, brush);
  // Cutting the picture by the same share as the area uncovers it instead of squeezing it.
  part.uv = Part(part.uv, from, amount);
  Painter::Quad(part, Part(area, from, amount), brush);
}

void Image::Paint(const Brush& brush) {
  const Sprite* before = blend.from ? blend.from.Get() : sprite.Get();
  const Sprite* now = blend.to ? blend.to.Get() : sprite.Get();
  if (before == now || blend.share >= 1) return Paint(now, brush);
  // The old picture keeps its alpha beneath the new one. Fading both would let the background
  // through: two opaque pictures at half alpha cover just 0.75.
  Paint(before, brush);
  Brush over = brush;
  over.colour.a *= blend.share;
  Paint(now, over);
}

}  // namespace engine
