/*
 * Turns clicks, submits, moves, drags and typed keys into changes of a control's value. Click and
 * submit meet in Pressable's one virtual Press, while Slider and InputField pass their changes
 * through Set and Edit, which limit the value, store it, show it and then raise the event, so a
 * listener already reads the new value. Wake shows the starting value without raising an event.
 */
#include "engine/interface/Controls.h"

#include "engine/content/ObjectKey.h"
#include "engine/scene/Time.h"

namespace engine {

static const ObjectKey click("click", [](Object& object, const Reader& from) {
  if (auto* clickable = object.Get<Clickable>())
    TypeOf<BoundEvent>().read(&clickable->Clicks(), from);
  else
    from.Wrong("needs a Button");
});

// ---- Pressable and what derives from it

DESCRIBE(Pressable)

void Pressable::OnPointerClick(PointerEvent*) {
  if (Interactable()) Press();
}

void Pressable::OnSubmit(InterfaceEvent*) {
  if (!Interactable()) return;
  Press();
  // Press runs the listeners, which may disable this control, so both conditions are asked again
  // before the sequence starts.
  if (Running() && Interactable()) Start(ShowPressed());
}

Sequence Pressable::ShowPressed() {
  ForceState(State::Pressed);
  co_await RealSeconds(looks.fade);
  ReleaseState();
}

DESCRIBE(Button, FIELDS(onClick))

DESCRIBE(Toggle, FIELDS(mark); info.AddField<Self>("on", &Self::_on);)

void Toggle::Wake() {
  if (mark) mark->SetActive(_on);
}

void Toggle::Set(bool on) {
  if (on == _on) return;
  _on = on;
  if (mark) mark->SetActive(on);
  OnChanged(on);
}

// ---- slider

DESCRIBE(Slider, FIELDS(low, high, step, filled, knob); info.AddField<Self>("value", &Self::_value);)

void Slider::Wake() { Show(); }

void Slider::Set(float value) {
  // Steps count from low, not from zero: low 1, step 0.5 and value 1.7 give round(1.4) = 1 step,
  // so 1.5. Clamping follows because rounding can pass high: from 0 to 1 by 0.6, a value of 1
  // rounds to 1.2.
  if (step > 0) value = low + std::round((value - low) / step) * step;
  value = std::clamp(value, low, std::max(low, high));
  if (std::abs(value - _value) < 1e-6f) return;
  _value = value;
  Show();
  OnChanged(value);
}

void Slider::Show() {
  // An empty range shows as 0 instead of dividing by zero.
  const float part = high > low ? (_value - low) / (high - low) : 0;
  if (filled) filled->amount = part;
  if (!knob) return;
  const Rect room = Need<ScreenRect>().Local();
  const glm::vec3 at = knob->Host().LocalPosition();
  knob->Host().SetLocalPosition({room.low.x + std::round(room.Size().x * part), at.y, at.z});
}

// Left and right change the value, unless there is a neighbour on that side.
void Slider::OnMove(MoveEvent* event) {
  if (!event) return;
  const bool sideways = event->direction == MoveDirection::Left || event->direction == MoveDirection::Right;
  if (!sideways || Neighbour(event->direction)) return Selectable::OnMove(event);
  // With a step of 0 this changes nothing, though dragging still does.
  if (Interactable()) Set(_value + (event->direction == MoveDirection::Left ? -step : step));
}

void Slider::OnPointerDown(PointerEvent* event) {
  Selectable::OnPointerDown(event);
  if (event) OnDrag(event);
}

void Slider::OnDrag(PointerEvent* event) {
  if (!Interactable()) return;
  const Rect room = Need<ScreenRect>().World();
  // A room from 100 to 300 and a pointer at 150 give a quarter of the range. Set clamps pointers
  // outside the room.
  Set(low + (high - low) * (event->position.x - room.low.x) / std::max(room.Size().x, 1.f));
}

// ---- input field

DESCRIBE(InputField, FIELDS(shown, limit))

void InputField::Wake() {
  if (!shown) shown = Host().GetBelow<Text>(Search::All);
  if (shown) shown->rich = false;
  Show();
}

void InputField::SetEditing(bool on) {
  // Stopping is allowed even when the control is not interactable, so that OnDisable can end the
  // editing.
  if (on == _editing || (on && !Interactable())) return;
  _editing = on;
  _editedAt = Time::frame;
  // Comes before AskForText: a field that loses the selection here calls SetEditing(false), which
  // would otherwise switch text input off again.
  if (on) Select();
  Input::AskForText(on);
  Show();
}

bool InputField::CapturesKeys() const { return _editing || _editedAt == Time::frame; }

void InputField::OnDeselect(InterfaceEvent* event) {
  Selectable::OnDeselect(event);
  SetEditing(false);
}

void InputField::SetValue(std::string text) {
  const size_t end = text.size();
  Edit(std::move(text), end);
}

static size_t Letters(std::string_view text) {
  return size_t(std::ranges::count_if(text, [](char byte) { return (byte & 0xC0) != 0x80; }));
}

// Skips the inner bytes of UTF-8 letters.
static size_t Step(const std::string& text, size_t from, int by) {
  // Never step back from 0, since the unsigned offset would wrap. In "aé", of three bytes,
  // stepping back from 3 passes the inner byte at 2 and stops at 1.
  do from += by;
  while (from > 0 && from < text.size() && (text[from] & 0xC0) == 0x80);
  return from;
}

// Caret moves come here too, with the same text, and so raise no event. Text over the limit loses
// letters at its end, after which the caret is clamped.
void InputField::Edit(std::string text, size_t caret) {
  while (limit > 0 && Letters(text) > size_t(limit)) text.resize(Step(text, text.size(), -1));
  const bool changed = text != _written;
  _written = std::move(text);
  _caret = std::min(caret, _written.size());
  Show();
  if (changed) OnChanged(_written);
}

void InputField::Show() {
  if (!shown) return;
  shown->text = _written;
  if (_editing) shown->text.insert(_caret, "|");
}

void InputField::Tick() {
  if (!_editing) return;
  static const Key back("Backspace"), erase("Delete"), left("Left"), right("Right"), home("Home"), end("End"),
      enter("Return");
  if (!Input::Typed().empty())
    Edit(std::string(_written).insert(_caret, Input::Typed()), _caret + Input::Typed().size());
  if (Input::WentDown(back) && _caret > 0) {
    const size_t from = Step(_written, _caret, -1);
    Edit(std::string(_written).erase(from, _caret - from), from);
  }
  if (Input::WentDown(erase) && _caret < _written.size())
    Edit(std::string(_written).erase(_caret, Step(_written, _caret, 1) - _caret), _caret);
  if (Input::WentDown(left) && _caret > 0) Edit(_written, Step(_written, _caret, -1));
  if (Input::WentDown(right) && _caret < _written.size()) Edit(_written, Step(_written, _caret, 1));
  if (Input::WentDown(home)) Edit(_written, 0);
  if (Input::WentDown(end)) Edit(_written, _written.size());
  // Return leaves the field editing; a listener may end it.
  if (Input::WentDown(enter)) OnEntered(_written);
}

}  // namespace engine
