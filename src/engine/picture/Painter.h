#pragma once
#include "engine/math/Affine.h"
#include "engine/math/Colour.h"
#include "engine/picture/RenderTexture.h"
#include "engine/picture/Sprite.h"

namespace engine {
class Material;

// The colour, material and transform with which the Painter draws.
struct Brush {
  Colour colour;
  const Material* material = nullptr;  // none: the plain one
  Affine transform;                    // from local coordinates to those of the view

  Brush(const Colour& itsColour = {}, const Material* itsMaterial = nullptr, const Affine& itsTransform = {})
      : colour(itsColour), material(itsMaterial), transform(itsTransform) {}
};

// Draws quads in the order of the calls, between Begin and End. They are only recorded, and drawn at the end of the
// frame (see GraphicsContext). Neighbours with the same texture and material cost one draw call.
//
//   Painter::Begin(&texture, Rect{{0, 0}, {640, 360}}, Colour::Clear());
//   Painter::Quad(icon->Region(), Rect::At({8, 8}, {16, 16}));
//   Painter::Sliced(*frame, Rect::At({40, 8}, {120, 30}), 1, {colour});
//   Painter::End();
//
// Such pairs may be nested: after the inner End the outer target is drawn into again. Without a window all of it does
// nothing.
class Painter {
 public:
  // Draws into a texture or, without one, onto the screen. The view is the rectangle that the target shows, in the
  // caller's coordinates, rotated by some degrees. Without a background the target keeps what it shows.
  static void Begin(RenderTexture* target, const Rect& view, const Colour* background = nullptr, float rotation = 0);
  static void Begin(RenderTexture* target, const Rect& view, const Colour& background) {
    Begin(target, view, &background);
  }
  static void End();

  static void Quad(const TextureRegion& region, const Rect& rect, const Brush& brush = {});
  // With its corners at the lower left, lower right, upper right and upper left.
  static void Quad(const TextureRegion& region, const glm::vec2 (&corners)[4], const Colour (&colours)[4],
                   const Material* material = nullptr);
  static void Fill(const Rect& rect, const Brush& brush = {});  // with plain colour
  // A nine-slice: the sprite's border keeps its size, the rest is stretched. "pixel" is the size of one of its pixels.
  static void Sliced(const Sprite& sprite, const Rect& rect, float pixel, const Brush& brush = {});
  // Repeated in its own size, and cut at the right and the top.
  static void Tiled(const Sprite& sprite, const Rect& rect, float pixel, const Brush& brush = {});

  // Clips what follows to the rectangle, in the view's coordinates, and to any clip pushed before.
  static void PushClip(const Rect& rect);
  static void PopClip();

  // Stencil masks: Mark draws only into the mask; Inside shows where it is marked, Outside where it is not.
  enum class Mask { Off, Mark, Inside, Outside };
  static void SetMask(Mask mask);

  static Rect ViewBounds();        // of the current target
  static glm::ivec2 TargetSize();  // in pixels
  // Copies a part of the current target, as drawn so far, into a texture.
  static void Copy(const Rect& part, RenderTexture& to);
};

}  // namespace engine
