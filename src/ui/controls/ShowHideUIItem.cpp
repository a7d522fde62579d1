/*
 * Runs the two fades of a Group and passes their completion on as events. IsShowing changes when a
 * fade starts, so it tells the direction, not whether the fade is over. Without a canvasGroup
 * neither happens.
 */
#include "ui/controls/ShowHideUIItem.h"

#include "engine/tween/Tween.h"

DESCRIBE(ShowHideUIItem, FIELDS(canvasGroup, showSeconds, hideSeconds) CALLS(Show, Hide, DoOnShown, DoOnHidden))

void ShowHideUIItem::Show() {
  if (!canvasGroup) return;
  IsShowing = true;
  engine::Tween::Alpha(*canvasGroup, 1, showSeconds, {.onComplete = {this, &ShowHideUIItem::DoOnShown}});
}

void ShowHideUIItem::Hide() {
  if (!canvasGroup) return;
  IsShowing = false;
  engine::Tween::Alpha(*canvasGroup, 0, hideSeconds, {.onComplete = {this, &ShowHideUIItem::DoOnHidden}});
}

void ShowHideUIItem::DoOnHidden() {
  // Repeated here because a bound call can reach this method without Hide.
  IsShowing = false;
  OnHidden(this);
}
