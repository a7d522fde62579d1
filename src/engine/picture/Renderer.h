#pragma once
#include "engine/math/Rect.h"
#include "engine/picture/Material.h"
#include "engine/scene/Object.h"

namespace engine {
class Camera;

// The named groups in which everything is drawn, the hindmost first.
class SortingLayers {
 public:
  static void Set(std::vector<std::string> names);
  static int Find(std::string_view name);  // -1: there is none
  static const std::string& Name(int number);
};

struct SortingLayer {
  int number = 0;
  SortingLayer() = default;
  SortingLayer(std::string_view name);  // an unknown one is logged and reads as the first
  const std::string& Name() const { return SortingLayers::Name(number); }
  bool operator==(const SortingLayer&) const = default;
};
void Read(SortingLayer& value, const Reader& from);
void Write(const SortingLayer& value, Json& to);

// What can be seen. Drawn by sorting layer, then order, then distance, then age.
class Renderer : public Component {
  COMPONENT(Renderer, Component)
  SortingLayer sortingLayer;
  int order = 0;
  Colour colour;
  Ref<Material> material;  // shared with others; none is the plain one

  virtual Rect Bounds() const = 0;  // in the world, as it stands now
  // Whether any camera sees it, also without a window. Without a camera the answer is yes.
  bool Visible() const;
  bool VisibleFrom(const Camera& camera) const;

  // For writing: from the first call on this renderer has a copy of its own.
  Material& OwnMaterial();

 private:
  std::unique_ptr<Material> _own;
};

}  // namespace engine
