#pragma once
#include <string>
#include <vector>

#include "core/Core.h"
#include "engine/input/Input.h"

enum class JoystickType { None, PlayStation, XBOX, Switch, Generic };

// Between the game and its keys, pads and fingers: named blockers stop the player's control while a door, a cutscene, a
// menu or a fade is under way, and whoever shows keys hears which device is in use.
class InputManager : public GameSystem {
 public:
  Core::SimpleEvent OnInputLocked, OnInputUnlocked;    // a blocker was set, was removed
  Core::SimpleEvent KeyboardPressed, JoystickPressed;  // the main input became this

  void SetBlocker(const std::string& name, bool blocking);
  bool HasBlocker(std::string_view name) const;
  // Leaves InputBlocked as it is until the next SetBlocker: after a level change the player moves once the fade is
  // over.
  void RemoveBlockers();
  bool InputBlocked() const { return inputBlocked; }
  void ResetManager();
  void SendInputChangedEvent();

  engine::ControllerKind ActiveControllerType() const { return _activeControllerType; }
  void SetActiveControllerType(engine::ControllerKind type) { _activeControllerType = type; }
  engine::Controller* ActiveController() const;
  bool JoystickConnected() const;
  JoystickType ActiveJoystickModel() const;
  static JoystickType GetJoystickType(const engine::Controller* joystick);

  void Start() override;
  void Update() override;
  void OnGUI() override;

 private:
  engine::Controller* LastJoystick() const;
  void SetMainInput(engine::ControllerKind type, const engine::Controller* controller);

  std::vector<std::string> inputBlockers;
  bool inputBlocked = false;
  engine::ControllerKind _activeControllerType = engine::ControllerKind::Keyboard;
  const engine::Controller* _mainController = nullptr;
};
