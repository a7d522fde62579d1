#pragma once
#include "engine/picture/Renderer.h"

namespace engine {
class Font;

// Draws text in the level. The first line's baseline is at its object; more lines follow below.
class TextRenderer : public Renderer {
  COMPONENT(TextRenderer, Renderer)
  enum class Align { Left, Centre, Right };

  std::string text;
  std::string font;  // none: the one that content/project.json names
  int pixels = 12;   // 32 to a unit
  Align align = Align::Centre;

  Rect Bounds() const override;

 protected:
  void Paint() const override;

 private:
  // Calls back for each line with where it starts.
  template <class F>
  void EachLine(F&& call) const;
};

}  // namespace engine
