#pragma once
#include <glm/vec2.hpp>

#include "engine/input/Input.h"
#include "engine/scene/Object.h"

namespace engine {

// What happens on a screen. Components that want to hear of it derive from the handlers below; calls made by hand may
// come without an event.
struct InterfaceEvent {};

enum class Way { Left, Up, Right, Down };

struct MoveEvent : InterfaceEvent {
  Way way;
  glm::vec2 direction{0};  // as the stick says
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
struct MoveHandler {  // told on what was left
  virtual void OnMove(MoveEvent* event) = 0;
};
struct SubmitHandler {
  virtual void OnSubmit(InterfaceEvent* event) = 0;
};

// Told on the topmost thing under the pointer, or on the nearest of its parents that listens.
struct PointerEnterHandler {
  virtual void OnPointerEnter(PointerEvent* event) = 0;
};
struct PointerExitHandler {
  virtual void OnPointerExit(PointerEvent* event) = 0;
};
struct PointerDownHandler {
  virtual void OnPointerDown(PointerEvent* event) = 0;
};
struct PointerUpHandler {  // on what it went down on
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
