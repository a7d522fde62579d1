#pragma once
#include "engine/math/Affine.h"
#include "engine/math/Colour.h"
#include "engine/picture/Sprite.h"

namespace engine {
class Material;

// The colour, material and transform with which the Painter draws.
struct Brush {
  Colour colour;
  const Material* material = nullptr;  // none: the plain one
  Affine place;                        // from the thing's own coordinates to those of the painting

  Brush(const Colour& itsColour = {}, const Material* itsMaterial = nullptr, const Affine& itsPlace = {})
      : colour(itsColour), material(itsMaterial), place(itsPlace) {}
};

// The sprite batcher: draws quads in the order of the calls, between Begin and End. Neighbours with the same texture
// and material cost one draw call, and a painting that equals that of the last frame costs none.
//
//   Painter::Begin(&texture, Rect{{0, 0}, {640, 360}}, Colour::Clear());
//   Painter::Quad(icon->Part(), Rect::At({8, 8}, {16, 16}));
//   Painter::Sliced(*frame, Rect::At({40, 8}, {120, 30}), 1, {colour});
//   Painter::End();
//
// One painting may begin inside another, which then goes on. Without a window all of it does nothing.
class Painter {
 public:
  // Into a texture or, without one, onto the screen. The rectangle is what the target shows, in the caller's
  // coordinates, tilted by some degrees; without a background what is there already stays.
  static void Begin(RenderTexture* target, const Rect& shown, const Colour* background = nullptr, float tilt = 0);
  static void Begin(RenderTexture* target, const Rect& shown, const Colour& background) {
    Begin(target, shown, &background);
  }
  static void End();

  static void Quad(const TexturePart& part, const Rect& rect, const Brush& brush = {});
  static void Fill(const Rect& rect, const Brush& brush = {});  // with plain colour
  // Lower left, lower right, upper right, upper left.
  static void Corners(const TexturePart& part, const glm::vec2 (&corners)[4], const Colour (&colours)[4],
                      const Material* material = nullptr);
  // The corners and edges within the sprite's border keep their size, the rest is stretched. A pixel is that large.
  static void Sliced(const Sprite& sprite, const Rect& rect, float pixel, const Brush& brush = {});
  // Repeated in its own size, and cut at the right and the top.
  static void Tiled(const Sprite& sprite, const Rect& rect, float pixel, const Brush& brush = {});

  // Clips what follows to the rectangle, within any clip set before; in the coordinates of the painting.
  static void PushClip(const Rect& rect);
  static void PopClip();

  // Stencil masks: Mark draws only into the mask; Inside shows where it is marked, Outside where it is not.
  enum class Mask { Off, Mark, Inside, Outside };
  static void SetMask(Mask mask);

  static Rect Shown();             // by the target of this painting
  static glm::ivec2 TargetSize();  // in pixels
  // Keeps a part of what was painted so far.
  static void Copy(const Rect& part, RenderTexture& into);

  static void Finish();  // what a frame painted is shown

 private:
  friend class Texture;
  friend class RenderTexture;
  friend class Window;
  friend class Atlas;
  static int Chip();  // numbers the graphics contexts; 0: there is none
  static void Opened();
  static void NewTexture();
  static void Forget();    // everything on the graphics chip, before the window closes
  static void CarryOut();  // flushes the batch
  static Pixels ReadScreen();
  struct Notes;
};

}  // namespace engine
