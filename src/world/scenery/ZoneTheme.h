#pragma once
#include <string>

#include "engine/math/Colour.h"
#include "engine/picture/Sprite.h"
#include "engine/scene/Object.h"

// Gives the objects below it the look of a zone, so the same templates build a monastery and a crypt. On waking it
// swaps each sprite for the one of the same name in its `pictures` folder, and each figure for the variant named after
// that folder (brazier-undercroft). Where the zone has none, the template's own stays.
class ZoneTheme : public engine::Component {
  COMPONENT(ZoneTheme, engine::Component)
  static constexpr std::string_view kDefaultPictures = "world/monastery";

  std::string pictures{kDefaultPictures};
  std::string ground = "Material:Stone";  // what plain ground sounds like: a tag
  // Tints the additive sprites, the glow of flames and windows. Bosses and enemies shine in colours of their own.
  engine::Colour light{1, 0.5f, 0.2f, 0.45f};

  // By its name without a folder: "ground-top".
  engine::Sprite* Find(std::string_view picture) const;  // in `pictures` only
  engine::Sprite* FindOrDefault(std::string_view picture) const;

 protected:
  void Wake() override;
};
