#pragma once
#include "engine/math/Rect.h"
#include "engine/scene/Object.h"

namespace engine {

// A point of a rectangle, from 0, 0 at its lower left to 1, 1 at its upper right. In files a name ("top left",
// "centre") or [x, y].
struct Anchor {
  glm::vec2 point{0.5f};
};
void Read(Anchor& anchor, const Reader& from);
void Write(const Anchor& anchor, Json& to);

// An object's rectangle on its canvas, in points. The object's position is the pivot; it may be moved, turned and
// scaled like any other.
//
//   "rect": {"pin": "left", "at": [48, 0], "size": [160, 90]}    its left edge, 48 points from that of its parent
//   "rect": {"fill": [1, 0], "size": [-16, 20], "pin": "top"}    as wide as its parent less 16 points, at its top
class ScreenRect : public Component {
  COMPONENT(ScreenRect, Component)
  // The pivot's place, from the point of the parent to which it is pinned.
  glm::vec2 At() const { return Placed()._at; }
  void SetAt(glm::vec2 at);
  glm::vec2 Size() const { return Placed()._actualSize; }
  void SetSize(glm::vec2 size);
  void SetWidth(float width) { SetSize({width, Size().y}); }
  void SetHeight(float height) { SetSize({Size().x, height}); }

  glm::vec2 Pin() const { return _pin.point; }
  glm::vec2 Pivot() const { return _pivot.point; }
  void SetPivot(glm::vec2 pivot);

  Rect Local() const { return Rect::At(-Pivot() * Size(), Size()); }  // in its object's local space
  Rect InParent() const { return Local().Moved(Host().LocalPosition()); }
  void SetInParent(const Rect& rect);    // unturned and unscaled
  Rect World() const;                    // the upright box around its corners
  bool Contains(glm::vec2 point) const;  // of the world

 protected:
  void Wake() override;
  void OnEnable() override;
  void OnDisable() override;
  void Moved() override;

 private:
  friend struct RectKey;
  const ScreenRect& Placed() const;
  Rect ParentRect() const;  // in the parent's local space
  void Recompute();         // its position in the parent, then those of its children

  Anchor _pin, _pivot;
  glm::vec2 _at{0};
  glm::vec2 _size{0};  // added to the share of the parent that it fills
  glm::vec2 _fill{0};
  glm::vec2 _actualSize{0};         // the resulting size
  glm::vec2 _pinned{0};             // the pin, in the parent's local space
  const Object* _parent = nullptr;  // the parent that _pinned belongs to
  bool _placed = false, _recomputing = false;
};

}  // namespace engine
