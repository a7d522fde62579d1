#pragma once
#include <string>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {
class Text;
class TextRenderer;
}  // namespace engine

// A developer's tool that finds texts in the wrong font, and texts that are no terms. It reports to the log. "Child"
// looks below its own object, "All" everywhere; "TextMesh" is the texts that stand in a level instead of on a canvas.
class CheckFonts : public engine::Component {
  COMPONENT(CheckFonts, engine::Component)
  // Authored.
  std::string goodFont, goodFontPro;       // of the canvas, and of the level
  std::vector<std::string> fontsToChange;  // into goodFont
  bool showNames = false;                  // lists each text of another font
  bool changePro = false;

  void CheckChild();
  void CheckAll();
  void CheckChildTextMesh();
  void CheckAllTextMesh();
  void CheckLocalizationChild();
  void CheckLocalizationAll();

 private:
  void Check(const std::vector<engine::Text*>& texts);
  void Check(const std::vector<engine::TextRenderer*>& texts);
};
