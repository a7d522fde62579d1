#pragma once
#include "engine/interface/Canvas.h"
#include "engine/interface/Selectable.h"

namespace engine {

// Sets what is below its object under each other, in the order of the hierarchy. What is switched off takes no room.
//
//   "column": {"gap": 8, "links": "wrap"}
class Column : public Component, public Arranged {
  COMPONENT(Column, Component)
 public:
  enum class Side { Left, Centre, Right, Stretched };
  enum class Links { None, Ends, Wrap };  // whether up and down lead through its controls, and on from the last one

  float gap = 0;
  Edges margin;
  Side side = Side::Stretched;
  bool fits = false;  // it is as high as what it holds
  Links links = Links::None;
  Ref<Selectable> left, right;  // where the sides lead from all of its controls; none: as each of them says

  void Look() override;
  void Arrange() override;

 private:
  void Link();
  std::vector<ScreenRect*> _parts;
};

}  // namespace engine
