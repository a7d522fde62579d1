#pragma once
#include "engine/interface/Canvas.h"
#include "engine/interface/Graphic.h"
#include "engine/interface/TextLines.h"

namespace engine {

// A text on a canvas. Its fields may be written at any time; the preferred sizes and the line count follow at once.
//
//   "text": "UI/CAMPAIGN"        "text": {"text": "UI/CAMPAIGN", "size": 16, "align": "left"}
class Text : public Graphic, public LayoutComponent {
  COMPONENT(Text, Graphic)
  std::string text;  // a term of content/texts that a file names is shown in the player's language
  std::string font = "Forum-Regular";
  int size = 12;
  Anchor align;  // of the lines in their rectangle
  bool rich = true;
  bool wraps = true;
  float lineSpacing = 1;   // a factor of the height of a line
  float addedSpacing = 0;  // points added to each line
  bool fits = false;       // its rectangle is as high as it, and as wide if it does not wrap
  Insets margin;
  Colour outline = Colour::Clear();  // one point wide, for letters in front of the game

  void SetTerm(std::string term);  // shows its translation, also after the language has changed
  bool HasTerm() const;

  float PreferredWidth() const;  // on one line, unless it has several
  float PreferredWidth(std::string_view of) const;
  float PreferredHeight() const;  // at its width
  int LineCount() const;

  void UpdateLayout() override;

 protected:
  void Wake() override;
  void Paint(const Brush& brush) override;

 private:
  void Translate();
  const TextLines& Lines() const;
  void Paint(const Brush& brush, glm::vec2 offset, bool asOutline) const;

  std::string _term;        // that the file or SetTerm named
  std::string _translated;  // what was shown for it; code that wrote something else is left alone
  mutable TextLines _lines;
  mutable std::string _shown;  // the text that _lines were made for
  mutable TextLines::Style _style;
  mutable float _width = -1;
};

}  // namespace engine
