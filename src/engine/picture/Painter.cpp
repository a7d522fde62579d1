/*
 * Turns drawing calls into quads that are added to the window's CommandList; OpenGL draws them
 * later. While nothing can be drawn, the calls do nothing and the questions about view and target
 * answer with zero sizes. Fill, Sliced and Tiled all end in Quad, which passes on four corners in
 * the order low left, low right, high right, high left.
 */
#include "engine/picture/Painter.h"

#include <glm/geometric.hpp>

#include "engine/picture/GraphicsContext.h"
#include "engine/picture/Window.h"

namespace engine {

// None while nothing can be drawn.
static CommandList* Commands() { return Window::CanDraw() ? &Window::Graphics()->Commands() : nullptr; }

void Painter::Begin(RenderTexture* target, const Rect& view, const Colour* background, float rotation) {
  if (CommandList* commands = Commands()) commands->Begin(target, view, background, rotation);
}

void Painter::End() {
  if (CommandList* commands = Commands()) commands->End();
}

void Painter::PushClip(const Rect& rect) {
  if (CommandList* commands = Commands()) commands->PushClip(rect);
}

void Painter::PopClip() {
  if (CommandList* commands = Commands()) commands->PopClip();
}

void Painter::SetMask(Mask mask) {
  if (CommandList* commands = Commands()) commands->SetMask(mask);
}

void Painter::Copy(const Rect& part, RenderTexture& to) {
  if (CommandList* commands = Commands()) commands->Copy(part, to);
}

Rect Painter::ViewBounds() {
  const CommandList* commands = Commands();
  return commands ? commands->View() : Rect();
}

glm::ivec2 Painter::TargetSize() {
  const CommandList* commands = Commands();
  return commands ? commands->TargetSize() : glm::ivec2(0);
}

// ---- quads

static uint32_t Packed(const Colour& colour) {
  // Clamped first, since a negative float has no defined value as an unsigned number. The 0.5
  // rounds to the nearest: 0.5 becomes 128.
  const auto part = [](float value) { return uint32_t(std::clamp(value, 0.f, 1.f) * 255 + 0.5f); };
  // Red is the lowest byte, so on a little-endian machine the bytes lie in memory as red, green,
  // blue and alpha.
  return part(colour.r) | part(colour.g) << 8 | part(colour.b) << 16 | part(colour.a) << 24;
}

// The corners are taken as they are, without a transform, and the colours belong to them in the
// same order.
void Painter::Quad(const TextureRegion& region, const glm::vec2 (&corners)[4], const Colour (&colours)[4],
                   const Material* material) {
  CommandList* commands = Commands();
  if (!commands || !region.texture) return;
  const Rect& uv = region.uv;
  commands->AddQuad(*region.texture, material,
                    {{{corners[0], uv.low, Packed(colours[0])},
                      {corners[1], {uv.high.x, uv.low.y}, Packed(colours[1])},
                      {corners[2], uv.high, Packed(colours[2])},
                      {corners[3], {uv.low.x, uv.high.y}, Packed(colours[3])}}});
}

void Painter::Quad(const TextureRegion& region, const Rect& rect, const Brush& brush) {
  CommandList* commands = Commands();
  if (!commands || !region.texture) return;
  const Rect& uv = region.uv;
  const uint32_t colour = Packed(brush.colour);
  // The whole transform is needed for one corner only; the sides take its directions without its
  // shift. Under a quarter turn to the left, a width of 10 becomes the side (0, 10).
  const glm::vec2 low = brush.transform * rect.low, right = brush.transform.right * rect.Size().x,
                  up = brush.transform.up * rect.Size().y;
  commands->AddQuad(*region.texture, brush.material,
                    {{{low, uv.low, colour},
                      {low + right, {uv.high.x, uv.low.y}, colour},
                      {low + right + up, uv.high, colour},
                      {low + up, {uv.low.x, uv.high.y}, colour}}});
}

void Painter::Fill(const Rect& rect, const Brush& brush) { Quad({&Texture::White()}, rect, brush); }

void Painter::Sliced(const Sprite& sprite, const Rect& rect, float pixel, const Brush& brush) {
  const TextureRegion whole = sprite.Region();
  const glm::vec2 pixels = sprite.PixelSize(), low(sprite.border.left, sprite.border.bottom),
                  high(sprite.border.right, sprite.border.top);
  // In a rectangle that is too small for the borders, they shrink.
  const glm::vec2 shrink = glm::min(rect.Size() / glm::max((low + high) * pixel, glm::vec2(1e-6f)), glm::vec2(1));
  // With borders of 4, a pixel of 2 and a width of 40, the cuts lie at 0, 8, 32 and 40. At a width
  // of 8 the borders shrink by half, the cuts are 0, 4, 4 and 8, and the middle is skipped as
  // empty.
  const glm::vec2 places[] = {rect.low, rect.low + low * pixel * shrink, rect.high - high * pixel * shrink, rect.high};
  // These do not shrink, so a border that is too large is squeezed and not cut off.
  const glm::vec2 shares[] = {glm::vec2(0), low / pixels, 1.f - high / pixels, glm::vec2(1)};
  for (int y = 0; y < 3; ++y)
    for (int x = 0; x < 3; ++x) {
      const Rect piece{{places[x].x, places[y].y}, {places[x + 1].x, places[y + 1].y}};
      if (piece.Size().x <= 0 || piece.Size().y <= 0) continue;
      const glm::vec2 from(shares[x].x, shares[y].y), to(shares[x + 1].x, shares[y + 1].y);
      Quad({whole.texture, {whole.uv.low + from * whole.uv.Size(), whole.uv.low + to * whole.uv.Size()}}, piece, brush);
    }
}

void Painter::Tiled(const Sprite& sprite, const Rect& rect, float pixel, const Brush& brush) {
  const TextureRegion whole = sprite.Region();
  const glm::vec2 tile = glm::vec2(sprite.PixelSize()) * pixel;
  // With a tile of size 0 the loops below would not move on.
  if (tile.x <= 0 || tile.y <= 0) return;
  // A pixel whose centre lies on a tile's very edge would show the empty border around its picture.
  constexpr float kInside = 0.01f;  // pixels of the picture
  const glm::vec2 edge = kInside / glm::vec2(sprite.PixelSize()) * whole.uv.Size();
  // A room's wall has many thousand tiles. Only those in the view are drawn, however that is rotated.
  const Rect view = ViewBounds(), seen = Rect::Around(view.Centre(), glm::vec2(glm::length(view.Size())));
  // The square is made from the view's diagonal, 50 for a view of 30 by 40, so it covers the view
  // at any angle. Parts are compared after the brush's transform.
  const auto isSeen = [&](const Rect& part) { return brush.transform.Around(part).Overlaps(seen); };
  for (float y = rect.low.y; y < rect.high.y; y += tile.y) {
    // A row outside the view costs one test instead of one for each of its tiles.
    if (!isSeen({{rect.low.x, y}, {rect.high.x, y + tile.y}})) continue;
    for (float x = rect.low.x; x < rect.high.x; x += tile.x) {
      const glm::vec2 low(x, y), high = glm::min(low + tile, rect.high);
      if (!isSeen({low, high})) continue;
      // The last tile is cut, not squeezed: in a width of 100, tiles of 32 leave 4 for the fourth,
      // which shows an eighth of the picture.
      const Rect uv{whole.uv.low + edge, whole.uv.low + (high - low) / tile * whole.uv.Size() - edge};
      Quad({whole.texture, uv}, {low, high}, brush);
    }
  }
}

}  // namespace engine
