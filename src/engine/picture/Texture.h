#pragma once
#include <glm/vec2.hpp>

#include "engine/content/Assets.h"
#include "engine/math/Rect.h"
#include "engine/picture/Pixels.h"

namespace engine {

// Pixels on the graphics chip. Its size is known without one.
class Texture : public DataAsset {
  DESCRIBED(Texture, DataAsset)
  Texture() = default;
  explicit Texture(Pixels pixels);  // those without bytes are still to be painted
  explicit Texture(std::string file);
  ~Texture() override;

  glm::ivec2 Size() const { return _size; }
  bool smooth = false;   // blends between its pixels instead of showing them; stated before its first use
  bool repeats = false;  // goes on beyond its edges; likewise

  static Texture& White();

 protected:
  friend class Painter;
  friend class Atlas;
  friend class Sprite;
  virtual unsigned Number();  // on the graphics chip, where its first use brings it
  void Release() override;

  glm::ivec2 _size{0};
  unsigned _number = 0;
  std::string _file;  // read when it is first drawn
  Pixels _pixels;     // or these
  int _chip = 0;      // counts the windows that were opened
};

// A texture that cameras and the interface draw into; one that several share is a file of content/data.
class RenderTexture : public Texture {
  DESCRIBED(RenderTexture, Texture)
  RenderTexture() = default;
  explicit RenderTexture(glm::vec2 itsSize) : size(itsSize) {}
  ~RenderTexture() override;

  glm::vec2 size{640, 360};  // may be written while running
  bool SavePicture(const std::string& file);

 private:
  friend class Painter;
  unsigned Number() override;
  int _surface = -1;
};

// The part of a texture that a picture fills, from 0 to 1 on both axes; y points up.
struct TexturePart {
  Texture* texture = nullptr;
  Rect area{{0, 0}, {1, 1}};
};

}  // namespace engine
