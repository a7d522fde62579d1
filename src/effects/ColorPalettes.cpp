/*
 * Looks up palette sprites by skin id and puts the current skin's palette into materials. The
 * dictionary is a list searched from the front. The swapper asks Core::ColorPaletteManager for the
 * sprite, and Apply gives its texture to the shader and switches the palette on.
 */
#include "effects/ColorPalettes.h"

#include "core/Core.h"
#include "engine/picture/SpriteRenderer.h"
#include "progression/ColorPaletteManager.h"

DESCRIBE(PalettesById, FIELDS(id, paletteTex, palettePreview))
DESCRIBE(ColorPaletteDictionary, FIELDS(PalettesById))
DESCRIBE(ColorPaletteSwapper, FIELDS(extraMaterial) CALLS(SetMaterial))

const PalettesById* ColorPaletteDictionary::Find(const std::string& id) const {
  // The first match wins, so a later entry with the same id is not found. The pointer refers into
  // the vector and holds only until that changes.
  for (const auto& entry : PalettesById)
    if (entry.id == id) return &entry;
  engine::Error("Palette with id " + id + " not found");
  return nullptr;
}

engine::Sprite* ColorPaletteDictionary::GetPalette(const std::string& id) const {
  const auto* entry = Find(id);
  return entry ? entry->paletteTex.Get() : nullptr;
}

engine::Sprite* ColorPaletteDictionary::GetPreview(const std::string& id) const {
  const auto* entry = Find(id);
  return entry ? entry->palettePreview.Get() : nullptr;
}

std::vector<std::string> ColorPaletteDictionary::GetAllIds() const {
  std::vector<std::string> ids;
  for (const auto& entry : PalettesById) ids.push_back(entry.id);
  return ids;
}

std::vector<engine::Sprite*> ColorPaletteDictionary::GetAllPalettes() const {
  std::vector<engine::Sprite*> palettes;
  // An entry without a sprite still gets its place, so positions match those of GetAllIds.
  for (const auto& entry : PalettesById) palettes.push_back(entry.paletteTex);
  return palettes;
}

void ColorPaletteSwapper::Apply(const engine::Sprite& palette, engine::Material& material) {
  material.Set("_PaletteTex", palette.StandaloneTexture());
  material.SetKeyword("PALETTE_ON", true);
}

void ColorPaletteSwapper::SetMaterial() {
  const engine::Sprite* palette =
      Core::ColorPaletteManager ? Core::ColorPaletteManager->GetCurrentColorPaletteSprite() : nullptr;
  if (!palette) return;
  auto* renderer = Get<engine::SpriteRenderer>();
  if (!renderer) return engine::Error("There is no sprite renderer attached");
  // This changes the one renderer only, whereas extraMaterial changes for everything that shares
  // it.
  Apply(*palette, renderer->OwnMaterial());
  if (extraMaterial) Apply(*palette, *extraMaterial);
}
