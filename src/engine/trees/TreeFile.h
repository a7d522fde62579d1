#pragma once
#include "engine/content/Assets.h"

namespace engine {

// What a file in content/trees says, shared by all who run it.
class TreeFile : public Asset {
  DESCRIBED(TreeFile, Asset)
 public:
  // How far one owner is in a node.
  struct Progress {
    int at = 0;
    float left = 0;
  };
};

}  // namespace engine
