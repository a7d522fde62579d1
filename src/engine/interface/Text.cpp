/*
 * Shows a text or the translation of a term, laid out in its rectangle. Translate replaces the
 * text when the language changes; Lines notices any change of text, style or width by comparison
 * and lays out again, so fields need no setters. Measuring, fitting and painting all go through
 * that cached layout, except for widths that must be measured without wrapping. Paint then places
 * the finished runs by margin and alignment.
 */
#include "engine/interface/Text.h"

#include <nlohmann/json.hpp>

#include "engine/content/ObjectKey.h"
#include "engine/texts/Texts.h"

namespace engine {

DESCRIBE(Text, FIELDS(text, font, size, align, rich, wraps, lineSpacing, addedSpacing, fits, margin, outline);
         info.AddField<Self>("term", &Self::_term);)

// "UI/CAMPAIGN" names a text; "Who goes there?" is one.
static bool IsTerm(std::string_view text) {
  // What follows the last slash may hold capitals, digits and underscores: "UI/CAMPAIGN" passes,
  // "and/or" does not and is taken as plain words.
  return text.find('/') != text.npos && std::ranges::all_of(text.substr(text.rfind('/') + 1), [](char letter) {
           return (letter >= 'A' && letter <= 'Z') || (letter >= '0' && letter <= '9') || letter == '_';
         });
}

static void CheckTerm(const std::string& term, const Reader& from) {
  if (!IsTerm(term)) return;
  for (const Language& language : Texts::Languages())
    if (language.enabled && !Texts::Find(term, language.code))
      from.Wrong("content/texts has no " + term + " in " + language.name);
}

static const ObjectKey text("text", {&ScreenRect::StaticClass(), &Text::StaticClass()},
                            [](Object& object, const Reader& from) {
                              Text& text = object.Need<Text>();
                              if (from.json().is_string())
                                text.text = from.json().get<std::string>();
                              else
                                ReadRecord(static_cast<Described*>(&text), Text::StaticClass(), from);
                              CheckTerm(text.text, from);
                            });

// ---- languages

void Text::Wake() {
  // Setting both to the text lets Translate see it as its own and replace it. A text that is no
  // known term stays as it is and follows no language.
  if (_term.empty() && Texts::Find(text)) _translated = _term = text;
  if (_term.empty()) return;
  Translate();
  Texts::OnLanguageChanged.Add(this, &Text::Translate);
}

void Text::SetTerm(std::string term) {
  text = _translated = _term = std::move(term);
  Translate();
  // Removed first, since Wake or an earlier call may have added it, and it would then run twice.
  Texts::OnLanguageChanged.Remove(this, &Text::Translate);
  Texts::OnLanguageChanged.Add(this, &Text::Translate);
}

bool Text::HasTerm() const { return Texts::Find(_term.empty() ? text : _term); }

void Text::Translate() {
  const std::string* words = Texts::Find(_term);
  // The text is compared with the former translation while the new one is stored. If code wrote
  // "5" over "Play", the text stays "5" although _translated moves on. Without a translation
  // neither changes.
  if (words && text == std::exchange(_translated, *words)) text = *words;
}

static bool IsCentred(const Text& text) { return text.align.point.x == 0.5f; }

static TextLines::Style StyleOf(const Text& text) {
  return {text.font, text.size, text.rich, text.lineSpacing, text.addedSpacing, IsCentred(text)};
}

const TextLines& Text::Lines() const {
  // A width of 0 means no wrapping, so a rectangle narrower than its margins still gets 1.
  const float width = wraps ? std::max(Area().Size().x - margin.left - margin.right, 1.f) : 0;
  if (width != _width || text != _shown ||
      !(_style.size == size && _style.rich == rich && _style.spacing == lineSpacing && _style.added == addedSpacing &&
        _style.even == IsCentred(*this) && _style.font == font)) {
    _width = width, _shown = text, _style = StyleOf(*this);
    _lines.Set(_shown, _style, width);
  }
  return _lines;
}

float Text::PreferredWidth(std::string_view of) const {
  TextLines lines;
  lines.Set(of, StyleOf(*this), 0);
  return lines.Width();
}
float Text::PreferredWidth() const {
  // When it wraps, Lines is broken at the current width, so the width on one line has to be
  // measured anew.
  return (wraps ? PreferredWidth(text) : Lines().Width()) + margin.left + margin.right;
}
float Text::PreferredHeight() const { return Lines().Height() + margin.top + margin.bottom; }
int Text::LineCount() const { return int(Lines().Lines().size()); }

void Text::UpdateLayout() {
  if (!fits) return;
  if (!wraps && Area().Size().x != PreferredWidth()) Area().SetWidth(PreferredWidth());
  if (Area().Size().y != PreferredHeight()) Area().SetHeight(PreferredHeight());
}

void Text::Paint(const Brush& brush) {
  if (outline.a > 0) {
    Brush around = brush;
    around.colour = outline.WithAlpha(outline.a * brush.colour.a);
    // The sides run through a grid of three by three offsets: side 5 is 5 % 3 - 1 = 1 to the right
    // and 5 / 3 - 1 = 0 up. The letters themselves come last, on top.
    for (int side = 0; side < 9; ++side) Paint(around, glm::vec2(side % 3 - 1, side / 3 - 1), true);
  }
  Paint(brush, glm::vec2(0), false);
}

void Text::Paint(const Brush& brush, glm::vec2 offset, bool asOutline) const {
  const TextLines& lines = Lines();
  Rect room = Area().Local();
  const glm::vec2 corner = room.low;  // the canvas puts it on a whole point, and letters are only sharp on one
  room.low += glm::vec2(margin.left, margin.bottom), room.high -= glm::vec2(margin.right, margin.top);
  const float high = room.high.y - (room.Size().y - lines.Height()) * (1 - align.point.y);
  const float top = corner.y + std::round(high - corner.y);
  for (const TextLines::Line& line : lines.Lines()) {
    const float left = corner.x + std::round(room.low.x - corner.x + (room.Size().x - line.width) * align.point.x);
    for (size_t i = line.begin; i < line.end; ++i) {
      const TextLines::Run& run = lines.Runs()[i];
      Brush own = brush;
      const glm::vec2 at = glm::vec2(left, top) + run.at + offset;
      if (run.picture) {
        if (asOutline) continue;
        own.colour = Colour(1, 1, 1, brush.colour.a);  // the picture of a key is not tinted
        Painter::Quad(run.picture->Region(), Rect::At(at, run.picture->PixelSize()), own);
      } else {
        // The outline keeps one colour, whatever colour tags the letters have.
        if (!asOutline) own.colour = brush.colour * run.colour;
        run.font->Paint(run.text, at, 1, own);
      }
    }
  }
}

}  // namespace engine
