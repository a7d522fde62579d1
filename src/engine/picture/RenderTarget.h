#pragma once
#include <cstdint>
#include <glm/vec2.hpp>

#include "engine/math/Rect.h"
#include "engine/picture/Pixels.h"

namespace engine {

// What the graphics context draws into: the screen, or a texture with its framebuffer.
struct RenderTarget {
  bool isScreen = false;
  glm::ivec2 size{0};
  unsigned texture = 0, framebuffer = 0, stencil = 0;  // OpenGL's ids; 0 for the screen

  // Hashes of the commands that draw into it: those of this frame, and those of the picture that it holds.
  uint64_t commands = 0, drawnCommands = 0;
  bool used = false;             // by commands of this frame
  bool stale = true;             // it must be drawn anew
  bool smooth = false;           // how its texture is filtered
  Rect painted{{0, 0}, {1, 1}};  // the part of it outside of which it is transparent

  RenderTarget() = default;
  RenderTarget(const RenderTarget&) = delete;
  RenderTarget& operator=(const RenderTarget&) = delete;
  ~RenderTarget() { Delete(); }

  bool Lost() const;                               // its texture went with the window that was closed
  void Create(glm::ivec2 itsSize, bool isSmooth);  // instead of the texture that it had
  void AddStencil();                               // unless it has one
  Pixels Read() const;

 private:
  void Delete();
  int _context = 0;  // the GraphicsContext::CurrentId() in which its ids are valid
};

}  // namespace engine
