#pragma once
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/picture/Painter.h"

struct _TTF_Font;

namespace engine {

// The letters of a font in one size, shared by the interface and by texts in the world. All measures are pixels; y
// points up, and letters stand on a baseline.
class Font {
 public:
  // Loads content/fonts/NAME.json, or the "font" of content/project.json if the name is empty. It lists font files in
  // the order in which a letter is looked up: {"files": ["truetype/….ttf", …]}. For digits "digits" can name others,
  // which are asked first. They lie below content/fonts or the system's fonts, whose folder the environment variable
  // FONTS can name. Without any, letters have only a width.
  static Font& Named(std::string_view name, int pixels);

  float Ascent() const { return _ascent; }          // above the baseline
  float Descent() const { return _descent; }        // below it
  float LineHeight() const { return _lineHeight; }  // from one baseline to the next

  struct Glyph {
    Rect area;          // about the point on the baseline where it stands; empty for a blank
    float advance = 0;  // to where the next one stands
  };
  const Glyph& GlyphOf(uint32_t codePoint) const;
  float Kerning(uint32_t left, uint32_t right) const;  // is added to the advance of the left one
  TextureRegion RegionOf(uint32_t codePoint) const;    // its picture in this frame; none for a blank
  float Width(std::string_view text) const;

  // Paints one line from a point on its baseline; a pixel is that large.
  void Paint(std::string_view text, glm::vec2 baseline, float pixel = 1, const Brush& brush = {}) const;

  // Takes the next letter off a text; broken bytes read as U+FFFD.
  static uint32_t NextCodePoint(std::string_view& text);

  Font(const std::string& name, int pixels);  // use Named
  ~Font();

 private:
  struct CachedGlyph : Glyph {
    _TTF_Font* from = nullptr;  // null: no file has it
    Atlas::Entry atlasEntry;
  };
  struct File {
    std::string path;
    _TTF_Font* font = nullptr;
    bool tried = false;
  };

  CachedGlyph& Get(uint32_t codePoint) const;
  void Measure(uint32_t codePoint, CachedGlyph& glyph) const;
  bool MeasureIn(std::vector<File>& files, uint32_t codePoint, CachedGlyph& glyph) const;
  Pixels Rasterize(uint32_t codePoint, const CachedGlyph& glyph) const;

  static _TTF_Font* Open(File& file, int pixels);

  std::string _name;
  int _pixels;
  mutable std::vector<File> _files, _digits;  // opened when a letter is not in those before
  float _ascent, _descent, _lineHeight;
  mutable std::unordered_map<uint32_t, CachedGlyph> _glyphs;
  mutable std::unordered_map<uint64_t, float> _kernings;
};

}  // namespace engine
