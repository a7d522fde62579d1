#pragma once
#include <glm/vec4.hpp>

#include "engine/math/Rect.h"
#include "engine/scene/Object.h"

namespace engine {

// A point of a rectangle, from 0, 0 at its lower left to 1, 1 at its upper right. In files a name ("top left", "centre")
// or [x, y].
struct Corner : glm::vec2 {
  using glm::vec2::vec2;
  Corner() : glm::vec2(0.5f) {}
  Corner(const glm::vec2& point) : glm::vec2(point) {}
};
void Read(Corner& corner, const Reader& from);
void Write(const Corner& corner, Json& to);

// Where a thing lies on its screen, in points. Its object stands at its pivot.
//
//   "rect": {"pin": "left", "at": [48, 0], "size": [160, 90]}    its left edge, 48 points from that of its parent
//   "rect": {"fill": [8, 8, 8, 8]}                               fills its parent up to margins: left, bottom, right, top
class ScreenRect : public Component {
  COMPONENT(ScreenRect, Component)
 public:
  // ---- the pivot's place, from the point of the parent where it is pinned
  glm::vec2 At() const;
  void SetAt(glm::vec2 at);
  const Corner& Pin() const { return _pin; }
  void SetPin(glm::vec2 pin);
  glm::vec2 Pivot() const { return _pivot.value_or(_pin); }
  void SetPivot(glm::vec2 pivot);  // the object stays where it is

  glm::vec2 Size() const { return _now; }
  void SetSize(glm::vec2 size);
  void SetWidth(float width) { SetSize({width, _now.y}); }
  void SetHeight(float height) { SetSize({_now.x, height}); }

  Rect Local() const { return Rect::At(-Pivot() * _now, _now); }  // about its object
  Rect World() const;                                             // upright, around its corners
  bool Contains(glm::vec2 point) const;                           // in the world

  // Nothing in the way that the parent changes reaches it while it is being moved by a list.
  void Refresh();

 protected:
  void Wake() override;

 private:
  Corner _pin;
};

}  // namespace engine
