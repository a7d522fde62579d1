/*
 * Draws one texture, stretched over a rectangle centred on the object.
 */
#include "engine/picture/QuadRenderer.h"

#include "engine/picture/Painter.h"

namespace engine {

DESCRIBE(QuadRenderer, FIELDS(texture, size))

Rect QuadRenderer::Bounds() const { return Affine(Host().World()).Around(Rect::Around({}, size)); }

void QuadRenderer::Paint() const {
  const Material* shared = SharedMaterial();
  // With neither a texture nor a material this stays null, and the region names no texture.
  Texture* shown = texture ? texture.Get() : shared ? shared->GetTexture("_MainTex") : nullptr;
  Painter::Quad({shown}, Rect::Around({}, size), {colour, shared, Affine(Host().World())});
}

}  // namespace engine
