#include "engine/picture/Texture.h"

#include <GLES3/gl3.h>

#include "engine/picture/Painter.h"

namespace engine {

DESCRIBE(Texture, FIELDS(smooth, repeats))
DESCRIBE(RenderTexture, FIELDS(size))

Texture::Texture(Pixels pixels) : _size(pixels.size), _pixels(std::move(pixels)) {}

Texture::Texture(std::string file) : _size(Pixels::SizeOf(file)), _file(std::move(file)) {}

static std::unique_ptr<Asset> LoadTexture(const std::string& file, const std::string&) {
  return std::make_unique<Texture>(file);
}
static const AssetFiles textures(Texture::StaticClass(), "pictures", ".png", &LoadTexture);

Texture::~Texture() { Release(); }

void Texture::Release() {
  if (_number && _chip == Painter::Chip()) glDeleteTextures(1, &_number);
  _number = 0;
  _chip = 0;
}

Texture& Texture::White() {
  static Texture& white = *new Texture(Pixels{{1, 1}, {255, 255, 255, 255}});
  return white;
}

unsigned Texture::Number() {
  Use();
  if (_chip == Painter::Chip()) return _number;  // also without one
  Pixels pixels = _file.empty() ? _pixels : Pixels::Read(_file);
  if (pixels.size.x == 0) return 0;
  pixels.MultiplyByAlpha();
  pixels.TurnOver();
  _chip = Painter::Chip();
  Painter::NewTexture();
  glGenTextures(1, &_number);
  glBindTexture(GL_TEXTURE_2D, _number);
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, pixels.size.x, pixels.size.y, 0, GL_RGBA, GL_UNSIGNED_BYTE,
               pixels ? pixels.bytes.data() : nullptr);
  const GLint filter = smooth ? GL_LINEAR : GL_NEAREST, wrap = repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE;
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
  return _number;
}

}  // namespace engine
