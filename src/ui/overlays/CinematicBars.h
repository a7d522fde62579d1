#pragma once
#include "engine/animation/Animator.h"
#include "ui/UIWidget.h"

// The letterbox bars of scripted scenes. While they are shown, the in-game display is hidden and the player is blocked.
class CinematicBars : public UIWidget {
  COMPONENT(CinematicBars, UIWidget)
  bool InCinematicMode = false;
  void CinematicMode(bool active);

 protected:
  void Wake() override { animator = Get<engine::Animator>(); }

 private:
  engine::Ref<engine::Animator> animator;
};
