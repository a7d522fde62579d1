/*
 * Turns UTF-8 text into measured letters and textured quads with SDL_ttf. Named hands out one
 * shared font for a name and size; apart from the first, its files are opened when a letter is
 * looked for in them. A code point is measured once and kept in _glyphs, while its picture is made
 * when RegionOf asks for it and the atlas does not hold it. Width and Paint walk a text in the
 * same steps, so a measured line and a painted one agree.
 */
#include "engine/picture/Font.h"

#include <SDL_ttf.h>

#include <cstdlib>
#include <filesystem>
#include <nlohmann/json.hpp>

#include "engine/content/AuthoredFile.h"
#include "engine/content/Project.h"
#include "engine/picture/Window.h"

namespace engine {

// What a file of content/fonts says.
struct FontFiles {
  RECORD(FontFiles)
  std::vector<std::string> files, digits;
};
DESCRIBE(FontFiles, FIELDS(files, digits))

static const std::string& UsualFont() {
  // Read once, at the first call, so a later change of the setting is not seen. If it is no
  // string, the name stays empty.
  static const std::string name = [] {
    std::string read;
    if (const Reader& section = Project::Section("font"); section.json().is_string())
      TypeOf<std::string>().read(&read, section);
    return read;
  }();
  return name;
}

// The list is never freed and holds pointers, so a returned reference stays valid while the list
// grows. An empty name is replaced before the search and so shares the font of the usual name.
Font& Font::Named(std::string_view name, int pixels) {
  if (name.empty()) name = UsualFont();
  static auto& fonts = *new std::vector<std::unique_ptr<Font>>;  // a handful
  for (const auto& font : fonts)
    if (font->_pixels == pixels && font->_name == name) return *font;
  return *fonts.emplace_back(std::make_unique<Font>(std::string(name), pixels));
}

static std::string FindFile(const std::string& path) {
  const char* set = std::getenv("FONTS");
  for (const std::string& folder : {Assets::File("fonts", "", ""), std::string(set ? set : "/usr/share/fonts") + "/"})
    if (std::filesystem::exists(folder + path)) return folder + path;
  return {};
}

// The measures set here are guesses from the size, which stay if the first file cannot be opened:
// 20 pixels give an ascent of 20, a descent of 5 and a line height of 25.
Font::Font(const std::string& name, int pixels)
    : _name(name),
      _pixels(pixels),
      _ascent(float(pixels)),
      _descent(float(pixels) / 4),
      _lineHeight(float(pixels) * 1.25f) {
  FontFiles wanted;
  if (const AuthoredFile file(Assets::File("fonts", name, ".json")); file)
    ReadRecord(&wanted, FontFiles::StaticClass(), file.Start());
  // The order of the lists is kept, since MeasureIn asks the files in that order. Files that are
  // not found are dropped here.
  for (const auto& [paths, files] : {std::pair(&wanted.digits, &_digits), std::pair(&wanted.files, &_files)})
    for (const std::string& file : *paths)
      if (const std::string path = FindFile(file); !path.empty()) files->push_back({path});
  if (_files.empty()) Warn("none of the files of the font " + name + " is installed: its letters are missing");
  if (TTF_Font* first = _files.empty() ? nullptr : Open(_files.front(), pixels)) {
    _ascent = float(TTF_FontAscent(first)), _descent = float(-TTF_FontDescent(first));
    _lineHeight = float(TTF_FontLineSkip(first));
  }
}

Font::~Font() {
  for (const auto* files : {&_digits, &_files})
    for (const File& file : *files)
      if (file.font) TTF_CloseFont(file.font);
}

TTF_Font* Font::Open(File& file, int pixels) {
  // Marked before the attempt, so a file that fails is reported once and gives null from then on.
  if (std::exchange(file.tried, true)) return file.font;
  if (!TTF_WasInit()) TTF_Init();
  file.font = TTF_OpenFont(file.path.c_str(), pixels);
  if (!file.font) return Error(file.path + ": " + TTF_GetError()), nullptr;
  TTF_SetFontHinting(file.font, TTF_HINTING_LIGHT);
  return file.font;
}

// ---- letters

uint32_t Font::NextCodePoint(std::string_view& text) {
  constexpr uint32_t kBroken = 0xFFFD;
  const auto first = (unsigned char)text.front();
  // One byte is taken even if it is broken, so a loop over a text comes to its end. The text must
  // not be empty.
  text.remove_prefix(1);
  if (first < 0x80) return first;
  const size_t more = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : first >= 0xC2 ? 1 : 0;
  if (!more || first > 0xF4 || text.size() < more) return kBroken;
  // The mask keeps the payload bits of the first byte: for C3 A9 it is 0x1F, which leaves 3, and 3
  // << 6 | 0x29 is 0xE9.
  uint32_t codePoint = first & (0x3F >> more);
  for (size_t i = 0; i < more; ++i) {
    const auto byte = (unsigned char)text[i];
    // The bytes after the first are still in the text here, so C3 41 reads as U+FFFD and then as
    // A.
    if ((byte & 0xC0) != 0x80) return kBroken;
    codePoint = codePoint << 6 | (byte & 0x3F);
  }
  text.remove_prefix(more);
  return codePoint;
}

Font::CachedGlyph& Font::Get(uint32_t codePoint) const {
  // Letters that no file has are kept too, so the files are searched once for each. References
  // into an unordered_map survive later insertions, on which Kerning and Paint rely.
  const auto [found, isNew] = _glyphs.try_emplace(codePoint);
  if (isNew) Measure(codePoint, found->second);
  return found->second;
}

void Font::Measure(uint32_t codePoint, CachedGlyph& glyph) const {
  const bool digit = codePoint >= '0' && codePoint <= '9';
  if ((digit && MeasureIn(_digits, codePoint, glyph)) || MeasureIn(_files, codePoint, glyph)) return;
  glyph.advance = float(_pixels) / 2;  // no font file has this letter
}

bool Font::MeasureIn(std::vector<File>& files, uint32_t codePoint, CachedGlyph& glyph) const {
  for (File& file : files) {
    TTF_Font* font = Open(file, _pixels);
    if (!font || !TTF_GlyphIsProvided32(font, codePoint)) continue;
    int left, right, bottom, top, advance;
    if (TTF_GlyphMetrics32(font, codePoint, &left, &right, &bottom, &top, &advance)) continue;
    glyph.from = font;
    glyph.area = {{left, bottom}, {right, top}};
    glyph.advance = float(advance);
    if (left == right) glyph.advance = std::max(glyph.advance, std::ceil(float(_pixels) / 4));  // a blank has a width
    return true;
  }
  return false;
}

// The part of SDL's picture that is not empty. What a letter has above the ascent or left of its start widens that
// picture.
Pixels Font::Rasterize(uint32_t codePoint, const CachedGlyph& glyph) const {
  SDL_Surface* drawn = TTF_RenderGlyph32_Blended(glyph.from, codePoint, {255, 255, 255, 255});
  if (!drawn) return {};
  const glm::ivec2 size(glyph.area.Size());
  // The surface's first row lies at the font's ascent: with an ascent of 15 and a letter that
  // reaches up to 10, five empty rows are skipped.
  const int top = std::max(TTF_FontAscent(glyph.from) - int(glyph.area.high.y), 0);
  const int left = std::max(int(glyph.area.low.x), 0);
  Pixels pixels{size, std::vector<unsigned char>(size_t(size.x) * size.y * 4, 255)};
  for (int y = 0; y < size.y; ++y)
    for (int x = 0; x < size.x; ++x) {
      const bool inside = top + y < drawn->h && left + x < drawn->w;
      const auto* row = static_cast<const uint32_t*>(drawn->pixels) + (top + y) * drawn->pitch / 4;
      // The colour stays white, so that a brush can tint it; the alpha is the top byte of SDL's
      // ARGB pixel.
      pixels.bytes[(size_t(y) * size.x + x) * 4 + 3] = inside ? (unsigned char)(row[left + x] >> 24) : 0;
    }
  SDL_FreeSurface(drawn);
  return pixels;
}

const Font::Glyph& Font::GlyphOf(uint32_t codePoint) const { return Get(codePoint); }

TextureRegion Font::RegionOf(uint32_t codePoint) const {
  CachedGlyph& glyph = Get(codePoint);
  if (!Window::CanDraw() || !glyph.from || glyph.area.Size().x <= 0 || glyph.area.Size().y <= 0) return {};
  if (!Atlas::Contains(glyph.atlasEntry)) glyph.atlasEntry = Atlas::Add(Rasterize(codePoint, glyph));
  return glyph.atlasEntry.region;
}

static std::string Bytes(uint32_t codePoint) {
  if (codePoint < 0x80) return {char(codePoint)};
  if (codePoint < 0x800) return {char(0xC0 | codePoint >> 6), char(0x80 | (codePoint & 0x3F))};
  if (codePoint < 0x10000)
    return {char(0xE0 | codePoint >> 12), char(0x80 | (codePoint >> 6 & 0x3F)), char(0x80 | (codePoint & 0x3F))};
  return {char(0xF0 | codePoint >> 18), char(0x80 | (codePoint >> 12 & 0x3F)), char(0x80 | (codePoint >> 6 & 0x3F)),
          char(0x80 | (codePoint & 0x3F))};
}

static int Measured(TTF_Font* font, const std::string& text) {
  int width = 0;
  TTF_SizeUTF8(font, text.c_str(), &width, nullptr);
  return width;
}

// What two letters take together beyond their own widths, in whole pixels. Widths are rounded, so many pairs are
// measured at once; they stand between bars, since a letter that reaches out to its side makes a text wider only at its
// ends.
float Font::Kerning(uint32_t left, uint32_t right) const {
  const CachedGlyph& glyph = Get(left);
  if (!glyph.from || Get(right).from != glyph.from || left == ' ' || right == ' ') return 0;
  // The order of the two letters counts, so the left one takes the upper 32 bits of the key.
  const auto [found, isNew] = _kernings.try_emplace(uint64_t(left) << 32 | right);
  if (isNew) {
    constexpr int kPairs = 16;
    const auto width = [&](const std::string& letters) {
      std::string text = "|";
      for (int i = 0; i < kPairs; ++i) text += letters + "|";
      return Measured(glyph.from, text);
    };
    const std::string first = Bytes(left), second = Bytes(right);
    // The bars and the letters' own widths cancel out. With widths of 10 and 9, bars of 4 and a
    // kerning of -1, the four texts measure 356, 68, 228 and 212; 356 + 68 - 228 - 212 is -16, and
    // a sixteenth of it is -1.
    found->second = std::round(float(width(first + second) + width("") - width(first) - width(second)) / kPairs);
  }
  return found->second;
}

// ---- lines

float Font::Width(std::string_view text) const {
  float width = 0;
  // 0 stands for no letter before, so the first one gets no kerning.
  for (uint32_t before = 0; !text.empty();) {
    const uint32_t codePoint = NextCodePoint(text);
    width += (before ? Kerning(before, codePoint) : 0) + GlyphOf(codePoint).advance;
    before = codePoint;
  }
  return width;
}

void Font::Paint(std::string_view text, glm::vec2 baseline, float pixel, const Brush& brush) const {
  for (uint32_t before = 0; !text.empty();) {
    const uint32_t codePoint = NextCodePoint(text);
    if (before) baseline.x += Kerning(before, codePoint) * pixel;
    const Glyph& found = GlyphOf(codePoint);
    if (const TextureRegion part = RegionOf(codePoint); part.texture)
      Painter::Quad(part, {baseline + found.area.low * pixel, baseline + found.area.high * pixel}, brush);
    baseline.x += found.advance * pixel;
    before = codePoint;
  }
}

}  // namespace engine
