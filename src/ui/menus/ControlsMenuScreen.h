#pragma once
#include "ui/controls/BaseMenuScreen.h"
#include "ui/controls/MenuAxis.h"
#include "ui/menus/ControlsConfigurationElement.h"

// The screen on which keys and buttons are rebound. Leaving it saves the bindings, or drops all changes if two actions
// share a button. Escape begins and ends the editing of a row here, like submit.
class ControlsMenuScreen : public BaseMenuScreen,
                           public engine::PointerDownHandler,
                           public engine::PointerClickHandler {
  COMPONENT(ControlsMenuScreen, BaseMenuScreen)
  // Authored.
  engine::Ref<engine::ScreenRect> contentTransform;   // its children are the rows
  engine::Ref<engine::Object> navigationButtonsRoot;  // the options' own prompts
  engine::Ref<engine::Object> remappingLeyendButtonsRoot;
  engine::Ref<engine::Object> editLeyendButton, restoreDefaultsLeyendButton;  // for a pad
  engine::Ref<engine::Object> keyboardLeyendButtons;                          // the same two for keys and the mouse
  engine::Ref<engine::Object> acceptLeyendButton, saveAndExitLeyendButton, cancelLeyendButton, leftStickDisclaimer;
  float delaySecondsForFastScroll = 0.5f;
  int skippedFramesForFastScroll = 5, skippedFramesForSlowScroll = 10;
  float axisThreshold = 0.3f;
  int maxNumberOfRowsShown = 6;

  void Open() override;
  void Close() override;  // at once, also while a row is edited
  bool TryClose();        // false while a row is edited
  bool currentlyActive() const { return Host().Active() && canvasGroup().alpha == 1; }

  // Also called by on-screen buttons.
  void ProcessSubmitInput();
  void ProcessRestoreDefaultInput();
  void CalculateNewIndex(float scrollAxis);

  void OnPointerDown(engine::PointerEvent*) override { _touchedWhileEditing = editing; }
  void OnPointerClick(engine::PointerEvent* event) override;

 protected:
  void OnOpen() override;
  void OnClose() override;
  void Tick() override;

 private:
  static constexpr int kRowPitch = 30;  // points

  void UpdateAllElements();
  bool FillRows();  // false if rows and bindings don't match
  void ProcessScrollInput(float scrollAxis);
  void UpdateIndexAndElements(int i);
  float GetOffsetByIndex(int i);
  void ProcessAssignmentInput(const std::string& buttonName, int actionElementMapId);
  engine::Sequence ProcessAssignmentInputAtEndOfFrame(bool stillEditing);
  void ToggleOtherRows();
  void MarkCurrentConflictingActions();
  void enableButtons();

  std::vector<engine::Ref<ControlsConfigurationElement>> elements;
  int index = 0, indexOfFirstElementShown = 0;
  bool editing = false;
  bool _inConflict = false;
  bool _touchedWhileEditing = false;  // that press may have become the binding, and must not start another
  AxisRepeat _scroll;
};
