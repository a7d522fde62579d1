#pragma once
#include "engine/math/Rect.h"
#include "engine/picture/Material.h"
#include "engine/scene/Object.h"

namespace engine {
class Camera;

// The named groups in which everything is drawn, the hindmost first, as "sortingLayers" in content/project.json lists
// them.
struct SortingLayer {
  int number = 0;

  SortingLayer();                       // "Default", wherever that stands in the list
  SortingLayer(std::string_view name);  // an unknown one is logged and reads as the hindmost
  const std::string& Name() const;
  bool operator==(const SortingLayer&) const = default;
};
void Read(SortingLayer& value, const Reader& from);
void Write(const SortingLayer& value, Json& to);

// Base of everything that cameras draw. Drawn by sorting layer, then order, then distance (z), then age.
class Renderer : public Component {
  COMPONENT(Renderer, Component)
  SortingLayer sortingLayer;
  int order = 0;
  Colour colour;

  virtual Rect Bounds() const = 0;  // in the world, as it stands now
  virtual bool Reaches(const Rect& area) const { return area.Overlaps(Bounds()); }
  // Whether any camera sees it, also without a window. Without a camera the answer is yes.
  bool Visible() const;
  bool VisibleFrom(const Camera& camera) const;
  void ComeToFront();  // counts as the youngest from now on

  // Materials are shared until first written: OwnMaterial makes a copy for this renderer alone.
  const Material* SharedMaterial() const { return _own ? _own.get() : material.Get(); }
  Material& OwnMaterial();
  void SetMaterial(Material* shared);  // instead of its own
  Ref<Material> material;              // authored; none is the plain one

 protected:
  friend class Camera;
  void OnEnable() override;
  void OnDisable() override;
  friend class Renderers;
  virtual void Paint() const = 0;  // in the world's coordinates, between a camera's Painter::Begin and End
  virtual bool IsMask() const { return false; }  // then it is drawn before all others

 private:
  std::unique_ptr<Material> _own;
};

}  // namespace engine
