#pragma once
#include "engine/interface/Canvas.h"
#include "engine/interface/Graphic.h"
#include "engine/interface/TextLines.h"

namespace engine {

// Words on a screen. All of it may be written at any time; what is asked of its size is right at once.
//
//   "text": "UI/CAMPAIGN"        "text": {"text": "UI/CAMPAIGN", "size": 16, "align": "left"}
class Text : public Graphic, public Arranged {
  COMPONENT(Text, Graphic)
 public:
  std::string text;  // a term of content/texts that a file names is shown in the player's language
  std::string font = "Forum-Regular";
  int size = 12;
  Corner align;  // of the lines in their rectangle
  bool rich = true;
  bool wraps = true;
  float lineSpacing = 1;
  bool fits = false;  // its rectangle is as high as it, and as wide if it does not wrap
  Edges margin;

  float PreferredWidth() const;  // on one line, unless it has several
  float PreferredWidth(std::string_view of) const;
  float PreferredHeight() const;  // at its width
  int LineCount() const;

  void Arrange() override;

 protected:
  void Wake() override;
  void Paint(const Brush& brush) override;

 private:
  void Translate();
  const TextLines& Lines() const;

  std::string _term, _translated;
  mutable TextLines _lines;
  mutable std::string _shown;  // for which they are
  mutable TextLines::Style _style;
  mutable float _width = -1;
};

}  // namespace engine
