/*
 * Keeps pictures as OpenGL textures that are uploaded when Id is first asked for. The id is stored
 * with the context it was made in; if another context is current, Id uploads again from the file
 * or from the pixels in memory. Release forgets the upload but not its source, so it can be
 * repeated.
 */
#include "engine/picture/Texture.h"

#include <GLES3/gl3.h>

#include "engine/picture/GraphicsContext.h"
#include "engine/picture/Window.h"

namespace engine {

DESCRIBE(Texture, FIELDS(smooth, repeats))

Texture::Texture(Pixels pixels) : _size(pixels.size), _pixels(std::move(pixels)) {}

// The size is declared before the file and so is set first, while the argument still has its text.
Texture::Texture(std::string file) : _size(Pixels::SizeOf(file)), _file(std::move(file)) {}

static std::unique_ptr<Asset> LoadTexture(const std::string& file, const std::string&) {
  return std::make_unique<Texture>(file);
}
static const AssetFiles textures(Texture::StaticClass(), "pictures", ".png", &LoadTexture);

Texture::~Texture() { Release(); }

void Texture::Release() {
  // A name means something only in its own context. In another one it could belong to a different
  // texture, so it is merely forgotten there.
  if (_id && _context == GraphicsContext::CurrentId()) glDeleteTextures(1, &_id);
  _id = 0;
  _context = 0;
}

Texture& Texture::White() {
  // Never destroyed, so no destructor calls OpenGL when the program ends.
  static Texture& white = *new Texture(Pixels{{1, 1}, {255, 255, 255, 255}});
  return white;
}

const std::shared_ptr<RenderTarget>& Texture::Target() {
  static const std::shared_ptr<RenderTarget> none;
  return none;
}

unsigned Texture::Id() {
  Use();
  if (!GraphicsContext::CurrentId()) return 0;
  // The usual way, once the pixels are uploaded.
  if (_context == GraphicsContext::CurrentId()) return _id;
  Pixels pixels = _file.empty() ? _pixels : Pixels::Read(_file);
  if (pixels.size.x == 0) return 0;
  pixels.PremultiplyAlpha();
  // OpenGL takes the first row as the lowest one.
  pixels.FlipVertically();
  _context = GraphicsContext::CurrentId();
  Window::Graphics()->TextureAdded();
  glGenTextures(1, &_id);
  glBindTexture(GL_TEXTURE_2D, _id);
  // Without bytes this only reserves memory of that size, whose content is undefined until
  // something is painted.
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, pixels.size.x, pixels.size.y, 0, GL_RGBA, GL_UNSIGNED_BYTE,
               pixels ? pixels.bytes.data() : nullptr);
  // Read only during the upload: a change to smooth or repeats shows after the next one.
  const GLint filter = smooth ? GL_LINEAR : GL_NEAREST, wrap = repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE;
  // Has to be set, since OpenGL's default expects smaller copies of the picture, and there are
  // none.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
  return _id;
}

}  // namespace engine
