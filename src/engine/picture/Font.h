#pragma once
#include <string_view>

#include "engine/picture/Painter.h"

namespace engine {

// Letters of one font in one size. Made once, kept, and shared by the interface and texts in the world.
// All measures are pixels; y points up, and a line stands on its baseline.
class Font {
 public:
  // A font of content/fonts, or one that stands in for it.
  static Font& Named(std::string_view name, int pixels);

  struct Glyph {
    uint32_t letter = 0;
    TexturePart part;  // empty for a blank
    Rect area;         // about the point where the letter stands
    float advance = 0;
  };

  float Ascent() const;      // above the baseline
  float Descent() const;     // below it
  float LineHeight() const;  // from one baseline to the next

  float Width(std::string_view text) const;
  const Glyph& Find(uint32_t letter) const;
  float Kerning(uint32_t left, uint32_t right) const;

  // Paints one line; a pixel is that large.
  void Paint(std::string_view text, glm::vec2 baseline, float pixel = 1, const Brush& brush = {}) const;

  // Takes the next letter off a text; broken bytes read as U+FFFD.
  static uint32_t Next(std::string_view& text);
};

}  // namespace engine
