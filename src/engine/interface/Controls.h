#pragma once
#include "engine/interface/Selectable.h"
#include "engine/interface/Text.h"
#include "engine/scene/BoundEvent.h"

namespace engine {

// A component with a click event, to which the key "click" in a template binds its calls.
struct Clickable {
  virtual ~Clickable() = default;
  virtual BoundEvent& Clicks() = 0;
};

// A control that answers a click or the submit button.
class Pressable : public Selectable, public PointerClickHandler, public SubmitHandler {
  COMPONENT(Pressable, Selectable)
  void OnPointerClick(PointerEvent* event) override;
  void OnSubmit(InterfaceEvent* event) override;

 protected:
  virtual void Press() = 0;
  void OnDisable() override { ReleaseState(); }  // ShowPressed has ended with its object

 private:
  Sequence ShowPressed();
};

class Button : public Pressable, public Clickable {
  COMPONENT(Button, Pressable)
  BoundEvent onClick;
  BoundEvent& Clicks() override { return onClick; }

 protected:
  void Press() override { onClick(); }
};

class Toggle : public Pressable {
  COMPONENT(Toggle, Pressable)
  Ref<Object> mark;  // seen while it is on
  Event<bool> OnChanged;

  bool On() const { return _on; }
  void Set(bool on);

 protected:
  void Wake() override;
  void Press() override { Set(!_on); }

 private:
  bool _on = false;
};

// A value between low and high, changed by dragging or by left and right.
class Slider : public Selectable, public DragHandler {
  COMPONENT(Slider, Selectable)
  float low = 0, high = 1;
  float step = 0.1f;     // of one press; the value is always a whole number of steps
  Ref<Image> filled;     // its amount follows the value
  Ref<ScreenRect> knob;  // is moved to the value
  Event<float> OnChanged;

  float Value() const { return _value; }
  void Set(float value);

  void OnMove(MoveEvent* event) override;
  void OnPointerDown(PointerEvent* event) override;
  void OnDrag(PointerEvent* event) override;

 protected:
  void Wake() override;

 private:
  void Show();
  float _value = 0;
};

// One line of text that the player types. While it listens, directions and submit do not move the selection.
class InputField : public Selectable, public PointerClickHandler, public SubmitHandler {
  COMPONENT(InputField, Selectable)
  Ref<Text> shown;  // none: the first below it
  int limit = 0;    // of letters; 0: none
  Event<std::string> OnChanged;
  Event<std::string> OnEntered;  // with Return

  const std::string& Value() const { return _written; }
  void SetValue(std::string text);  // replaces the text
  bool IsEditing() const { return _editing; }
  void SetEditing(bool on);
  bool CapturesKeys() const;  // also in the frame in which it stops

  void OnPointerClick(PointerEvent*) override { SetEditing(true); }
  void OnSubmit(InterfaceEvent*) override { SetEditing(true); }
  void OnDeselect(InterfaceEvent* event) override;

 protected:
  void Wake() override;
  void Tick() override;
  void OnDisable() override { SetEditing(false); }

 private:
  void Edit(std::string text, size_t caret);
  void Show();

  std::string _written;
  size_t _caret = 0;  // in bytes
  bool _editing = false;
  uint32_t _editedAt = 0;  // frame
};

}  // namespace engine
