/*
 * Gives a material the palette padded or cut to MAX_PALETTE_SIZE entries, with the count in use,
 * so 5 colours travel as 32.
 */
#include "presentation/ScreenColorPaletteData.h"

DESCRIBE(ScreenColorPaletteData, FIELDS(colors))

void ScreenColorPaletteData::Inject(engine::Material& mat, bool dithering) const {
  std::vector<engine::Colour> injectingColors = colors;
  injectingColors.resize(MAX_PALETTE_SIZE);
  mat.Set("_ColorPalette", std::move(injectingColors));
  mat.Set("_PaletteSize", float(std::min(colors.size(), MAX_PALETTE_SIZE)));
  mat.SetKeyword("DITHERING", dithering);
}
