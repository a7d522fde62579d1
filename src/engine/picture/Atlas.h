#pragma once
#include "engine/picture/Texture.h"

namespace engine {

// Packs small pictures and letters into a few large textures, so that they are drawn in one batch. When too much space
// is unused it is rebuilt: keep a Spot and check whether it is still valid.
class Atlas {
 public:
  static constexpr int kPageSize = 2048, kLargest = 512;  // a larger picture gets a texture of its own

  struct Spot {
    TexturePart part;
    int round = 0;
  };
  static bool Holds(const Spot& spot) { return spot.round == _round; }
  static Spot Enter(const Pixels& picture);
  static void Leave(const Spot& spot);
  static void Tidy();  // between frames
  static void ForgetAll();

 private:
  struct Page;
  static std::vector<std::unique_ptr<Page>> _pages;
  static inline int _round = 1;
};

}  // namespace engine
