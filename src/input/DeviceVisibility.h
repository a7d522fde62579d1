#pragma once
#include "engine/input/Input.h"
#include "engine/interface/Graphic.h"

// Shows the first image below it only while one of its kinds of devices is in use. Unused so far.
class GamepadDependantVisibility : public engine::Component {
  COMPONENT(GamepadDependantVisibility, engine::Component)
  // Authored.
  std::vector<engine::ControllerKind> validInputTypes = {engine::ControllerKind::Joystick};
  bool defaultVisible = false;  // until the device changes for the first time

  void RefreshVisbility();

 protected:
  void Begin() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  engine::Ref<engine::Image> image;
};

// Switches between the parts of a screen that are meant for keys and those that are meant for a pad.
class InputEnableObjects : public engine::Component {
  COMPONENT(InputEnableObjects, engine::Component)
  std::vector<engine::Ref<engine::Object>> keyboardControls, padControls;  // authored

  void RefreshLists();

 protected:
  void Begin() override;
};
