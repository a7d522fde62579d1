#include "engine/interface/Selectable.h"

#include "engine/interface/Canvas.h"
#include "engine/scene/Time.h"

namespace engine {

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

Selectable* Selectable::Neighbour(Way way) const {
  Selectable* to = this->*kSides[int(way)];
  return navigation == Navigation::Explicit && to && to->Running() ? to : nullptr;
}

void Selectable::SetNeighbour(Way way, Selectable* to) { this->*kSides[int(way)] = to; }

void Selectable::OnMove(MoveEvent* event) {
  if (!event) return;
  if (Selectable* to = Neighbour(event->way)) to->Select();
}

// ---- pointers

void Selectable::OnPointerDown(PointerEvent*) {
  if (!Interactable()) return;
  _down = true;
  Select();
}

void Selectable::OnPointerUp(PointerEvent*) { _down = false; }

// ---- looks

Selectable::Look Selectable::LookNow(bool isInteractable) const {
  if (_held) return *_held;
  if (!isInteractable) return Look::Disabled;
  if (_down) return Look::Pressed;
  return Selected() ? Look::Selected : Look::Normal;
}

const Colour& Selectable::TintOf(Look look) const {
  switch (look) {
    case Look::Selected:
      return looks.selected;
    case Look::Pressed:
      return looks.pressed;
    case Look::Disabled:
      return looks.disabled;
    default:
      return looks.normal;
  }
}

void Selectable::Fade(bool groupsAllow) {
  if (!picture) picture = Get<Graphic>();
  if (!picture) return;
  const Colour& to = TintOf(LookNow(interactable && groupsAllow));
  if (_faded < 0) {  // as it first appears
    _to = to;
    _faded = looks.fade;
  } else if (to != _to) {
    _from = picture->tint;
    _to = to;
    _faded = 0;
  } else if (_faded >= looks.fade && picture->tint == _to) {
    return;
  }
  _faded += Time::unscaledDelta;
  picture->tint = _faded >= looks.fade ? _to : Mix(_from, _to, _faded / looks.fade);
}

}  // namespace engine
