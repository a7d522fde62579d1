#pragma once
#include "engine/picture/Renderer.h"
#include "engine/picture/Sprite.h"

namespace engine {
class PolygonCollider;
}

// Shows all solid ground below it as one mass of stone: an edge wherever a floor, a wall or a ceiling meets the air,
// darkness inside, nothing where two pieces touch. So ground is laid out as bare boxes and slopes, in whole units. The
// pictures come from the nearest ZoneTheme above it.
class GroundRenderer : public engine::Renderer {
  COMPONENT(GroundRenderer, engine::Renderer)
 public:
  engine::Rect Bounds() const override { return _bounds; }

 protected:
  void Wake() override;
  void Paint() const override;

 private:
  class Plan;
  void Show(const char* picture, const engine::Rect& area, bool mirrored = false);
  void ShowSlope(const engine::PolygonCollider& slope, Plan& plan);
  void ShowBuried(const Plan& plan, const engine::Rect& floor);
  void ShowEdges(const Plan& plan);

  struct Strip {
    engine::Ref<engine::Sprite> picture;
    engine::Rect area;  // in which it repeats
    bool mirrored;
  };
  engine::Ref<class ZoneTheme> _theme;
  std::vector<Strip> _strips;  // the hindmost first
  engine::Rect _bounds;
};
