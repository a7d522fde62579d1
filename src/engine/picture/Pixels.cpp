/*
 * Loads, saves and reworks pictures in memory, with stb doing the PNG work. All offsets here rely
 * on four bytes a pixel and rows without gaps.
 */
#include "engine/picture/Pixels.h"

#include <algorithm>

#include "engine/base/Log.h"

#define STB_IMAGE_IMPLEMENTATION
#define STB_IMAGE_STATIC
#define STBI_ONLY_PNG
#include <stb/stb_image.h>
#define STB_IMAGE_WRITE_IMPLEMENTATION
#define STB_IMAGE_WRITE_STATIC
#include <stb/stb_image_write.h>

namespace engine {

Pixels Pixels::Read(const std::string& file) {
  Pixels pixels;
  int channels;
  // The 4 makes stb deliver four channels whatever the file has; channels only receives the file's
  // own number.
  stbi_uc* bytes = stbi_load(file.c_str(), &pixels.size.x, &pixels.size.y, &channels, 4);
  if (!bytes) {
    Error(file + ": " + stbi_failure_reason());
    return {};
  }
  pixels.bytes.assign(bytes, bytes + size_t(pixels.size.x) * pixels.size.y * 4);
  stbi_image_free(bytes);
  return pixels;
}

glm::ivec2 Pixels::SizeOf(const std::string& file) {
  glm::ivec2 size(0);
  int channels;
  return stbi_info(file.c_str(), &size.x, &size.y, &channels) ? size : glm::ivec2(0);
}

bool Pixels::Save(const std::string& file) const {
  if (stbi_write_png(file.c_str(), size.x, size.y, 4, bytes.data(), size.x * 4)) return true;
  Error(file + ": can't be written");
  return false;
}

void Pixels::PremultiplyAlpha() {
  // Adding 127 rounds to the nearest: 3 at alpha 128 becomes 2, where plain division would give 1.
  for (size_t i = 0; i < bytes.size(); i += 4)
    for (size_t part = i; part < i + 3; ++part) bytes[part] = (unsigned char)((bytes[part] * bytes[i + 3] + 127) / 255);
}

Pixels Pixels::Padded() const {
  Pixels padded{size + 2, {}};
  // The 8 bytes are one pixel at each end of the row. The resize fills everything with zeros,
  // which is the transparent border.
  const size_t row = size_t(size.x) * 4, wider = row + 8;
  padded.bytes.resize(wider * padded.size.y);
  for (int y = 0; y < size.y; ++y) std::copy_n(&bytes[y * row], row, &padded.bytes[(y + 1) * wider + 4]);
  return padded;
}

void Pixels::FlipVertically() {
  if (bytes.empty()) return;
  const size_t row = size_t(size.x) * 4;
  // With an odd height the middle row stays where it is.
  for (int y = 0; y < size.y / 2; ++y)
    std::swap_ranges(&bytes[y * row], &bytes[y * row] + row, &bytes[(size.y - 1 - y) * row]);
}

}  // namespace engine
