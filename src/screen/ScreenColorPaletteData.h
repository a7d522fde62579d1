#pragma once
#include "engine/picture/Material.h"

// A palette to which a full-screen effect reduces the picture.
class ScreenColorPaletteData : public engine::DataAsset {
  DESCRIBED(ScreenColorPaletteData, engine::DataAsset)
  static constexpr size_t MAX_PALETTE_SIZE = 32;

  // Authored.
  std::vector<engine::Colour> colors;
  engine::Ref<engine::Texture> paletteTexture;  // a picture whose lowest row shows them side by side
  int paletteSize = 8;

  void AdjustColorList();  // drops the colours beyond paletteSize
  void Generate();         // samples the colours from paletteTexture at even steps

  // Passes the colours to a material with the shader "effects/palette". Dithering mixes the two that come nearest.
  void Inject(engine::Material& mat, bool dithering) const;
};
