#pragma once
#include "engine/picture/Figure.h"
#include "engine/picture/Renderer.h"

namespace engine {

// Shows a picture, or what another one showed at some moment.
class SpriteRenderer : public Renderer {
  COMPONENT(SpriteRenderer, Renderer)
  enum class Fill { Simple, Tiled, Sliced };
  enum class Masked { No, Inside, Outside };

  Ref<Sprite> sprite;
  bool flipX = false, flipY = false;
  Fill fill = Fill::Simple;
  glm::vec2 size{1};  // in units, when tiled or sliced
  Masked masked = Masked::No;

  // Takes over the picture, or the figure in its pose, but not colour, flip, place and order.
  void ShowLike(const SpriteRenderer& other);
  Rect Bounds() const override;

 protected:
  Ref<Figure> _figure;
  Pose _pose;
};

// Shows a figure. Colour, flip, material and order hold for all of it.
class FigureRenderer : public SpriteRenderer {
  COMPONENT(FigureRenderer, SpriteRenderer)
  Ref<Figure> figure;

  // For who animates it: the pose has an entry for each part of the figure and is written in place.
  std::span<PartPose> CurrentPose();
  void Rest();
  Affine PlaceOf(int part) const;  // in the world
};

}  // namespace engine
