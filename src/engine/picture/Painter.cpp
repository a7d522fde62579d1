#include "engine/picture/Painter.h"

#include <GLES3/gl3.h>

#include <cstring>

#include "engine/app/Application.h"
#include "engine/picture/Atlas.h"
#include "engine/picture/Material.h"
#include "engine/picture/Shader.h"
#include "engine/picture/Window.h"
#include "engine/scene/Frame.h"

namespace engine {

// Painting only takes notes. At the end of the frame they are carried out, but only for those targets whose notes
// differ from those of the last frame: a screen on which nothing moves costs nothing.
namespace {
struct Vertex {
  glm::vec2 place, spot;
  uint32_t colour;
};

// What is drawn into: the screen is the first.
struct Surface {
  GLuint texture = 0, framebuffer = 0, stencil = 0;
  glm::ivec2 size{0};
  uint64_t last = 0, now = 0;  // stand for what it shows
  bool alive = true, painted = false, stale = true, smooth = false;
};

// A value that a shader gets: numbers, or a texture.
struct ShaderValue {
  const Shader::Uniform* uniform;
  size_t first;  // of its numbers
  GLuint texture = 0;
  int surface = -1;  // what draws that texture
};

// A material as it stood when something was painted with it.
struct Look {
  const Material* material;
  unsigned version;
  const Shader* shader;
  Material::Blend blend;
  size_t firstValue, firstNumber, numbers;
};

struct Batch {
  GLuint texture;
  int surface;  // what draws that texture, or -1
  glm::ivec2 textureSize;
  size_t look;
  glm::ivec4 clip;
  Painter::Mask mask;
  size_t firstQuad, quads;
};

struct Pass {
  int surface;
  Rect shown;
  float tilt;
  bool clears, continues;
  Colour background;
  size_t firstBatch, batches;
  bool masks = false, done = false;
  int copyInto = -1;  // then it is no painting, but keeps a part of one
  glm::ivec4 copied{0};
};

// A painting between its Begin and its End.
struct Painting {
  int surface;
  Rect shown;
  float tilt;
  std::vector<glm::ivec4> clips;
  Painter::Mask mask = Painter::Mask::Off;
};

std::vector<Surface> surfaces(1);
std::vector<Vertex> vertices;
std::vector<float> numbers;
std::vector<ShaderValue> values;
std::vector<Look> looks;
std::vector<Batch> batches;
std::vector<Pass> passes;
std::vector<Painting> open;
size_t depth = 0;  // of the open ones; the rest wait to be used again

int chip = 0, opened = 0;
GLuint vertexBuffer = 0, indexBuffer = 0, screen = 0;
size_t indexedQuads = 0;
bool finished = true, uploaded = false;
bool newTextures = false;  // their numbers may have belonged to others

Painting& Current() { return open[depth - 1]; }

void StartAfresh() {
  finished = uploaded = false;
  vertices.clear(), numbers.clear(), values.clear(), looks.clear(), batches.clear(), passes.clear();
  for (Surface& surface : surfaces) surface.painted = false;
  surfaces[0].size = Window::Size();
  Atlas::Tidy();
}

void AddPass(const Colour* background, bool continues) {
  const Painting& painting = Current();
  passes.push_back({painting.surface, painting.shown, painting.tilt, background != nullptr, continues,
                    background ? *background : Colour::Clear(), batches.size(), 0});
}

// ---- materials

const Material& Plain() {
  static const Material& plain = *new Material("plain");
  return plain;
}
const Material& Marking() {
  static const Material& marking = *new Material("mask");
  return marking;
}

}  // namespace

// Takes down with what material something is painted, and with what texture.
struct Painter::Notes {
  static void Note(const Shader::Uniform& uniform, const Material::Setting* setting) {
    ShaderValue value{&uniform, numbers.size()};
    if (!uniform.floats) {
      const auto* texture = setting ? std::get_if<Ref<Texture>>(setting) : nullptr;
      Texture& used = texture && *texture ? **texture : Texture::White();
      value.texture = used.Number();
      value.surface = SurfaceOf(used);
    }
    // What a material leaves alone is white, or 0.
    numbers.resize(numbers.size() + uniform.floats, uniform.type == GL_FLOAT_VEC4);
    float* const to = numbers.data() + value.first;
    const auto put = [&](const void* from, size_t count) {
      std::memcpy(to, from, std::min<size_t>(count, uniform.floats) * sizeof(float));
    };
    if (const auto* number = setting ? std::get_if<float>(setting) : nullptr) put(number, 1);
    if (const auto* colour = setting ? std::get_if<Colour>(setting) : nullptr) put(colour, 4);
    if (const auto* colours = setting ? std::get_if<std::vector<Colour>>(setting) : nullptr)
      put(colours->data(), colours->size() * 4);
    values.push_back(value);
  }

  static bool Same(const Look& one, const Look& other) {
    if (one.shader != other.shader || one.blend != other.blend) return false;
    for (size_t i = 0; i < one.shader->Uniforms().size(); ++i)
      if (values[one.firstValue + i].texture != values[other.firstValue + i].texture) return false;
    return std::equal(&numbers[one.firstNumber], &numbers[one.firstNumber] + one.numbers, &numbers[other.firstNumber]);
  }

  // The last look if it is the same; copies of a material that hold equal values are.
  static size_t LookOf(const Material& material) {
    if (!looks.empty() && looks.back().material == &material && looks.back().version == material._version)
      return looks.size() - 1;
    const Shader& shader = Shader::Named(material._shader);
    Look look{&material, material._version, &shader, material.blend, values.size(), numbers.size(), 0};
    for (const Shader::Uniform& uniform : shader.Uniforms()) Note(uniform, material.Find(uniform.name));
    look.numbers = numbers.size() - look.firstNumber;
    if (looks.empty() || !Same(looks.back(), look)) {
      looks.push_back(look);
    } else {
      numbers.resize(look.firstNumber), values.resize(look.firstValue);
      looks.back().material = &material, looks.back().version = material._version;
    }
    return looks.size() - 1;
  }

  static int SurfaceOf(const Texture& texture) {
    const auto* target = dynamic_cast<const RenderTexture*>(&texture);
    return target ? target->_surface : -1;
  }

  static Batch& BatchFor(Texture& texture, const Material* material) {
    const Painting& painting = Current();
    const bool marks = painting.mask == Mask::Mark;
    const size_t look = LookOf(marks ? Marking() : material ? *material : Plain());
    const GLuint number = texture.Number();
    if (Pass& pass = passes.back(); pass.batches) {
      Batch& last = batches.back();
      if (last.texture == number && last.look == look && last.clip == painting.clips.back() &&
          last.mask == painting.mask)
        return last;
    }
    ++passes.back().batches;
    passes.back().masks |= painting.mask != Mask::Off;
    return batches.emplace_back(Batch{number, SurfaceOf(texture), texture.Size(), look, painting.clips.back(),
                                      painting.mask, vertices.size() / 4, 0});
  }
};

static uint32_t Packed(const Colour& colour) {
  const auto part = [](float value) { return uint32_t(std::clamp(value, 0.f, 1.f) * 255 + 0.5f); };
  return part(colour.r) | part(colour.g) << 8 | part(colour.b) << 16 | part(colour.a) << 24;
}

// ---- painting

void Painter::Begin(RenderTexture* target, const Rect& shown, const Colour* background, float tilt) {
  if (!Window::CanDraw()) return;
  if (finished) StartAfresh();
  if (depth == open.size()) open.emplace_back();
  Painting& painting = open[depth++];
  if (target) target->Number();
  painting.surface = target ? target->_surface : 0;
  painting.shown = shown;
  painting.tilt = tilt;
  painting.mask = Mask::Off;
  painting.clips.clear();
  painting.clips.push_back({0, 0, surfaces[painting.surface].size});
  AddPass(background, false);
}

void Painter::End() {
  if (!Window::CanDraw() || !depth) return;
  if (--depth) AddPass(nullptr, true);
}

void Painter::Corners(const TexturePart& part, const glm::vec2 (&corners)[4], const Colour (&colours)[4],
                      const Material* material) {
  if (!Window::CanDraw() || !part.texture) return;
  ++Notes::BatchFor(*part.texture, material).quads;
  const Rect& area = part.area;
  vertices.push_back({corners[0], area.low, Packed(colours[0])});
  vertices.push_back({corners[1], {area.high.x, area.low.y}, Packed(colours[1])});
  vertices.push_back({corners[2], area.high, Packed(colours[2])});
  vertices.push_back({corners[3], {area.low.x, area.high.y}, Packed(colours[3])});
}

void Painter::Quad(const TexturePart& part, const Rect& rect, const Brush& brush) {
  if (!Window::CanDraw() || !part.texture) return;
  ++Notes::BatchFor(*part.texture, brush.material).quads;
  const Rect& area = part.area;
  const uint32_t colour = Packed(brush.colour);
  const glm::vec2 low = brush.place * rect.low, right = brush.place.right * rect.Size().x,
                  up = brush.place.up * rect.Size().y;
  vertices.push_back({low, area.low, colour});
  vertices.push_back({low + right, {area.high.x, area.low.y}, colour});
  vertices.push_back({low + right + up, area.high, colour});
  vertices.push_back({low + up, {area.low.x, area.high.y}, colour});
}

void Painter::Fill(const Rect& rect, const Brush& brush) { Quad({&Texture::White()}, rect, brush); }

void Painter::Sliced(const Sprite& sprite, const Rect& rect, float pixel, const Brush& brush) {
  const TexturePart whole = sprite.Part();
  const glm::vec2 pixels = sprite.PixelSize(), low(sprite.border.left, sprite.border.bottom),
                  high(sprite.border.right, sprite.border.top);
  // One that is smaller than its borders shrinks them.
  const glm::vec2 shrink = glm::min(rect.Size() / glm::max((low + high) * pixel, glm::vec2(1e-6f)), glm::vec2(1));
  const glm::vec2 places[] = {rect.low, rect.low + low * pixel * shrink, rect.high - high * pixel * shrink, rect.high};
  const glm::vec2 spots[] = {glm::vec2(0), low / pixels, 1.f - high / pixels, glm::vec2(1)};
  for (int y = 0; y < 3; ++y)
    for (int x = 0; x < 3; ++x) {
      const Rect piece{{places[x].x, places[y].y}, {places[x + 1].x, places[y + 1].y}};
      if (piece.Size().x <= 0 || piece.Size().y <= 0) continue;
      const glm::vec2 from(spots[x].x, spots[y].y), to(spots[x + 1].x, spots[y + 1].y);
      Quad({whole.texture, {whole.area.low + from * whole.area.Size(), whole.area.low + to * whole.area.Size()}}, piece,
           brush);
    }
}

void Painter::Tiled(const Sprite& sprite, const Rect& rect, float pixel, const Brush& brush) {
  const TexturePart whole = sprite.Part();
  const glm::vec2 tile = glm::vec2(sprite.PixelSize()) * pixel;
  if (tile.x <= 0 || tile.y <= 0) return;
  for (float y = rect.low.y; y < rect.high.y; y += tile.y)
    for (float x = rect.low.x; x < rect.high.x; x += tile.x) {
      const glm::vec2 low(x, y), high = glm::min(low + tile, rect.high);
      const Rect area{whole.area.low, whole.area.low + (high - low) / tile * whole.area.Size()};
      Quad({whole.texture, area}, {low, high}, brush);
    }
}

static glm::ivec4 InPixels(const Rect& rect) {
  const Painting& painting = Current();
  const glm::vec2 size = surfaces[painting.surface].size;
  const auto pixel = [&](glm::vec2 point) {
    return glm::ivec2(glm::round((point - painting.shown.low) / painting.shown.Size() * size));
  };
  return {pixel(rect.low), pixel(rect.high)};
}

void Painter::PushClip(const Rect& rect) {
  if (!Window::CanDraw()) return;
  const glm::ivec4 inner = InPixels(rect), outer = Current().clips.back();
  Current().clips.push_back(
      {std::max(inner.x, outer.x), std::max(inner.y, outer.y), std::min(inner.z, outer.z), std::min(inner.w, outer.w)});
}

void Painter::PopClip() {
  if (chip && Current().clips.size() > 1) Current().clips.pop_back();
}

void Painter::SetMask(Mask mask) {
  if (chip) Current().mask = mask;
}

Rect Painter::Shown() { return depth ? Current().shown : Rect(); }
glm::ivec2 Painter::TargetSize() { return depth ? surfaces[Current().surface].size : glm::ivec2(0); }

void Painter::Copy(const Rect& part, RenderTexture& into) {
  if (!Window::CanDraw()) return;
  into.Number();
  Pass copy{Current().surface, {}, 0, false, true, {}, batches.size(), 0};
  copy.copyInto = into._surface;
  copy.copied = InPixels(part);
  passes.push_back(copy);
  AddPass(nullptr, true);
}

// ---- comparing with the last frame

static uint64_t Mixed(uint64_t content, const void* bytes, size_t size) {
  const auto* at = static_cast<const unsigned char*>(bytes);
  const auto mix = [&content](uint64_t word) {
    content = (content ^ word) * 0x9E3779B97F4A7C15ull;
    content ^= content >> 32;
  };
  for (; size >= 8; at += 8, size -= 8) {
    uint64_t word;
    std::memcpy(&word, at, 8);
    mix(word);
  }
  uint64_t rest = size;
  if (size) std::memcpy(&rest, at, size);
  mix(rest);
  return content;
}
template <class T>
static uint64_t Mixed(uint64_t content, const T& value) {
  return Mixed(content, &value, sizeof value);
}

static uint64_t Mixed(uint64_t content, const Look& look) {
  content = Mixed(Mixed(content, look.shader), look.blend);
  if (look.shader->time >= 0) content = Mixed(content, Time::clock);
  if (look.shader->realTime >= 0) content = Mixed(content, Time::unscaledClock);
  content = Mixed(content, numbers.data() + look.firstNumber, look.numbers * sizeof(float));
  for (size_t i = 0; i < look.shader->Uniforms().size(); ++i) {
    const ShaderValue& value = values[look.firstValue + i];
    if (value.texture) content = Mixed(content, value.texture);
    if (value.surface >= 0) content = Mixed(content, surfaces[value.surface].now);
  }
  return content;
}

static void Compare(const Pass& pass) {
  Surface& surface = surfaces[pass.copyInto >= 0 ? pass.copyInto : pass.surface];
  if (!std::exchange(surface.painted, true)) {
    surface.now = 0;
    surface.stale |= !pass.clears && pass.copyInto < 0;  // what is painted over and over is never the same
  }
  uint64_t content = Mixed(Mixed(Mixed(surface.now, surface.size), pass.shown), pass.tilt);
  if (pass.copyInto >= 0) {
    surface.now = Mixed(Mixed(content, surfaces[pass.surface].now), pass.copied);
    return;
  }
  content = Mixed(Mixed(content, pass.background), pass.clears);
  for (size_t i = pass.firstBatch; i < pass.firstBatch + pass.batches; ++i) {
    const Batch& batch = batches[i];
    content = Mixed(Mixed(Mixed(content, looks[batch.look]), batch.clip), batch.mask);
    content = Mixed(Mixed(content, batch.texture), &vertices[batch.firstQuad * 4], batch.quads * 4 * sizeof(Vertex));
    if (batch.surface >= 0) content = Mixed(content, surfaces[batch.surface].now);
  }
  surface.now = content;
}

// ---- carrying out

static void Upload() {
  if (std::exchange(uploaded, true)) return;
  glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
  glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(vertices.size() * sizeof(Vertex)), vertices.data(), GL_STREAM_DRAW);
  if (vertices.size() / 4 <= indexedQuads) return;
  indexedQuads = std::max<size_t>(vertices.size() / 2, 1024);
  std::vector<uint32_t> indices;
  for (uint32_t quad = 0; quad < indexedQuads; ++quad)
    for (const uint32_t corner : {0, 1, 2, 2, 3, 0}) indices.push_back(quad * 4 + corner);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size() * sizeof(uint32_t)), indices.data(), GL_STATIC_DRAW);
}

static void Prepare() {
  glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
  Upload();
  glVertexAttribPointer(0, 2, GL_FLOAT, false, sizeof(Vertex), reinterpret_cast<void*>(offsetof(Vertex, place)));
  glVertexAttribPointer(1, 2, GL_FLOAT, false, sizeof(Vertex), reinterpret_cast<void*>(offsetof(Vertex, spot)));
  glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, true, sizeof(Vertex),
                        reinterpret_cast<void*>(offsetof(Vertex, colour)));
  for (GLuint i = 0; i < 3; ++i) glEnableVertexAttribArray(i);
  glEnable(GL_BLEND);
  glEnable(GL_SCISSOR_TEST);
}

static GLuint FramebufferOf(int surface) { return surface ? surfaces[surface].framebuffer : screen; }

static void Apply(Material::Blend blend) {
  switch (blend) {
    case Material::Blend::Normal:
      return glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    case Material::Blend::Add:
      return glBlendFuncSeparate(GL_ONE, GL_ONE, GL_ZERO, GL_ONE);
    case Material::Blend::Multiply:
      return glBlendFunc(GL_DST_COLOR, GL_ONE_MINUS_SRC_ALPHA);
    case Material::Blend::Screen:
      return glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_COLOR);
    case Material::Blend::None:
      return glBlendFunc(GL_ONE, GL_ZERO);
  }
}

static void Apply(Painter::Mask mask) {
  const bool marks = mask == Painter::Mask::Mark;
  glColorMask(!marks, !marks, !marks, !marks);
  if (mask == Painter::Mask::Off) return glDisable(GL_STENCIL_TEST);
  glEnable(GL_STENCIL_TEST);
  glStencilOp(GL_KEEP, GL_KEEP, marks ? GL_REPLACE : GL_KEEP);
  glStencilFunc(marks ? GL_ALWAYS : mask == Painter::Mask::Inside ? GL_EQUAL : GL_NOTEQUAL, 1, 1);
}

static void Apply(const ShaderValue& value) {
  const GLint at = value.uniform->location;
  const GLsizei floats = value.uniform->floats;
  const float* from = numbers.data() + value.first;
  switch (value.uniform->type) {
    case GL_SAMPLER_2D:
      glActiveTexture(GL_TEXTURE0 + GLenum(value.uniform->unit));
      glBindTexture(GL_TEXTURE_2D, value.texture);
      return glActiveTexture(GL_TEXTURE0);
    case GL_FLOAT:
      return glUniform1fv(at, floats, from);
    case GL_FLOAT_VEC2:
      return glUniform2fv(at, floats / 2, from);
    case GL_FLOAT_VEC3:
      return glUniform3fv(at, floats / 3, from);
    case GL_FLOAT_VEC4:
      return glUniform4fv(at, floats / 4, from);
    default:
      return glUniform1i(at, int(*from));
  }
}

static void Apply(const Look& look, const Pass& pass) {
  const Shader& shader = *look.shader;
  const glm::vec2 scale = 1.f / pass.shown.Size();
  const Affine view = Affine({scale.x, 0}, {0, scale.y}, glm::vec2(0.5f)) * Affine::Of({}, -pass.tilt) *
                      Affine({1, 0}, {0, 1}, -pass.shown.Centre());
  const glm::vec2 size = surfaces[pass.surface].size;
  glUseProgram(shader.program);
  glUniformMatrix3x2fv(shader.view, 1, false, &view.right.x);
  glUniform1f(shader.time, float(Time::clock));
  glUniform1f(shader.realTime, float(Time::unscaledClock));
  glUniform2f(shader.targetSize, size.x, size.y);
  for (size_t i = 0; i < shader.Uniforms().size(); ++i) Apply(values[look.firstValue + i]);
  Apply(look.blend);
}

static void MakeStencil(Surface& surface) {
  if (surface.stencil) return;
  glGenRenderbuffers(1, &surface.stencil);
  glBindRenderbuffer(GL_RENDERBUFFER, surface.stencil);
  glRenderbufferStorage(GL_RENDERBUFFER, GL_STENCIL_INDEX8, surface.size.x, surface.size.y);
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_STENCIL_ATTACHMENT, GL_RENDERBUFFER, surface.stencil);
}

static void Copy(const Pass& pass) {
  const Surface& into = surfaces[pass.copyInto];
  const glm::ivec4& from = pass.copied;
  glDisable(GL_SCISSOR_TEST);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, FramebufferOf(pass.surface));
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, into.framebuffer);
  glBlitFramebuffer(from.x, from.y, from.z, from.w, 0, 0, into.size.x, into.size.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
  glEnable(GL_SCISSOR_TEST);
}

static void Draw(const Pass& pass) {
  if (pass.copyInto >= 0) return Copy(pass);
  Surface& surface = surfaces[pass.surface];
  glBindFramebuffer(GL_FRAMEBUFFER, FramebufferOf(pass.surface));
  glViewport(0, 0, surface.size.x, surface.size.y);
  glScissor(0, 0, surface.size.x, surface.size.y);
  if (pass.masks && pass.surface) MakeStencil(surface);
  Apply(Painter::Mask::Off);
  if (pass.clears) {
    const Colour& colour = pass.background;
    glClearColor(colour.r * colour.a, colour.g * colour.a, colour.b * colour.a, colour.a);
    glClear(GL_COLOR_BUFFER_BIT);
  }
  if (pass.masks && !pass.continues) glClear(GL_STENCIL_BUFFER_BIT);

  size_t look = looks.size();
  for (size_t i = pass.firstBatch; i < pass.firstBatch + pass.batches; ++i) {
    const Batch& batch = batches[i];
    const glm::ivec2 size(batch.clip.z - batch.clip.x, batch.clip.w - batch.clip.y);
    if (size.x <= 0 || size.y <= 0) continue;
    if (std::exchange(look, batch.look) != batch.look) Apply(looks[look], pass);
    glUniform2f(looks[look].shader->pictureSize, float(batch.textureSize.x), float(batch.textureSize.y));
    glBindTexture(GL_TEXTURE_2D, batch.texture);
    glScissor(batch.clip.x, batch.clip.y, size.x, size.y);
    Apply(batch.mask);
    glDrawElements(GL_TRIANGLES, GLsizei(batch.quads * 6), GL_UNSIGNED_INT,
                   reinterpret_cast<void*>(batch.firstQuad * 6 * sizeof(uint32_t)));
  }
}

static Surface& TargetOf(const Pass& pass) { return surfaces[pass.copyInto >= 0 ? pass.copyInto : pass.surface]; }

// The textures come first, since the screen shows them.
template <class F>
static void InOrder(F&& call) {
  for (const bool onScreen : {false, true})
    for (Pass& pass : passes)
      if ((pass.surface == 0) == onScreen) call(pass);
}

static void DrawStale() {
  bool prepared = false;
  InOrder([&](Pass& pass) {
    if (!TargetOf(pass).stale || std::exchange(pass.done, true)) return;
    if (!std::exchange(prepared, true)) Prepare();
    Draw(pass);
  });
}

void Painter::CarryOut() {
  if (!chip || finished) return;
  for (const Pass& pass : passes) TargetOf(pass).stale = true;
  DrawStale();
  uploaded = false;  // more may be painted in this frame
}

void Painter::Finish() {
  if (!chip || finished) return;
  finished = true;
  InOrder(Compare);
  for (Surface& surface : surfaces)
    if (surface.painted) surface.stale |= (std::exchange(surface.last, surface.now) != surface.now) | newTextures;
  newTextures = false;
  if (Application::Hastens()) return;  // what is stale is drawn once somebody looks
  DrawStale();
  if (surfaces[0].painted && surfaces[0].stale) Window::Show();
  for (Surface& surface : surfaces)
    if (surface.painted) surface.stale = false;
}
static const TurnAt showing(Stage::Showing, &Painter::Finish);

// ---- pictures in files

static Pixels ReadSurface(GLuint framebuffer, glm::ivec2 size) {
  Pixels pixels{size, std::vector<unsigned char>(size_t(size.x) * size.y * 4)};
  glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
  glReadPixels(0, 0, size.x, size.y, GL_RGBA, GL_UNSIGNED_BYTE, pixels.bytes.data());
  pixels.TurnOver();
  return pixels;
}

static void Make(Surface& surface) {
  glGenTextures(1, &surface.texture);
  glBindTexture(GL_TEXTURE_2D, surface.texture);
  glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, surface.size.x, surface.size.y);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  glGenFramebuffers(1, &surface.framebuffer);
  glBindFramebuffer(GL_FRAMEBUFFER, surface.framebuffer);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, surface.texture, 0);
  glDisable(GL_SCISSOR_TEST);
  glClearColor(0, 0, 0, 0);
  glClear(GL_COLOR_BUFFER_BIT);
}

static void Free(Surface& surface) {
  glDeleteFramebuffers(1, &surface.framebuffer);
  glDeleteTextures(1, &surface.texture);
  glDeleteRenderbuffers(1, &surface.stencil);
  surface.framebuffer = surface.texture = surface.stencil = 0;
}

// The window's own picture is gone once it was shown, so it is drawn once more, into a texture.
Pixels Painter::ReadScreen() {
  if (!chip) return {};
  CarryOut();
  Surface copy;
  copy.size = surfaces[0].size;
  Make(copy);
  MakeStencil(copy);
  screen = copy.framebuffer;
  Prepare();
  for (const Pass& pass : passes)
    if (pass.surface == 0 && pass.copyInto < 0) Draw(pass);
  screen = 0;
  Pixels pixels = ReadSurface(copy.framebuffer, copy.size);
  Free(copy);
  for (size_t i = 3; i < pixels.bytes.size(); i += 4) pixels.bytes[i] = 255;
  return pixels;
}

bool RenderTexture::SavePicture(const std::string& file) {
  if (!Number()) return Warn(file + ": there is no picture, since nothing can be drawn"), false;
  Painter::CarryOut();
  return ReadSurface(surfaces[_surface].framebuffer, _size).Save(file);
}

// ---- targets

unsigned RenderTexture::Number() {
  if (!chip) return 0;
  if (_surface < 0) {
    const auto unused = std::ranges::find(surfaces, false, &Surface::alive);
    _surface = int(unused - surfaces.begin());
    if (unused == surfaces.end()) surfaces.emplace_back();
    surfaces[_surface] = {};
  }
  Surface& surface = surfaces[_surface];
  const glm::ivec2 wanted = glm::max(glm::ivec2(size), 1);
  if (!surface.texture || surface.size != wanted || surface.smooth != smooth) {
    Free(surface);
    _size = surface.size = wanted;
    surface.smooth = smooth;
    surface.stale = true;
    Make(surface);
    const GLint filter = smooth ? GL_LINEAR : GL_NEAREST;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
  }
  return surface.texture;
}

RenderTexture::~RenderTexture() {
  if (_surface < 0) return;
  Free(surfaces[_surface]);
  surfaces[_surface].alive = false;
}

// ---- the window

int Painter::Chip() { return chip; }
void Painter::NewTexture() { newTextures = true; }

void Painter::Opened() {
  chip = ++opened;
  glGenBuffers(1, &vertexBuffer);
  glGenBuffers(1, &indexBuffer);
  indexedQuads = 0;
  finished = true;
}

void Painter::Forget() {
  Atlas::ForgetAll();
  Shader::ForgetAll();
  for (Surface& surface : surfaces) Free(surface), surface.last = 0;
  glDeleteBuffers(1, &vertexBuffer);
  glDeleteBuffers(1, &indexBuffer);
  passes.clear();
  depth = 0;
  chip = 0;
}

}  // namespace engine
