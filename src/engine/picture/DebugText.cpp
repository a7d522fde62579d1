/*
 * Collects the texts that are asked for during a frame, draws them at the stage DebugText and then
 * forgets them, so a text has to be asked for again in each frame.
 */
#include "engine/picture/DebugText.h"

#include <vector>

#include "engine/picture/Font.h"
#include "engine/picture/Window.h"
#include "engine/scene/Frame.h"

namespace engine {

namespace {
constexpr const char* kFont = "consolefont";

struct Line {
  std::string text;
  Rect area;
  int fontSize;
  Colour colour, background;
};
std::vector<Line> lines;

void Paint() {
  if (lines.empty()) return;
  const glm::vec2 screen = Window::Size();
  Painter::Begin(nullptr, Rect{{0, 0}, screen});
  for (const Line& line : lines) {
    const Font& letters = Font::Named(kFont, line.fontSize);
    // Lines are kept with y below 0, measured from the upper edge: corner 10 and height 20 give
    // -30 to -10, and in a window 600 high 570 to 590.
    const Rect area = line.area.Moved({0, screen.y});
    Painter::Fill(area, Brush(line.background));
    Painter::PushClip(area);
    letters.Paint(line.text, area.low + glm::vec2(0, letters.Descent()), 1, Brush(line.colour));
    Painter::PopClip();
  }
  Painter::End();
  lines.clear();
}
const StageCallback update(Stage::DebugText, &Paint);
}  // namespace

void DebugText(std::string text, glm::vec2 corner, glm::vec2 size, int fontSize, const Colour& colour,
               const Colour& background) {
  lines.push_back({std::move(text), Rect::At({corner.x, -corner.y - size.y}, size), fontSize, colour, background});
}

}  // namespace engine
