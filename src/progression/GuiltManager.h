#pragma once
#include "core/GameSystem.h"
#include "engine/content/Assets.h"
#include "engine/math/Curve.h"

// What guilt costs, by how much of it the player carries.
class GuiltConfigData : public engine::DataAsset {
  DESCRIBED(GuiltConfigData, engine::DataAsset)
  engine::Curve fervourGainFactor, fervourMaxFactor, purgeGainFactor;
  int maxDeathsDrops = 0;
  engine::Ref<engine::Object> dropPrefab;
  float MaxDistanceToLink = 0;
};

// The guilt that the player leaves behind at each death.
class GuiltManager : public GameSystem {
 public:
  struct GuiltDrop {
    std::string id, scene;
    glm::vec3 position{0};
  };

  int GetDropsCount() const { return int(guiltDrops.size()); }

 private:
  std::vector<GuiltDrop> guiltDrops;
};
