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
  // A file of content/fonts names the fonts that are asked for each letter: {"files": ["truetype/….ttf", …]}, below
  // content/fonts or the system's folder, which the setting FONTS can name. Without any, letters have a width only.
  // No name stands for the "font" of content/project.json.
  static Font& Named(std::string_view name, int pixels);

  float Ascent() const { return _ascent; }          // above the baseline
  float Descent() const { return _descent; }        // below it
  float LineHeight() const { return _lineHeight; }  // from one baseline to the next

  struct Letter {
    Rect area;          // about the point on the baseline where it stands; empty for a blank
    float advance = 0;  // to where the next one stands
  };
  const Letter& Find(uint32_t letter) const;
  float Kerning(uint32_t left, uint32_t right) const;  // is added to the advance of the left one
  TexturePart Part(uint32_t letter) const;             // its picture in this frame; none for a blank
  float Width(std::string_view text) const;

  // Paints one line from a point on its baseline; a pixel is that large.
  void Paint(std::string_view text, glm::vec2 baseline, float pixel = 1, const Brush& brush = {}) const;

  // Takes the next letter off a text; broken bytes read as U+FFFD.
  static uint32_t Next(std::string_view& text);

  Font(const std::string& name, int pixels);  // use Named
  ~Font();

 private:
  struct Known : Letter {
    _TTF_Font* from = nullptr;  // none: no font has it
    Atlas::Spot spot;
  };
  Known& Get(uint32_t letter) const;
  void Measure(uint32_t letter, Known& known) const;
  Pixels Draw(uint32_t letter, const Known& known) const;

  struct File {
    std::string path;
    _TTF_Font* font = nullptr;
    bool tried = false;
  };
  static _TTF_Font* Open(File& file, int pixels);

  std::string _name;
  int _pixels;
  mutable std::vector<File> _files;  // opened when a letter is not in those before
  float _ascent, _descent, _lineHeight;
  mutable std::unordered_map<uint32_t, Known> _letters;
  mutable std::unordered_map<uint64_t, float> _kernings;
};

}  // namespace engine
