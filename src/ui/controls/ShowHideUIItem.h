#pragma once
#include "engine/base/Event.h"
#include "engine/interface/Canvas.h"

// Fades a Group in or out and reports when it is done.
class ShowHideUIItem : public engine::Component {
  COMPONENT(ShowHideUIItem, engine::Component)
  using ShowHideEvent = engine::Event<ShowHideUIItem*>;
  // Authored.
  engine::Ref<engine::Group> canvasGroup;
  float showSeconds = 0.5f, hideSeconds = 0.5f;

  ShowHideEvent OnShown, OnHidden;
  bool IsShowing = false;

  void Show();
  void Hide();
  void DoOnShown() { OnShown(this); }
  void DoOnHidden();
};
