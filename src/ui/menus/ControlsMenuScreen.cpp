/*
 * Drives the list of rebindable actions: it fills the rows from the current bindings, moves a
 * selection over them and lets one row at a time listen for a new key. Open collects the rows and
 * subscribes to device changes, which refill them; Close ends an edit, saves or reloads the
 * bindings and unsubscribes. `editing` gates nearly all input, and ProcessSubmitInput both starts
 * and cancels an edit. A successful binding instead arrives through ProcessAssignmentInput, which
 * clears the flag at the end of the frame.
 */
#include "ui/menus/ControlsMenuScreen.h"

#include <algorithm>

#include "input/ControlRemapManager.h"
#include "input/InputManager.h"

DESCRIBE(ControlsMenuScreen,
         FIELDS(contentTransform, navigationButtonsRoot, remappingLeyendButtonsRoot, editLeyendButton,
                restoreDefaultsLeyendButton, keyboardLeyendButtons, acceptLeyendButton, saveAndExitLeyendButton,
                cancelLeyendButton, leftStickDisclaimer, delaySecondsForFastScroll, skippedFramesForFastScroll,
                skippedFramesForSlowScroll, axisThreshold, maxNumberOfRowsShown)
             CALLS(ProcessSubmitInput, ProcessRestoreDefaultInput, CalculateNewIndex))

static bool EscapeWentDown() {
  static const engine::Key kEscape("Escape");
  return engine::Input::WentDown(kEscape);
}

// ---- opening and leaving

void ControlsMenuScreen::Open() {
  // The first row is selected below and Tick uses elements[index], so a list without rows must not
  // open.
  if (contentTransform->Host().Children().empty()) return engine::Error("the page of buttons has no rows");
  Host().SetActive(true);
  canvasGroup().alpha = 1;
  elements.clear();
  for (const engine::Object* row : contentTransform->Host().Children())
    elements.emplace_back(row->Get<ControlsConfigurationElement>())->OnElementUnselected();
  index = indexOfFirstElementShown = 0;
  editing = false;
  contentTransform->SetAt({0, 0});
  // Conflicts are marked before the first row is selected, so that it can become
  // CONFLICT_SELECTED.
  UpdateAllElements();
  elements.front()->OnElementSelected();
  OnOpen();
}

void ControlsMenuScreen::OnOpen() {
  Core::Input->JoystickPressed.Add(this, &Self::UpdateAllElements);
  Core::Input->KeyboardPressed.Add(this, &Self::UpdateAllElements);
  if (navigationButtonsRoot) navigationButtonsRoot->SetActive(false);
  remappingLeyendButtonsRoot->SetActive(true);
  enableButtons();
}

bool ControlsMenuScreen::TryClose() {
  // Escape is refused in the frame it goes down, because Tick reads that same press as submit.
  if (editing || EscapeWentDown()) return false;
  Close();
  return true;
}

void ControlsMenuScreen::Close() {
  // A second call does nothing, so the bindings aren't saved or reloaded twice.
  if (!currentlyActive()) return;
  // An open edit is cancelled first, so that nothing listens any more when conflicts are counted.
  if (editing) ProcessSubmitInput();
  ControlRemapManager& bindings = *Core::ControlRemapManager;
  if (bindings.CountConflictingActions() == 0) {
    bindings.WriteControlsSettingsToFile();
  } else {
    bindings.LoadKeyboardAndMouseControlsSettingsFromFile();
    if (engine::Controller& device = *Core::Input->ActiveController(); device.kind == engine::ControllerKind::Joystick)
      bindings.LoadJoystickControlsSettingsFromFile(device);
  }
  canvasGroup().alpha = 0;
  OnClose();
  Core::Input->SendInputChangedEvent();  // makes all prompts show the new keys
}

void ControlsMenuScreen::OnClose() {
  Core::Input->JoystickPressed.Remove(this, &Self::UpdateAllElements);
  Core::Input->KeyboardPressed.Remove(this, &Self::UpdateAllElements);
  if (navigationButtonsRoot) navigationButtonsRoot->SetActive(true);
  remappingLeyendButtonsRoot->SetActive(false);
  Host().SetActive(false);
}

// ---- the rows

void ControlsMenuScreen::UpdateAllElements() {
  // Only a row that is still in EDITING is cancelled by this; one that was just bound makes
  // ProcessSubmitInput return at once.
  if (editing && !Core::ControlRemapManager->listeningForInput()) ProcessSubmitInput();  // the pad is gone
  // The rows are filled again just once and that result is ignored, so a lasting mismatch in their
  // number can't loop.
  if (!FillRows()) {
    ControlRemapManager::RestoreDefaultMaps();
    FillRows();
  }
  MarkCurrentConflictingActions();
}

bool ControlsMenuScreen::FillRows() {
  // Actions and rows are paired by position. With 20 actions and 18 rows, the first 18 are filled
  // and the result is false.
  const auto rows =
      ControlRemapManager::GetRebindeableAemsByActionName(ControlRemapManager::GetAllActionNamesInOrder());
  bool complete = rows.size() == elements.size();
  if (!complete)
    engine::Note("ControlsMenuScreen: UpdateAllElements: The number of elements isn't equal to the number of actions!");
  for (size_t i = 0; i < std::min(rows.size(), elements.size()); ++i) {
    const auto& [name, bound] = rows[i];
    if (bound)
      elements[i]->Init(name, bound.ElementName(), bound.binding->id);
    else if (std::exchange(complete, false))
      engine::Note("ControlsMenuScreen: UpdateAllElements: it seems that action '" + name +
                   "' wasn't present in a previous configuration of the game.");
  }
  return complete;
}

void ControlsMenuScreen::MarkCurrentConflictingActions() {
  // Rows are matched by the id of their binding, so this has to run after FillRows has given them
  // their current ids.
  const std::map<int, std::string> conflicts = Core::ControlRemapManager->GetAllCurrentConflictingButtonsByAemId();
  _inConflict = !conflicts.empty();
  for (const auto& row : elements)
    conflicts.contains(row->GetCurrentActionElementMapId()) ? row->OnElementMarkedAsConflicting()
                                                            : row->OnElementUnmarkedAsConflicting();
}

// Runs every frame from Tick, so the prompts follow a change of device, of editing or of conflicts
// without being told. Outside an edit exactly one of save and cancel is shown; during an edit
// neither is.
void ControlsMenuScreen::enableButtons() {
  const bool pad = Core::Input->ActiveControllerType() == engine::ControllerKind::Joystick;
  editLeyendButton->SetActive(pad && !editing);
  restoreDefaultsLeyendButton->SetActive(pad && !editing);
  keyboardLeyendButtons->SetActive(!pad && !editing);
  leftStickDisclaimer->SetActive(pad && editing);
  acceptLeyendButton->SetActive(!pad && editing);
  saveAndExitLeyendButton->SetActive(!editing && !_inConflict);
  cancelLeyendButton->SetActive(!editing && _inConflict);
}

// ---- input

void ControlsMenuScreen::Tick() {
  if (elements.empty()) return;  // it has not been opened
  const engine::InputPlayer& player = engine::Input::Player();
  // At most one of these acts in a frame, and submit goes first.
  if (player.WentDown(InputActions::UI_Submit) || EscapeWentDown())
    ProcessSubmitInput();
  else if (player.WentDown(InputActions::UI_Contextual))
    ProcessRestoreDefaultInput();
  else if (engine::Input::Wheel() != 0)
    CalculateNewIndex(engine::Input::Wheel());
  ProcessScrollInput(player.AxisRaw(InputActions::UI_Vertical));
  enableButtons();
}

// A touch on a row edits it. While a row is edited, any touch cancels that.
void ControlsMenuScreen::OnPointerClick(engine::PointerEvent* event) {
  if (editing) return ProcessSubmitInput();
  const auto row = std::ranges::find(elements, event->pressed->GetAbove<ControlsConfigurationElement>(),
                                     &engine::Ref<ControlsConfigurationElement>::Get);
  // A press that began during an edit may end after `editing` was cleared; the flag from
  // OnPointerDown keeps its release from opening a new edit.
  if (_touchedWhileEditing || row == elements.end()) return;
  // The touched row must become the current one first, as ProcessSubmitInput edits
  // elements[index].
  UpdateIndexAndElements(int(row - elements.begin()));
  ProcessSubmitInput();
}

void ControlsMenuScreen::ProcessScrollInput(float scrollAxis) {
  // With the default values, the longer skip of 10 frames drops to 5 once the axis was held for
  // over half a second.
  const bool fast = _scroll.HeldSeconds() > delaySecondsForFastScroll;
  if (_scroll.Step(scrollAxis, fast ? skippedFramesForFastScroll : skippedFramesForSlowScroll, axisThreshold))
    CalculateNewIndex(scrollAxis);
}

void ControlsMenuScreen::CalculateNewIndex(float scrollAxis) {
  // Only the sign counts: up lowers the index. The list doesn't wrap, so up at row 0 gives -1,
  // clamped to 0, and nothing changes.
  if (!editing) UpdateIndexAndElements(std::clamp(index + (scrollAxis > 0 ? -1 : 1), 0, int(elements.size()) - 1));
}

void ControlsMenuScreen::UpdateIndexAndElements(int i) {
  if (i == index) return;
  elements[std::exchange(index, i)]->OnElementUnselected();
  elements[i]->OnElementSelected();
  contentTransform->SetAt({0, GetOffsetByIndex(i)});
}

float ControlsMenuScreen::GetOffsetByIndex(int i) {
  // Moves the window only as far as needed to keep row i in it. With 6 rows shown from 0, going to
  // row 6 clamps to 1..6 and gives 1, an offset of 30; going back to row 3 allows -2..3 and stays
  // at 1. maxNumberOfRowsShown must be at least 1, or the bounds cross.
  indexOfFirstElementShown = std::clamp(indexOfFirstElementShown, i + 1 - maxNumberOfRowsShown, i);
  return float(kRowPitch * indexOfFirstElementShown);
}

void ControlsMenuScreen::ProcessRestoreDefaultInput() {
  if (editing) return;
  ControlRemapManager::RestoreDefaultMaps();
  UpdateAllElements();
  elements[index]->OnElementSelected();  // for its sound
}

// ---- editing a row

void ControlsMenuScreen::ProcessSubmitInput() {
  ControlsConfigurationElement& row = *elements[index];
  // After a binding the row is already SELECTED while `editing` stays true until the frame ends.
  // Returning here keeps the same press from acting twice.
  if (editing && row.CurrentMode() != ControlsConfigurationElement::Mode::EDITING) return;  // bound in this frame
  editing = !editing;
  ToggleOtherRows();
  if (editing) {
    row.OnEditPressed();
    // Subscribed anew for each edit, because a row that leaves EDITING clears the whole event.
    return ControlRemapManager::InputMappedEvent.Add(this, &Self::ProcessAssignmentInput);
  }
  row.OnElementSelected();
  // Comes after the other rows are ungreyed, since greyed ones can't take a conflict mark.
  MarkCurrentConflictingActions();
}

// Flips rather than sets, so each edit needs one call at its start and one at its end, with the
// same index. The index can't move in between because scrolling and touches check `editing`.
void ControlsMenuScreen::ToggleOtherRows() {
  for (const auto& row : elements)
    if (row != elements[index]) row->OnElementToogleGreyOut();
}

void ControlsMenuScreen::ProcessAssignmentInput(const std::string&, int) {
  ToggleOtherRows();
  MarkCurrentConflictingActions();
  Start(ProcessAssignmentInputAtEndOfFrame(false));
}

// `editing` changes only after this frame, so that the press which was bound isn't also read as submit or back.
engine::Sequence ControlsMenuScreen::ProcessAssignmentInputAtEndOfFrame(bool stillEditing) {
  // Until this resumes, TryClose refuses and scrolling is ignored.
  co_await engine::EndOfFrame();
  editing = stillEditing;
}
