#pragma once
#include "engine/picture/RenderTexture.h"
#include "engine/picture/Renderer.h"

namespace engine {

// A wet floor: below its object's place it mirrors what stands above it, as far as that was drawn before.
class FloorReflection : public Renderer {
  COMPONENT(FloorReflection, Renderer)
  glm::vec2 size{10, 2};  // in units, downwards

  Rect Bounds() const override;

 protected:
  void Paint() const override;

 private:
  mutable std::unique_ptr<RenderTexture> _seen;
};

}  // namespace engine
