#pragma once
#include <map>

#include "engine/content/Assets.h"
#include "engine/picture/Sprite.h"

namespace engine {

// A data asset that maps names to sprites.
class SpriteSheet : public DataAsset {
  DESCRIBED(SpriteSheet, DataAsset)
  std::map<std::string, Ref<Sprite>> sprites;

  Sprite* Find(const std::string& name) const;  // none: it has no such picture
};

// The section "interface" of content/project.json.
struct InterfaceSettings {
  RECORD(InterfaceSettings)
  std::string horizontal, vertical, submit;  // the actions that move and press
  float repeatAfter = 0.4f;                  // seconds until a held direction moves again
  float repeatEvery = 0.12f;
  float dragAfter = 6;    // points that a finger may slide and still click
  Ref<SpriteSheet> keys;  // the sprites that <sprite name=…> shows in texts

  static const InterfaceSettings& Get();
};

}  // namespace engine
