#pragma once
#include "engine/picture/Atlas.h"

namespace engine {

// Widths along the four sides. In files [left, bottom, right, top] or one number.
struct Insets {
  float left = 0, bottom = 0, right = 0, top = 0;
};
void Read(Insets& value, const Reader& from);
void Write(const Insets& value, Json& to);

// A picture from content/pictures. A file of the same name beside it may say more:
//   {"pivot": [0.5, 0], "border": 4}
class Sprite : public Asset {
  DESCRIBED(Sprite, Asset)
  static constexpr float kPixelsPerUnit = 32;
  Sprite() = default;
  explicit Sprite(Pixels pixels) : _size(pixels.size), _pixels(std::move(pixels)) {}
  ~Sprite() override { Atlas::Remove(_atlasEntry); }

  glm::vec2 pivot{0.5f};  // the point that lies on its object; 0, 0 is the lower left corner, 1, 1 the upper right
  Insets border;          // pixels that keep their size when it is stretched

  glm::ivec2 PixelSize() const { return _size; }
  glm::vec2 Size() const { return glm::vec2(_size) / kPixelsPerUnit; }  // in the world
  Rect Bounds() const { return Rect::At(-pivot * Size(), Size()); }     // about its pivot

  TextureRegion Region() const;        // where its pixels are in this frame
  Texture* StandaloneTexture() const;  // a texture that holds nothing else, as shaders want it

 private:
  friend class SpriteFile;
  void Release() override;
  glm::ivec2 _size{0};
  std::string _file;  // read when it is first drawn
  Pixels _pixels;     // or these
  mutable Atlas::Entry _atlasEntry;
  mutable std::unique_ptr<Texture> _whole;
};

}  // namespace engine
