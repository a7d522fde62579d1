#pragma once
#include <glm/vec4.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// A program on the graphics chip, from a file in content/materials: its vec4 Shade(vec4 pixel) says what becomes of a
// pixel. content/materials/common.glsl tells what it may use.
class Shader {
 public:
  struct Uniform {
    std::string name;
    int location = 0;
    unsigned type = 0;
    int floats = 0;  // that it takes; none for a texture
    int unit = 0;    // of a texture
  };

  static std::string TextOf(std::string_view path);  // empty: there is none
  // Made by its first use. One that is missing or wrong is reported once, and the plain one stands in for it.
  static const Shader& Named(std::string_view path);
  static void ForgetAll();

  const std::vector<Uniform>& Uniforms() const { return _uniforms; }  // that a material sets
  unsigned program = 0;
  int view = -1, time = -1, realTime = -1, targetSize = -1, pictureSize = -1;  // what the painter fills in
  bool moves = false;                                                          // looks different at another time

 private:
  static std::unique_ptr<Shader> Make(std::string_view path);
  void FindUniforms();
  std::string _path;
  std::vector<Uniform> _uniforms;
};

}  // namespace engine
