#pragma once
#include <glm/vec2.hpp>

#include "engine/input/Input.h"
#include "engine/scene/Object.h"

namespace engine {

// Selection and pointer events. A component receives them by deriving from the handlers below. The event may be null
// when code calls a handler directly.
struct InterfaceEvent {};

enum class MoveDirection { Left, Up, Right, Down };

struct MoveEvent : InterfaceEvent {
  MoveDirection direction;
  glm::vec2 axis{0};  // of the stick
};

struct PointerEvent : InterfaceEvent {
  glm::vec2 position{0};  // in the points of its canvas, which are those of the objects on it
  glm::vec2 moved{0};     // since the last frame
  int64_t finger = Touch::kMouse;
  float wheel = 0;        // notches, up is positive
  Ref<Object> pressed;    // the topmost thing that it went down on
  bool dragging = false;  // it moved too far for a click
};

struct SelectHandler {
  virtual void OnSelect(InterfaceEvent* event) = 0;
};
struct DeselectHandler {
  virtual void OnDeselect(InterfaceEvent* event) = 0;
};
struct MoveHandler {  // called on the object that was selected before the move
  virtual void OnMove(MoveEvent* event) = 0;
};
struct SubmitHandler {
  virtual void OnSubmit(InterfaceEvent* event) = 0;
};

// These are called on the topmost object under the pointer, or on its nearest parent that has the handler.
struct PointerEnterHandler {
  virtual void OnPointerEnter(PointerEvent* event) = 0;
};
struct PointerExitHandler {
  virtual void OnPointerExit(PointerEvent* event) = 0;
};
struct PointerDownHandler {
  virtual void OnPointerDown(PointerEvent* event) = 0;
};
struct PointerUpHandler {  // called on the object that the pointer went down on
  virtual void OnPointerUp(PointerEvent* event) = 0;
};
struct PointerClickHandler {  // down and up on the same thing, without a drag
  virtual void OnPointerClick(PointerEvent* event) = 0;
};
struct BeginDragHandler {
  virtual void OnBeginDrag(PointerEvent* event) = 0;
};
struct DragHandler {
  virtual void OnDrag(PointerEvent* event) = 0;
};
struct EndDragHandler {
  virtual void OnEndDrag(PointerEvent* event) = 0;
};
struct ScrollHandler {  // of the mouse wheel
  virtual void OnScroll(PointerEvent* event) = 0;
};

}  // namespace engine
