#pragma once
#include <string>
#include <vector>

#include "engine/picture/Material.h"
#include "engine/picture/Sprite.h"
#include "engine/scene/Component.h"

// One skin of the pilgrim. Its palette is two rows of pixels: the colours that he is drawn in, and below each the one
// that it becomes. art/player/palettes makes them.
struct PalettesById {
  RECORD(PalettesById)
  std::string id;
  engine::Ref<engine::Sprite> paletteTex, palettePreview;
};

// All skins, in the order in which the extras show them.
class ColorPaletteDictionary : public engine::DataAsset {
  DESCRIBED(ColorPaletteDictionary, engine::DataAsset)
  std::vector<::PalettesById> PalettesById;

  engine::Sprite* GetPalette(const std::string& id) const;  // none, and an error, for an unknown id
  engine::Sprite* GetPreview(const std::string& id) const;
  std::vector<std::string> GetAllIds() const;
  std::vector<engine::Sprite*> GetAllPalettes() const;

 private:
  const ::PalettesById* Find(const std::string& id) const;
};

// Gives its SpriteRenderer the palette of the current skin. All objects that show the pilgrim's figure have one.
class ColorPaletteSwapper : public engine::Component {
  COMPONENT(ColorPaletteSwapper, engine::Component)
  engine::Ref<engine::Material> extraMaterial;  // authored, optional: a shared material that gets the palette too

  void SetMaterial();
  static void Apply(const engine::Sprite& palette, engine::Material& material);

 protected:
  void Begin() override { SetMaterial(); }
};
