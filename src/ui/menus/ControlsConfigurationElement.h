#pragma once
#include "engine/interface/Handlers.h"
#include "input/InputIcon.h"
#include "ui/controls/MenuButton.h"

// A row of the controls screen: the name of an action, and the key or button that it is bound to.
class ControlsConfigurationElement : public engine::Component {
  COMPONENT(ControlsConfigurationElement, engine::Component)
  enum class CONTROLS_CONFIGURATION_ELEMENT_MODES {
    UNSELECTED,
    SELECTED,
    EDITING,
    CONFLICT_UNSELECTED,
    CONFLICT_SELECTED,
    GREYEDOUT
  };
  using Mode = CONTROLS_CONFIGURATION_ELEMENT_MODES;

  // Authored.
  engine::Ref<engine::Text> actionText, conflictText;
  engine::Ref<InputIcon> inputIcon;
  engine::Ref<engine::Image> inputIconImage, editModeIcon, selectedModeIcon;
  engine::Colour textColorUnselected, textColorSelected, textColorConflict, textColorEditing, textColorGreyedOut;
  std::string OnMoveAudio, OnClickAudio;

  void Init(const std::string& actionName, const std::string& defaultButton, int actionElementMapId);
  void SetButton(const std::string& button);
  int GetCurrentActionElementMapId() const { return currentActionElementMapId; }
  const std::string& GetCurrentButtonKey() const { return currentButtonKey; }

  Mode CurrentMode() const { return currentMode; }
  void ChangeMode(Mode newMode);  // while it is EDITING, the next key or button replaces its binding
  void OnElementSelected();
  void OnElementUnselected();
  void OnElementToogleGreyOut();
  void OnEditPressed() { ChangeMode(Mode::EDITING); }
  void OnElementMarkedAsConflicting();
  void OnElementUnmarkedAsConflicting();
  void OnAssignedButtonChanged(const std::string& newButton, int actionElementMapId);

 private:
  void EnterMode(Mode mode);
  void ExitMode(Mode mode);
  void ChangeFrom(std::initializer_list<std::pair<Mode, Mode>> transitions);  // other modes stay
  void ShowEditing(bool editing);

  std::string currentActionName, currentButtonKey;
  int currentActionElementMapId = -1;
  Mode currentMode = Mode::UNSELECTED;
};

// A menu entry that can be marked as being in conflict, for screens that are put together from buttons. Unused so far.
class ControlRemapButton : public MenuButton {
  COMPONENT(ControlRemapButton, MenuButton)
  engine::Colour textColorConflictDefault, textColorConflictHighlighted;  // authored

  engine::Event<ControlRemapButton*> OnControlRemapButtonSelected;

  void SetConflict(bool inConflict);
  bool GetConflict() const { return conflict; }

 protected:
  void OnSelectInherited() override;
  void OnDeselectedInherited() override;

 private:
  bool conflict = false;
};
