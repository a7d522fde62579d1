/*
 * Runs one row of the controls screen as a small state machine. ChangeMode leaves the old mode and
 * enters the new one, and the handlers below it only decide which mode follows which. Entering
 * EDITING subscribes to the mapping event and starts listening; leaving it by any route undoes
 * both. A binding that arrives meanwhile comes back through OnAssignedButtonChanged and ends the
 * edit. The button at the end keeps a conflict flag of its own and only recolours its text.
 */
#include "ui/menus/ControlsConfigurationElement.h"

#include "audio/FMODAudioManager.h"
#include "core/Core.h"
#include "input/ControlRemapManager.h"

DESCRIBE(ControlsConfigurationElement,
         FIELDS(actionText, conflictText, inputIcon, inputIconImage, editModeIcon, selectedModeIcon,
                textColorUnselected, textColorSelected, textColorConflict, textColorEditing, textColorGreyedOut,
                OnMoveAudio, OnClickAudio))
DESCRIBE(ControlRemapButton, FIELDS(textColorConflictDefault, textColorConflictHighlighted))

void ControlsConfigurationElement::Init(const std::string& actionName, const std::string& defaultButton,
                                        int actionElementMapId) {
  // The mode is left alone, so a row can be filled again while it is selected or in conflict.
  currentActionName = actionName;
  currentActionElementMapId = actionElementMapId;
  actionText->text = ControlRemapManager::LocalizeActionName(actionName);
  SetButton(defaultButton);
}

void ControlsConfigurationElement::SetButton(const std::string& button) {
  currentButtonKey = button;
  inputIcon->isControlsRemappingInputIcon = true;
  inputIcon->SetIconByButtonKey(button);
}

void ControlsConfigurationElement::OnAssignedButtonChanged(const std::string& newButton, int actionElementMapId) {
  currentActionElementMapId = actionElementMapId;
  // The key has to be stored before the mode changes, because leaving EDITING redraws the icon
  // from currentButtonKey.
  SetButton(newButton);
  ChangeMode(Mode::SELECTED);
}

// ---- modes

void ControlsConfigurationElement::ChangeMode(Mode newMode) {
  // currentMode already holds the new mode while ExitMode runs; the old one is only in its
  // argument.
  ExitMode(std::exchange(currentMode, newMode));
  EnterMode(newMode);
}

void ControlsConfigurationElement::EnterMode(Mode mode) {
  // Only UNSELECTED rows are greyed out, so both markers are already off and just the colour
  // changes.
  if (mode == Mode::GREYEDOUT) {
    actionText->colour = textColorGreyedOut;
    return;
  }
  if (mode == Mode::EDITING) {
    actionText->colour = textColorEditing;
    ShowEditing(true);
    ControlRemapManager::InputMappedEvent.Add(this, &Self::OnAssignedButtonChanged);
    return Core::ControlRemapManager->StartListeningInput(currentActionElementMapId);
  }
  const bool selected = mode == Mode::SELECTED || mode == Mode::CONFLICT_SELECTED;
  const bool conflicts = mode == Mode::CONFLICT_UNSELECTED || mode == Mode::CONFLICT_SELECTED;
  // Conflict outranks selection here: a selected row in conflict keeps the conflict colour, and
  // only its marker shows the selection.
  actionText->colour = conflicts ? textColorConflict : selected ? textColorSelected : textColorUnselected;
  selectedModeIcon->Host().SetActive(selected);
  conflictText->Host().SetActive(conflicts);
  if (selected) Core::Audio->PlayOneShot(OnMoveAudio);
}

void ControlsConfigurationElement::ExitMode(Mode mode) {
  if (mode != Mode::EDITING) return;
  ShowEditing(false);
  Core::ControlRemapManager->StopListeningInput();
  ControlRemapManager::InputMappedEvent.Clear();  // StopListeningInput does so only if it was listening
}

void ControlsConfigurationElement::ShowEditing(bool editing) {
  Core::Audio->PlayOneShot(OnClickAudio);
  inputIcon->SetIconByButtonKey(editing ? "" : currentButtonKey);
  editModeIcon->Host().SetActive(editing);
  inputIconImage->Host().SetActive(!editing);
}

// Stops at the first match, since ChangeMode alters currentMode: without the return, the grey-out
// pairs would turn UNSELECTED to GREYEDOUT and straight back.
void ControlsConfigurationElement::ChangeFrom(std::initializer_list<std::pair<Mode, Mode>> transitions) {
  for (const auto& [from, to] : transitions)
    if (from == currentMode) return ChangeMode(to);
}

void ControlsConfigurationElement::OnElementSelected() {
  // Coming from EDITING this gives SELECTED, which also stops the listening.
  ChangeMode(currentMode == Mode::CONFLICT_UNSELECTED ? Mode::CONFLICT_SELECTED : Mode::SELECTED);
}

void ControlsConfigurationElement::OnElementUnselected() {
  ChangeMode(currentMode == Mode::CONFLICT_SELECTED ? Mode::CONFLICT_UNSELECTED : Mode::UNSELECTED);
}

void ControlsConfigurationElement::OnElementToogleGreyOut() {
  ChangeFrom({{Mode::UNSELECTED, Mode::GREYEDOUT}, {Mode::GREYEDOUT, Mode::UNSELECTED}});
}

void ControlsConfigurationElement::OnElementMarkedAsConflicting() {
  // A greyed-out or edited row has no entry here and keeps its mode, so rows must be ungreyed
  // before conflicts are marked.
  ChangeFrom({{Mode::UNSELECTED, Mode::CONFLICT_UNSELECTED}, {Mode::SELECTED, Mode::CONFLICT_SELECTED}});
}

void ControlsConfigurationElement::OnElementUnmarkedAsConflicting() {
  ChangeFrom({{Mode::CONFLICT_UNSELECTED, Mode::UNSELECTED}, {Mode::CONFLICT_SELECTED, Mode::SELECTED}});
}

// ---- ControlRemapButton

void ControlRemapButton::SetConflict(bool inConflict) {
  // The flag is stored even if there is no text; the colour changes only when the flag does.
  if (std::exchange(conflict, inConflict) != inConflict && buttonText)
    buttonText->colour = conflict ? textColorConflictDefault : textColorDefault;
}

void ControlRemapButton::OnSelectInherited() {
  if (conflict && buttonText) buttonText->colour = textColorConflictHighlighted;
  OnControlRemapButtonSelected(this);
}

void ControlRemapButton::OnDeselectedInherited() {
  if (conflict && buttonText) buttonText->colour = textColorConflictDefault;
}
