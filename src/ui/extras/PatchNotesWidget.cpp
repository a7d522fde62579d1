/*
 * Shows patch notes and scrolls them while the vertical axis is held. Open compares each element's
 * version text with the manager's unseen versions to choose its look. Tick then either closes the
 * list or passes the axis on to the scrolling. The versions are marked as seen only in Close, so
 * the new ones keep their look for as long as the list is open.
 */
#include "ui/extras/PatchNotesWidget.h"

#include "audio/FMODAudioManager.h"
#include "input/InputManager.h"
#include "progression/PatchNotesManager.h"

DESCRIBE(PatchNotesElement, FIELDS(versionText, newIndicators, patchNotesTexts, colorOn, colorOff) CALLS(GetReferences))
DESCRIBE(PatchNotesWidget,
         FIELDS(contentTransform, scrollRect, gameObjectsToHide, patchNotesElements) CALLS(TouchClose))

void PatchNotesElement::GetReferences() {
  // Keeps the lists free of duplicates when entries were authored already or GetReferences runs
  // again.
  const auto addOnce = [](auto& list, auto* one) {
    if (std::ranges::none_of(list, [one](const auto& other) { return other.Get() == one; })) list.emplace_back(one);
  };
  for (engine::Text* text : Host().GetAllBelow<engine::Text>(engine::Search::All)) {
    if (text->Host().name == "Version") versionText = text;
    // The search goes through Text components, so an indicator without one is not found.
    if (text->Host().name == "NewIndicator") addOnce(newIndicators, &text->Host());
    if (text->Host().name == "Text") addOnce(patchNotesTexts, text);
  }
}

void PatchNotesElement::Display(bool isNew) {
  for (const auto& indicator : newIndicators) indicator->SetActive(isNew);
  for (const auto& text : patchNotesTexts) text->colour = isNew ? colorOn : colorOff;
}

void PatchNotesWidget::Open() {
  Host().SetActive(true);
  for (const auto& object : gameObjectsToHide) object->SetActive(false);
  canvasGroup().alpha = 1;
  const auto& unseen = Core::PatchNotesManager->GetPatchNotesToBeMarkedAsNew();
  for (const auto& element : patchNotesElements)
    std::ranges::count(unseen, element->versionText->text) ? element->DisplayAsNew() : element->DisplayAsSeen();
  engine::Canvas::UpdateLayout(*contentTransform);
  isOpen = true;
}

void PatchNotesWidget::Close() {
  canvasGroup().alpha = 0;
  // The next opening starts at 1, the end towards which a positive axis scrolls.
  scrollRect->SetVertical(1);
  _repeat = {};
  isOpen = false;
  for (const auto& object : gameObjectsToHide) object->SetActive(true);
  Host().SetActive(false);
  Core::PatchNotesManager->MarkPatchNotesAsSeen();
}

void PatchNotesWidget::Tick() {
  if (!isOpen) return;
  const engine::InputPlayer& player = engine::Input::Player();
  // The touch flag is cleared as it is read, so one touch closes the list once.
  if (!std::exchange(touchClose, false) && !player.WentDown(InputActions::UI_Back))
    return ProcessScrollInput(player.AxisRaw(InputActions::UI_Vertical));
  Core::Audio->PlayOneShot("event:/SFX/UI/Back");
  Close();
}

void PatchNotesWidget::ProcessScrollInput(float scrollAxis) {
  if (!_repeat.Step(scrollAxis, maxNumberOfSkippedFrames, axisThreshold)) return;
  const float held = _repeat.HeldSeconds();
  // The longer delay is tested first, since a hold beyond 2 seconds also exceeds 1. After 1.5
  // seconds a full axis moves 0.01 a step, so the whole list takes 100 steps instead of 250 at the
  // slow speed.
  ScrollContent(scrollAxis, held > delaySecondsForVeryFastScroll ? veryFastScrollingSpeed
                            : held > delaySecondsForFastScroll   ? fastScrollingSpeed
                                                                 : slowScrollingSpeed);
}

void PatchNotesWidget::ScrollContent(float scrollAxis, float scrollingSpeed) {
  // The clamp stops at the ends: 0.995 plus 0.01 gives 1, not 1.005.
  scrollRect->SetVertical(std::clamp(scrollRect->Vertical() + scrollAxis * scrollingSpeed, 0.f, 1.f));
}
