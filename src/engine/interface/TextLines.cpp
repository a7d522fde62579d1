/*
 * Turns a marked-up text into lines of positioned runs. Cut makes one piece of each letter,
 * picture or gap, with Markup holding the format that the tags have set so far. EndOfLine then
 * decides where each line stops, after EvenWidth has narrowed the width for centred text. Set
 * finally measures each line, joins letters of one format into runs and places them downwards from
 * 0, so their heights are negative.
 */
#include "engine/interface/TextLines.h"

#include <array>
#include <cstdlib>

#include "engine/interface/InterfaceSettings.h"

namespace engine {

namespace {
// What the tags around a letter set.
struct Format {
  const Font* font = nullptr;
  Colour colour;
  float rise = 0;
  bool operator==(const Format&) const = default;
};

// A letter, a picture or a gap, on its way into a line.
struct Piece {
  Format format;
  uint32_t letter = 0;  // 0: a picture or a gap
  // Points into the text given to Set, so it is valid during that call; runs copy the bytes.
  std::string_view bytes;
  Sprite* picture = nullptr;
  float advance = 0;
};

struct Markup {
  const TextLines::Style& style;
  // The last entry of each stack holds now. The first is the default, which Pop leaves in place,
  // so a stray closing tag is swallowed without effect.
  std::vector<Colour> colours{{}};
  std::vector<const Font*> fonts{&Font::Named(style.font, style.size)};
  std::vector<float> rises{0};

  Format Now() const { return {fonts.back(), colours.back(), rises.back()}; }
  bool Apply(std::string_view tag, std::vector<Piece>& pieces);
};
}  // namespace

template <class T>
static bool Pop(std::vector<T>& values) {
  if (values.size() > 1) values.pop_back();
  return true;
}

static bool ColourNamed(std::string_view name, Colour& colour) {
  static constexpr std::pair<std::string_view, Colour> kNames[] = {
      {"white", {1, 1, 1}},      {"black", {0, 0, 0}},   {"red", {1, 0, 0}},
      {"green", {0, 0.5f, 0}},   {"blue", {0, 0, 1}},    {"yellow", {1, 1, 0}},
      {"orange", {1, 0.65f, 0}}, {"magenta", {1, 0, 1}}, {"cyan", {0, 1, 1}}};
  for (const auto& [known, itsColour] : kNames)
    if (known == name) return colour = itsColour, true;
  return ParseColour(name, colour);
}

// Applies what stands between < and >. False: that is no tag.
bool Markup::Apply(std::string_view tag, std::vector<Piece>& pieces) {
  if (tag == "/color") return Pop(colours);
  if (tag == "/size") return Pop(fonts);
  if (tag == "/voffset") return Pop(rises);
  const size_t equals = tag.find('=');
  if (equals == tag.npos) return false;
  const std::string_view name = tag.substr(0, equals);
  std::string value(tag.substr(equals + 1));
  if (value.size() > 1 && value.front() == '"' && value.back() == '"') value = value.substr(1, value.size() - 2);
  // A value that is no number gives 0: a size is then refused and the tag appears as written,
  // while voffset and space accept it as 0. Negative numbers work for those two.
  const float number = std::strtof(value.c_str(), nullptr);
  if (name == "color") {
    Colour colour;
    return ColourNamed(value, colour) && (colours.push_back(colour), true);
  }
  if (name == "size")
    return number >= 1 && (fonts.push_back(&Font::Named(style.font, int(std::min(number, 500.f)))), true);
  if (name == "voffset") return rises.push_back(number), true;
  if (name == "space") return pieces.push_back({Now(), 0, {}, nullptr, number}), true;
  if (name != "sprite name") return false;
  const SpriteSheet* keys = InterfaceSettings::Get().keys;
  Sprite* picture = keys ? keys->Find(value) : nullptr;
  if (!picture) return WarnOnce("no picture of a key is called " + value), false;
  const Format format{fonts.front(), colours.back(), rises.back()};  // ignores <size>, so the line keeps its height
  pieces.push_back({format, 0, {}, picture, float(picture->PixelSize().x)});
  return true;
}

static void Cut(std::string_view text, const TextLines::Style& style, std::vector<Piece>& pieces) {
  Markup markup{style};
  while (!text.empty()) {
    if (style.rich && text.front() == '<') {
      // A refused tag falls through, and its < becomes a letter. In "a < b <color=red>" the first
      // < reaches to the only >, finds no known name and is shown; the second one is then read as
      // a tag.
      const size_t end = text.find('>');
      if (end != text.npos && markup.Apply(text.substr(1, end - 1), pieces)) {
        text.remove_prefix(end + 1);
        continue;
      }
    }
    const std::string_view before = text;
    const uint32_t letter = Font::NextCodePoint(text);
    if (letter == '\r') continue;
    Piece piece{markup.Now(), letter, before.substr(0, before.size() - text.size())};
    piece.advance = letter == '\n' ? 0 : piece.format.font->GlyphOf(letter).advance;
    // Kerning goes into the advance of the letter before, which moves this one. It needs one
    // format on both sides, since fonts may differ.
    if (!pieces.empty() && pieces.back().letter && pieces.back().format == piece.format)
      pieces.back().advance += piece.format.font->Kerning(pieces.back().letter, letter);
    pieces.push_back(piece);
  }
}

// ---- lines

// Chinese and Japanese break between any two signs, but begin no line with these.
static bool BreaksBefore(uint32_t letter) {
  static constexpr std::u32string_view kNever =
      U"、。，．・：；？！」』）】〕〉》ーぁぃぅぇぉっゃゅょァィゥェォッャュョ…";
  const bool sign = (letter >= 0x2E80 && letter < 0xA000) || (letter >= 0xF900 && letter < 0xFB00) ||
                    (letter >= 0xFF00 && letter < 0xFF61);
  return sign && kNever.find(letter) == kNever.npos;
}

static bool MayBreakBetween(const Piece& before, const Piece& after) {
  static constexpr std::u32string_view kOpening = U"「『（【〔〈《";  // no line ends with these
  // A space stays with the word before it, so it ends up at the end of a line, where Set leaves it
  // out. The rule for % keeps "50 %" together.
  if (after.letter == ' ' || after.letter == '%' || kOpening.find(before.letter) != kOpening.npos) return false;
  return before.letter == ' ' || BreaksBefore(after.letter) || (before.letter >= 0x2E80 && BreaksBefore(before.letter));
}

// Where the line that begins here ends.
static size_t EndOfLine(const std::vector<Piece>& pieces, size_t begin, float width) {
  float reached = 0;
  size_t last = begin;  // where it may break
  for (size_t i = begin; i < pieces.size(); ++i) {
    if (pieces[i].letter == '\n') return i;
    if (i > begin && MayBreakBetween(pieces[i - 1], pieces[i])) last = i;
    reached += pieces[i].advance;
    // With letters and space 10 wide, "aa bb" in a width of 45 passes it at the last b and goes
    // back to the break at 3. A word without a break is cut where it overflows. The first piece
    // stays however wide it is, or the callers would not advance.
    if (width > 0 && reached > width && pieces[i].letter != ' ' && i > begin) return last > begin ? last : i;
  }
  return pieces.size();
}

// The narrowest width that needs no more lines than this one, and breaks no word.
static float EvenWidth(const std::vector<Piece>& pieces, float width) {
  const auto count = [&](float room) {
    int lines = 0;
    for (size_t begin = 0; begin < pieces.size(); ++lines) {
      begin = EndOfLine(pieces, begin, room);
      if (begin < pieces.size() && pieces[begin].letter == '\n') ++begin;
    }
    return lines;
  };
  const int lines = count(width);
  if (lines < 2) return width;
  // Searches between half the width, or the longest stretch without a break if that is wider, and
  // the full width. From 100 and 200 it tries 150: more lines raise the lower bound, otherwise the
  // width shrinks, until they are within a point.
  float low = width / 2, word = 0;
  for (size_t i = 0; i < pieces.size(); ++i) {
    if (i > 0 && MayBreakBetween(pieces[i - 1], pieces[i])) word = 0;
    word += pieces[i].advance;
    low = std::max(low, word);
  }
  while (width - low > 1) {
    const float middle = (low + width) / 2;
    (count(middle) > lines ? low : width) = middle;
  }
  return width;
}

// How far below the baseline a key reaches that stands in the middle of the small letters.
static float FootOf(const Sprite& key, const Font& font) {
  // A key 16 high beside an ascent of 10 reaches (16 - 6) / 2 = 5 below the baseline and 11 above
  // it.
  return std::round((float(key.PixelSize().y) - font.Ascent() * 0.6f) / 2);
}

float TextLines::Width() const {
  float width = 0;
  for (const Line& line : _lines) width = std::max(width, line.width);
  return width;
}

void TextLines::Set(std::string_view text, const Style& style, float width) {
  // Kept between calls to reuse its memory, so two calls must not overlap.
  static std::vector<Piece> pieces;
  pieces.clear();
  _runs.clear(), _lines.clear();
  _height = 0;
  Cut(text, style, pieces);
  if (style.even && width > 0) width = EvenWidth(pieces, width);
  const Font& usual = Font::Named(style.font, style.size);

  for (size_t begin = 0; begin < pieces.size();) {
    const size_t end = EndOfLine(pieces, begin, width);
    size_t seen = end;
    while (seen > begin && pieces[seen - 1].letter == ' ') --seen;  // blanks at its end do not count

    // Starting from the usual font gives an empty line its height, and keeps smaller letters from
    // lowering a line.
    float ascent = usual.Ascent(), height = usual.LineHeight();
    for (size_t i = begin; i < seen; ++i) {
      ascent = std::max(ascent, pieces[i].format.font->Ascent());
      height = std::max(height, pieces[i].format.font->LineHeight());
    }
    float descent = height - ascent;
    for (size_t i = begin; i < seen; ++i) {
      if (!pieces[i].picture) continue;
      const float foot = FootOf(*pieces[i].picture, *pieces[i].format.font);
      ascent = std::max(ascent, float(pieces[i].picture->PixelSize().y) - foot);
      descent = std::max(descent, foot);
    }
    height = ascent + descent;
    Line line{_runs.size(), 0, 0};
    for (size_t i = begin; i < seen; ++i) {
      const Piece& piece = pieces[i];
      const float foot = piece.picture ? FootOf(*piece.picture, *piece.format.font) : 0;
      const glm::vec2 at(line.width, -_height - ascent + piece.format.rise - foot);
      // A gap adds no run but moves the line on, so the letter after it must begin a run at its
      // own place.
      const bool goesOn = i > begin && piece.letter && pieces[i - 1].letter && pieces[i - 1].format == piece.format;
      if (!goesOn && (piece.letter || piece.picture))
        _runs.push_back({piece.format.font, "", piece.picture, piece.format.colour, at, 0});
      if (piece.letter || piece.picture) {
        _runs.back().text += piece.bytes;
        _runs.back().width += piece.advance;
      }
      line.width += piece.advance;
    }
    line.end = _runs.size();
    _lines.push_back(line);
    _height += std::round(height * style.spacing + style.added);
    // The line break itself is skipped: "a\n\nb" makes three lines, while a single break at the
    // very end adds none.
    begin = end < pieces.size() && pieces[end].letter == '\n' ? end + 1 : end;
  }
}

}  // namespace engine
