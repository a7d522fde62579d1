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
  std::vector<std::string> files;
};
DESCRIBE(FontFiles, FIELDS(files))

static const std::string& UsualFont() {
  static const std::string name = [] {
    std::string read;
    if (const Reader& section = Project::Section("font"); section.json().is_string())
      TypeOf<std::string>().read(&read, section);
    return read;
  }();
  return name;
}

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

Font::Font(const std::string& name, int pixels)
    : _name(name),
      _pixels(pixels),
      _ascent(float(pixels)),
      _descent(float(pixels) / 4),
      _lineHeight(float(pixels) * 1.25f) {
  FontFiles wanted;
  if (const AuthoredFile file(Assets::File("fonts", name, ".json")); file)
    ReadRecord(&wanted, FontFiles::StaticClass(), file.Start());
  for (const std::string& file : wanted.files)
    if (const std::string path = FindFile(file); !path.empty()) _files.push_back({path});
  if (_files.empty()) Warn("none of the files of the font " + name + " is installed: its letters are missing");
  if (TTF_Font* first = _files.empty() ? nullptr : Open(_files.front(), pixels)) {
    _ascent = float(TTF_FontAscent(first)), _descent = float(-TTF_FontDescent(first));
    _lineHeight = float(TTF_FontLineSkip(first));
  }
}

Font::~Font() {
  for (const File& file : _files)
    if (file.font) TTF_CloseFont(file.font);
}

TTF_Font* Font::Open(File& file, int pixels) {
  if (std::exchange(file.tried, true)) return file.font;
  if (!TTF_WasInit()) TTF_Init();
  file.font = TTF_OpenFont(file.path.c_str(), pixels);
  if (!file.font) return Error(file.path + ": " + TTF_GetError()), nullptr;
  TTF_SetFontHinting(file.font, TTF_HINTING_LIGHT);
  return file.font;
}

// ---- letters

uint32_t Font::Next(std::string_view& text) {
  constexpr uint32_t kBroken = 0xFFFD;
  const auto first = (unsigned char)text.front();
  text.remove_prefix(1);
  if (first < 0x80) return first;
  const size_t more = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : first >= 0xC2 ? 1 : 0;
  if (!more || first > 0xF4 || text.size() < more) return kBroken;
  uint32_t letter = first & (0x3F >> more);
  for (size_t i = 0; i < more; ++i) {
    const auto byte = (unsigned char)text[i];
    if ((byte & 0xC0) != 0x80) return kBroken;
    letter = letter << 6 | (byte & 0x3F);
  }
  text.remove_prefix(more);
  return letter;
}

Font::Known& Font::Get(uint32_t letter) const {
  const auto [found, isNew] = _letters.try_emplace(letter);
  if (isNew) Measure(letter, found->second);
  return found->second;
}

void Font::Measure(uint32_t letter, Known& known) const {
  for (File& file : _files) {
    TTF_Font* font = Open(file, _pixels);
    if (!font || !TTF_GlyphIsProvided32(font, letter)) continue;
    int left, right, bottom, top, advance;
    if (TTF_GlyphMetrics32(font, letter, &left, &right, &bottom, &top, &advance)) continue;
    known.from = font;
    known.area = {{left, bottom}, {right, top}};
    known.advance = float(advance);
    if (left == right) known.advance = std::max(known.advance, std::ceil(float(_pixels) / 4));  // words stay apart
    return;
  }
  known.advance = float(_pixels) / 2;  // nobody has it
}

// The part of SDL's picture that is more than air.
Pixels Font::Draw(uint32_t letter, const Known& known) const {
  SDL_Surface* drawn = TTF_RenderGlyph32_Blended(known.from, letter, {255, 255, 255, 255});
  if (!drawn) return {};
  const glm::ivec2 size(known.area.Size());
  const int top = TTF_FontAscent(known.from) - int(known.area.high.y), left = std::max(int(known.area.low.x), 0);
  Pixels pixels{size, std::vector<unsigned char>(size_t(size.x) * size.y * 4, 255)};
  for (int y = 0; y < size.y; ++y)
    for (int x = 0; x < size.x; ++x) {
      const bool inside = top + y >= 0 && top + y < drawn->h && left + x < drawn->w;
      const auto* row = static_cast<const uint32_t*>(drawn->pixels) + (top + y) * drawn->pitch / 4;
      pixels.bytes[(size_t(y) * size.x + x) * 4 + 3] = inside ? (unsigned char)(row[left + x] >> 24) : 0;
    }
  SDL_FreeSurface(drawn);
  return pixels;
}

const Font::Letter& Font::Find(uint32_t letter) const { return Get(letter); }

TexturePart Font::Part(uint32_t letter) const {
  Known& known = Get(letter);
  if (!Window::CanDraw() || !known.from || known.area.Size().x <= 0 || known.area.Size().y <= 0) return {};
  if (!Atlas::Holds(known.spot)) known.spot = Atlas::Enter(Draw(letter, known));
  return known.spot.part;
}

static std::string Bytes(uint32_t letter) {
  if (letter < 0x80) return {char(letter)};
  if (letter < 0x800) return {char(0xC0 | letter >> 6), char(0x80 | (letter & 0x3F))};
  if (letter < 0x10000)
    return {char(0xE0 | letter >> 12), char(0x80 | (letter >> 6 & 0x3F)), char(0x80 | (letter & 0x3F))};
  return {char(0xF0 | letter >> 18), char(0x80 | (letter >> 12 & 0x3F)), char(0x80 | (letter >> 6 & 0x3F)),
          char(0x80 | (letter & 0x3F))};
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
  const Known& known = Get(left);
  if (!known.from || Get(right).from != known.from || left == ' ' || right == ' ') return 0;
  const auto [found, isNew] = _kernings.try_emplace(uint64_t(left) << 32 | right);
  if (isNew) {
    constexpr int kPairs = 16;
    const auto width = [&](const std::string& letters) {
      std::string text = "|";
      for (int i = 0; i < kPairs; ++i) text += letters + "|";
      return Measured(known.from, text);
    };
    const std::string first = Bytes(left), second = Bytes(right);
    found->second = std::round(float(width(first + second) + width("") - width(first) - width(second)) / kPairs);
  }
  return found->second;
}

// ---- lines

float Font::Width(std::string_view text) const {
  float width = 0;
  for (uint32_t before = 0; !text.empty();) {
    const uint32_t letter = Next(text);
    width += (before ? Kerning(before, letter) : 0) + Find(letter).advance;
    before = letter;
  }
  return width;
}

void Font::Paint(std::string_view text, glm::vec2 baseline, float pixel, const Brush& brush) const {
  for (uint32_t before = 0; !text.empty();) {
    const uint32_t letter = Next(text);
    if (before) baseline.x += Kerning(before, letter) * pixel;
    const Letter& found = Find(letter);
    if (const TexturePart part = Part(letter); part.texture)
      Painter::Quad(part, {baseline + found.area.low * pixel, baseline + found.area.high * pixel}, brush);
    baseline.x += found.advance * pixel;
    before = letter;
  }
}

}  // namespace engine
