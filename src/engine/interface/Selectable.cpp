/*
 * Decides which look a control shows, blends its picture and text towards it, and passes the
 * selection to neighbours. Pointer events set _down and select the control; Fade reads that state
 * later, together with the selection and whether the control is interactable, and has to be called
 * repeatedly for a blend to advance. Moves go through Neighbour, which filters the links that Link
 * and SetNeighbour store.
 */
#include "engine/interface/Selectable.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/Text.h"
#include "engine/scene/Time.h"

namespace engine {

DESCRIBE(Selectable::Style, FIELDS(tint, sprite, words))
DESCRIBE(Selectable::Looks, FIELDS(normal, selected, pressed, disabled, fade))
DESCRIBE(Selectable, FIELDS(interactable, looks, picture, navigation, up, down, left, right) CALLS(Select))

bool Selectable::Interactable() const {
  if (!interactable) return false;
  for (const Object* object = &Host(); object; object = object->Parent())
    if (const auto* group = object->Get<Group>(); group && group->Enabled() && !group->interactable) return false;
  return true;
}

// ---- neighbours

static Ref<Selectable> Selectable::*const kSides[] = {&Selectable::left, &Selectable::up, &Selectable::right,
                                                      &Selectable::down};

Selectable* Selectable::Neighbour(MoveDirection direction) const {
  Selectable* to = this->*kSides[int(direction)];
  return navigation == Navigation::Explicit && to && to->Running() ? to : nullptr;
}

void Selectable::SetNeighbour(MoveDirection direction, Selectable* to) { this->*kSides[int(direction)] = to; }

void Selectable::Link(std::span<Selectable* const> entries, MoveDirection onward, bool wraps) {
  // Relies on opposite directions being two apart, as in kSides: left 0 and right 2, up 1 and down
  // 3.
  const MoveDirection back = MoveDirection((int(onward) + 2) % 4);
  const size_t count = entries.size();
  wraps = wraps && count > 1;
  for (size_t i = 0; i < count; ++i) {
    // Of three wrapped entries the first leads back to (0 + 3 - 1) % 3 = 2, the last. Unwrapped,
    // the ends get null, which also clears an older link.
    entries[i]->SetNeighbour(back, i > 0 || wraps ? entries[(i + count - 1) % count] : nullptr);
    entries[i]->SetNeighbour(onward, i + 1 < count || wraps ? entries[(i + 1) % count] : nullptr);
  }
}

void Selectable::OnMove(MoveEvent* event) {
  if (!event) return;
  if (Selectable* to = Neighbour(event->direction)) to->Select();
}

// ---- pointers

void Selectable::OnPointerDown(PointerEvent*) {
  if (!Interactable()) return;
  _down = true;
  Select();
}

// Interactable is not asked here, or a control switched off while held would stay pressed.
void Selectable::OnPointerUp(PointerEvent*) { _down = false; }

// ---- looks

Selectable::State Selectable::CurrentState(bool isInteractable) const {
  if (_forced) return *_forced;
  if (!isInteractable) return State::Disabled;
  if (_down) return State::Pressed;
  return Selected() ? State::Selected : State::Normal;
}

Selectable::Style Selectable::StyleOf(State look) const {
  switch (look) {
    case State::Selected:
      return looks.selected;
    case State::Pressed:
      return looks.pressed;
    case State::Disabled:
      // A disabled control can be selected too, and the player must see it.
      if (Selected() && !_forced) return {looks.selected.tint, looks.selected.sprite, looks.disabled.words};
      return looks.disabled;
    default:
      return looks.normal;
  }
}

void Selectable::Fade(bool groupsAllow) {
  if (!picture) picture = Get<Graphic>();
  if (!picture) return;
  auto* image = dynamic_cast<Image*>(picture.Get());
  const Style to = StyleOf(CurrentState(interactable && groupsAllow));
  if (_faded >= looks.fade && to == _to) return;
  if (_faded < 0) _words = Get<Text>();
  // When the picture is itself the text, its tint must be written once, as the picture's.
  Graphic* words = _words == picture ? nullptr : _words.Get();
  if (_faded < 0 || !(to == _to)) {
    _faded = _faded < 0 ? looks.fade : 0;  // it has its look when it first appears
    // Starts from the colour now shown, so a change in the middle of a fade does not jump.
    _from = picture->tint;
    if (words) _wordsFrom = words->tint;
    _to = to;
    if (image) image->blend = {image->blend.to, to.sprite, 0};
  }
  _faded += Time::unscaledDelta;
  // 0.025 seconds into a fade of 0.1 the share is 0.25. A fade of 0 gives 1 at once, without a
  // division.
  const float share = looks.fade > 0 ? std::min(_faded / looks.fade, 1.f) : 1;
  picture->tint = Mix(_from, _to.tint, share);
  if (words) words->tint = Mix(_wordsFrom, _to.words, share);
  if (image) image->blend.share = share;
}

}  // namespace engine
