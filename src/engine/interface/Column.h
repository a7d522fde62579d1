#pragma once
#include "engine/interface/Canvas.h"
#include "engine/interface/Selectable.h"

namespace engine {

// Stacks its object's children from top to bottom. Inactive ones take no room.
//
//   "column": {"gap": 8, "links": "wrap"}
class Column : public Component, public LayoutComponent {
  COMPONENT(Column, Component)
  enum class Side { Left, Centre, Right, Stretched };
  enum class Links {
    None,
    Ends,
    Wrap
  };  // up and down move through its controls; with Wrap also from the last to the first

  float gap = 0;
  Insets margin;
  Side side = Side::Stretched;
  bool fits = false;  // takes the height of its children
  Links links = Links::None;
  Ref<Selectable> left, right;  // the side neighbours of all its controls; none: each keeps its own

  void OnChildrenChanged() override;
  void UpdateLayout() override;

 private:
  void Link();
  std::vector<ScreenRect*> _parts;
};

}  // namespace engine
