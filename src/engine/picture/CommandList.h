#pragma once
#include <array>

#include "engine/picture/Material.h"
#include "engine/picture/Painter.h"
#include "engine/picture/RenderTarget.h"
#include "engine/picture/Shader.h"

namespace engine {

// Records what the Painter is asked to draw in a frame, as plain data for the GraphicsContext. It hashes the commands
// of each render target, so that one whose commands equal those of the last frame needn't be drawn again.
class CommandList {
 public:
  struct Vertex {
    glm::vec2 position, uv;
    uint32_t colour;
  };

  // The value of a shader's uniform: floats, or a texture.
  struct UniformValue {
    const Shader::Uniform* uniform;
    size_t firstFloat;
    unsigned texture = 0;
    const RenderTarget* target = nullptr;  // that draws the texture, if any
  };

  // A material's shader, blending and values at the time of a command.
  struct MaterialState {
    const Material* material;
    unsigned version;
    const Shader* shader;
    Material::Blend blend;
    size_t firstValue, firstFloat, floats;
  };

  // Quads that need only one draw call.
  struct Batch {
    unsigned texture;
    const RenderTarget* textureTarget;  // that draws the texture, if any
    glm::ivec2 textureSize;
    size_t state;
    glm::ivec4 clip;  // in pixels of the target: left, bottom, right, top
    Painter::Mask mask;
    size_t firstQuad, quads;
  };

  // Batches that are drawn into one target, one after the other.
  struct Pass {
    RenderTarget* target;
    Rect view;
    float rotation;
    bool clears;
    bool resumes;  // a pass that another one interrupted
    Colour background;
    size_t firstBatch, batches = 0;
    bool masks = false, drawn = false;
    RenderTarget* copyTo = nullptr;  // then it has no batches, but copies a part of its target
    glm::ivec4 copied{0};

    RenderTarget& Output() const { return copyTo ? *copyTo : *target; }
  };

  explicit CommandList(std::shared_ptr<RenderTarget> screen) : _screen(std::move(screen)) {}

  // ---- recording; see Painter
  void Begin(Texture* target, const Rect& view, const Colour* background, float rotation);
  void End();
  void AddQuad(Texture& texture, const Material* material, const std::array<Vertex, 4>& corners);
  void PushClip(const Rect& rect);
  void PopClip();
  void SetMask(Painter::Mask mask);
  void Copy(const Rect& part, Texture& to);
  Rect View() const { return _depth ? _open[_depth - 1].view : Rect(); }
  glm::ivec2 TargetSize() const { return _depth ? _open[_depth - 1].target->size : glm::ivec2(0); }

  // ---- the end of a frame
  bool Finished() const { return _finished; }
  void Finish();  // hashes the commands of each target. The next Begin starts a new list

  // The passes into textures come first, since the screen shows these.
  template <class F>
  void EachPass(F&& call) {
    for (const bool screen : {false, true})
      for (Pass& pass : _passes)
        if (pass.target->isScreen == screen) call(pass);
  }
  const std::vector<Vertex>& Vertices() const { return _vertices; }
  std::span<const Batch> Batches(const Pass& pass) const { return {_batches.data() + pass.firstBatch, pass.batches}; }
  const MaterialState& State(size_t index) const { return _states[index]; }
  std::span<const UniformValue> Values(const MaterialState& state) const {
    return {_values.data() + state.firstValue, state.shader->Uniforms().size()};
  }
  const float* Floats(const UniformValue& value) const { return _floats.data() + value.firstFloat; }

 private:
  // A target that is being drawn into, from its Begin to its End.
  struct Open {
    RenderTarget* target;
    Rect view;
    float rotation;
    std::vector<glm::ivec4> clips;
    Painter::Mask mask;
  };

  void Clear();
  void AddPass(const Colour* background, bool resumes);
  Batch& BatchFor(Texture& texture, const Material* material);
  size_t StateOf(const Material& material);
  void AddValue(const Shader::Uniform& uniform, const Material::Value* value);
  bool Same(const MaterialState& one, const MaterialState& other) const;
  RenderTarget* TargetOf(Texture& texture);
  glm::ivec4 InPixels(const Rect& rect) const;

  Rect Painted(const Pass& pass) const;
  void ClipToPainted(const Pass& pass);

  uint64_t Hash(uint64_t hash, const MaterialState& state) const;
  uint64_t Hash(uint64_t hash, const Pass& pass) const;

  std::vector<Vertex> _vertices;  // four for each quad
  std::vector<float> _floats;
  std::vector<UniformValue> _values;
  std::vector<MaterialState> _states;
  std::vector<Batch> _batches;
  std::vector<Pass> _passes;
  std::vector<std::shared_ptr<RenderTarget>> _targets;  // keeps them alive for as long as commands name them
  std::shared_ptr<RenderTarget> _screen;

  std::vector<Open> _open;  // those beyond _depth wait to be used again
  size_t _depth = 0;
  bool _finished = true;
};

}  // namespace engine
