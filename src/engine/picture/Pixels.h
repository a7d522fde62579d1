#pragma once
#include <glm/vec2.hpp>
#include <string>
#include <vector>

namespace engine {

// A picture in memory: rows from the top, each pixel red, green, blue, alpha.
struct Pixels {
  glm::ivec2 size{0};
  std::vector<unsigned char> bytes;

  explicit operator bool() const { return !bytes.empty(); }
  const unsigned char* At(int x, int y) const { return &bytes[(size_t(y) * size.x + x) * 4]; }

  static Pixels Read(const std::string& file);        // empty, and logged, if that fails
  static glm::ivec2 SizeOf(const std::string& file);  // without reading all of it; 0 if it can't be read
  bool Save(const std::string& file) const;           // as a PNG
  void PremultiplyAlpha();
  Pixels Padded() const;  // with a transparent pixel on all sides
  void FlipVertically();  // OpenGL has the lowest row first
};

}  // namespace engine
