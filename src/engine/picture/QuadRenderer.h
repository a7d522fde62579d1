#pragma once
#include "engine/picture/Renderer.h"

namespace engine {

// Shows a whole texture on a rectangle, such as what another camera has drawn.
class QuadRenderer : public Renderer {
  COMPONENT(QuadRenderer, Renderer)
  Ref<Texture> texture;  // none: "_MainTex" of its material
  glm::vec2 size{1};
  Rect Bounds() const override;

 protected:
  void Paint() const override;
};

}  // namespace engine
