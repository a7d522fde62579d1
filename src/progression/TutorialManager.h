#pragma once
#include "core/GameSystem.h"
#include "engine/content/Assets.h"

// A page that explains one thing the first time that it matters.
class Tutorial : public engine::DataAsset {
  DESCRIBED(Tutorial, engine::DataAsset)
  std::string id;
  std::string description;  // for authors
  int order = 0;
  bool startUnlocked = false;
  engine::Ref<engine::Object> prefab;  // what is shown
  bool unlocked = false;
};

// Which tutorials were shown.
class TutorialManager : public GameSystem {
 public:
  bool TutorialsEnabled = true;  // as the player has set it
};
