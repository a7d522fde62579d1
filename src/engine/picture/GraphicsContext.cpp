/*
 * Replays the quads that a CommandList has recorded through OpenGL ES. Finish closes the frame's
 * list, marks the render targets whose commands have changed, draws their passes and swaps the
 * window's buffers if the screen is among them. Flush draws earlier than that, while a frame is
 * still being recorded, and ReadScreen repeats the screen's passes into a texture. Draw relies on
 * the buffers and switches that BindBuffers sets, so BindBuffers comes first on each of these
 * paths.
 */
#include "engine/picture/GraphicsContext.h"

#include <GLES3/gl3.h>

#include "engine/app/Application.h"
#include "engine/picture/Atlas.h"
#include "engine/picture/Window.h"
#include "engine/scene/Frame.h"

namespace engine {

GraphicsContext::GraphicsContext() {
  _currentId = ++_opened;
  _screen->isScreen = true;
  glGenBuffers(1, &_vertexBuffer);
  glGenBuffers(1, &_indexBuffer);
}

// The window deletes the context itself, and all that OpenGL has in it.
GraphicsContext::~GraphicsContext() { _currentId = 0; }

// ---- frames

void GraphicsContext::Present() {
  if (GraphicsContext* context = Window::Graphics()) context->Finish();
}
static const StageCallback showing(Stage::Showing, &GraphicsContext::Present);

void GraphicsContext::Finish() {
  if (_commands.Finished()) return;
  _commands.Finish();
  _commands.EachPass([this](const CommandList::Pass& pass) {
    RenderTarget& target = pass.Output();
    // The exchange stores the new value at once, so a second pass of the same target finds no
    // difference; |= keeps what the first one found.
    target.stale |= (std::exchange(target.drawnCommands, target.commands) != target.commands) | _texturesAdded;
  });
  _texturesAdded = false;
  // drawnCommands is already up to date here, so the stale flag alone remembers that a target has
  // still to be drawn.
  if (Application::IsLoadingFast()) return;  // what is stale is drawn in a later frame
  DrawStale();
  if (_screen->used && _screen->stale) Window::SwapBuffers();
  _commands.EachPass([](const CommandList::Pass& pass) { pass.Output().stale = false; });
}

void GraphicsContext::Flush() {
  if (_commands.Finished()) return;
  // Nothing is compared, since the frame's commands are not complete yet. The flag stays set, so
  // Finish draws the later passes of these targets too.
  _commands.EachPass([](const CommandList::Pass& pass) { pass.Output().stale = true; });
  DrawStale();
}

void GraphicsContext::DrawStale() {
  bool bound = false;
  _commands.EachPass([&](CommandList::Pass& pass) {
    // A pass that Flush has drawn is not drawn again. The flag is tested first, because a pass of
    // an unchanged target must not be marked as drawn.
    if (!pass.Output().stale || std::exchange(pass.drawn, true)) return;
    if (!std::exchange(bound, true)) BindBuffers();
    Draw(pass);
  });
}

// The window's own picture is gone once it was shown, so it is drawn once more, into a texture.
Pixels GraphicsContext::ReadScreen() {
  Flush();
  RenderTarget copy;
  copy.Create(_screen->size, false);
  // StartPass adds no stencil to the screen, and _screen still counts as that while it borrows
  // this framebuffer.
  copy.AddStencil();
  _screen->framebuffer = copy.framebuffer;
  BindBuffers();
  _commands.EachPass([this](const CommandList::Pass& pass) {
    if (pass.target == _screen.get() && !pass.copyTo) Draw(pass);
  });
  _screen->framebuffer = 0;
  Pixels pixels = copy.Read();
  for (size_t i = 3; i < pixels.bytes.size(); i += 4) pixels.bytes[i] = 255;
  return pixels;
}

// ---- drawing

void GraphicsContext::BindBuffers() {
  using Vertex = CommandList::Vertex;
  const std::vector<Vertex>& vertices = _commands.Vertices();
  glBindBuffer(GL_ARRAY_BUFFER, _vertexBuffer);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, _indexBuffer);
  glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(vertices.size() * sizeof(Vertex)), vertices.data(), GL_STREAM_DRAW);
  // The indices depend on a quad's number alone, so they are written again only when there are
  // more quads than they suffice for. 8000 vertices are 2000 quads, and room is made for 4000; the
  // second quad gets 4 5 6 6 7 4.
  if (vertices.size() / 4 > _indexedQuads) {
    _indexedQuads = std::max<size_t>(vertices.size() / 2, 1024);
    std::vector<uint32_t> indices;
    for (uint32_t quad = 0; quad < _indexedQuads; ++quad)
      for (const uint32_t corner : {0, 1, 2, 2, 3, 0}) indices.push_back(quad * 4 + corner);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size() * sizeof(uint32_t)), indices.data(),
                 GL_STATIC_DRAW);
  }
  const auto offset = [](size_t bytes) { return reinterpret_cast<void*>(bytes); };
  glVertexAttribPointer(0, 2, GL_FLOAT, false, sizeof(Vertex), offset(offsetof(Vertex, position)));
  glVertexAttribPointer(1, 2, GL_FLOAT, false, sizeof(Vertex), offset(offsetof(Vertex, uv)));
  glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, true, sizeof(Vertex), offset(offsetof(Vertex, colour)));
  for (GLuint i = 0; i < 3; ++i) glEnableVertexAttribArray(i);
  glEnable(GL_BLEND);
  glEnable(GL_SCISSOR_TEST);
}

static void Apply(Material::Blend blend) {
  switch (blend) {
    // Colours come with their alpha already multiplied in, so the source is taken whole.
    case Material::Blend::Normal:
      return glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    case Material::Blend::Add:
      return glBlendFuncSeparate(GL_ONE, GL_ONE, GL_ZERO, GL_ONE);
    // An opaque 0.5 over 0.8 gives 0.4; where the source is empty, the target stays as it is.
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
  // Set before the return below, because Off has to bring back the colours that Mark switched off.
  glColorMask(!marks, !marks, !marks, !marks);
  if (mask == Painter::Mask::Off) return glDisable(GL_STENCIL_TEST);
  glEnable(GL_STENCIL_TEST);
  glStencilOp(GL_KEEP, GL_KEEP, marks ? GL_REPLACE : GL_KEEP);
  glStencilFunc(marks ? GL_ALWAYS : mask == Painter::Mask::Inside ? GL_EQUAL : GL_NOTEQUAL, 1, 1);
}

void GraphicsContext::Apply(const CommandList::UniformValue& value) const {
  const GLint location = value.uniform->location;
  const GLsizei count = value.uniform->floats;
  const float* floats = _commands.Floats(value);
  switch (value.uniform->type) {
    case GL_SAMPLER_2D:
      glActiveTexture(GL_TEXTURE0 + GLenum(value.uniform->unit));
      glBindTexture(GL_TEXTURE_2D, value.texture);
      // Draw binds the pictures of its batches to the active unit, which has to be 0 again.
      return glActiveTexture(GL_TEXTURE0);
    case GL_FLOAT:
      return glUniform1fv(location, count, floats);
    case GL_FLOAT_VEC2:
      return glUniform2fv(location, count / 2, floats);
    case GL_FLOAT_VEC3:
      return glUniform3fv(location, count / 3, floats);
    case GL_FLOAT_VEC4:
      return glUniform4fv(location, count / 4, floats);
    default:
      return glUniform1i(location, int(*floats));
  }
}

void GraphicsContext::Apply(const CommandList::MaterialState& state, const CommandList::Pass& pass) const {
  const Shader& shader = *state.shader;
  const glm::vec2 scale = 1.f / pass.view.Size();
  // Read from the right: the view's centre moves to the origin, the rotation is undone, and the
  // view is scaled and shifted to 0 to 1. In an unrotated view 200 wide around x = 50, x = 150
  // becomes 100, then 0.5, then 1.
  const Affine view = Affine({scale.x, 0}, {0, scale.y}, glm::vec2(0.5f)) * Affine::Of({}, -pass.rotation) *
                      Affine({1, 0}, {0, 1}, -pass.view.Centre());
  const glm::vec2 size = pass.target->size;
  glUseProgram(shader.program);
  glUniformMatrix3x2fv(shader.view, 1, false, &view.right.x);
  glUniform1f(shader.time, float(Time::clock));
  glUniform1f(shader.realTime, float(Time::unscaledClock));
  glUniform2f(shader.targetSize, size.x, size.y);
  for (const CommandList::UniformValue& value : _commands.Values(state)) Apply(value);
  engine::Apply(state.blend);
}

static void Copy(const CommandList::Pass& pass) {
  const glm::ivec4& from = pass.copied;
  const glm::ivec2 size = pass.copyTo->size;
  // The scissor would cut the blit as well.
  glDisable(GL_SCISSOR_TEST);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, pass.target->framebuffer);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, pass.copyTo->framebuffer);
  glBlitFramebuffer(from.x, from.y, from.z, from.w, 0, 0, size.x, size.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
  glEnable(GL_SCISSOR_TEST);
}

static void StartPass(const CommandList::Pass& pass) {
  RenderTarget& target = *pass.target;
  glBindFramebuffer(GL_FRAMEBUFFER, target.framebuffer);
  glViewport(0, 0, target.size.x, target.size.y);
  // glClear obeys the scissor and the colour mask, and the last batch may have left both narrowed,
  // so they are reset before it.
  glScissor(0, 0, target.size.x, target.size.y);
  if (pass.masks && !target.isScreen) target.AddStencil();
  Apply(Painter::Mask::Off);
  if (pass.clears) {
    const Colour& colour = pass.background;
    glClearColor(colour.r * colour.a, colour.g * colour.a, colour.b * colour.a, colour.a);
    glClear(GL_COLOR_BUFFER_BIT);
  }
  // A pass that resumes an earlier one still needs the marks made there.
  if (pass.masks && !pass.resumes) glClear(GL_STENCIL_BUFFER_BIT);
}

void GraphicsContext::Draw(const CommandList::Pass& pass) const {
  if (pass.copyTo) return Copy(pass);
  StartPass(pass);
  const CommandList::MaterialState* state = nullptr;
  for (const CommandList::Batch& batch : _commands.Batches(pass)) {
    const glm::ivec2 size(batch.clip.z - batch.clip.x, batch.clip.w - batch.clip.y);
    if (size.x <= 0 || size.y <= 0) continue;
    const CommandList::MaterialState* needed = &_commands.State(batch.state);
    // The state starts as null in each pass, so the first visible batch sets the uniforms of this
    // pass's view; later ones do so when the material changes.
    if (std::exchange(state, needed) != needed) Apply(*state, pass);
    glUniform2f(state->shader->pictureSize, float(batch.textureSize.x), float(batch.textureSize.y));
    glBindTexture(GL_TEXTURE_2D, batch.texture);
    glScissor(batch.clip.x, batch.clip.y, size.x, size.y);
    engine::Apply(batch.mask);
    // A quad has six indices of four bytes, so quad 10 starts at byte 240.
    glDrawElements(GL_TRIANGLES, GLsizei(batch.quads * 6), GL_UNSIGNED_INT,
                   reinterpret_cast<void*>(batch.firstQuad * 6 * sizeof(uint32_t)));
  }
}

}  // namespace engine
