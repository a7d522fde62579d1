#pragma once
#include "engine/picture/Material.h"

// The few colours that a whole picture may have.
class ScreenColorPaletteData : public engine::DataAsset {
  DESCRIBED(ScreenColorPaletteData, engine::DataAsset)
  static constexpr size_t MAX_PALETTE_SIZE = 32;
  std::vector<engine::Colour> colors;  // authored

  // Gives them to a material with the shader "effects/palette". Dithering mixes the two that come nearest.
  void Inject(engine::Material& mat, bool dithering) const;
};
