#pragma once
#include <optional>

#include "engine/interface/Graphic.h"
#include "engine/interface/Interface.h"

namespace engine {

// Base of the controls that can be selected. It fades between its looks in real time, and a direction moves the
// selection to its neighbour on that side.
class Selectable : public Component,
                   public SelectHandler,
                   public DeselectHandler,
                   public MoveHandler,
                   public PointerDownHandler,
                   public PointerUpHandler {
  COMPONENT(Selectable, Component)
  enum class State { Normal, Selected, Pressed, Disabled };
  struct Style {
    RECORD(Style)
    Colour tint;         // of its picture; one without colour hides it
    Ref<Sprite> sprite;  // instead of the one that an image has
    Colour words;        // of the text over the picture
    bool operator==(const Style& other) const {
      return tint == other.tint && sprite == other.sprite && words == other.words;
    }
  };
  struct Looks {
    RECORD(Looks)
    Style normal, selected, pressed, disabled;
    float fade = 0.1f;  // seconds
  };
  enum class Navigation { None, Explicit };  // with None the neighbours are kept, and not followed

  bool interactable = true;
  Looks looks;
  Ref<Graphic> picture;  // shows the looks; none: the first Graphic on its object
  Navigation navigation = Navigation::Explicit;
  Ref<Selectable> up, down, left, right;

  bool Interactable() const;  // false also inside a Group that is not interactable
  void Select() { Interface::Select(*this); }
  bool Selected() const { return Interface::Selected() == &Host(); }
  Selectable* Neighbour(MoveDirection direction) const;  // none: it is missing, switched off, or not to be followed
  void SetNeighbour(MoveDirection direction, Selectable* to);
  // Links a list of entries: onward leads to the next one, its opposite back. A Column can do this for its children.
  static void Link(std::span<Selectable* const> entries, MoveDirection onward, bool wraps);

  // Forces one state until ReleaseState.
  void ForceState(State look) { _forced = look; }
  void ReleaseState() { _forced.reset(); }

  void OnSelect(InterfaceEvent*) override {}
  void OnDeselect(InterfaceEvent*) override {}
  void OnMove(MoveEvent* event) override;  // follows the neighbour
  void OnPointerDown(PointerEvent* event) override;
  void OnPointerUp(PointerEvent* event) override;

 private:
  friend class Canvas;
  void Fade(bool interactable);
  State CurrentState(bool interactable) const;
  Style StyleOf(State look) const;

  std::optional<State> _forced;
  bool _down = false;  // under a pointer
  Ref<Graphic> _words;
  Colour _from, _wordsFrom;
  Style _to;
  float _faded = -1;  // seconds since it began to fade; less than 0: it has no look yet
};

}  // namespace engine
