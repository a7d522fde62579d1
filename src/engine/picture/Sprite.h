#pragma once
#include <glm/vec4.hpp>

#include "engine/picture/Texture.h"

namespace engine {

// A picture from content/pictures. A file of the same name beside it may say more:
//   {"pivot": [0.5, 0], "border": [4, 4, 4, 4]}
class Sprite : public Asset {
  DESCRIBED(Sprite, Asset)
  static constexpr float kPixelsPerUnit = 32;

  glm::vec2 pivot{0.5f,
                  0.5f};  // the point that lies on its object; 0, 0 is the lower left corner, 1, 1 the upper right
  glm::vec4 border{0};    // pixels at the left, bottom, right and top that keep their size when it is stretched

  glm::ivec2 Pixels() const { return _pixels; }
  glm::vec2 Size() const { return glm::vec2(_pixels) / kPixelsPerUnit; }  // in the world
  Rect Bounds() const { return Rect::At(-pivot * Size(), Size()); }       // about its pivot
  TexturePart Part() const;  // where its pixels are now; ask anew in every frame

 private:
  friend class Atlas;
  glm::ivec2 _pixels{0};
};

}  // namespace engine
