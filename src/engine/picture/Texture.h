#pragma once
#include <glm/vec2.hpp>
#include <memory>

#include "engine/content/Assets.h"
#include "engine/math/Rect.h"
#include "engine/picture/Pixels.h"

namespace engine {
struct RenderTarget;

// Pixels in the memory of the graphics processor. Its size is known without a window.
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
  friend class CommandList;
  friend class Atlas;
  friend class Sprite;
  virtual unsigned Id();  // OpenGL's; its first use uploads the pixels. 0 without a window
  virtual const std::shared_ptr<RenderTarget>& Target();  // empty: nothing draws into it
  void Release() override;

  glm::ivec2 _size{0};

 private:
  unsigned _id = 0;
  int _context = 0;   // the GraphicsContext::CurrentId() in which _id is valid
  std::string _file;  // read when it is first drawn
  Pixels _pixels;     // or these
};

// The part of a texture that a picture fills.
struct TextureRegion {
  Texture* texture = nullptr;
  Rect uv{{0, 0}, {1, 1}};  // texture coordinates; y points up
};

}  // namespace engine
