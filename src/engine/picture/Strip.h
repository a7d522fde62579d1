#pragma once
#include "engine/math/Curve.h"
#include "engine/picture/Renderer.h"
#include "engine/picture/Sprite.h"

namespace engine {

// Base of line and trail renderers: draws a band along some points.
class Strip : public Renderer {
  COMPONENT(Strip, Renderer)
  float width = 0.1f;  // in units
  Curve widths;        // shares of it, from the start (0) to the end (1); none is all of it
  Gradient colours;    // likewise
  Ref<Sprite> sprite;  // stretched along the band; none is plain

 protected:
  Rect Around(std::span<const glm::vec2> points) const;
  using Renderer::Paint;
  void Paint(std::span<const glm::vec2> points) const;
};

// A line through points of its own object.
class LineRenderer : public Strip {
  COMPONENT(LineRenderer, Strip)
  std::vector<glm::vec2> points;
  Rect Bounds() const override;

 protected:
  void Paint() const override;
};

// A trail behind its moving object.
class TrailRenderer : public Strip {
  COMPONENT(TrailRenderer, Strip)
  float seconds = 0.3f;  // that each place stays
  bool emits = true;     // an old trail fades also when it does not

  void Clear();  // a pooled thing that is placed anew shows none from its last place
  Rect Bounds() const override { return Around(_places); }

 protected:
  void LateTick() override;
  void OnEnable() override;
  void OnDisable() override;
  void Paint() const override { Strip::Paint(_places); }

 private:
  std::vector<glm::vec2> _places;  // the newest first
  std::vector<double> _times;
};

}  // namespace engine
