#pragma once
#include "input/TouchControls.h"

// Lets the player drag and resize one touch control. Controls count as circles, and may not overlap. TouchRemapManager
// adds one to each; it is enabled only while the layout is edited.
class TouchRemapper : public engine::Component, public engine::BeginDragHandler, public engine::DragHandler {
  COMPONENT(TouchRemapper, engine::Component)
  void OnBeginDrag(engine::PointerEvent* event) override;
  void OnDrag(engine::PointerEvent* event) override;
  virtual void Initialize();
  virtual void RemapMode(bool remapMode);
  virtual void Scale(float delta, float minSize, float maxSize);  // unless it would touch a neighbour

  int Id() const { return touchButton ? touchButton->element : -1; }
  bool HasChanges() const;
  void Restore();
  void MoveTo(glm::vec2 position);  // in pixels; its middle stays on the screen

  bool Collides(glm::vec2 position, glm::vec2 scale);  // and colours all the others by whether they are in the way
  float Radius() const { return Radius(Host().LocalScale()); }
  float Radius(glm::vec2 scale) const;
  float DistanceTo(const TouchRemapper& touchRemapper, glm::vec2 anchoredPosition, glm::vec2 scale) const;
  // Converts pixels to points of the parent that all controls share, whichever corner this one is pinned to.
  glm::vec2 ToAnchoredPosition(glm::vec2 targetPosition) const;
  glm::vec2 AnchoredPosition() const { return Host().LocalPosition(); }

  void EnableRegion(bool enable);
  void SetColor(engine::Colour color);
  void SetInactiveColor() { SetColor(INACTIVE_COLOR); }

 protected:
  engine::Ref<engine::ScreenRect> rectTransform;
  glm::vec2 originalPosition{0};  // from its pin, so it holds when the window changes
  glm::vec2 positionDragOffset{0};

 private:
  static inline const engine::Colour ACTIVE_COLOR{0.25f, 1, 0.25f, 1}, INACTIVE_COLOR{1, 1, 1, 1},
      COLLIDING_COLOR{1, 0.25f, 0.25f, 1};

  engine::Ref<TouchButton> touchButton;
  std::vector<engine::Ref<engine::Image>> images;
  glm::vec3 originalSize{1};
};

// The same for the stick, which stays on the left of the screen.
class TouchJoystickRemapper : public TouchRemapper {
  COMPONENT(TouchJoystickRemapper, TouchRemapper)
  void OnDrag(engine::PointerEvent* event) override;
  void Initialize() override;
  void RemapMode(bool remapMode) override;
  void RestorePosition() { rectTransform->SetAt(originalPosition); }

 private:
  engine::Ref<TouchJoystick> touchJoystickoystick;
};

// Takes the place and size of another object each time it is enabled.
class ReplicatePositionScale : public engine::Component {
  COMPONENT(ReplicatePositionScale, engine::Component)
  // Authored.
  engine::Ref<engine::Object> target;
  float scaleFactor = 1;

 protected:
  void OnEnable() override;
};
