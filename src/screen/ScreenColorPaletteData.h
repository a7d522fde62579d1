#pragma once
#include "engine/picture/Material.h"

// The few colours that a whole picture may have.
class ScreenColorPaletteData : public engine::DataAsset {
  DESCRIBED(ScreenColorPaletteData, engine::DataAsset)
  static constexpr size_t MAX_PALETTE_SIZE = 32;

  // Authored.
  std::vector<engine::Colour> colors;
  engine::Ref<engine::Texture> paletteTexture;  // a picture whose lowest row shows them side by side
  int paletteSize = 8;

  void AdjustColorList();  // drops those beyond the size
  void Generate();         // takes them from the picture, at even steps

  // Gives them to a material with the shader "effects/palette". Dithering mixes the two that come nearest.
  void Inject(engine::Material& mat, bool dithering) const;
};
