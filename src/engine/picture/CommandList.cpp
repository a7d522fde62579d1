/*
 * Records drawing as flat arrays: a pass has a run of batches, a batch a run of quads and the
 * index of a material state, and a state a run of values. Begin opens a target on a stack and
 * starts a pass, quads go to the newest pass, and End resumes the target below. Finish walks
 * through the passes, textures before the screen, to find what was painted and to hash it. Clips,
 * masks, quads and copies use the innermost open target, so they must come between Begin and End.
 */
#include "engine/picture/CommandList.h"

#include <GLES3/gl3.h>

#include <cstring>

#include "engine/picture/Atlas.h"
#include "engine/picture/Window.h"
#include "engine/scene/Time.h"

namespace engine {

// ---- passes

void CommandList::Clear() {
  _finished = false;
  // The passes and _targets must still be there for this, since a pass holds only a bare pointer
  // to its target.
  for (const Pass& pass : _passes) pass.Output().used = false;
  _vertices.clear(), _floats.clear(), _values.clear(), _states.clear(), _batches.clear(), _passes.clear();
  _targets.clear();
  _screen->size = Window::Size();
  Atlas::Compact();
}

void CommandList::Begin(Texture* target, const Rect& view, const Colour* background, float rotation) {
  if (_finished) Clear();
  // An entry is used again together with the memory of its clips, so each field has to be set
  // afresh below.
  if (_depth == _open.size()) _open.emplace_back();
  Open& open = _open[_depth++];
  open.target = target ? TargetOf(*target) : _screen.get();
  open.view = view;
  open.rotation = rotation;
  open.mask = Painter::Mask::Off;
  open.clips.clear();
  open.clips.push_back({0, 0, open.target->size});
  AddPass(background, false);
}

// The batches of a pass must lie side by side, so the outer target goes on in a new pass and not
// in its old one. After the outermost End there is nothing to resume.
void CommandList::End() {
  if (_depth && --_depth) AddPass(nullptr, true);
}

void CommandList::AddPass(const Colour* background, bool resumes) {
  const Open& open = _open[_depth - 1];
  _passes.push_back({open.target, open.view, open.rotation, background != nullptr, resumes,
                     background ? *background : Colour::Clear(), _batches.size()});
}

// The copy is a pass of its own, so it gets what was drawn before it and nothing of what follows.
// Then the open target goes on in another pass.
void CommandList::Copy(const Rect& part, Texture& to) {
  Pass copy{_open[_depth - 1].target, {}, 0, false, true, {}, _batches.size()};
  copy.copyTo = TargetOf(to);
  copy.copied = InPixels(part);
  _passes.push_back(copy);
  AddPass(nullptr, true);
}

RenderTarget* CommandList::TargetOf(Texture& texture) {
  const std::shared_ptr<RenderTarget>& target = texture.Target();
  if (target && (_targets.empty() || _targets.back() != target)) _targets.push_back(target);
  return target.get();
}

// ---- clips and masks

glm::ivec4 CommandList::InPixels(const Rect& rect) const {
  const Open& open = _open[_depth - 1];
  const glm::vec2 size = open.target->size;
  const auto pixel = [&](glm::vec2 point) {
    return glm::ivec2(glm::round((point - open.view.low) / open.view.Size() * size));
  };
  return {pixel(rect.low), pixel(rect.high)};
}

void CommandList::PushClip(const Rect& rect) {
  auto& clips = _open[_depth - 1].clips;
  // An inner clip can only narrow the outer one. If they don't overlap, left ends up beyond right:
  // 0 to 50 and 80 to 100 give 80 to 50.
  const glm::ivec4 inner = InPixels(rect), outer = clips.back();
  clips.push_back(
      {std::max(inner.x, outer.x), std::max(inner.y, outer.y), std::min(inner.z, outer.z), std::min(inner.w, outer.w)});
}

void CommandList::PopClip() {
  auto& clips = _open[_depth - 1].clips;
  if (clips.size() > 1) clips.pop_back();
}

void CommandList::SetMask(Painter::Mask mask) { _open[_depth - 1].mask = mask; }

// ---- quads

void CommandList::AddQuad(Texture& texture, const Material* material, const std::array<Vertex, 4>& corners) {
  // The batch comes first: a new one takes its firstQuad from the number of vertices before these
  // four are added.
  ++BatchFor(texture, material).quads;
  _vertices.insert(_vertices.end(), corners.begin(), corners.end());
}

// The last batch if texture, material, clip and mask are still the same.
CommandList::Batch& CommandList::BatchFor(Texture& texture, const Material* material) {
  static const Material plain("plain"), marking("mask");
  const Open& open = _open[_depth - 1];
  const bool marks = open.mask == Painter::Mask::Mark;
  const size_t state = StateOf(marks ? marking : material ? *material : plain);
  const unsigned id = texture.Id();
  Pass& pass = _passes.back();
  // In a new pass the last batch still belongs to an earlier pass and mustn't grow.
  if (pass.batches) {
    Batch& last = _batches.back();
    if (last.texture == id && last.state == state && last.clip == open.clips.back() && last.mask == open.mask)
      return last;
  }
  ++pass.batches;
  pass.masks |= open.mask != Painter::Mask::Off;
  return _batches.emplace_back(
      Batch{id, TargetOf(texture), texture.Size(), state, open.clips.back(), open.mask, _vertices.size() / 4, 0});
}

// ---- materials

// The last state if it is the same. Copies of a material share one as long as their values are equal.
size_t CommandList::StateOf(const Material& material) {
  if (!_states.empty() && _states.back().material == &material && _states.back().version == material._version)
    return _states.size() - 1;
  const Shader& shader = Shader::Named(material._shader);
  // The values are added on trial behind those of the last state and compared there; firstValue
  // and firstFloat tell where the trial began.
  MaterialState state{&material, material._version, &shader, material.blend, _values.size(), _floats.size(), 0};
  for (const Shader::Uniform& uniform : shader.Uniforms()) AddValue(uniform, material.Find(uniform.name));
  state.floats = _floats.size() - state.firstFloat;
  if (_states.empty() || !Same(_states.back(), state)) {
    _states.push_back(state);
  } else {
    // Equal values are taken back. The last state now names this material, so that the next quad
    // with it gets by with the first check.
    _floats.resize(state.firstFloat), _values.resize(state.firstValue);
    _states.back().material = &material, _states.back().version = material._version;
  }
  return _states.size() - 1;
}

void CommandList::AddValue(const Shader::Uniform& uniform, const Material::Value* value) {
  UniformValue added{&uniform, _floats.size()};
  if (!uniform.floats) {
    const auto* texture = value ? std::get_if<Ref<Texture>>(value) : nullptr;
    Texture& used = texture && *texture ? **texture : Texture::White();
    added.texture = used.Id();
    added.target = TargetOf(used);
  }
  // A colour that the material doesn't set is white, everything else is 0.
  _floats.resize(_floats.size() + uniform.floats, uniform.type == GL_FLOAT_VEC4);
  float* const to = _floats.data() + added.firstFloat;
  const auto put = [&](const void* from, size_t count) {
    // What doesn't fit is cut, and what is missing keeps its default: one float for a uniform of
    // four sets the first and leaves three.
    std::memcpy(to, from, std::min<size_t>(count, uniform.floats) * sizeof(float));
  };
  if (const auto* number = value ? std::get_if<float>(value) : nullptr) put(number, 1);
  if (const auto* colour = value ? std::get_if<Colour>(value) : nullptr) put(colour, 4);
  if (const auto* colours = value ? std::get_if<std::vector<Colour>>(value) : nullptr)
    put(colours->data(), colours->size() * 4);
  _values.push_back(added);
}

bool CommandList::Same(const MaterialState& one, const MaterialState& other) const {
  if (one.shader != other.shader || one.blend != other.blend) return false;
  const auto sameTexture = [](const UniformValue& a, const UniformValue& b) { return a.texture == b.texture; };
  if (!std::ranges::equal(Values(one), Values(other), sameTexture)) return false;
  const float *first = _floats.data() + one.firstFloat, *second = _floats.data() + other.firstFloat;
  return std::equal(first, first + one.floats, second);
}

// ---- what is transparent

// The part of its target that a pass may change, from 0, 0 to 1, 1. If it is empty, its corners have changed places.
Rect CommandList::Painted(const Pass& pass) const {
  if (pass.copyTo || pass.rotation != 0 || (pass.clears && pass.background.a > 0)) return {{0, 0}, {1, 1}};
  const Rect& view = pass.view;
  // Turned inside out, so that the first area joined to it replaces it whole. In a view from 0 to
  // 20, a quad from 5 to 10 gives 0.25 to 0.5.
  Rect painted{view.high, view.low};
  for (const Batch& batch : Batches(pass))
    for (size_t quad = batch.firstQuad; quad < batch.firstQuad + batch.quads; ++quad) {
      const Vertex* corners = &_vertices[quad * 4];
      Rect area{corners->position, corners->position};
      for (int i = 1; i < 4; ++i) area = area.Joined({corners[i].position, corners[i].position});
      area = area.Common(view);
      if (area.low.x < area.high.x && area.low.y < area.high.y) painted = painted.Joined(area);
    }
  return {(painted.low - view.low) / view.Size(), (painted.high - view.low) / view.Size()};
}

// The interface's picture covers the window, yet most of it is empty. A plain quad with such a texture is clipped to
// what was painted there.
void CommandList::ClipToPainted(const Pass& pass) {
  for (Batch& batch : std::span(_batches).subspan(pass.firstBatch, pass.batches)) {
    if (!batch.textureTarget || batch.quads != 1 || pass.rotation != 0) continue;
    const MaterialState& state = _states[batch.state];
    if (state.blend != Material::Blend::Normal || state.shader != &Shader::Named("plain")) continue;
    const Vertex* corners = &_vertices[batch.firstQuad * 4];
    const Rect quad{corners[0].position, corners[2].position};
    // The corners run against the clock from the lower left. A turned quad, or one that shows only
    // a part of the texture, keeps its clip.
    const bool isUpright = corners[1].position == glm::vec2(quad.high.x, quad.low.y) && quad.Contains(quad.Centre());
    if (!isUpright || corners[0].uv != glm::vec2(0) || corners[2].uv != glm::vec2(1)) continue;
    const glm::vec2 texel = 1.f / glm::vec2(batch.textureSize);  // a smooth texture blends with its neighbours
    const auto pixel = [&](glm::vec2 share) {
      return (quad.low + share * quad.Size() - pass.view.low) / pass.view.Size() * glm::vec2(pass.target->size);
    };
    // With quad and view from 0 to 128, a target of 256 pixels and a texture of 128, a painted
    // share of 0.25 to 0.5 grows to 31/128 to 65/128, which is pixels 62 to 130.
    const glm::ivec2 low = glm::floor(pixel(batch.textureTarget->painted.low - texel)),
                     high = glm::ceil(pixel(batch.textureTarget->painted.high + texel));
    batch.clip = {glm::max(glm::ivec2(batch.clip), low), glm::min(glm::ivec2(batch.clip.z, batch.clip.w), high)};
  }
}

// ---- hashes

static uint64_t Mixed(uint64_t hash, const void* bytes, size_t size) {
  const auto* at = static_cast<const unsigned char*>(bytes);
  const auto mix = [&hash](uint64_t word) {
    hash = (hash ^ word) * 0x9E3779B97F4A7C15ull;
    hash ^= hash >> 32;
  };
  for (; size >= 8; at += 8, size -= 8) {
    uint64_t word;
    std::memcpy(&word, at, 8);
    mix(word);
  }
  // The bytes left over make up a last word: 20 bytes are two words and four bytes more. It is
  // mixed in even when nothing is left.
  uint64_t rest = size;
  if (size) std::memcpy(&rest, at, size);
  mix(rest);
  return hash;
}
template <class T>
static uint64_t Mixed(uint64_t hash, const T& value) {
  // Takes the bytes as they are: of a pointer such as state.shader the address counts, and a type
  // with padding would bring in stray bytes.
  return Mixed(hash, &value, sizeof value);
}

uint64_t CommandList::Hash(uint64_t hash, const MaterialState& state) const {
  hash = Mixed(Mixed(hash, state.shader), state.blend);
  // While the clock runs, this changes the hash in each frame, although the material's values stay
  // the same.
  if (state.shader->time >= 0) hash = Mixed(hash, Time::clock);
  if (state.shader->realTime >= 0) hash = Mixed(hash, Time::unscaledClock);
  hash = Mixed(hash, _floats.data() + state.firstFloat, state.floats * sizeof(float));
  for (const UniformValue& value : Values(state)) {
    if (value.texture) hash = Mixed(hash, value.texture);
    // A texture keeps its id when its picture changes, so the hash of what draws it must count
    // too. For the screen it is complete by then, as EachPass takes the textures first.
    if (value.target) hash = Mixed(hash, value.target->commands);
  }
  return hash;
}

uint64_t CommandList::Hash(uint64_t hash, const Pass& pass) const {
  // The given hash holds the target's earlier passes, so their order counts. Positions in the
  // arrays are left out, since they shift when another target draws more.
  hash = Mixed(Mixed(Mixed(hash, pass.Output().size), pass.view), pass.rotation);
  if (pass.copyTo) return Mixed(Mixed(hash, pass.target->commands), pass.copied);
  hash = Mixed(Mixed(hash, pass.background), pass.clears);
  for (const Batch& batch : Batches(pass)) {
    hash = Mixed(Mixed(Hash(hash, _states[batch.state]), batch.clip), batch.mask);
    hash = Mixed(Mixed(hash, batch.texture), &_vertices[batch.firstQuad * 4], batch.quads * 4 * sizeof(Vertex));
    if (batch.textureTarget) hash = Mixed(hash, batch.textureTarget->commands);
  }
  return hash;
}

void CommandList::Finish() {
  _finished = true;
  EachPass([this](const Pass& pass) {
    RenderTarget& output = pass.Output();
    // The first pass of a frame into this output starts its hash anew, and later ones continue it.
    if (!std::exchange(output.used, true)) {
      output.commands = 0;
      output.stale |= !pass.clears && !pass.copyTo;  // what is drawn over its last picture is never the same
    }
    output.painted = pass.clears ? Painted(pass) : output.painted.Joined(Painted(pass));
    // Must come before Hash, which counts the clips that this narrows.
    ClipToPainted(pass);
    output.commands = Hash(output.commands, pass);
  });
}

}  // namespace engine
