#pragma once
#include "engine/picture/Figure.h"
#include "engine/picture/Renderer.h"

namespace engine {

// Shows a picture, or a figure in its pose. Colour, flip, material, order and bounds hold for the whole figure.
class SpriteRenderer : public Renderer {
  COMPONENT(SpriteRenderer, Renderer)
  enum class Fill { Simple, Tiled, Sliced };
  enum class Masked { No, Inside, Outside };

  Ref<Sprite> sprite;
  Ref<Figure> figure;  // instead of the sprite
  bool flipX = false, flipY = false;
  Fill fill = Fill::Simple;  // of the sprite
  glm::vec2 size{1};         // in units, unless simple
  Masked masked = Masked::No;

  // For who animates the figure: an entry for each of its parts, written in place. An empty one is at rest.
  std::span<PartPose> CurrentPose();
  Affine PlaceOf(int part) const;  // of the figure, in the world

  // Shows from now on what the other one shows at this moment; colour, flip, place and order stay its own.
  void ShowLike(const SpriteRenderer& other);

  Rect Bounds() const override;

 protected:
  void Paint() const override;

 private:
  Rect SpriteRect() const;
  Affine Place() const;
  Pose _pose;
};

}  // namespace engine
