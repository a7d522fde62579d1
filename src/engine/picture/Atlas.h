#pragma once
#include "engine/picture/Texture.h"

namespace engine {

// Small pictures and letters share a few large textures, so that they are drawn together. When too much of them has
// been given up, everything starts afresh: keep a Spot and ask whether it still holds.
class Atlas {
 public:
  static constexpr int kPageSize = 2048, kLargest = 512;  // a larger picture gets a texture of its own

  struct Spot {
    TexturePart part;
    int round = 0;
  };
  static bool Holds(const Spot& spot) { return spot.round == _round; }
  static Spot Enter(Pixels pixels);
  static void Leave(const Spot& spot);
  static void Tidy();  // between frames
  static void ForgetAll();

 private:
  struct Page;
  static std::vector<std::unique_ptr<Page>> _pages;
  static inline int _round = 1;
};

}  // namespace engine
