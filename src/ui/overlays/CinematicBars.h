#pragma once
#include "engine/animation/Animator.h"
#include "ui/UIWidget.h"

// The bars above and below a scene that plays by itself. While they are there the player has no control.
class CinematicBars : public UIWidget {
  COMPONENT(CinematicBars, UIWidget)
  bool InCinematicMode = false;
  void CinematicMode(bool active);

 protected:
  void Wake() override { animator = Get<engine::Animator>(); }

 private:
  engine::Ref<engine::Animator> animator;
};
