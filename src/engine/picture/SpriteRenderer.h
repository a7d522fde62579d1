#pragma once
#include "engine/picture/Figure.h"
#include "engine/picture/Renderer.h"

namespace engine {

// Shows a picture, or a figure in its pose. Colour, flip, material, order and bounds hold for the whole figure.
class SpriteRenderer : public Renderer {
  COMPONENT(SpriteRenderer, Renderer)
  enum class Fill { Simple, Tiled, Sliced };
  enum class Masked { No, Inside, Outside, IsMask };  // one that is a mask shows nothing itself

  Ref<Sprite> sprite;
  Ref<Figure> figure;  // instead of the sprite
  bool flipX = false, flipY = false;
  Fill fill = Fill::Simple;  // of the sprite
  glm::vec2 size{1};         // in units, unless simple
  Masked masked = Masked::No;

  // For code that animates the figure: a PartPose for each of its parts, written in place. A default one is at rest.
  std::span<PartPose> CurrentPose();
  std::span<const PartPose> CurrentPose() const { return _pose; }
  Affine PartTransform(int part) const;  // of the figure, in the world
  Affine WorldTransform() const;         // in the world, flipped

  // Shows from now on what the other one shows at this moment; colour, flip, place and order stay its own.
  void ShowLike(const SpriteRenderer& other);

  Rect Bounds() const override;
  bool Reaches(const Rect& area) const override;

 protected:
  void Paint() const override;
  bool IsMask() const override { return masked == Masked::IsMask; }

 private:
  Rect SpriteRect() const;
  Pose _pose;
};

}  // namespace engine
