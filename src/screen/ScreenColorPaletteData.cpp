/*
 * Fills a palette from the lowest row of a picture, and hands it to a material as a list of fixed
 * length with the count beside it.
 */
#include "screen/ScreenColorPaletteData.h"

#include <algorithm>

DESCRIBE(ScreenColorPaletteData, FIELDS(colors, paletteTexture, paletteSize) CALLS(AdjustColorList, Generate))

void ScreenColorPaletteData::AdjustColorList() {
  if (std::ssize(colors) > paletteSize) colors.resize(std::max(paletteSize, 0));
}

void ScreenColorPaletteData::Generate() {
  if (!paletteTexture) return;
  const auto pixels = engine::Pixels::Read(engine::Assets::File("pictures", paletteTexture->path, ".png"));
  if (!pixels) return;
  const int width = pixels.size.x;
  paletteSize = std::min(paletteSize, width);
  // With width 8 and size 5 the step is 2 and x runs 1, 3, 5, 7, 9; the last wraps to 1 on a
  // repeating texture, else stays at 7.
  const int step = paletteSize > 1 ? width / (paletteSize - 1) : 0;
  colors.clear();
  for (int i = 0, x = step / 2; i < paletteSize; ++i, x += step) {
    const unsigned char* pixel =
        pixels.At(paletteTexture->repeats ? x % width : std::min(x, width - 1), pixels.size.y - 1);
    colors.emplace_back(pixel[0] / 255.f, pixel[1] / 255.f, pixel[2] / 255.f, pixel[3] / 255.f);
  }
}

void ScreenColorPaletteData::Inject(engine::Material& mat, bool dithering) const {
  std::vector<engine::Colour> injectingColors = colors;
  // Pads a short list and cuts a long one to 32.
  injectingColors.resize(MAX_PALETTE_SIZE);
  mat.Set("_ColorPalette", std::move(injectingColors));
  mat.Set("_PaletteSize", float(std::min(colors.size(), MAX_PALETTE_SIZE)));
  mat.SetKeyword("DITHERING", dithering);
}
