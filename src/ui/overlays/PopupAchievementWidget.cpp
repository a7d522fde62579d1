/*
 * Queues granted achievements and plays them one at a time through a single panel. ShowPopup adds
 * to the queue and starts the ShowPending sequence only when none is running; that sequence
 * empties the queue, moving the panel between its two places with SlideTo. IsShowing keeps two
 * sequences from moving the same panel.
 */
#include "ui/overlays/PopupAchievementWidget.h"

#include "audio/FMODAudioManager.h"
#include "core/Core.h"
#include "engine/tween/Tween.h"

DESCRIBE(PopupAchievementWidget,
         FIELDS(HeaderLoc, SpriteImage, PopUp, InitialPos, EndPos, ShowSound, startDelay, animationInTime,
                popupShowTime, animationOutTime, endTime, animationInEase, animationOutEase))

void PopupAchievementWidget::Begin() { PopUp->Host().SetLocalPosition(InitialPos->Host().LocalPosition()); }

void PopupAchievementWidget::ShowPopup(const Achievement& achievement) {
  pendingAchievement.push_back(achievement);
  if (!IsShowing) Start(ShowPending());
}

engine::Sequence PopupAchievementWidget::ShowPending() {
  IsShowing = true;
  // Tested again after each popup, so an achievement granted while another is on screen follows it
  // in the same sequence. With the default times one popup takes 0.2 + 1 + 5 + 1 + 1 = 8.2
  // seconds.
  while (!pendingAchievement.empty()) {
    HeaderLoc->SetTerm("Achievements/" + pendingAchievement.front().Id + "_NAME");
    SpriteImage->sprite = pendingAchievement.front().Image;
    pendingAchievement.pop_front();
    Core::Audio->PlayOneShot(ShowSound);
    co_await engine::RealSeconds(startDelay);
    co_await SlideTo(EndPos, animationInTime, animationInEase);
    co_await engine::RealSeconds(popupShowTime);
    co_await SlideTo(InitialPos, animationOutTime, animationOutEase);
    co_await engine::RealSeconds(endTime);
  }
  IsShowing = false;
}

engine::Sequence PopupAchievementWidget::SlideTo(engine::Ref<engine::ScreenRect> place, float seconds,
                                                 engine::Ease ease) {
  const engine::Tween slide =
      engine::Tween::MoveLocal(PopUp->Host(), place->Host().LocalPosition(), seconds, {.ease = ease, .realTime = true});
  co_await slide;
}
