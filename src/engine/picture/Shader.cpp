/*
 * Builds GLSL programs from the fragment files in the materials folder and keeps them by path, so
 * that a path is compiled once until Clear. Named looks in the map and calls Make at a miss; Make
 * reads the file, has Link compile it between the shared vertex shader and the common text, and
 * then lets FindUniforms ask the driver which values the program takes. A program of 0 means
 * failure on this way, and Make answers it with a plain shader. Everything but reading the source
 * needs a current OpenGL context, and Clear has to run while that context still lives.
 */
#include "engine/picture/Shader.h"

#include <GLES3/gl3.h>

#include <fstream>
#include <map>
#include <sstream>

#include "engine/base/Log.h"
#include "engine/content/Assets.h"

namespace engine {

namespace {
constexpr const char* kVersion = "#version 300 es\n";
// _View gives a place in the target from 0 to 1, and the last line stretches that to the -1 to 1
// of clip space: 0.25 becomes -0.5.
constexpr const char* kVertexShader = R"(
uniform mat3x2 _View;  // from the painting's coordinates to those of the target, from 0 to 1
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 itsUv;
layout(location = 2) in vec4 colour;
out vec2 uv;
out vec2 targetUv;
out vec4 tint;
void main() {
  uv = itsUv;
  tint = colour;
  targetUv = _View * vec3(position, 1.0);
  gl_Position = vec4(targetUv * 2.0 - 1.0, 0.0, 1.0);
})";

// The transparent comparison lets Named search with a string_view without building a string. The
// shaders lie behind pointers, so references to them hold until Clear.
std::map<std::string, std::unique_ptr<Shader>, std::less<>> shaders;

std::string FileOf(std::string_view path) { return Assets::File("materials", path, ".frag"); }

// A file that can't be opened gives an empty text, just as an empty file does; Make and SourceOf
// rely on that to tell that there is no shader.
std::string ReadText(const std::string& file) {
  std::ifstream stream(file);
  std::stringstream text;
  text << stream.rdbuf();
  return text.str();
}

// The compiler's messages count lines from the beginning of `text`.
GLuint Compile(GLenum kind, const std::string& before, const std::string& text, const std::string& file) {
  const GLuint shader = glCreateShader(kind);
  // The version has to come first, as GLSL accepts nothing but blanks and comments before it. The
  // #line after the common text starts the count anew.
  const char* parts[] = {kVersion, before.c_str(), "\n#line 1\n", text.c_str()};
  glShaderSource(shader, 4, parts, nullptr);
  glCompileShader(shader);
  GLint fine;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &fine);
  if (fine) return shader;
  char message[1024];
  glGetShaderInfoLog(shader, sizeof message, nullptr, message);
  Error(file + ": " + message);
  glDeleteShader(shader);
  return 0;
}

// The common text is read once for the whole run, so later changes to that file don't show, not
// even after Clear. If either half fails to compile, the result is 0.
GLuint Link(const std::string& text, const std::string& file) {
  static const std::string common = ReadText(Assets::File("materials", "common", ".glsl"));
  const GLuint vertex = Compile(GL_VERTEX_SHADER, "precision highp float;", kVertexShader, "vertex shader");
  const GLuint fragment = Compile(GL_FRAGMENT_SHADER, common, text, file);
  GLuint program = 0;
  if (vertex && fragment) {
    program = glCreateProgram();
    glAttachShader(program, vertex);
    glAttachShader(program, fragment);
    glLinkProgram(program);
  }
  // OpenGL ignores a 0 here, so a failed half needs no check. A shader that is attached is only
  // marked, and goes when its program is deleted.
  glDeleteShader(vertex);
  glDeleteShader(fragment);
  return program;
}

// Floats in one element of a uniform. The 0 of a texture is also the sign by which FindUniforms
// hands out a texture unit.
int FloatsOf(GLenum type) {
  switch (type) {
    case GL_SAMPLER_2D:
      return 0;
    case GL_FLOAT_VEC2:
      return 2;
    case GL_FLOAT_VEC3:
      return 3;
    case GL_FLOAT_VEC4:
      return 4;
    default:
      return 1;
  }
}
}  // namespace

std::string Shader::SourceOf(std::string_view path) { return ReadText(FileOf(path)); }

const Shader& Shader::Named(std::string_view path) {
  auto found = shaders.find(path);
  if (found == shaders.end()) found = shaders.emplace(path, Make(path)).first;
  return *found->second;
}

// A failure leaves the program at 0, and the plain shader takes its place. Named keeps that result
// under the path as well, so a broken file isn't compiled again, nor its error logged again, at
// each use.
std::unique_ptr<Shader> Shader::Make(std::string_view path) {
  auto shader = std::make_unique<Shader>();
  shader->_path = path;
  const std::string file = FileOf(path), text = ReadText(file);
  if (text.empty()) Error(file + ": there is no such shader");
  if (!text.empty()) shader->program = Link(text, file);
  if (!shader->program) shader->program = Link("vec4 Shade(vec4 pixel) { return pixel; }", "plain shader");
  shader->FindUniforms();
  return shader;
}

void Shader::FindUniforms() {
  // glUniform1i below writes to the program in use, so this one must be current before the texture
  // units are set.
  glUseProgram(program);
  const auto locate = [this](const char* name) { return glGetUniformLocation(program, name); };
  view = locate("_View"), targetSize = locate("_TargetSize"), pictureSize = locate("_PictureSize");
  time = locate("_Time"), realTime = locate("_RealTime");

  static constexpr const char* kPainters[] = {"_View", "_Time", "_RealTime", "_TargetSize", "_PictureSize", "_MainTex"};
  GLint count;
  glGetProgramiv(program, GL_ACTIVE_UNIFORMS, &count);
  int unit = 0;  // 0 is the picture's
  for (GLint i = 0; i < count; ++i) {
    char text[64];
    GLint size;
    GLenum type;
    glGetActiveUniform(program, GLuint(i), sizeof text, nullptr, &size, &type, text);
    std::string name = text;
    // The uniforms that are skipped here are not offered to materials.
    if (std::ranges::find(kPainters, name) != std::end(kPainters)) continue;
    // OpenGL reports an array as "name[0]". Materials see the bare name, while the location is
    // asked for with the full text. A vec4 array of 3 counts 4 * 3 = 12 floats.
    name = name.substr(0, name.find('['));
    Uniform uniform{name, locate(text), type, FloatsOf(type) * size, 0};
    // Counted up before use, so the first texture of a material gets unit 1.
    if (!uniform.floats) glUniform1i(uniform.location, uniform.unit = ++unit);
    _uniforms.push_back(std::move(uniform));
  }
}

// References that Named gave out are invalid after this; the next call of Named compiles anew.
void Shader::Clear() {
  for (const auto& [path, shader] : shaders) glDeleteProgram(shader->program);
  shaders.clear();
}

}  // namespace engine
