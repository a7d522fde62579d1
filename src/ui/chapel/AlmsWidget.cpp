/*
 * Turns up and down into a number of tears, gives that many on submit, and fills the list of
 * tiers. While the axis is held, Tick lets RunNumber change a fractional number; when it is let
 * go, EndPress ends the press, and both keep the number in range through CheckCurrent.
 * SubmitPressed gives the whole part and starts CloseAfterUnlock, which fades the screen out once
 * no unlock is showing. Until then WaitToSkinUI stops both the number and further submits.
 */
#include "ui/chapel/AlmsWidget.h"

#include <algorithm>

#include "audio/FMODAudioManager.h"
#include "core/LogicManager.h"
#include "engine/scene/Time.h"
#include "input/InputManager.h"
#include "player/Zerizazu.h"
#include "progression/AlmsManager.h"
#include "ui/UIController.h"
#include "ui/controls/TouchOptionSelector.h"

DESCRIBE(AlmsWidget, FIELDS(NumberText) CALLS(SubmitPressed))
DESCRIBE(AlmsLedger, FIELDS(given, tiers, reached, ahead))

void AlmsWidget::OnWidgetShow() {
  CurrentNumber = TimePressing = 0;
  NumberText->text = "0";
  WaitToSkinUI = IsPressing = false;
  TimesLastSound = -1;
  TouchAlmOptionSelector::Reset();  // a touched arrow may still have been on when the screen was closed
}

// ---- choosing

float AlmsWidget::ReadAxis() {
  // The input axis wins over a touched arrow and resets it. The arrows count the other way round,
  // hence the minus.
  const float axis = engine::Input::Player().AxisRaw(InputActions::UI_Vertical);
  if (axis == 0) return -TouchAlmOptionSelector::Axis();
  TouchAlmOptionSelector::Reset();
  return axis;
}

void AlmsWidget::Tick() {
  if (WaitToSkinUI) return;
  const int before = int(CurrentNumber);
  if (const float axis = ReadAxis(); std::abs(axis) >= MovementEpsilon)
    RunNumber(axis);
  else
    EndPress();
  if (int(CurrentNumber) != before) NumberText->text = std::to_string(int(CurrentNumber));
}

void AlmsWidget::RunNumber(float axis) {
  const AlmsConfigData& config = *Core::Alms->Config;
  const float before = CurrentNumber, seconds = engine::Time::unscaledDelta;
  // Only the first frame of a press stores these; EndPress needs them to tell a tap from a hold.
  if (!std::exchange(IsPressing, true)) {
    NumberBeforePress = int(CurrentNumber);
    FactorBeforePress = axis < 0 ? -1 : 1;
  }
  TimePressing += seconds;
  CurrentNumber += axis * config.NumberSpeed * config.NumberFactorByTime.At(TimePressing) * seconds;
  CheckCurrent();
  // The first change clicks at once, as TimesLastSound is still -1. Later clicks wait for the
  // interval that the curve gives for the time held, and a number stopped at its limit stays
  // silent.
  if (CurrentNumber != before && (TimesLastSound < 0 || config.SoundChangeUpdate.At(TimePressing) <= TimesLastSound)) {
    Core::Audio->PlayOneShot(config.SoundChange);
    TimesLastSound = 0;
  } else {
    TimesLastSound += seconds;
  }
}

// A tap that was too short to reach the next whole number moves by one.
void AlmsWidget::EndPress() {
  // From 5.0, a tap up that ends at 5.3 still shows 5, so it becomes 6.3 and shows 6. At 0, a tap
  // down gives -1, which CheckCurrent brings back to 0.
  if (IsPressing && int(CurrentNumber) == NumberBeforePress) {
    CurrentNumber += float(FactorBeforePress);
    CheckCurrent();
  }
  IsPressing = false;
  TimePressing = 0;
  TimesLastSound = -1;
}

void AlmsWidget::CheckCurrent() {
  CurrentNumber = std::min(std::max(CurrentNumber, 0.f), float(Core::Alms->Config->MaxNumber));
  if (!AlmsManager::CanConsumeTears(int(CurrentNumber))) CurrentNumber = Core::Logic->Zerizazu->Stats.Purge.Current();
}

// ---- giving

void AlmsWidget::SubmitPressed() {
  const int tears = int(CurrentNumber);
  if (IsFading) return;  // FadeHide would do nothing now, and the next press would give the tears again
  if (WaitToSkinUI || tears <= 0 || !AlmsManager::CanConsumeTears(tears)) return;
  const AlmsConfigData& config = *Core::Alms->Config;
  const bool newTier = Core::Alms->ConsumeTears(tears);
  // Asked after ConsumeTears, so that an unlock which the gift has brought up is waited for.
  WaitToSkinUI = UIController::instance->IsUnlockActive();
  Core::Audio->PlaySfx(newTier ? config.SoundNewTier : config.SoundAddedOk);
  Start(CloseAfterUnlock());
}

engine::Sequence AlmsWidget::CloseAfterUnlock() {
  while (WaitToSkinUI) {
    WaitToSkinUI = UIController::instance->IsUnlockActive();
    co_await engine::NextFrame();
  }
  FadeHide();
}

// ---- the list

void AlmsLedger::OnEnable() {
  if (!Core::Alms || !Core::Alms->Config) return;
  given->text = std::to_string(Core::Alms->TearsGiven());
  const std::vector<int> needed = Core::Alms->Config->GetTearsList();
  for (int tier = 0; engine::Object * row : tiers->Children()) {
    if (tier == std::ssize(needed)) break;
    const std::string tears = std::to_string(needed[tier++]);
    for (engine::Text* text : row->GetAllBelow<engine::Text>(engine::Search::All)) {
      if (text->Host().name == "tears") text->text = tears;
      // tier was raised above and counts from 1 here: with a CurentTier of 2, the first two rows
      // get reached and the third gets ahead.
      text->colour = tier <= Core::Alms->CurentTier() ? reached : ahead;
    }
  }
}
