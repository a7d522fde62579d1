/*
 * Turns clicks on two arrow objects into static flags that menus read as an axis. Wake routes both
 * arrows to Click, which lets the subclass's Touched record the touch and plays the sound if it
 * returns true. One subclass collects touches and publishes them for one frame at the input stage;
 * the other changes its flags at once and leaves them on.
 */
#include "ui/controls/TouchOptionSelector.h"

#include "audio/FMODAudioManager.h"
#include "core/Core.h"
#include "core/util/Text.h"
#include "engine/scene/Frame.h"
#include "ui/controls/KeyHint.h"

DESCRIBE(TouchArrows, FIELDS(leftButton, rightButton, onClickAudio, overrideListeners))
DESCRIBE(TouchOptionSelector)
DESCRIBE(TouchAlmOptionSelector)

void TouchArrows::Wake() {
  for (const bool left : {true, false}) {
    engine::Object& arrow = *(left ? leftButton : rightButton);
    engine::Clickable* button = arrow.Get<engine::Clickable>();
    if (button && !overrideListeners) continue;
    if (!button) button = arrow.Add<TouchArea>();
    button->Clicks().Clear();
    button->Clicks().Add(this, [this, left] { Click(left); });
  }
}

void TouchArrows::Click(bool left) {
  if (Touched(left) && !IsBlank(onClickAudio)) Core::Audio->PlayOneShot(onClickAudio);
}

// Clicks arrive after the updates of a frame, so they count for the next.
static bool leftArrowTouched = false, rightArrowTouched = false;
static const engine::StageCallback passOnArrows(engine::Stage::Input, [] {
  TouchOptionSelector::Left = std::exchange(leftArrowTouched, false);
  TouchOptionSelector::Right = std::exchange(rightArrowTouched, false);
});

bool TouchOptionSelector::Touched(bool left) {
  (left ? leftArrowTouched : rightArrowTouched) = true;
  return true;
}

bool TouchAlmOptionSelector::Touched(bool left) {
  // The opposite side is cleared first, so both are not on together. With Right on, a touch on the
  // left arrow just stops it, silently; another one then starts Left.
  if (std::exchange(left ? Right : Left, false)) return false;
  bool& side = left ? Left : Right;
  side = !side;
  return true;
}
