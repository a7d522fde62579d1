#pragma once
#include "engine/content/Assets.h"
#include "engine/picture/Texture.h"
#include "engine/scene/Component.h"

class Level;

// A list of assets for a scene to keep loaded.
class PreloadReferenceAsset : public engine::DataAsset {
  DESCRIBED(PreloadReferenceAsset, engine::DataAsset)
  std::vector<engine::Ref<engine::Object>> enemyTemplates;
  std::vector<engine::Ref<engine::Texture>> spritesheets;
};

// Keeps the assets of such a list loaded for as long as its scene is. Unused so far.
class PreloadReferenceHolder : public engine::Component {
  COMPONENT(PreloadReferenceHolder, engine::Component)
  engine::Ref<PreloadReferenceAsset> preloadAsset;  // authored

 protected:
  void Wake() override;

 private:
  void KeepLoaded(Level*, Level*);
};
