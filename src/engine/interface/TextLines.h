#pragma once
#include <string>
#include <vector>

#include "engine/math/Colour.h"
#include "engine/picture/Font.h"
#include "engine/picture/Sprite.h"

namespace engine {

// A text broken into lines. A rich one can have tags:
//
//   <color=#F8E4C7>…</color>  <color=red>…</color>  <size=20>…</size>  <voffset=2px>…</voffset>  <space=10>
//   <sprite name="KB_BLANK">   a picture of a key, by its name in the sheet that the project names, as large as it is
//
// Anything else in < > is shown as it stands.
class TextLines {
 public:
  struct Style {
    std::string font;
    int size = 12;
    bool rich = true;
    float spacing = 1;  // a factor of the height of a line
    float added = 0;    // points added to each line
    bool even = false;  // lines of about one length, so that no word stands alone on the last
    bool operator==(const Style&) const = default;
  };
  // A stretch of a line in one font and colour. Places count from the left end of the first line's top.
  struct Run {
    const Font* font = nullptr;
    std::string text;
    Ref<Sprite> picture;  // instead of a text
    Colour colour;        // multiplied by the text's own
    glm::vec2 at{0};      // on the baseline; a picture's lower left corner
    float width = 0;
  };
  struct Line {
    size_t begin = 0, end = 0;  // its runs
    float width = 0;
  };

  // Lines are broken before they are wider than that; 0 breaks none.
  void Set(std::string_view text, const Style& style, float width);

  const std::vector<Run>& Runs() const { return _runs; }
  const std::vector<Line>& Lines() const { return _lines; }
  float Width() const;
  float Height() const { return _height; }

 private:
  std::vector<Run> _runs;
  std::vector<Line> _lines;
  float _height = 0;
};

}  // namespace engine
