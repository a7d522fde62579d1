/*
 * Owns the OpenGL objects of an off-screen picture: a texture, its framebuffer and, on demand, a
 * stencil buffer. Create sets them up, AddStencil extends them and Read fetches the pixels. Their
 * ids mean something only in the context that made them, which _context remembers.
 */
#include "engine/picture/RenderTarget.h"

#include <GLES3/gl3.h>

#include "engine/picture/GraphicsContext.h"

namespace engine {

bool RenderTarget::Lost() const { return texture && _context != GraphicsContext::CurrentId(); }

void RenderTarget::Create(glm::ivec2 itsSize, bool isSmooth) {
  // Must come before _context is set, since Delete asks Lost whether the old ids belong to the
  // current context.
  Delete();
  _context = GraphicsContext::CurrentId();
  size = itsSize;
  smooth = isSmooth;
  stale = true;
  glGenTextures(1, &texture);
  glBindTexture(GL_TEXTURE_2D, texture);
  glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, size.x, size.y);
  const GLint filter = smooth ? GL_LINEAR : GL_NEAREST;
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  glGenFramebuffers(1, &framebuffer);
  glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
  // glClear obeys the scissor test, so a clip left on would leave part of the new texture
  // undefined.
  glDisable(GL_SCISSOR_TEST);
  glClearColor(0, 0, 0, 0);
  glClear(GL_COLOR_BUFFER_BIT);
}

void RenderTarget::AddStencil() {
  if (stencil) return;
  glGenRenderbuffers(1, &stencil);
  glBindRenderbuffer(GL_RENDERBUFFER, stencil);
  glRenderbufferStorage(GL_RENDERBUFFER, GL_STENCIL_INDEX8, size.x, size.y);
  // Attaches to whichever framebuffer is bound, so this target's must be bound, as Create leaves
  // it.
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_STENCIL_ATTACHMENT, GL_RENDERBUFFER, stencil);
}

Pixels RenderTarget::Read() const {
  Pixels pixels{size, std::vector<unsigned char>(size_t(size.x) * size.y * 4)};
  glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
  glReadPixels(0, 0, size.x, size.y, GL_RGBA, GL_UNSIGNED_BYTE, pixels.bytes.data());
  // OpenGL delivers the lowest row first, Pixels has the highest first.
  pixels.FlipVertically();
  return pixels;
}

void RenderTarget::Delete() {
  // In another context the same numbers may belong to other objects, which would be deleted
  // instead.
  if (!texture || Lost()) return;
  glDeleteFramebuffers(1, &framebuffer);
  glDeleteTextures(1, &texture);
  glDeleteRenderbuffers(1, &stencil);
  framebuffer = texture = stencil = 0;
}

}  // namespace engine
