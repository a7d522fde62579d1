/*
 * Shows the hints that belong to one mode and fades them out on request. ShowPopUp and a change of
 * language both go through UpdateText, while HidePopUp leaves the work to SafeEnd, which runs over
 * several frames.
 */
#include "ui/overlays/KneelPopUpWidget.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/texts/Texts.h"
#include "ui/controls/UITrigger.h"

DESCRIBE(KneelPopUpWidget,
         FIELDS(messageRoot, buttons, buttonsConfig, touchAcceptTrigger, touchBackTrigger, touchInventoryTrigger))

void KneelPopUpWidget::Wake() {
  animator = Get<engine::Animator>();
  messageRoot->SetActive(false);
  engine::Texts::OnLanguageChanged.Add(this, &KneelPopUpWidget::UpdateText);
}

void KneelPopUpWidget::ShowPopUp(Modes mode) {
  StopSequences();  // a SafeEnd that is still waiting would hide this prompt
  for (const auto& trigger : {touchAcceptTrigger, touchBackTrigger, touchInventoryTrigger})
    trigger->Value();  // clears a touch that came while the prompt last faded out
  CurrentMode = mode;
  messageRoot->SetActive(true);
  // Must come before UpdateText, which does nothing while this is false.
  IsShowing = true;
  animator->Set(ANIMATOR_VARIABLE, true);
  UpdateText();
}

void KneelPopUpWidget::UpdateText() {
  if (!IsShowing) return;
  // A mode without an entry gets an empty list here, which hides every hint.
  const Objects& shown = buttonsConfig[CurrentMode];
  for (const auto& hint : buttons) hint->SetActive(std::find(shown.begin(), shown.end(), hint) != shown.end());
}

void KneelPopUpWidget::HidePopUp() { Start(SafeEnd()); }

engine::Sequence KneelPopUpWidget::SafeEnd() {
  constexpr double kFadeSeconds = 0.15;
  co_await engine::EndOfFrame();
  co_await engine::EndOfFrame();
  animator->Set(ANIMATOR_VARIABLE, false);
  IsShowing = false;
  // The root stays active until the fade has played, counted in real time so that it also ends
  // while game time stands still.
  co_await engine::RealSeconds(kFadeSeconds);
  messageRoot->SetActive(false);
}
