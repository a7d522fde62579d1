#pragma once
#include "engine/interface/Canvas.h"
#include "engine/interface/Graphic.h"
#include "engine/interface/Handlers.h"

namespace engine {
class ScrollBar;

// Clips its content and scrolls it: by the wheel, by a finger (it glides on after a swipe), and to show the selected
// control. With both directions off it is only a mask.
class ScrollView : public Graphic,
                   public LayoutComponent,
                   public BeginDragHandler,
                   public DragHandler,
                   public EndDragHandler,
                   public ScrollHandler {
  COMPONENT(ScrollView, Graphic)
  Ref<ScreenRect> content;  // none: its first child
  Ref<ScrollBar> bar;
  bool vertical = true, horizontal = false;  // which ways it moves
  float wheel = 24;                          // points for a notch

  glm::vec2 velocity{0};  // of the content, in points a second, during and after a swipe

  // How far it is scrolled: 1 is the top and the right, 0 the bottom and the left. What fits does not move.
  float Vertical() const { return Part(1); }
  float Horizontal() const { return Part(0); }
  void SetVertical(float part) { SetPart(1, part); }
  void Show(const ScreenRect& inside);  // brings it into view

  void UpdateLayout() override;
  void OnBeginDrag(PointerEvent*) override { _dragged = true; }
  void OnEndDrag(PointerEvent*) override { _dragged = false; }
  void OnDrag(PointerEvent* event) override;
  void OnScroll(PointerEvent* event) override;

 protected:
  void Wake() override;
  void OnDisable() override;
  void Paint(const Brush&) override {}  // it is a Graphic only to catch touches, also between its entries

 private:
  float Part(int axis) const;
  void SetPart(int axis, float part);
  void MoveBy(glm::vec2 points);

  void Glide();

  Ref<Object> _selected;
  bool _dragged = false;
  glm::vec2 _drag{0};  // points that the finger moved in this frame
};

// Shows how far a ScrollView is scrolled; dragging its handle scrolls the view.
class ScrollBar : public Component, public PointerDownHandler, public DragHandler {
  COMPONENT(ScrollBar, Component)
  Ref<ScreenRect> handle;  // none: its first child

  float Value() const { return _value; }  // 1 is the top, 0 the bottom
  void SetValue(float value);
  Event<float> OnChanged;

  void OnPointerDown(PointerEvent* event) override;
  void OnDrag(PointerEvent* event) override { OnPointerDown(event); }

 protected:
  void Wake() override;

 private:
  friend class ScrollView;
  void Follow(float value, float size);

  Ref<ScrollView> _view;
  float _value = 1, _size = 1;  // the handle's share of the bar
};

}  // namespace engine
