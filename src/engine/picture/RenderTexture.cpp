/*
 * Makes its OpenGL texture only when it is asked for. Target compares the wanted size and filter
 * with what exists and creates it anew if they differ, so both Id and SavePicture go through it.
 */
#include "engine/picture/RenderTexture.h"

#include "engine/picture/GraphicsContext.h"
#include "engine/picture/Window.h"

namespace engine {

DESCRIBE(RenderTexture, FIELDS(size))

const std::shared_ptr<RenderTarget>& RenderTexture::Target() {
  if (!GraphicsContext::CurrentId()) return Texture::Target();
  if (!_target || _target->Lost()) _target = std::make_shared<RenderTarget>();
  // OpenGL needs at least one pixel each way, so a size of 0 becomes 1.
  const glm::ivec2 wanted = glm::max(glm::ivec2(size), 1);
  if (!_target->texture || _target->size != wanted || _target->smooth != smooth) _target->Create(wanted, smooth);
  _size = wanted;
  return _target;
}

unsigned RenderTexture::Id() {
  const auto& target = Target();
  return target ? target->texture : 0;
}

bool RenderTexture::SavePicture(const std::string& file) {
  if (!Target()) return Warn(file + ": there is no picture, since nothing can be drawn"), false;
  // Painter only records, so without this the file would lack what was drawn in this frame.
  Window::Graphics()->Flush();
  return _target->Read().Save(file);
}

}  // namespace engine
