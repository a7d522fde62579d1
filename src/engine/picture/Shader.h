#pragma once
#include <glm/vec4.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// A compiled GLSL program. Its file in content/materials has only the function vec4 Shade(vec4 pixel), which returns
// the colour of a pixel; content/materials/common.glsl shows what that can use.
class Shader {
 public:
  struct Uniform {
    std::string name;
    int location = 0;
    unsigned type = 0;
    int floats = 0;  // 0 for a texture
    int unit = 0;    // the texture unit
  };

  static std::string SourceOf(std::string_view path);  // empty: there is none
  // Compiled at its first use. If that fails, it is logged once, and the shader shows pictures as they are.
  static const Shader& Named(std::string_view path);
  static void Clear();

  const std::vector<Uniform>& Uniforms() const { return _uniforms; }  // those that a material sets
  unsigned program = 0;
  // The locations of the uniforms that every shader can use; -1: it doesn't.
  int view = -1, time = -1, realTime = -1, targetSize = -1, pictureSize = -1;

 private:
  static std::unique_ptr<Shader> Make(std::string_view path);
  void FindUniforms();
  std::string _path;
  std::vector<Uniform> _uniforms;
};

}  // namespace engine
