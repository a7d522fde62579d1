#pragma once
#include "engine/picture/Texture.h"

namespace engine {

// Packs small pictures and letters into a few large textures, so that they are drawn in one batch. Compact
// empties it once too much of its space is unused, so before an Entry is used, test it with Contains.
class Atlas {
 public:
  // Rooms need 1 to 3 MB of it at a time. Larger pages would mostly hold what earlier rooms have left.
  static constexpr int kPageSize = 1024, kLargest = 512;  // a larger picture gets a texture of its own

  struct Entry {
    TextureRegion region;
    int generation = 0;
  };
  static bool Contains(const Entry& entry) { return entry.generation == _generation; }
  static Entry Add(const Pixels& picture);
  static void Remove(const Entry& entry);
  static void Compact();  // to be called between frames
  static void Clear();

 private:
  struct Page;
  static std::vector<std::unique_ptr<Page>> _pages;
  static inline int _generation = 1;
};

}  // namespace engine
