#pragma once
#include "engine/interface/Controls.h"

// Fills the Text of its object with words that show keys, and keeps them right when the language or the device changes.
//
//   "KeyText": {"words": "[ACT:UI Back]"}        "KeyText": {"words": "Tutorial/CLOSE"}
class KeyText : public engine::Component {
  COMPONENT(KeyText, engine::Component)
  // Authored.
  std::string words;                 // a term, or the text itself
  engine::Ref<engine::Image> plate;  // hidden while there is no key to show, as for fingers

  void Refresh();

 protected:
  void Wake() override;
  void OnEnable() override { Refresh(); }
};

// An on-screen button for fingers and the mouse. It is no Selectable, so a touch leaves the menu's selection alone.
// The template ui/hint joins it with a key and a label.
class TouchArea : public engine::Component, public engine::PointerClickHandler, public engine::Clickable {
  COMPONENT(TouchArea, engine::Component)
  engine::BoundEvent onClick;

  engine::BoundEvent& Clicks() override { return onClick; }
  void OnPointerClick(engine::PointerEvent*) override { onClick(); }
};
