/*
 * Lays out text line by line and draws it with a font. EachLine splits the text and computes where
 * each line starts, in pixels of the font with the first baseline at 0; Bounds and Paint both use
 * it, so they agree, and scale its results to units themselves.
 */
#include "engine/picture/TextRenderer.h"

#include "engine/picture/Font.h"

namespace engine {

DESCRIBE(TextRenderer, FIELDS(text, font, pixels, align))

static constexpr float kPixel = 1 / Sprite::kPixelsPerUnit;

template <class F>
void TextRenderer::EachLine(F&& call) const {
  const Font& letters = Font::Named(font, pixels);
  glm::vec2 start(0);
  // An empty text still makes one empty line, and a line break at the end adds another.
  for (std::string_view rest = text;; start.y -= letters.LineHeight()) {
    const size_t end = rest.find('\n');
    const std::string_view line = rest.substr(0, end);
    const float width = letters.Width(line);
    // The middle is rounded to whole pixels, so that letters don't fall between them: a width of 7
    // starts at -4.
    start.x = align == Align::Left ? 0 : align == Align::Right ? -width : -std::round(width / 2);
    call(letters, line, start, width);
    if (end == rest.npos) return;
    rest.remove_prefix(end + 1);
  }
}

Rect TextRenderer::Bounds() const {
  Rect all;
  EachLine([&](const Font& letters, std::string_view, glm::vec2 start, float width) {
    // The start lies on the baseline, so a line reaches down by the descent and up by the ascent.
    all = all.Joined({start - glm::vec2(0, letters.Descent()), start + glm::vec2(width, letters.Ascent())});
  });
  return Affine(Host().World()).Around({all.low * kPixel, all.high * kPixel});
}

void TextRenderer::Paint() const {
  const Brush brush(colour, SharedMaterial(), Affine(Host().World()));
  EachLine([&](const Font& letters, std::string_view line, glm::vec2 start, float) {
    letters.Paint(line, start * kPixel, kPixel, brush);
  });
}

}  // namespace engine
