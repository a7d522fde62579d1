#pragma once
#include <glm/vec2.hpp>

#include "engine/content/Assets.h"
#include "engine/math/Rect.h"

namespace engine {

// Pixels on the graphics chip. Its size is known without one.
class Texture : public Asset {
  DESCRIBED(Texture, Asset)
  ~Texture() override;

  glm::ivec2 Size() const { return _size; }
  bool smooth = false;   // blends between its pixels instead of showing them
  bool repeats = false;  // goes on beyond its edges

  // The rows from the top; each pixel red, green, blue, alpha.
  void SetPixels(glm::ivec2 size, std::vector<unsigned char> pixels);

  static Texture& White();

 protected:
  friend class Painter;
  friend class Atlas;
  virtual unsigned Number();  // brought to the graphics chip by its first use
  void Release();

  glm::ivec2 _size{0};
  unsigned _number = 0;
  unsigned _version = 0;  // changes with what it shows
  std::vector<unsigned char> _pixels;
};

// A texture that cameras and the interface draw into. In content/data: {"RenderTexture": {"size": [640, 360]}}
class RenderTexture : public Texture {
  DESCRIBED(RenderTexture, Texture)
  ~RenderTexture() override;
  RenderTexture() = default;
  explicit RenderTexture(glm::ivec2 itsSize) : size(itsSize) {}

  glm::vec2 size{640, 360};  // may be written while running
  bool SavePicture(const std::string& file);
};

// The part of a texture that a picture fills, from 0 to 1 on both axes; y points up.
struct TexturePart {
  Texture* texture = nullptr;
  Rect area{{0, 0}, {1, 1}};
};

}  // namespace engine
