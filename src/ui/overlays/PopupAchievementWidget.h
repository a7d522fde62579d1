#pragma once
#include <deque>

#include "engine/interface/Text.h"
#include "engine/tween/Ease.h"
#include "progression/Achievement.h"

// Slides in a panel with the name and picture of each achievement that is granted, one after another. A pause does not
// stop it.
class PopupAchievementWidget : public engine::Component {
  COMPONENT(PopupAchievementWidget, engine::Component)
  // Authored; times are real seconds.
  engine::Ref<engine::Text> HeaderLoc;
  engine::Ref<engine::Image> SpriteImage;
  engine::Ref<engine::ScreenRect> PopUp, InitialPos, EndPos;  // the panel, and its places when hidden and shown
  std::string ShowSound;
  float startDelay = 0.2f, animationInTime = 1, popupShowTime = 5, animationOutTime = 1, endTime = 1;
  engine::Ease animationInEase = engine::Ease::OutQuad, animationOutEase = engine::Ease::OutQuad;

  bool IsShowing = false;

  void ShowPopup(const Achievement& achievement);

 protected:
  void Begin() override;

 private:
  engine::Sequence ShowPending();
  engine::Sequence SlideTo(engine::Ref<engine::ScreenRect> place, float seconds, engine::Ease ease);

  std::deque<Achievement> pendingAchievement;
};
