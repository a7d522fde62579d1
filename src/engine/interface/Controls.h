#pragma once
#include "engine/interface/Selectable.h"
#include "engine/interface/Text.h"
#include "engine/scene/BoundEvent.h"

namespace engine {

// What the key "click" in a file binds to.
struct Clickable {
  virtual ~Clickable() = default;
  virtual BoundEvent& Clicks() = 0;
};

// A control that answers a click or the submit button.
class Pressable : public Selectable, public PointerClickHandler, public SubmitHandler {
  COMPONENT(Pressable, Selectable)
 public:
  void OnPointerClick(PointerEvent* event) override;
  void OnSubmit(InterfaceEvent* event) override;

 protected:
  virtual void Press() = 0;

 private:
  Sequence ShowPressed();
};

class Button : public Pressable, public Clickable {
  COMPONENT(Button, Pressable)
 public:
  BoundEvent onClick;
  BoundEvent& Clicks() override { return onClick; }

 protected:
  void Press() override { onClick(); }
};

class Toggle : public Pressable {
  COMPONENT(Toggle, Pressable)
 public:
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

// A number between two ends, moved sideways by a pointer or the directions.
class Slider : public Selectable, public DragHandler {
  COMPONENT(Slider, Selectable)
 public:
  float low = 0, high = 1;
  float step = 0.1f;     // of a direction; whole steps only
  Ref<Image> filled;     // shows how far it is
  Ref<ScreenRect> knob;  // stands there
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

// A line that the player writes. While it listens, directions and the submit button belong to the letters.
class InputField : public Selectable, public PointerClickHandler, public SubmitHandler {
  COMPONENT(InputField, Selectable)
 public:
  Ref<Text> shown;  // none: the first below it
  int limit = 0;    // of letters; 0: none
  Event<std::string> OnChanged;
  Event<std::string> OnEntered;  // with Return

  const std::string& Written() const { return _written; }
  void Write(std::string text);  // instead of what is there
  bool Listening() const { return _listening; }
  void Listen(bool on);
  bool OwnsKeys() const;  // also in the frame in which it stops

  void OnPointerClick(PointerEvent*) override { Listen(true); }
  void OnSubmit(InterfaceEvent*) override { Listen(true); }
  void OnDeselect(InterfaceEvent* event) override;

 protected:
  void Wake() override;
  void Tick() override;
  void OnDisable() override { Listen(false); }

 private:
  void Edit(std::string text, size_t caret);
  void Show();

  std::string _written;
  size_t _caret = 0;  // in bytes
  bool _listening = false;
  uint32_t _lastHeard = 0;  // frame
};

}  // namespace engine
